/*
 * Registers a robot under the owner's account by its product key, then enters it in the app's list
 * and goes on to first setup or home. Key entry, scanning, region change and registration are
 * steps started through begin(), which lets one run at a time. In the US the key's panel leads to
 * a ZIP code panel before the request is sent. A registration whose answer was lost is sent again,
 * and a refusal after that is checked against the account's robots.
 */
#include "setup/registration/registration_screen.h"

#include "core/analytics/action_log_controller.h"
#include "core/names/string_validate.h"
#include "core/permissions/permission_utility.h"
#include "core/prefs/player_pref_manager.h"
#include "owner/robots/robot_mind.h"
#include "owner/robots/status_pollers.h"
#include "owner/robots/status_requests.h"
#include "owner/session/region_change.h"
#include "server/graphql/friend_errors.h"
#include "server/graphql/friend_requests.h"
#include "server/queue/api_controller.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"

using enum eStringID;
using namespace Setup;
using Screen = quor_1033_hontai_add_SM;
using Util::Utility::GoToScene;

namespace {

constexpr int scanPopupId = 1033001;
constexpr int completedPopupId = 1033002;

QString withoutHyphens(QString key)
{
    return key.remove('-');
}

// Hyphens don't count towards the length: MIVO-0000-0005 and MIVO00000005 both have 12 characters.
// Whether the key exists is left to the server.
bool isKey(const QString &text)
{
    return withoutHyphens(text).size() == GlobalConstants::HONTAI_ADD_AUTH_CODE_LENGTH;
}

bool isZipCode(const QString &text)
{
    return text.size() == GlobalConstants::HONTAI_ADD_ZIP_CODE_LENGTH;
}

// One of them has this key, though no answer told so. Another phone may have added others meanwhile.
Task<QStringList> findNewRobots()
{
    QStringList found;
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncFriendQueryUserRobots(app().cuid()));
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    const auto robots = answer && answer->data ? answer->data->userRobots : std::nullopt;
    // If the app's own list hasn't been read, robots the owner already has would look new, so
    // nothing is reported as found.
    if (robots && robots->body && !app().isRobotListUnread) {
        for (const AppSync::Friend::UserRobot &robot : *robots->body) {
            if (!app().FindRobotInfo(robot.cdid))
                found.append(robot.cdid);
        }
    }
    co_return found;
}

// A robot that doesn't answer in time is still known by what it last reported. Without that it counts as new.
Task<> enterInRegistry(QString cdid)
{
    const SystemStatus status = (co_await Util::Utility::GetLatestSystemStatus(cdid)).status.systemStatus;
    if (status.userSetupCompleted) {
        const QString bodyColor = co_await readBodyColor(cdid);
        co_await app().AddRobotInfo(cdid, status.name, status.gender, status.dateOfBirth, true, status.modelNumber,
                                    bodyColor, status.firmwareVersion);
    } else {
        // Default values for a robot that still has to be set up. The false is what later sends
        // the owner to the first setup.
        co_await app().AddRobotInfo(cdid, "mivo", GlobalConstants::GENDER_NEUTRAL, "", false, "", "", "");
    }
    app().SetDefaultCdid();

    co_await StatusPollers::StartPollingAndApplyImmediately();
    // Looked up only after polling has been applied, since the record may have changed during the
    // waits. A personality is set just for a robot that is set up and has none.
    const auto robot = app().FindRobotInfo(cdid);
    if (robot && robot->userSetupCompleted && robot->personality == RobotInfo::ePersonality::None)
        co_await RobotMind::SetRobotPersonalityCroutine(cdid);
}

} // namespace

void Screen::start()
{
    isRegionUs = UserRegion::GetCurrRegion() == UserRegion::US;
    report("1033_product_top");
    // Reading the entry also removes it, so a later visit gets the usual text with the number of
    // robots.
    const bool isFirstRobot = app().HashGetAndRemove("BeforeSceneId", 0) == Screens::AddRobotGuidance;
    explanation = isFirstRobot ? textOf(QUOR_STR_GUD_REGST_OZLE_LINK_MSID_INITIAL)
                               : textOf(QUOR_STR_GUD_REGST_OZLE_LINK_MSID_V1_7_0)
                                     .replace("[登録mivo数]", QString::number(app().RobotInfoList().size()));
    BackKeyManager::BackKeySetActionAutoRepush(Screens::AddRobot, [this] { goBack(); });
}

