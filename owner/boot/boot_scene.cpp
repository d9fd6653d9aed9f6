/*
 * Carries the app from its launch to the boot logo. One coroutine waits for the mobile services,
 * registers the push handlers, loads TLS support, and then asks for permissions and shows any
 * notes, each step finished before the next. A refused permission quits the app instead of going
 * on. The coroutine notes in screenTransition that it is leaving in the regular way, and the
 * scene's removal reads this to decide whether the launch link is registered.
 */
#include "owner/boot/boot_scene.h"

#include "core/analytics/action_log_controller.h"
#include "core/files/file_utility.h"
#include "core/permissions/permission_utility.h"
#include "core/state/global_params.h"
#include "core/util/os_info_function.h"
#include "engine/tasks/answer.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/fcm_controller.h"
#include "owner/session/scene_helpers.h"
#include "server/queue/api_popup_manager.h"
#include "server/tokens/token_manager.h"
#include "ui/errors/common_error_popup.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QSslSocket>

using namespace Util::Utility;
using enum eStringID;

namespace {

void startUsageAnalytics()
{
    ActionLogController &analytics = ActionLogController::Instance();
    analytics.Init();
    quorAPITokenManager::Instance(); // It hears when the library wants a new token.
    analytics.LogEnableCrashReport(true);
    // Unreadable system information is logged as default values, so it doesn't stop the start.
    const auto system = Util::OSInfoFunction::getOSInfo().value_or(Util::OSInfoFunction::OSInfo());
    analytics.LogOS(system.os_name, system.os_version);
    analytics.LogHardModel(phone().deviceModel());
    analytics.LogNetworkType();
}

// Looks every 0.1 seconds and has no time limit: without the services the app stays on this scene.
// A dialog that the owner cancels is followed by a new check, which offers the update again.
Task<> waitForMobileServices()
{
    FCMController &push = FCMController::Instance();
    while (!push.IsGoogleServiceAvailable()) {
        if (push.IsCanceledGoogleServiceUpdate())
            push.CheckGoogleServiceAvailable();
        co_await seconds(0.1);
    }
}

// Loads the system's TLS library, which the first request would otherwise do on the main thread.
Task<> installSecurityProvider()
{
    // The query runs on a worker, so the picture keeps moving. A failure is only logged, and the
    // start goes on.
    if (!co_await onWorker(&QSslSocket::supportsSsl))
        Log::warning("The security provider could not be installed");
}

} // namespace

void quor_1000_bootup_SceneManager::start()
{
    startUsageAnalytics();
    run(SetupCoroutine());
    // The first popup of a run loads the kit's controls and its font. Here the picture stands still anyway.
    SimplePopupSquareManager::Instance().InitController();
}

// The owner may have left the app to update the services, so a return to the foreground checks
// them anew while the coroutine is still waiting.
void quor_1000_bootup_SceneManager::suspended(bool inBackground)
{
    if (!inBackground)
        FCMController::Instance().CheckGoogleServiceAvailable();
}

void quor_1000_bootup_SceneManager::removed()
{
    // When the scene goes for another reason, such as the app quitting, no link is registered.
    if (screenTransition)
        DeepLinkManager::Instance().RegisterOnBootup();
}

Task<> quor_1000_bootup_SceneManager::SetupCoroutine()
{
    co_await waitForMobileServices();
    FCMController::Instance().registerHandlers();
    co_await installSecurityProvider();
    if (!co_await RuntimePermit()) {
        phone().quit();
        co_return;
    }
    // Set before the change of scene, because removed() reads it when this scene is taken down.
    screenTransition = true;
    GoToScene(nextSceneIndex);
}

// Permissions are asked for one after the other, and the first refusal ends it: if images are
// refused, video is no longer asked for. Low storage brings a note but doesn't stop the start.
Task<bool> quor_1000_bootup_SceneManager::RuntimePermit()
{
    for (const AndroidPermission permission : Util::PermissionUtility::storagePermissions()) {
        if (!co_await RuntimePermitAndroid(permission))
            co_return false;
    }

    app().isTalkBackRunning = WebViewUIPlugin::IsTalkBackTouchRunning();
    if (app().isTalkBackRunning)
        co_await showScreenReaderNote();

    // Exactly 524288000 free bytes pass without a note; one byte less brings it up.
    if (GetFreeStorageSizeOfPersistentData() < dispStorageAlertSize)
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = GetLoacalizeText(QUOR_STR_ERR_LOGIN_LOW_FREESPACE)});
    co_return true;
}

Task<bool> quor_1000_bootup_SceneManager::RuntimePermitAndroid(AndroidPermission permission)
{
    if (co_await Util::PermissionUtility::RuntimePermitAndroid(permission))
        co_return true;
    // With the screen reader's touch mode on, no explanation is shown and the app quits directly.
    if (WebViewUIPlugin::IsTalkBackTouchRunning())
        co_return false;

    quorAPICommonErrorPopupController *popup = quorAPIPopupManager::Instance().GetErrorPopupCtrl();
    popup->Setup(GetLoacalizeText(QUOR_STR_ERR_LOGIN_AND_PERMISSION_STORAGE), {}, true, false,
                 GetLoacalizeText(QUOR_STR_BTN_GENERAL_OK));
    co_await popup->Show();
    // The caller quits as soon as this returns, so it waits until the owner has closed the
    // explanation.
    co_await until([popup] { return !popup->IsOpen(); });
    co_return false;
}

Task<> quor_1000_bootup_SceneManager::showScreenReaderNote()
{
    m_TalkBackPopup = world().spawn<SimplePopup_Manager>("TalkBackNote");
    m_TalkBackPopup->Setup([this] { OnClick_TalkBackPopup(); }, {});
    m_TalkBackPopup->Show();
    // The note holds the start for at least three seconds, even if it is closed sooner, and after
    // that until it has finished hiding.
    co_await seconds(3);
    co_await until([this] { return m_TalkBackPopup->IsHideComplete(); });
}

#include "moc_boot_scene.cpp"
