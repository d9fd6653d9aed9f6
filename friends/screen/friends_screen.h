/*
 * Declares the friends screen as a component for QML: clicks come in through the invokables, and
 * the view states go out to the page. start() runs the set-up as a task, and clicks that have to
 * wait start tasks of their own. The work is handed to the parts of the scene named below. The
 * invitation and the friend's dances take their friend from friendPage, so they concern the
 * profile that was opened last.
 */
#pragma once

#include "friends/dance/dance_list.h"
#include "friends/profile/own_profile.h"
#include "friends/screen/friend_profile_page.h"
#include "friends/search/friend_matching_popup.h"
#include "friends/tutorial/friend_tutorial.h"
#include "robot3d/fashion/fashion_canvas.h"
#include "robot3d/fashion/load_fashion_asset_bundle.h"

// The current robot's friends, its own profile and the settings of both: the set-up, and the ways to other screens.
class FriendsScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendTabs, tabs)
    SCENE_REF(FriendLists, lists)
    SCENE_REF(FriendProfilePage, friendPage)
    SCENE_REF(OwnProfile, ownProfile)
    SCENE_REF(FriendTutorial, tutorial)
    SCENE_REF(FriendDanceNews, danceNews)
    SCENE_REF(FriendPanel, m_AddFriendCanvas)
    SCENE_REF(FriendPanel, m_settingHiddenFriendListCanvas)
    SCENE_REF(QQuickItem, searchPlace)
    SCENE_REF(FriendDanceParamPopupController, m_friendDanceParamPopupController)
    SCENE_REF(Fashion_Canvas, wardrobe)
    SCENE_REF(LoadFashionAssetBundle, m_loadFashionAssetBundle)
    VIEW_STATE(bool, isReady, false)
    VIEW_STATE(bool, isInNormalMode, true)
    VIEW_STATE(bool, mayFeedWithFriend, true)
    VIEW_STATE(QString, m_linkageSettingText, {})

public:
    Q_INVOKABLE void OnClick_Tab(int tab) { tabs->select(tab); }
    Q_INVOKABLE void OnClick_AddFriend() { m_AddFriendCanvas->Show(); }
    Q_INVOKABLE void OnClick_ShowMatching();
    Q_INVOKABLE void OnClick_FriendProfileFeed() { run(LoadAndGoToFeedScene()); }
    Q_INVOKABLE void OnClick_ShowFashion();
    // An empty cdid asks for the own robot's dances and selects its tab.
    Q_INVOKABLE void OnClick_ShowDance() { ShowDanceCore({}); }
    Q_INVOKABLE void OnClick_ShowFriendDance() { ShowDanceCore(friendPage->profile().cdid); }
    Q_INVOKABLE void OnClick_SettingHiddenFriendList();
    Q_INVOKABLE void OnClick_SettingGoToCooperationScene();

protected:
    void start() override { run(SetupCoroutine()); }

private:
    Task<> SetupCoroutine();
    // False means that the owner must be led back.
    Task<bool> load();
    void SetupContents();
    // Defined in the .cpp. The declarations below may name it by value while it is incomplete.
    struct Wish;
    static Wish takeWish();
    Task<bool> open(Wish wish);
    TaskHandle ShowDanceCore(const QString &targetCdid);
    Task<> LoadAndGoToFeedScene();
};