void Screen::update()
{
    canSubmit = isAuthCodeInput ? isKey(authCode) : isZipCode(zipCode);
}

void Screen::OnClickSubmitAuthCode()
{
    // Outside the US the request goes out at once with an empty ZIP code. In the US it waits for
    // the second panel.
    if (!isRegionUs)
        return begin(RegistarAuthCode_Process());
    isAuthCodeInput = false;
    report("1033_zipcode");
}

void Screen::OnClickGoBackToProductCodeInput()
{
    isAuthCodeInput = true;
    report("1033_product_top");
}

void Screen::goBack()
{
    // Leaving during a step would abandon it halfway, for example while a registration is under
    // way.
    if (m_step.isRunning())
        return;
    if (isAuthCodeInput)
        GoToScene(Screens::Home);
    else
        OnClickGoBackToProductCodeInput();
}

void Screen::begin(Task<> step)
{
    // A step asked for while another is running is neither run nor queued, so a second tap on
    // submit has no effect.
    if (!m_step.isRunning())
        m_step = run(std::move(step));
}

void Screen::report(const QString &view) const
{
    if (isRegionUs)
        ActionLogController::Instance().SendAction_HontaiAdd({view});
}

Task<> Screen::askAuthCode()
{
    report("1033_product_textbox");
    codePopup->Setup(authCode, {}, textOf(QUOR_STR_LBL_REGST_PRODUCTKEY), false, isKey,
                     StringValidate::ValidateHontaiAddCode, 0);
    // An entry that ends without a text keeps the former key.
    authCode = (co_await codePopup->Ask()).value_or(authCode);
}

Task<> Screen::askZipCode()
{
    codePopup->Setup(zipCode, {}, textOf(QUOR_STR_GUD_REGST_ZIPCODE_INPUT), false, isZipCode, {},
                     GlobalConstants::HONTAI_ADD_ZIP_CODE_LENGTH);
    zipCode = (co_await codePopup->Ask()).value_or(zipCode);
}

Task<> Screen::scan()
{
    report("1033_product_qrcode");
    if (!co_await Util::PermissionUtility::CheckCameraPermission())
        co_return co_await tell({.desc = textOf(QUOR_STR_ERR_REGST_AND_PERMISSION_CAMERA)});
    co_await scanPopup->Show();
    {
        // Covers just the opening of the camera; the scan itself has to stay visible and usable.
        const LoadingGuard loading;
        co_await camera->open();
    }
    {
        // Back closes the camera, which ends the loop below and hides the popup. The entry lasts
        // until the end of this block, so it still holds while the popup is being hidden.
        const BackEntry back(scanPopupId, [this] { ReturnToTop(); });
        while (camera->isOpen()) {
            const QString text = co_await camera->scan();
            // A result that arrives while the app is in the background is dropped, and the loop
            // looks again whether the camera is still open.
            if (m_isInBackground)
                continue;
            // Any text that was read is taken over, and the camera closes after one result. A code
            // of the wrong length shows up in the field, but `canSubmit` stays false for it.
            if (!text.isEmpty())
                authCode = text;
            camera->close();
        }
        co_await scanPopup->Hide();
    }
    if (camera->hasFailed())
        co_await tell({.desc = textOf(QUOR_STR_ERR_GENERAL_CAMERA)});
}

Task<> Screen::changeRegion()
{
    if (!co_await ask({textOf(QUOR_STR_GUD_REGION_CONF_INTRO_02), textOf(QUOR_STR_GUD_REGION_CONF_INTRO_02_NOTE)}))
        co_return;
    // The reset has to be saved before the app starts over from the boot logo.
    UserRegion::ResetRegion();
    PlayerPref_Manager::Save();
    GoToScene(Screens::BootLogo);
}

