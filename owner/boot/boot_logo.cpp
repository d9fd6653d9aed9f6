/*
 * Leads from the logo to the first real screen. SetupCoroutine() goes through the steps in order:
 * stored credentials, version and agreement checks, the asset cache, then the sign-in token. A
 * usable token leads to a silent sign-in and on to home or guidance; otherwise the next screen is
 * chosen from what the owner has still to settle. The loading text runs beside this as a task of
 * its own. A restart can cut in on the way, so isLeaving() is asked before showing an error or
 * changing the scene.
 */
#include "owner/boot/boot_logo.h"

#include "core/prefs/player_pref_manager.h"
#include "core/prefs/settings_store.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "core/util/dotted_version.h"
#include "owner/first_run/first_run_screens.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/fcm_controller.h"
#include "owner/robots/agreement_requests.h"
#include "owner/session/scene_helpers.h"
#include "owner/session/session_helpers.h"
#include "server/packages/asset_bundle_utility.h"
#include "server/queue/api_popup_manager.h"
#include "ui/errors/common_error_popup.h"
#include "ui/errors/error_popup.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

using namespace Util::Utility;
using SignInResult = RiRode::SignIn::SignInResult;

namespace {

bool isErrorShown()
{
    const quorAPIPopupManager &popups = quorAPIPopupManager::Instance();
    return popups.GetErrorPopupCtrl()->IsOpen() || popups.IsShowErrorPopup() || GetErrorPopupManager()->IsShowPopup();
}

} // namespace

void quor_1001_boot_logo_SceneManager::start()
{
    GetSoundManager()->Stop_BGM();
    Play_SE(SE::Logo);
    // GoToNextSceneCoroutine() measures the logo's shortest stay from here, so time spent on the
    // checks counts towards it.
    thisScene_StartTime = world().clock().now();
    run(SetupCoroutine());
    run(AnimateText());
}

Task<> quor_1001_boot_logo_SceneManager::SetupCoroutine()
{
    // The token can't be recalled before the credentials have been read.
    co_await SettingsStore::Instance().credentialsRead();
    waitsForKeyring = false;
    signIn->recallStoredToken();
    if (!co_await checkVersions()) {
        if (!transitionManager::isLeaving()) // A restart cancels the checks, and the next logo makes them again.
            co_await ShowErrorPopupAndExit();
        co_return;
    }
    quorAssetBundles::AssetBundleUtility::SetupCacheConfig();
    co_await until(quorAssetBundles::AssetBundleUtility::IsCacheReady);

    const auto [result, tokens] = co_await signIn->CheckRefreshToken();
    // Ok alone isn't enough, as it can come without a refresh token. The tokens are looked at only
    // after Ok.
    if (result == SignInResult::Ok && !tokens->refresh_token.isEmpty())
        co_await signInSilently();
    else
        co_await GoToNextSceneCoroutine();
}

Task<bool> quor_1001_boot_logo_SceneManager::checkVersions()
{
    // Started first so that it runs alongside the version check and the owner waits for the slower
    // of the two, not for both in turn.
    const TaskHandle agreementCheck = run(GetLatestEulaVersion());
    if (!co_await m_AppVersionCheckManager->CheckAppVersionAndErrorDetection(false)) {
        co_await seconds(0.5);
        co_return false;
    }
    app().needAppUpdateCheck = false;
    // LatestEulaVersion is filled by this task, so it must have ended before the next line reads
    // it. An empty version counts as a failed check.
    co_await agreementCheck;
    co_return !LatestEulaVersion.isEmpty();
}

Task<> quor_1001_boot_logo_SceneManager::GetLatestEulaVersion()
{
    LatestEulaVersion = (co_await RequestGetLatestEulaVersion()).version.value_or(QString());
}

