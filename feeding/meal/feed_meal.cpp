/*
 * Plays one meal on the screen, from the record that says licked to the emptied dish. begin() runs
 * LickedCoroutine, which puts the food down, starts its shrinking and the long error limit, and
 * itself follows the robot's animation. After that, update() asks the owner whether to go on if no
 * newer record comes within a minute. With a friend near by, waitsForNearFriend() starts a wait
 * that ends with the shop's empty list or after 30 seconds. ClearLickedCoroutine() resets the
 * state they share, before a meal and after it.
 */
#include "feeding/meal/feed_meal.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_states.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "friends/service/friend_names.h"
#include "server/queue/api_controller.h"
#include "server/shop/shop_requests.h"
#include "ui/popups/dialog_managers.h"

#include <QScopedValueRollback>

using enum eStringID;

namespace {

constexpr double LICKED_NOT_FINISH_TIMEOUT_SEC = 300;
constexpr double DISHDATA_TIMEOUT_SEC_FOR_LICKED = 60;
constexpr double TIMEOUT_FOR_EAT_END_WITH_NEAR_FRIEND = 30;
constexpr double DELAY_FOR_EAT_END_WITH_NEAR_FRIEND = 1;

// Stands still while the app can't ask.
double appTime()
{
    return world().clock().now();
}

} // namespace

// The item id is kept apart because a newer record may replace the dish data while the meal still
// runs.
TaskHandle FeedMeal::begin()
{
    ClearLickedCoroutine();
    m_lickedItemId = screen->dishDataResponse->itemTypeId;
    return m_licked = run(LickedCoroutine());
}

Task<> FeedMeal::gatherFriends()
{
    if (screen->IsFeedTogether())
        co_await screen->watch->UpdateTogetherInfo(true);
    screen->guests->DispFriend3DMivo();
}

Task<> FeedMeal::LickedCoroutine()
{
    screen->controls->showFilledDish();
    screen->food->PutFeed(m_lickedItemId);
    // The friends have to be there before FeedAnimationCoroutine tells them to eat.
    co_await gatherFriends();

    // These two run beside the animation. Only the animation is awaited, so the task from begin()
    // can end while they go on.
    m_stages = run(FeedARModelEatingCoroutine());
    m_notFinishWatch = run(ShowLickedNotFinishErrorCoroutine());
    co_await FeedAnimationCoroutine();
    screen->food->ClearFeed();
    screen->ozleController->PlayGetFeedAnimation(
        FeedUtility::GetItemAnimationClips(screen->baseDataOf(m_lickedItemId)));

    isEatFinish = true;
    if (!screen->IsARModeActive())
        screen->controls->SetActiveEatFinishWaitGuideText(true);
    m_eatFinishTime = appTime();
    m_updatedAtForEatFinish = screen->watch->latestUpdatedAt();
}

Task<> FeedMeal::FeedAnimationCoroutine()
{
    ozleController_feed &robot = *screen->ozleController;
    const auto itemType = screen->GetPutItemType();
    const int plays = FeedUtility::playCount(screen->GetAREatingSec(*screen->dishDataResponse),
                                             robot.GetEatingLoopAnimationClipLength(itemType));
    robot.PlayEatAnimation(itemType);
    screen->guests->StartEat();
    // The eating has to be playing before its time is read, or the time would be that of the
    // animation before it.
    co_await until([&] { return robot.IsEatingOrDrinkingAnimationPlaying(); });
    co_await until([&] { return robot.animator->state().normalizedTime > plays; });
    robot.FinishEatingLoopAnimation();
    co_await until([&] { return !robot.IsAnimating(); });
}

Task<> FeedMeal::FeedARModelEatingCoroutine()
{
    const FeedUtility::BaseData food = screen->baseDataOf(m_lickedItemId);
    const QList<double> times = GetFeedARModelStepTimeListByTime(screen->GetAREatingSec(*screen->dishDataResponse), 0,
                                                                 0, FeedUtility::GetFeedARModelModelObjectNum(food));
    const double began = appTime();
    for (const double time : times) {
        // Each stage is measured from the same start, so late frames don't add up. The assignment
        // keeps the public timer current during the wait.
        co_await until([&] { return (feedARModelStepTimer = appTime() - began) > time; });
        screen->dogBowlController->ChangeFeed(++feedModelNowIndex);
        emit stageChanged(feedModelNowIndex);
    }
    isEatFinishAR = true;
    if (screen->IsARModeActive())
        screen->controls->SetActiveEatFinishWaitGuideText(true);
}

// Spreads the stages evenly between the offsets: 8 seconds without offsets and 4 stages give 2, 4,
// 6 and 8. The cap holds when the offsets together are longer than the whole time. No stages give
// an empty list, and the food then counts as eaten at once.
QList<double> FeedMeal::GetFeedARModelStepTimeListByTime(double timeMax, double startOfs, double endOfs, int stages)
{
    QList<double> times;
    for (int stage = 1; stage <= stages; ++stage)
        times.append(std::min(startOfs + (timeMax - startOfs - endOfs) * stage / stages, timeMax - endOfs));
    return times;
}

