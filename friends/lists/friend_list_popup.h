/*
 * Keeps a caller's callback from Show() until Hide(), which passes it the chosen profile, or
 * nothing, and whether the list was limited to near friends.
 */
#pragma once

#include "friends/card/friend_profile_popup.h"
#include "friends/lists/friend_list_browser.h"

// Lets the owner pick one friend to invite for a meal. See FriendListPopup.qml.
class FriendListPopupManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, panel)
    SCENE_REF(FriendListBrowser, browser)
    SCENE_REF(FriendProfilePopupManager, m_profilePopup)

public:
    using Profile = AppSync::Friend::RobotFriendProfile;
    using OnClose = std::function<void(const std::optional<Profile> &chosen, bool nearOnly)>;

    void Show(OnClose onClose);
    void Hide(std::optional<Profile> chosen);

protected:
    void awake() override;

private:
    Task<> ShowCoroutine();
    Task<> ShowProfileCoroutine(AppSync::Friend::RobotFriend robot);

    // Empty while no caller is waiting for an outcome.
    OnClose m_onClose;
    // Set while a friend's card holds the back key.
    std::optional<BackEntry> m_cardBackEntry;
};
