/*
 * Runs what follows when the dish has become empty: stamps, then after a shared meal the dance and
 * new friendships, then topping up, presents and the controls for an empty dish. A run waits for
 * the one before it, so the steps of two meals do not mix. The next meal may start in between, so
 * the dish is checked again before the guest is sent home and before the screen is reset. The
 * dance and friend steps share the meal's record of errors, which starts afresh at the end.
 */
#include "feeding/meal/after_meal.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/presents/present_list.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/stamps/feed_stamps.h"
#include "feeding/top_up/auto_charge_feed.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "server/graphql/public_friend_queries.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"

#include <QScopeGuard>

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

constexpr double EATCOUNT_ONE_POLLING_TIMEOUT_SEC = 20;
constexpr float usualFov = 60, danceFov = 80;
constexpr double zoomSeconds = 0.5;
constexpr float danceMusicVolume = 0.2f;
constexpr int profileBackKeyId = 1071016;

} // namespace

TaskHandle AfterMeal::AfterVacant(bool isFinishEating, bool isTakenBack)
{
    // Food that was taken back earns none of the steps, so there is no task to wait for.
    if (isTakenBack) {
        showEmptyDish(false);
        return {};
    }
    // The guests are read now, because an earlier run that is still going clears them in
    // showEmptyDish. That run's handle is passed on before m_steps is replaced.
    return m_steps = run(AfterVacantCoroutine(isFinishEating, screen->TogetherInfo(), m_steps));
}

Task<> AfterMeal::AfterVacantCoroutine(bool isFinishEating, std::optional<FeedState::Together> together,
                                       TaskHandle earlier)
{
    co_await earlier;
    co_await screen->untilRoomIsInSight();
    const FeedStamps::Given given = co_await screen->stamps->StampCardGetCoroutine();
    bool arePresentsDue = given.rewards;
    if (isFinishEating && together) {
        co_await screen->untilRoomIsInSight();
        co_await danceStep();
        // If there is food again, the guest may belong to the new meal and stays.
        if (screen->nowDishState == FeedState::DishState::VACANT)
            screen->guests->HideFriend3DMivo();
        co_await screen->untilRoomIsInSight();
        // With |= the friends are visited even if presents are already due; || would skip them.
        arePresentsDue |= co_await friendsStep(*together);
    }
    screen->belongings->ClearUserItemListResponse();
    if (given.stamps)
        co_await screen->autoChargeFeedController->AutoChargeFeed();
    if (arePresentsDue)
        co_await screen->userPresentListController->UpdateUserPresentCoroutine(false, isFinishEating);
    showEmptyDish(isFinishEating);
}

// A friend may have taught the robot a little of a dance.
Task<> AfterMeal::danceStep()
{
    using namespace DanceProgress;
    // Asks for the progress made since the last one stored for this robot, or for all of it if
    // none is stored. Without a new ability the step ends here.
    const QString cdid = app().cdid();
    std::optional<AppSync::Friend::Query> data;
    {
        // Covers the request alone; the block ends before tellOfOutage may speak.
        const ErrorsToldOnce::Cover cover(screen->mealErrors);
        data = co_await RequestFriendQueryCoroutine(
            Util::APIUtility::AppSyncWrapper::new_quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(
                cdid, LoadFriendDanceProgressLatestUpdatedAt(cdid).value_or(sinceEver)));
    }
    if (!data) {
        co_await tellOfOutage(QUOR_STR_ERR_FRIEND_DANCE_PHONE_NW_ERR);
        co_return;
    }
    const Progress events = bodyOf(data->robotAbilityContentProgress);
    const std::optional<Ability> learned = SearchLatestAbility(events);
    if (!learned)
        co_return;
    const AppSync::Friend::AbilityContentProgress &dance = learned->progress;
    // Read before the save below, which takes in the new events. The gauge and the choice of popup
    // need the old count.
    const std::optional<int> countBefore = LoadFriendDanceProgressTargetAbilityCount(cdid, dance.cmid);
    SaveFriendDanceProgressUpdatedAt(cdid, dance.updatedAt, events);

    co_await danceTogether();
    co_await screen->untilRoomIsInSight();
    co_await showGauge(dance, countBefore);
    screen->ozleController->EndDance();
    if (FeedFriendMivo *guest = screen->guests->guestAtDish())
        guest->SetAudioMute(true);
    // The zoom towards the dance may still be running, and two of them would both set the field of
    // view.
    m_zoom.stop();
    m_zoom = run(SetDefault3DCameraFovCoroutine(usualFov, zoomSeconds));
    ActionLogController::Instance().SendAction_FriendDanceLearn(cdid, dance.cmid, dance.count, false,
                                                                ActionLogController::FRIEND_DANCE_FROM::feed_licked);
    // Full progress goes first: a dance that reaches 3 of 3 at once shows TYPE_MAX. Going from
    // none to 1 of 3 shows TYPE_FIRST, and from 1 to 2 no popup.
    if (dance.count == dance.max)
        co_await friendDanceLearnPopupController->Show(FriendDanceLearnPopupController::TYPE_MAX, *learned);
    else if (countBefore.value_or(0) == 0)
        co_await friendDanceLearnPopupController->Show(FriendDanceLearnPopupController::TYPE_FIRST, *learned);
}

