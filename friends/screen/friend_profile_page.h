#pragma once

#include "friends/card/friend_profile_content.h"
#include "friends/lists/friend_lists.h"

// A friend's profile on the friends screen, where it can be hidden or shown again.
class FriendProfilePage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, panel)
    SCENE_REF(FriendLists, lists)
    SCENE_REF(FriendProfileContent, m_friendProfileContent)
    SCENE_REF(SimplePopup_Manager, otherMenu)
    SCENE_REF(SimplePopup_Manager, m_friendHideConfirmPopup)
    SCENE_REF(SimplePopup_Manager, m_MessagePopup)
    VIEW_STATE(QString, m_MessagePopupText, {})
    VIEW_STATE(bool, isFromHiddenList, false)
    VIEW_STATE(bool, isHidden, false)

public:
    // Opens it by the list's record where there is one. `onClosed` follows when the owner has left it.
    Task<> ShowProfileCoroutine(QString cdid, std::function<void()> onClosed = {});
    // Of the friend whose page is open, or was last.
    const AppSync::Friend::RobotFriendProfile &profile() const { return m_profile; }

    Q_INVOKABLE void OnClick_FriendProfileOther() { run(offerToHide()); }
    Q_INVOKABLE void OnClick_FriendProfileUnhide() { run(unhide()); }

protected:
    void awake() override;

private:
    Task<> ShowFriendProfileCoroutine(AppSync::Friend::RobotFriend robot, bool fromHiddenList,
                                      std::function<void()> onClosed = {});
    Task<> offerToHide();
    Task<> unhide();
    Task<bool> RequestShowOrHideCoroutine(bool isShow);
    Task<bool> sendShowOrHide(bool isShow);
    TaskHandle HideFriendProfile();
    Task<> closeWith(QString message);

    AppSync::Friend::RobotFriendProfile m_profile;
};