Task<> quor_1001_boot_logo_SceneManager::signInSilently()
{
    // Where to go after a failure is the business of OnFailedSignIn(), which is handed over here;
    // going on would choose a second screen.
    if (co_await signIn->SignInCoroutine(OnFailedSignIn) != SignInResult::Ok)
        co_return;

    FCMController &push = FCMController::Instance();
    push.SetSignIn(true, app().cuid());
    push.ApplySettings(push.IsChangeLanguage());
    FirstRun::forgetSignInScreen();
    if (EnsureUserAgreesToLatestEula(LatestEulaVersion))
        GoToHomeOrGuidanceScene();
    else
        GoToScene(FirstRun::SCENE_ID_AGREE_UPDATE);
}

void quor_1001_boot_logo_SceneManager::OnFailedSignIn()
{
    SignOut(false);
    GoToHomeOrGuidanceScene();
}

Task<> quor_1001_boot_logo_SceneManager::GoToNextSceneCoroutine()
{
    co_await until([this] { return world().clock().now() - thisScene_StartTime >= totalWaitingTime; });
    if (transitionManager::isLeaving()) // A refused token has asked for a restart.
        co_return;
    if (app().isTalkBackRunning)
        DeepLinkManager::Instance().Clear();
    GoToScene(GetNextSceneId(LatestEulaVersion));
}

// The order matters: the first open question wins. Region comes before the terms, the first
// agreement before a renewed one, and an owner with nothing open goes on to the screen that
// follows the agreement.
int quor_1001_boot_logo_SceneManager::GetNextSceneId(const QString &latestEulaVersion)
{
    if (UserRegion::NeedsFirstSelect())
        return FirstRun::SCENE_ID_USER_REGION;
    if (!PlayerPref_Manager::GetBool("TermsOfUse_Agree"))
        return FirstRun::SCENE_ID_AGREE_FIRST;
    if (!EnsureUserAgreesToLatestEula(latestEulaVersion))
        return FirstRun::SCENE_ID_AGREE_UPDATE;
    return FirstRun::screenAfterAgreement();
}

bool quor_1001_boot_logo_SceneManager::EnsureUserAgreesToLatestEula(const QString &latestEulaVersion)
{
    if (latestEulaVersion.isEmpty())
        return true;
    const QString accepted = PlayerPref_Manager::GetString("AgreeEulaVersion", GlobalParams::DEFAULT_EULA_VERSION);
    const QString pending = PlayerPref_Manager::GetString("ProcessingEulaVersion");
    Log::debug(QString("User agreement: latest %1, accepted %2, pending %3").arg(latestEulaVersion, accepted, pending));
    // A pending agreement counts like an accepted one, so the owner isn't asked again for the same
    // version.
    return IsAgreeLatestVersion(accepted, latestEulaVersion) || IsAgreeLatestVersion(pending, latestEulaVersion);
}

bool quor_1001_boot_logo_SceneManager::IsAgreeLatestVersion(const QString &agreeVersion, const QString &latestVersion)
{
    const auto agreed = dottedVersion(agreeVersion), latest = dottedVersion(latestVersion);
    // Asks for the same version, not for at least that one: having agreed to 3.0 doesn't cover a
    // latest version of 2.0. If either text can't be read as a version, the texts themselves must
    // match.
    return agreed && latest ? agreed == latest : agreeVersion == latestVersion;
}

Task<> quor_1001_boot_logo_SceneManager::ShowErrorPopupAndExit()
{
    const QString message = GetLoacalizeText(eStringID::QUOR_STR_ERR_TITLE_CONNECT_ERR);
    // Awaited, so the app quits after the popup and not underneath it.
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eGeneric, {}, {}, message, 3);
    phone().quit();
}

Task<> quor_1001_boot_logo_SceneManager::AnimateText()
{
    co_await seconds(WaitTimeToDisplayLoadingString);
    // Counts 0, 1, 2, 3 and starts again, a round of 1.6 seconds at 0.4 a step. While an error is
    // open the text is hidden and the count stands still, then goes on where it was.
    for (int dots = 0;; dots = (dots + 1) % 4) {
        showsLoadingText = !isErrorShown();
        co_await until([] { return !isErrorShown(); });
        showsLoadingText = true;
        loadingPeriod = QString(dots, '.');
        co_await seconds(0.4);
    }
}

#include "moc_boot_logo.cpp"