// Without a friend's robot in the room nobody dances. The next meal ends a dance at once.
Task<> AfterMeal::danceTogether()
{
    // The pointer turns null when the guest is deleted during a wait, which isOver takes as the
    // end.
    const QPointer guest = screen->guests->guestAtDish();
    const auto isOver = [&] { return !guest || screen->nowDishState != FeedState::DishState::VACANT; };
    if (isOver())
        co_return;
    ozleController_feed &robot = *screen->ozleController;
    m_zoom = run(SetDefault3DCameraFovCoroutine(danceFov, zoomSeconds));
    Util::Utility::SetBGM(false, danceMusicVolume);
    // Brings the music back on every way out, including the early ones.
    const auto restoreMusic = qScopeGuard(soundManager::ResetBgmVolumeTemporary);

    robot.ReadyDance();
    guest->ReadyDance();
    co_await nextFrame();
    // Whoever is ready first waits for the other, so that both start together.
    co_await until([&] { return isOver() || (robot.IsDanceWait() && guest->IsDanceWait()); });
    if (isOver())
        co_return;
    robot.StartDance();
    guest->StartDance();
    co_await nextFrame();
    co_await until([&] { return isOver() || (robot.IsDanceEnd() && guest->IsDanceEnd()); });
}

// Shows the old count for a second, lets the gauge run until the controller reports that it has
// finished, and leaves the result up for another second.
Task<> AfterMeal::showGauge(AppSync::Friend::AbilityContentProgress progress, std::optional<int> countBefore)
{
    friendDanceDemoUIController->SetData(progress, countBefore);
    friendDanceDemoUIController->SetProcProgress(false);
    isGaugeShown = true;
    co_await seconds(1);
    friendDanceDemoUIController->SetProcProgress(true);
    co_await until([this] { return !friendDanceDemoUIController->IsProcProgress(); });
    co_await seconds(1);
    isGaugeShown = false;
}

Task<> AfterMeal::SetDefault3DCameraFovCoroutine(float targetFov, double second)
{
    // Starts from the present value, so a zoom that was cut short goes on without a jump. From 60
    // to 80 in 0.5 seconds, it stands at 70 after 0.25.
    const float from = default3DCamera->fieldOfView();
    for (double passed = world().clock().delta(); passed < second; passed += world().clock().delta()) {
        default3DCamera->setFieldOfView(std::lerp(from, targetFov, float(passed / second)));
        co_await nextFrame();
    }
    // The loop ends before the fraction reaches 1, so the exact target is set here.
    default3DCamera->setFieldOfView(targetFov);
}

// True when a friendship has begun, which brings a present.
Task<bool> AfterMeal::friendsStep(FeedState::Together together)
{
    bool hasNewFriend = false;
    for (const AppSync::Friend::UseUserItemTarget &guest : FeedState::friendsIn(together)) {
        // One friend's failed profile does not keep the others from being looked at.
        const std::optional<Profile> profile = co_await fetchProfile(guest.cdid, together.isRemote != 1);
        if (!profile) {
            co_await tellOfOutage(QUOR_STR_ERR_FRIEND_PHONE_NW_ERR);
        } else if (profile->isNew && profile->eatCount <= 1) {
            co_await welcomeNewFriend(*profile);
            hasNewFriend = true;
        }
    }
    co_return hasNewFriend;
}

// A near friend's own meal may not have been counted yet.
Task<std::optional<AfterMeal::Profile>> AfterMeal::fetchProfile(QString cdid, bool isNear)
{
    // Keeps the loading sign up through all the rounds, so the single requests show none.
    const LoadingGuard loading;
    const ErrorsToldOnce::Cover cover(screen->mealErrors);
    const double end = world().clock().now() + EATCOUNT_ONE_POLLING_TIMEOUT_SEC;
    while (true) {
        const auto data = co_await RequestFriendQueryCoroutine(
            quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(app().cdid(), cdid), {.showLoadingIcon = false});
        const auto profile = data && data->robotFriendProfile ? data->robotFriendProfile->body : std::nullopt;
        // Just a near friend with a count of 1 is asked for again, about once a second for up to
        // 20 seconds. If the count rises to 2, friendsStep sees no new friend; if it is still 1 at
        // the end, the friend is welcomed.
        if (!profile || !isNear || profile->eatCount != 1 || world().clock().now() > end)
            co_return profile;
        co_await seconds(1);
    }
}

Task<> AfterMeal::welcomeNewFriend(Profile profile)
{
    co_await friendRewardPopupController->Ask();
    const auto close = [this] { friendProfilePopupManager->Hide(); };
    // Lets the back key close the profile for as long as this function runs.
    const BackEntry back(profileBackKeyId, close);
    co_await friendProfilePopupManager->Show(profile, FriendProfilePopupManager::BecomeFriend, close, [this, close] {
        close();
        screen->Hide(Screens::Friends);
    });
    // Holds friendsStep back until the profile has closed, so that the next friend's popups do not
    // open over it.
    co_await until([this] { return !friendProfilePopupManager->IsOpen(); });
}

Task<> AfterMeal::tellOfOutage(eStringID text)
{
    // Speaks just when the meal's record grants the claim, so an outage need not be told again at
    // each step.
    if (screen->mealErrors.claim(ErrorPopup_Manager::ErrorState::eRetry))
        co_await SimplePopupNormalManager::Instance().Tell({.descCenter = textOf(text)});
}

void AfterMeal::showEmptyDish(bool isFinishEating)
{
    // If the next meal has begun, its guests, its errors and the controls are left alone.
    if (screen->nowDishState != FeedState::DishState::VACANT)
        return;
    // While the belongings are open, the invitation is for the next meal.
    if ((isFinishEating || screen->TogetherInfo()) && !screen->feedMenuController->IsOpen())
        screen->belongings->EatWithFriendSettingForUseItem.reset();
    // Must come after the condition above, which still reads the guests.
    screen->ClearTogetherInfo();
    screen->mealErrors = ErrorsToldOnce::begin();
    screen->controls->OnVacantUIPost();
}

#include "moc_after_meal.cpp"
