/*
 * Turns a stored refresh token or a fresh sign-in token into an ID token, then loads what the
 * session needs. The steps share their tokens through quorAPIParam and the token manager, so a
 * token has to be there before SignInCoroutine() runs. That reads the user settings, and if need
 * be the robots, side by side while it sends what was left pending. Since a session can end during
 * a wait, the sign-in state is asked again before results are used.
 */
#include "owner/signin/sign_in.h"

#include "core/analytics/action_log_controller.h"
#include "core/analytics/kpi.h"
#include "core/prefs/player_pref_manager.h"
#include "owner/links/deep_link_manager.h"
#include "owner/push/fcm_controller.h"
#include "owner/robots/agreement_requests.h"
#include "owner/robots/robot_hold.h"
#include "owner/robots/status_pollers.h"
#include "server/device/device_messages.h"
#include "server/legacy/quor_processor.h"
#include "server/polling/robot_reads.h"
#include "server/queue/patient_request.h"
#include "server/rest/user_requests.h"
#include "server/shop/purchase_messages.h"
#include "server/static/replace_string_update.h"
#include "server/tokens/token_manager.h"
#include "ui/errors/error_popup.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

using namespace Util::Utility;

namespace RiRode {
namespace {

void reportLaunch()
{
    ActionLogController::Instance().LogLaunch();
    ActionLogController::Instance().SendAction_EnableAccessibility(app().cuid(), app().isTalkBackRunning);
}

// Otherwise the home screen loads them, and the owner gets there sooner.
bool robotsDecideTheFirstScreen()
{
    // With both flags set and no link waiting this is false, and the sign-in skips the robot list.
    return DeepLinkManager::Instance().IsAnyRegistered() || !PlayerPref_Manager::GetBool("FirstHontaiAddPopup")
           || !PlayerPref_Manager::GetBool("FirstSetupPopup");
}

// That screen is empty once its page has gone.
void keepSignInScreenBusy()
{
    if (world().sceneName() != "1001_103_boot_signin")
        return;
    Log::debug("Trace: Force Show Loading Icon");
    ShowLoadingIcon(true);
}

// An agreement that was accepted while nobody was signed in. If this fails, the next sign-in sends it again.
Task<> sendPendingAgreement()
{
    Log::debug("Eulaバージョン同意処理");
    const QString version = PlayerPref_Manager::GetString("ProcessingEulaVersion");
    Log::debug("Eula同意したがAPI実行していないバージョンは " + version);
    // The order of the two tests keeps a request with an empty version from being sent. A status
    // other than 200 leaves both keys as they were.
    if (version.isEmpty() || co_await RequestPostEulaAgreement(version) != 200)
        co_return;
    PlayerPref_Manager::SetString("ProcessingEulaVersion", GlobalParams::DONE_AGREE_EULA);
    PlayerPref_Manager::SetString("AgreeEulaVersion", version);
    PlayerPref_Manager::Save();
}

// The flag is kept in the preferences, so the report goes out once and not at each start. The
// screen name ends in 001 with push enabled and in 000 without.
void reportPushStateOnce()
{
    if (PlayerPref_Manager::GetBool("FCMTokenKPI"))
        return;
    const char *state = FCMController::Instance().IsEnable() ? "001" : "000";
    ActionLogController::Instance().LogScreenView(QString("1001103/%1/%2").arg(KPI::PUSH, state), "");
    PlayerPref_Manager::SetBool("FCMTokenKPI", true);
    PlayerPref_Manager::Save();
}

// A session that couldn't be kept has been told of already.
Task<> tellOfFailedSetUp()
{
    // A renewal that is still running may yet end the session, so the verdict waits for it.
    co_await until([] { return !quorAPITokenManager::Instance().isTokenUpdating(); });
    if (!GlobalParams::IsSignIn() || transitionManager::isLeaving())
        co_return;
    HideLoadingIcon(true);
    co_await GetErrorPopupManager()->Tell(ErrorPopup_Manager::eResponseZero);
}

// Needs a filled registry. Having a robot at all ends the first guidance, but the second needs one
// that is set up: with a single new robot, only FirstHontaiAddPopup is set. Once both are, later
// sign-ins read the robots here only for a link.
void selectRobotAndEndGuidance()
{
    app().SetDefaultCdid();
    PlayerPref_Manager::SetBool("FirstHontaiAddPopup", true);
    if (app().HasUserSetupCompletedRobot())
        PlayerPref_Manager::SetBool("FirstSetupPopup", true);
    PlayerPref_Manager::Save();
}

} // namespace

void SignIn::recallStoredToken()
{
    shared<quorAPIParam>().ssid = Secret(PlayerPref_Manager::GetString("SIGNIN_SSID"));
    shared<quorAPIParam>().refreshToken = Secret(PlayerPref_Manager::GetString("SIGNIN"));
}

Task<SignIn::Refreshed> SignIn::CheckRefreshToken()
{
    recallStoredToken();
    const Secret &token = shared<quorAPIParam>().refreshToken;
    // The log tells only whether there is a token: "null" if not, otherwise nothing.
    Log::debug(QString("SignIn.CheckRefreshToken : refresh_token = ") + (token.isEmpty() ? "null" : ""));
    if (token.isEmpty())
        co_return {SignInResult::AuthenticationFailed, std::nullopt};
    // `token` refers to the very field that RequestRefreshToken() assigns to, which works because
    // that takes its arguments by value.
    co_return co_await RequestRefreshToken(token, shared<quorAPIParam>().ssid);
}

Task<SignIn::Refreshed> SignIn::RequestRefreshToken(Secret token, Secret ssid)
{
    // updateToken() is called without arguments, so the pair has to be in the shared parameters
    // first.
    shared<quorAPIParam>().refreshToken = token;
    shared<quorAPIParam>().ssid = ssid;
    // Whatever the reason for a false, the caller gets AuthenticationFailed.
    if (!co_await quorAPITokenManager::Instance().updateToken())
        co_return {SignInResult::AuthenticationFailed, std::nullopt};
    Log::debug("federated_token取得");
    co_return {SignInResult::Ok, quorAPITokenManager::Instance().GetPostFederatedTokenResponse()};
}

// Doesn't report success by itself: the caller has to look whether id_token is empty.
Task<post_federated_token_Data_response> SignIn::RequestFederatedToken(Secret oidcSigninToken)
{
    co_await quorAPITokenManager::Instance().updateToken(oidcSigninToken);
    co_return quorAPITokenManager::Instance().GetPostFederatedTokenResponse();
}

Task<SignIn::SignInResult> SignIn::SignInCoroutine(std::function<void()> retryAction)
{
    // Comes first, because the steps below pass cuid() on. A token without a readable cuid leaves
    // it empty instead of keeping an earlier one.
    app().setCuid(quorProcessor::GetCuidByIdtoken(shared<quorAPIParam>().idToken).value_or(""));
    RobotHold::unlockMapsLeftBehind();
    reportLaunch();

    // Kept in a variable, because the answer may change during the waits, and the check further
    // down needs the one that was acted on.
    const bool readsRobots = robotsDecideTheFirstScreen();
    const TaskHandle setupRobotInfo = readsRobots ? run(SetupRobotInfoCoroutine()) : TaskHandle();
    // Emptied first, so that a read that doesn't finish counts as failed and doesn't leave the
    // answer of an earlier run.
    m_userSettings = {};
    const TaskHandle requestGetUserSettings =
        run([this, cuid = app().cuid()]() -> Task<> { m_userSettings = co_await RequestGetUserSettings(cuid); });
    keepSignInScreenBusy();
    co_await sendPendingAgreement();
    reportPushStateOnce();
    co_await setupRobotInfo;
    co_await requestGetUserSettings;
    // Say both flags are set and no link waits: readsRobots is false. If a link then arrives
    // during the settings request, the second call gives true and the robots are read now.
    if (!readsRobots && robotsDecideTheFirstScreen() && GlobalParams::IsSignIn()) // A link has come meanwhile.
        co_await SetupRobotInfoCoroutine();

    // A refused token may have ended the session after the settings had come.
    if (!GlobalParams::IsSignIn() || (!m_userSettings.isSuccessOr404 && retryAction)) {
        // A lost session fails for every caller. Unreadable settings fail only for one that has a
        // retryAction; without it the sign-in goes on.
        co_await tellOfFailedSetUp();
        // Asked after the popup, as a move to another screen may have begun while it was open.
        if (retryAction && !transitionManager::isLeaving())
            retryAction();
        co_return SignInResult::AuthenticationFailed;
    }
    // An answer without a name leaves userSetting alone. If the name there is empty too,
    // GoToHomeOrGuidanceScene() leads to the profile screen.
    if (const auto &answer = m_userSettings.answer; answer && !answer->setting.name.isEmpty()) {
        const auto &setting = answer->setting;
        app().userSetting = {setting.name, setting.dateOfBirth, setting.notificationEnable, setting.locale};
    }
    co_return SignInResult::Ok;
}

Task<SignIn::UserSettingsAnswer> SignIn::RequestGetUserSettings(QString cuid)
{
    const ApiProc proc = co_await sendPatiently(quorAPIRequest_GetUsersSettings(cuid));
    // A 404 without a readable body gives {true, nullopt}, a 200 with an unreadable one {false,
    // nullopt}.
    const auto answer = proc->read<get_users_settings_Data_response>();
    co_return {answer || proc->status() == 404, answer}; // Taken for none, an unreadable profile would be overwritten.
}

// Each robot passed in must have its systemStatus set.
Task<bool> SignIn::addRobots(QList<AppSync::Friend::UserRobot> robots)
{
    for (const AppSync::Friend::UserRobot &robot : robots) {
        const AppSync::Friend::SystemStatus &status = *robot.systemStatus;
        co_await app().AddRobotInfo(robot.cdid, status.name, status.gender, status.dateOfBirth,
                                    status.userSetupCompleted, status.modelNumber, robot.bodyColor,
                                    status.firmwareVersion);
        // A sign-out during the wait has emptied the registry. Going on would fill it with the
        // former owner's robots.
        if (!GlobalParams::IsSignIn())
            co_return false;
        keepSignInScreenBusy(); // Adding a robot may have hidden the icon.
    }
    co_return true;
}

Task<bool> SignIn::SetupRobotInfoCoroutine()
{
    app().run(PurchaseStaticMessageManager::Instance().UpdateMessage()); // It may outlast the screen.
    ReplaceStringUpdate::Instance().UpdateString();

    // Until the answer is in, an empty registry must not pass for an owner without robots.
    app().isRobotListUnread = true;
    const auto robots = co_await Util::APIUtility::GetUserRobotsWithSystemStatusSafety(app().cuid());
    StatusPollers::Clear();
    app().InitRobotInfoList();
    // Set once more after the registry is emptied, since it stays incomplete while addRobots()
    // waits.
    app().isRobotListUnread = true;

    const bool hasRobots = robots && !robots->isEmpty();
    if (hasRobots && !co_await addRobots(*robots))
        co_return false;
    // Null means that the read failed, an empty list that the owner has no robots. Only null
    // leaves the list unread and so holds back the guidance for adding one.
    app().isRobotListUnread = !robots;
    if (hasRobots) {
        StatusPollers::Clear(); // They have begun by themselves meanwhile, knowing only some of the robots.
        StatusPollers::ApplyAndStartPollingIfNeeds();
        selectRobotAndEndGuidance();
    }
    // Comes after the selection above, because it goes by the current robot.
    co_await SendBrainMemoryStartEvent();
    if (hasRobots)
        co_await until([] { return !StatusPollers::IsAnyStartNow(); });
    co_return robots.has_value();
}

Task<> SignIn::SendBrainMemoryStartEvent()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (robot.userSetupCompleted)
        co_await send(QuorAPIRequest_PostDeviceMessage(robot.cdid, "", "/zr/brain/memory/start"));
}

} // namespace RiRode

#include "moc_sign_in.cpp"