Task<> Screen::RegistarAuthCode_Process()
{
    // Optional so that it can be ended early: the dialogs below must not appear under the loading
    // icon.
    std::optional<LoadingGuard> loading(std::in_place);
    const quorAPIRequest_AppSyncFriendMutationRegisterUserRobot request(
        app().cuid(), withoutHyphens(authCode), UserRegion::GetCurrRegionForApiParam(), *zipCode);
    ApiProc proc = co_await send(request);
    if (proc->hasLostAnswer()) {
        // The server may have added the robot before the answer was lost, in which case the second
        // request is refused. Keeping the key lets that refusal, or one on a later attempt with
        // the same key, be recognised.
        m_unansweredKey = authCode;
        proc = co_await send(request);
    }
    const auto answer = proc->read<AppSync::Friend::MutationResponse>().value_or(AppSync::Friend::MutationResponse());
    const auto registration = answer.data ? answer.data->registerUserRobot : std::nullopt;
    const bool isRegistered = Util::APIUtility::IsFriendOperationSuccess(answer) && registration && registration->body;
    // No answer at all is not a refusal. Without this distinction a robot added from another phone
    // could be taken for this one after a plain connection failure.
    const bool isRefused = proc->isAnswered() && !isRegistered;
    QStringList added;
    if (isRegistered)
        added = {registration->body->cdid};
    else if (isRefused && m_unansweredKey == authCode)
        added = co_await findNewRobots();
    if (added.isEmpty()) {
        loading.reset();
        // Three cases in order: no answer, a refusal with words of its own here, and any other,
        // which gets the general message.
        if (!proc->isAnswered())
            co_await quorAPIController::ProcGeneralErrorDialog(proc);
        else if (!registration || !registration->response
                 || !co_await explainRefusal(registration->response->errorCode))
            co_await Util::APIUtility::ShowFriendOperationError(answer);
        co_return;
    }

    // All are entered before a scene is chosen. If mivo-3 is set up and mivo-4 is not, both are in
    // the list and mivo-4 goes to first setup.
    for (const QString &cdid : std::as_const(added))
        co_await enterInRegistry(cdid);
    for (const QString &cdid : std::as_const(added)) {
        if (!app().FindRobotInfo(cdid).value_or(RobotInfo()).userSetupCompleted) {
            app().initial_state_cdid = cdid;
            co_return GoToScene(Screens::FirstSetup);
        }
    }
    loading.reset();
    co_await completedPopup->Ask(completedPopupId);
    GoToScene(Screens::Home);
}

// False for a code that has no words of its own here.
Task<bool> Screen::explainRefusal(QString errorCode)
{
    // The ZIP code's two begin like those of a wrong key.
    if (errorCode.contains("ZRC-E040007")) {
        co_await tell({.desc = textOf(QUOR_STR_ERR_REGST_INVALID_ZIPCODE)});
    } else if (errorCode.contains("ZRC-E040008")) {
        co_await tell({.desc = textOf(QUOR_STR_ERR_REGST_INVALID_ZIPCODE_REGION_GENERAL)});
    } else if (errorCode.contains("ZRC-E0400") || errorCode.contains("ZRC-E0403") || errorCode.contains("ZRC-E0409")) {
        co_await tell(
            {textOf(isRegionUs ? QUOR_STR_ERR_REGST_INVALID_CODE_US : QUOR_STR_ERR_REGST_INVALID_CODE_V1_7_0),
             textOf(isRegionUs ? QUOR_STR_ERR_REGST_INVALID_CODE_NOTE_US : QUOR_STR_ERR_REGST_INVALID_CODE_NOTE),
             {},
             textOf(QUOR_STR_BTN_REGST_INVALID_CODE)});
        // The key is what has to be corrected, so its panel comes back. After a ZIP code error the
        // ZIP panel stays.
        isAuthCodeInput = true;
    } else {
        co_return false;
    }
    co_return true;
}

#include "moc_registration_screen.cpp"
