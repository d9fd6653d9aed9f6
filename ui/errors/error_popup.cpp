#include "ui/errors/error_popup.h"

#include "core/session/session_helpers.h"
#include "engine/animation/animator.h"
#include "server/tokens/token_manager.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/popup_animation.h"
#include "ui/popups/scene_popup.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/layer.h"
#include "ui/sound/sound_manager.h"
#include "ui/texts/text_manager.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QMetaEnum>
#include <QScopeGuard>

namespace {

using enum eStringID;
using enum ErrorPopup_Manager::ErrorState;

enum class FollowUp { Retry, RefreshTokenThenRetry, Reboot, TimeOut, GoHome };

struct Treatment {
    ErrorPopup_Manager::ErrorState state;
    eStringID text;
    FollowUp followUp;
};

constexpr Treatment treatments[] = {
    {eRetry, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, FollowUp::Retry},
    {eRefreshToken, ErrorId, FollowUp::RefreshTokenThenRetry}, // Keeps the text of the popup before.
    {eMaintenance, QUOR_STR_ERR_GENERAL_503_ERR, FollowUp::Reboot},
    {eNotReachable, QUOR_STR_ERR_GENERAL_PHONE_NW_ERR, FollowUp::Retry},
    {eTimeoutServer, QUOR_STR_ERR_GENERAL_CLOUD_ERR, FollowUp::TimeOut},
    {eReSignin, QUOR_STR_ERR_GENERAL_401_ERR, FollowUp::Reboot},
    {eGeneric, ErrorId, FollowUp::Retry}, // Shows the caller's text.
    {ePatrolling, QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION, FollowUp::GoHome},
    {eResponseZero, QUOR_STR_ERR_GENERAL_CONNECT_ERR, FollowUp::Retry},
    {eUnknown, QUOR_STR_ERR_GENERAL_UNKNOWN_ERR, FollowUp::Retry},
};

const Treatment &treatmentOf(ErrorPopup_Manager::ErrorState state)
{
    return *std::find_if(std::begin(treatments), std::end(treatments),
                         [=](const Treatment &row) { return row.state == state; });
}

LoadingIcon_Manager *loadingIcon()
{
    return ErrorPopup_Manager::GetObjectComponent<LoadingIcon_Manager>("loadingIcon_Manager");
}

void hideLoadingIcon()
{
    if (auto *icon = loadingIcon())
        icon->HideLDGRing();
}

} // namespace

void ErrorPopup_Manager::ShowPopup(ErrorState errorState, const QString &genericText, bool autoHidePopup, int sortOrder)
{
    Log::debug(QString("show error_popup:") + QMetaEnum::fromType<ErrorState>().valueToKey(errorState));
    SceneObject::setShown(webViewObject, false);
    m_coversWebView |= WebViewUIPlugin::IsWebViewScene();
    WebViewUIPlugin::SetIsWebViewScene(false);
    m_state = errorState;
    m_autoHides = autoHidePopup;
    m_isShown = true;
    m_isConfirmed = false;
    if (errorState != eRefreshToken) {
        asksToCheckPower = errorState == eRetry;
        message =
            errorState == eGeneric ? genericText : quor00_TextManager::GetLocalizeText(treatmentOf(errorState).text);
    }

    item()->setZ(Layer::Error + sortOrder);
    if (!m_view)
        m_view = world().spawn("ErrorPopupView", object(), {{"manager", QVariant::fromValue(this)}});
    begin(playBlocked(PopupClip::show));
    hideLoadingIcon();
    m_backEntry.emplace(SCREEN_ID, [this] { HidePopup(); });
    Util::Utility::SetAccessibleUIGroupRoot(m_view, true);
}

void ErrorPopup_Manager::ShowPopup(ErrorState errorState, bool autoHidePopup, int sortOrder)
{
    ShowPopup(errorState, QString(), autoHidePopup, sortOrder);
}

void ErrorPopup_Manager::ShowGenericPopup(const QString &genericText, bool autoHidePopup, int sortOrder)
{
    ShowPopup(eGeneric, genericText, autoHidePopup, sortOrder);
}

Task<bool> ErrorPopup_Manager::Tell(ErrorState errorState, QString genericText)
{
    const auto wasConfirmed = std::make_shared<bool>(false);
    m_RetryAction = m_TimeOutAction = {};
    const auto noting = connect(this, &ErrorPopup_Manager::confirmed, [=] { *wasConfirmed = true; });
    const auto stopNoting = qScopeGuard([noting] { disconnect(noting); });
    ShowPopup(errorState, genericText);
    co_await untilClosed(this);
    co_return *wasConfirmed;
}

void ErrorPopup_Manager::OnClick_OkButton()
{
    Util::Utility::Play_SE(SE::Yes);
    m_isConfirmed = true;
    m_isShown = false;
    BackKeyManager::PopSceneNumber(SCREEN_ID);
    emit confirmed();
    if (m_autoHides)
        HidePopup();
}

void ErrorPopup_Manager::HidePopup()
{
    m_isShown = false;
    m_backEntry.reset();
    webViewObject = nullptr;
    if (std::exchange(m_coversWebView, false))
        WebViewUIPlugin::SetIsWebViewScene(true);
    Util::Utility::SetAccessibleUIGroupRoot(m_view, false);
    begin(hideThenFollowUp());
}

// A show or a hide ends whatever the one before was still doing.
void ErrorPopup_Manager::begin(Task<> process)
{
    m_process.stop();
    if (const TaskHandle started = run(std::move(process)); started.isRunning())
        m_process = started;
}

Task<> ErrorPopup_Manager::playBlocked(QString clip)
{
    m_isHiding = clip == PopupClip::hide;
    const InputBlock block;
    co_await PopupClip::play(SceneTree::get<Animator>(m_view), clip);
    m_isHiding = false;
}

Task<> ErrorPopup_Manager::hideThenFollowUp()
{
    co_await playBlocked(PopupClip::hide);
    if (!std::exchange(m_isConfirmed, false))
        co_return;
    switch (treatmentOf(m_state).followUp) {
    case FollowUp::Retry: callOnce(m_RetryAction, "RetryAction"); break;
    case FollowUp::TimeOut: callOnce(m_TimeOutAction, "m_TimeOutAction"); break;
    case FollowUp::Reboot: Util::Utility::Reboot(); break;
    case FollowUp::GoHome: Util::Utility::GoToHomeOrGuidanceScene(); break;
    case FollowUp::RefreshTokenThenRetry:
        if (co_await refreshToken())
            callOnce(m_RetryAction, "RetryAction");
        break;
    }
}

// A refresh that fails is reported by the token manager.
Task<bool> ErrorPopup_Manager::refreshToken()
{
    const InputBlock block;
    const auto stopWaiting = qScopeGuard(&hideLoadingIcon);
    if (auto *icon = loadingIcon())
        icon->ShowLDGRing();
    co_return co_await quorAPITokenManager::Instance().updateToken();
}

// Cleared first, so that the callback can set the next one.
void ErrorPopup_Manager::callOnce(std::function<void()> &callback, const QString &name)
{
    if (const auto call = std::exchange(callback, {}))
        call();
    else
        Log::debug("ErrorPopup " + name + ": none");
}

ErrorPopup_Manager *Util::Utility::GetErrorPopupManager()
{
    return world().find<ErrorPopup_Manager>("Processor_Error_Canvas");
}

#include "moc_error_popup.cpp"
