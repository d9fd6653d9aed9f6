#include "feeding/meal/after_meal.h"

#include "feeding/presents/present_list.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/stamps/feed_stamps.h"
#include "shop/top_up/auto_charge_feed.h"

TaskHandle AfterMeal::AfterVacant(bool isFinishEating, bool isTakenBack)
{
    if (isTakenBack) {
        showEmptyDish();
        return {};
    }
    return m_steps = run(AfterVacantCoroutine(isFinishEating, screen->TogetherInfo(), m_steps));
}

Task<> AfterMeal::AfterVacantCoroutine(bool isFinishEating, std::optional<FeedState::Together> together,
                                       TaskHandle earlier)
{
    co_await earlier;
    const FeedStamps::Given given = co_await screen->stamps->StampCardGetCoroutine();
    Q_UNUSED(together)
    screen->belongings->ClearUserItemListResponse();
    if (given.stamps)
        co_await screen->autoChargeFeedController->AutoChargeFeed();
    if (given.rewards)
        co_await screen->userPresentListController->UpdateUserPresentCoroutine(false, isFinishEating);
    showEmptyDish();
}

void AfterMeal::showEmptyDish()
{
    if (screen->nowDishState != FeedState::DishState::VACANT)
        return;
    if (screen->TogetherInfo())
        screen->belongings->EatWithFriendSettingForUseItem.reset();
    screen->ClearTogetherInfo();
    screen->controls->OnVacantUIPost();
}

#include "moc_after_meal.cpp"
