/*
 * Holds the feeding screen together, from entering to leaving. On start it takes over what other
 * screens left for it, sets its state and hands over to the start-up part. While it runs, it
 * watches whether a friend is eating along and changes the robot's clothes to match. Both ways out
 * share HideCore(), which resets the state and stops the parts' tasks before the scene changes.
 */
#include "feeding/scene/feed_mode_manager.h"

#include "core/state/global_params.h"
#include "feeding/ar/feed_ar_mode.h"
#include "feeding/collection/zukan_manager.h"
#include "feeding/guests/feed_friend_menu.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/after_meal.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_states.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/meal/feed_meal.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/menu/item_actions.h"
#include "feeding/presents/present_list.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_history.h"
#include "feeding/scene/feed_start.h"
#include "feeding/settings/feed_setting_menu.h"
#include "feeding/shake/shake_box.h"
#include "feeding/stamps/feed_stamps.h"
#include "feeding/top_up/auto_charge_feed.h"
#include "feeding/tutorial/feed_tutorial.h"
#include "friends/service/tutorial_state.h"
#include "robot3d/robot/ozle_animation_event_handler.h"
#include "shop/catalogue/feed_marks.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/focus_group.h"

void FeedModeManager::start()
{
    m_backEntry.emplace(Screens::Feeding, [this] { Hide(); });
    startDateTime = FeedUtility::GetLocalDateTime();
    // Taken out, not copied, so an invitation counts for one visit only. The cast by pointer gives
    // null when nothing was left, and the settings then stay as they are.
    const std::any invitation = std::exchange(app().eatWithFriendSettingInfo, {});
    if (const auto *invited = std::any_cast<EatWithFriendSettingInfo>(&invitation))
        belongings->EatWithFriendSettingForUseItem = *invited;
    // Reading the phase also clears it, so the result is kept here for the rest of the visit.
    isFriendTutorial = quor_1072_friend_SM::GetAndClearTutorialPhase() != quor_1072_friend_SM::TutorialPhase::Finished;
    modeState = ModeState::Preparing;
    startUp->Show();
}

void FeedModeManager::update()
{
    // The flag remembers what the robot was last dressed for, so it changes only when company
    // comes or goes and not on each update. In the friends' tutorial this stays out of the way.
    if (!isFriendTutorial && m_isNeedAccessoryForFeed != TogetherInfo().has_value())
        SwitchOwnAccessoryForFeed();
}

void FeedModeManager::Hide(int sceneId)
{
    HideCore(true);
    Util::Utility::GoToScene(sceneId);
}

void FeedModeManager::GoToZukan()
{
    // Noted before HideCore(), together with the current setting for eating with friends. Unlike
    // Hide(), this way out keeps the catalogue loaded.
    shared<CollectionVisit>() = {MenuType::ItemList, belongings->EatWithFriendSettingForUseItem};
    HideCore(false);
    Util::Utility::GoToScene(Screens::FoodCollection);
}

// The scene lasts as long as the transition, and nothing may open over that.
void FeedModeManager::HideCore(bool releaseFoodAssetBundle)
{
    modeState = ModeState::Init;
    // Has to come before HideTutorial(): that method spares the guide text while the dish is
    // TARGETED, and with UNKNOWN the text goes too. It also keeps the quick list from opening
    // during the transition.
    preDishState = nowDishState = DishState::UNKNOWN;
    watch->Unsubscribe();
    controls->HideTutorial(false);
    controls->isEmptyDishUIShown = false;
    feedFurufuruPopupController->SetActiveRoot(false);
    for (FeedPart *part :
         std::initializer_list<FeedPart *>{startUp, watch, states, meal, afterMeal, autoChargeFeedController})
        part->stopTasks();
    // Last, when the tasks of the parts above have been stopped and no longer work with the
    // catalogue.
    if (releaseFoodAssetBundle)
        catalogue->release();
}

bool FeedModeManager::isRoomInSight() const
{
    return !AccessibleUIGroupRoot::covers(item());
}

Task<> FeedModeManager::untilRoomIsInSight() const
{
    co_await until([this] { return isRoomInSight(); });
}

FeedUtility::BaseData FeedModeManager::baseDataOf(const QString &itemId) const
{
    // A variant chosen for this visit wins. For example, an item without an entry here gets its
    // data from the catalogue's list.
    const auto selected = dictSelectedFeedBaseData.find(itemId);
    return selected != dictSelectedFeedBaseData.end() ? *selected
                                                      : FeedUtility::GetItemData(catalogue->FeedDataList, itemId);
}

bool FeedModeManager::IsLoadMessageCardAssetBundle() const
{
    // Not the opposite of IsLoadErrorMessageCardAssetBundle(): with any other status, both are
    // false. Whoever waits for the cards has to ask for both.
    return m_loadMessageCardAssetBundle->GetStatus() == LoadMessageCardAssetBundle::LoadStatus::Successed;
}

bool FeedModeManager::IsLoadErrorMessageCardAssetBundle() const
{
    return m_loadMessageCardAssetBundle->GetStatus() == LoadMessageCardAssetBundle::LoadStatus::LoadError;
}

void FeedModeManager::SwitchOwnAccessoryForFeed()
{
    m_isNeedAccessoryForFeed = TogetherInfo().has_value();
    // The true keeps the group drawn earlier, so a robot that is alone again wears what it wore
    // before the company came.
    ozleController->SwitchAccessoryForFeed(m_isNeedAccessoryForFeed, true, m_fashionDataManager);
}

void FeedModeManager::SetMivoSEPlayEventSkipFlag(bool flag)
{
    SceneTree::get<quor_06_play::OZLEAnimationEventHandler>(ozleController->object())->SetPlaySESkipFlag(flag);
}

#include "moc_feed_mode_manager.cpp"
