#pragma once

#include "feeding/items/item_use_popup.h"
#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"
#include "friends/card/friend_profile_popup.h"

// The meal of the friends tutorial, which asks no server and which the real robot doesn't share.
// See FeedTutorialPopups.qml.
class FeedFriendTutorial : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ItemUseConfirmPopupController, itemUseConfirmPopupController)
    SCENE_REF(SimplePopup_Manager, friendTutorialRewardPopupController)
    SCENE_REF(FriendProfilePopupManager, friendProfilePopupManager)
    VIEW_STATE(bool, isRunning, false)
    VIEW_STATE(bool, isWatching, false)

public:
    void begin() { run(lead()); }

private:
    Task<> lead();
    Task<> chooseFood();
    Task<> watchMeal();
    Task<> meetNewFriend();
    void apply(FeedState::DishState state);
};
