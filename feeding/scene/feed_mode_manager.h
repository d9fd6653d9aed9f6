#pragma once

#include "feeding/items/belongings.h"
#include "feeding/robot/ozle_controller_feed.h"
#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"
#include "shop/cards/load_message_card_asset_bundle.h"
#include "shop/cards/message_card_select_popup.h"
#include "shop/catalogue/feed_catalogue.h"
#include "shop/entrance/feed_mode_manager_sub.h"
#include "shop/food/dog_bowl.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"

class AfterMeal;
class AutoChargeFeedController;
class DishFood;
class DishStates;
class DishWatch;
class FeedArMode;
class FeedControls;
class FeedHistory;
class FeedFriendMenuPopupController;
class FeedFriendTutorial;
class FeedGuests;
class FeedMeal;
class FeedMenuController;
class FeedStart;
class FeedFurufuruPopupController;
class FeedSettingMenuController;
class FeedStamps;
class ItemActions;
class UserItemListShortcutController;
class UserPresentListController;

// The feeding screen: its state, the parts that work on it, and the ways in and out. README.md has the map.
class FeedModeManager : public Component, public FeedState {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FeedStart, startUp)
    SCENE_REF(FeedControls, controls)
    SCENE_REF(DishWatch, watch)
    SCENE_REF(DishStates, states)
    SCENE_REF(DishFood, food)
    SCENE_REF(FeedMeal, meal)
    SCENE_REF(AfterMeal, afterMeal)
    SCENE_REF(ItemActions, actions)
    SCENE_REF(FeedGuests, guests)
    SCENE_REF(FeedFriendMenuPopupController, friendMenu)
    SCENE_REF(FeedFriendTutorial, friendTutorial)
    SCENE_REF(FeedArMode, arMode)
    SCENE_REF(FeedMenuController, feedMenuController)
    SCENE_REF(UserItemListShortcutController, userItemListShortcutController)
    SCENE_REF(UserPresentListController, userPresentListController)
    SCENE_REF(FeedStamps, stamps)
    SCENE_REF(AutoChargeFeedController, autoChargeFeedController)
    SCENE_REF(FeedHistory, history)
    SCENE_REF(FeedSettingMenuController, feedSettingMenu)
    SCENE_REF(FeedFurufuruPopupController, feedFurufuruPopupController)

    SCENE_REF(Belongings, belongings)
    SCENE_REF(FeedModeManagerSub, shop)
    SCENE_REF(CoinBalance, balance)
    SCENE_REF(FeedCatalogue, catalogue)
    SCENE_REF(MessageCardDataManager, m_messageCardDataManager)
    SCENE_REF(LoadMessageCardAssetBundle, m_loadMessageCardAssetBundle)
    SCENE_REF(MessageCardSelectPopupController, m_messageCardSelectPopupController)
    SCENE_REF(FashionDataManager, m_fashionDataManager)
    SCENE_REF(ozleController_feed, ozleController)
    SCENE_REF(DogBowlController, dogBowlController)

public:
    Q_INVOKABLE void Hide(int sceneId = Screens::Home);
    Q_INVOKABLE void GoToZukan();

    // False while a page or a popup lies over it. What the owner is to see there waits until it is in sight again.
    bool isRoomInSight() const;
    Task<> untilRoomIsInSight() const;
    // The variant that the item shows on this visit, or else its usual data.
    FeedUtility::BaseData baseDataOf(const QString &itemId) const;
    bool IsLoadMessageCardAssetBundle() const;
    bool IsLoadErrorMessageCardAssetBundle() const;
    auto SelectMessageCard() { return m_messageCardSelectPopupController->SelectMessageCard(); }
    // With friends the robot wears its owner's choice.
    void SwitchOwnAccessoryForFeed();
    void SetMivoSEPlayEventSkipFlag(bool flag);

protected:
    void start() override;
    void update() override;

private:
    void HideCore(bool releaseFoodAssetBundle);

    bool m_isNeedAccessoryForFeed = false;
    std::optional<BackEntry> m_backEntry;
};
