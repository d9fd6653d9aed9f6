/*
 * Sets whether the robot links with friends' robots, in two modes that awake() picks from the
 * stored tutorial phase. Normally the value is read from the service, after checks of the firmware
 * and of the friends tutorial. As a tutorial step the screen starts from off without reading,
 * guides the owner with a cursor and leaves after one apply, whether that worked or not. The
 * previous screen and the tutorial phase are passed through global parameters.
 */
#include "settings/robot/switches/robot_link.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_calls.h"
#include "friends/service/tutorial_state.h"
#include "server/graphql/friend_requests.h"
#include "server/static/replace_string_update.h"
#include "settings/robot/setting_reads.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using RobotLink = quor_1073_hontai_setting_cooperation_SM;
namespace Friends = quor_1072_friend_SM;

void RobotLink::awake()
{
    SwitchScreen::awake();
    // Taking the entry out keeps a later visit from a different screen from inheriting Friends as
    // its way back.
    if (app().HashGetAndRemove<int>(GlobalParams::HASHKEY_BEFORESCENEID, 0) == Screens::Friends)
        backSceneId = Screens::Friends;
    // Reading clears the phase too, so the next opening is an ordinary one unless the phase is set
    // again.
    isFriendTutorial = Friends::GetAndClearTutorialPhase() != Friends::TutorialPhase::Finished;
}

void RobotLink::choose(bool on)
{
    SwitchScreen::choose(on);
    // showApplied(false) comes through here as well, so the cursor first points at the slider and
    // moves to Apply once the switch is on.
    if (isFriendTutorial)
        quor_1072_tutorial_cursor::Instance().Show({.target = on ? btnApply : sliderCooperation});
}

void RobotLink::GoToScene(int screen)
{
    if (screen == Screens::Friends)
        app().HashAdd(GlobalParams::HASHKEY_BEFORESCENEID, int(Screens::RobotLink));
    SwitchScreen::GoToScene(screen);
}

Task<> RobotLink::SetupCoroutine()
{
    // Set on each run, so an ordinary visit turns the back key on again after a tutorial one.
    BackKeyManager::SetEnableForTutorial(!isFriendTutorial);
    ReplaceStringUpdate::Instance().UpdateString();
    // With false as the applied value, switching on is a change, which enables Apply.
    std::optional<bool> isLinked = false;
    if (!isFriendTutorial)
        isLinked = co_await read();
    if (!isLinked)
        co_return giveUp();
    {
        // The block ends the loading icon before the switch appears.
        const LoadingGuard loading;
        co_await ReplaceStringUpdate::Instance().WaitWhileUpdating();
    }
    showApplied(isLinked);
}

Task<std::optional<bool>> RobotLink::read()
{
    if (!co_await RobotFirmwareVersion::hasFirmwareFor(cdid, Feature::Feed, Screens::RobotLink))
        co_return std::nullopt;
    const LoadingGuard loading;
    const auto knowsFriends = co_await Friends::RequestIsTutorialFinishedWithCacheCoroutine(cdid);
    // The optional has three states: true reads the setting, false offers the tutorial, and
    // nothing means it couldn't be found out. The last two return nothing, so the screen is left.
    if (knowsFriends == true)
        co_return co_await readIsLinked(cdid);
    if (knowsFriends == false)
        co_await offerTutorial();
    co_return std::nullopt;
}

Task<> RobotLink::offerTutorial()
{
    using enum eStringID;
    // Calls the utility directly, past the override above, so no previous screen is stored for
    // Friends.
    if (co_await SimplePopupSquareFitManager::Instance().Ask(
            {.desc = textOf(QUOR_STR_GUD_ROBOT_COOP_CANT_TRANSITION),
             .yesLabel = textOf(QUOR_STR_BTN_ROBOT_COOP_CANT_TRANSITION)}))
        Util::Utility::GoToScene(Screens::Friends);
}

Task<bool> RobotLink::write(bool on)
{
    ActionLogController::Instance().SendAction_CooperateTrasition({"HontaiSettingCooperationApply"});
    if (isFriendTutorial)
        quor_1072_tutorial_cursor::Instance().Hide();
    const auto answer = co_await Friends::RequestFriendMutationCoroutine(
        quorAPIRequest_AppSyncFriendMutationUpdateRobotLinkageSetting(cdid, on));

    // False in both cases, because the screen is being left and has no applied value to show.
    // Success changes the way back to Friends and records the phase; failure leaves by the
    // existing way back.
    if (isFriendTutorial) {
        if (answer) {
            Friends::SetTutorialPhaseToGlobalParams(Friends::TutorialPhase::LinkageSetting);
            backSceneId = Screens::Friends;
        }
        giveUp();
        co_return false;
    }
    if (answer) {
        Friends::UpdateLinkageSettingCache(on);
        ActionLogController::Instance().SendAction_CooperateSetting(cdid, on);
    }
    co_return answer.has_value();
}

#include "moc_robot_link.cpp"
