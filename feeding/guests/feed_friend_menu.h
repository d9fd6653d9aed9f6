#pragma once

#include "feeding/scene/feed_part.h"
#include "friends/dance/friend_dance_news.h"
#include "friends/lists/friend_list_popup.h"
#include "friends/search/friend_matching_popup.h"
#include "robot3d/fashion/load_fashion_asset_bundle.h"

// Whom to invite to the next meal: one of the friends, or a robot from the search. See FeedFriendMenu.qml.
class FeedFriendMenuPopupController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popupManager)
    SCENE_REF(FriendDanceNews, danceNews)
    SCENE_REF(LoadFashionAssetBundle, m_loadFashionAssetBundle)
    SCENE_REF(FriendListPopupManager, friendListPopupManager)
    SCENE_REF(QQuickItem, searchPlace)
    VIEW_STATE(bool, isOffered, false)
    VIEW_STATE(bool, isUsable, true)

public:
    // Offers the button to a robot that has finished the friends tutorial. False once the owner has heard of a failure.
    Task<bool> load();

    Q_INVOKABLE void OnClick_FriendMenu();
    Q_INVOKABLE void OnClick_Friend() { choose(false); }
    Q_INVOKABLE void OnClick_Match() { choose(true); }

private:
    Task<> FriendMenuCoroutine();
    Task<bool> mayInvite();
    void choose(bool wantsSearch);
    void invite(const std::optional<AppSync::Friend::RobotFriendProfile> &chosen, bool isNear);

    bool m_wantsSearch = false;
    TaskHandle m_menu;
};