Task<> FeedMeal::ShowLickedNotFinishErrorCoroutine()
{
    co_await seconds(LICKED_NOT_FINISH_TIMEOUT_SEC);
    // ClearLickedCoroutine() reads this flag to know whether there is a popup to hide. The
    // rollback resets it when the coroutine is done.
    const QScopedValueRollback showing(m_isShowLickedNotFinishError, true);
    co_await screen->states->ShowErrorPopupCoroutine(DishStates::ErrorType::LICKED_NOT_FINISH_APP_TIMEOUT);
}

void FeedMeal::update()
{
    // Back from the background the minute is long over, and the answer that ends the meal is on its way.
    if (!isEatFinish || screen->nowDishState != FeedState::DishState::LICKED || m_eatFinishTimeout.isRunning()
        || screen->watch->isRefreshing())
        return;
    // The exchange stores the new mark and compares the old one: 100 before and 130 now restarts
    // the minute, while 130 and 130 let it run on.
    if (const double mark = screen->watch->latestUpdatedAt(); std::exchange(m_updatedAtForEatFinish, mark) < mark)
        m_eatFinishTime = appTime();
    if (appTime() - m_eatFinishTime > DISHDATA_TIMEOUT_SEC_FOR_LICKED)
        m_eatFinishTimeout = run(IsEatFinishTimeoutCoroutine());
}

Task<> FeedMeal::IsEatFinishTimeoutCoroutine()
{
    screen->watch->isIgnoreRefreshAndUpdateDishData = true;
    const bool goesHome = co_await SimplePopupNormalManager::Instance().Ask(
        {.descCenter = textOf(screen->isDrink() ? QUOR_STR_ERR_FOOD_TOP_DRINK_END : QUOR_STR_ERR_FOOD_TOP_FEED_END),
         .yesLabel = textOf(QUOR_STR_BTN_FOOD_TOP_TO_HOME),
         .noLabel = textOf(QUOR_STR_BTN_FOOD_TOP_RETRY)});
    screen->watch->isIgnoreRefreshAndUpdateDishData = false;
    // Without this new start update() would ask again as soon as the refresh is over, since the
    // old minute has already passed.
    m_eatFinishTime = appTime();
    if (goesHome)
        screen->Hide();
    else
        screen->watch->refresh(false);
}

// Can be called again while the wait runs: one wait serves all calls, and the answer stays true
// until it is over.
bool FeedMeal::waitsForNearFriend()
{
    if (m_hasWaitedForNearFriend || !screen->GetTargetInfoFromTogetherInfo() || screen->TogetherInfo()->isRemote == 1)
        return false;
    if (!m_nearFriendWait.isRunning())
        m_nearFriendWait = run(OnVacantForEatEndWithNearFriend());
    return true;
}

Task<> FeedMeal::OnVacantForEatEndWithNearFriend()
{
    const double end = appTime() + TIMEOUT_FOR_EAT_END_WITH_NEAR_FRIEND;
    m_nearFriendQuestions = run(askUntilFriendHasEaten());
    co_await until([&] { return !m_nearFriendQuestions.isRunning() || appTime() > end; });
    // Set before the record is applied, so that waitsForNearFriend() then answers false instead of
    // starting another wait.
    m_hasWaitedForNearFriend = true;
    screen->states->ApplyNowDishData();
}

// The shop lists the friend's portion for as long as it lies in the friend's dish.
Task<> FeedMeal::askUntilFriendHasEaten()
{
    const AppSync::Friend::UseUserItemTarget guest = *screen->GetTargetInfoFromTogetherInfo();
    const quorAPIRequest_PurchaseGetUsersUserItemListPurchase request(
        app().cuid(), PurchaseFeedDefine::ItemKind::Food, PurchaseFeedDefine::ItemType::Unknown,
        screen->purchaseIdForEatEndWithNearFriend, guest.cdid);
    while (true) {
        const ApiProc proc = co_await send(request);
        const auto answer = proc->read<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>();
        // Only a successful answer with an empty list ends the questions. A failed or unreadable
        // one counts as still eating and is asked again after a second.
        if (answer && answer->IsSuccess() && answer->itemList.isEmpty())
            co_return;
        co_await seconds(DELAY_FOR_EAT_END_WITH_NEAR_FRIEND);
        if (!screen->IsARModeActive()) {
            screen->controls->setWaitingFor(quor_1072_friend_SM::GetMivoName(guest.name, guest.nameEn, true));
            screen->controls->SetActiveEatFinishWaitGuideText(true);
        }
    }
}

void FeedMeal::ProcFinishEating()
{
    ClearLickedCoroutine();
    screen->food->ClearFeed();
    screen->controls->HideTutorial(true);
    screen->food->CreateSelectedFeedDataDict(m_lickedItemId);
    screen->clearPutItem();
}

void FeedMeal::ClearLickedCoroutine()
{
    // Checked before the tasks are stopped, since the flag is reset when the coroutine that shows
    // the popup ends.
    if (m_isShowLickedNotFinishError)
        Util::Utility::GetErrorPopupManager()->HidePopup();
    for (const TaskHandle &task : {m_licked, m_stages, m_notFinishWatch, m_nearFriendWait, m_nearFriendQuestions})
        task.stop();
    isEatFinish = isEatFinishAR = m_hasWaitedForNearFriend = false;
    feedARModelStepTimer = 0;
    if (std::exchange(feedModelNowIndex, 0) != 0)
        emit stageChanged(0);
}

#include "moc_feed_meal.cpp"
