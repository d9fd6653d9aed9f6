#pragma once

#include "friends/card/friend_profile_content.h"
#include "ui/popups/simple_popup.h"

// A robot's card with a question or a piece of news. It never closes itself, and leaves the back key to its caller.
class FriendProfilePopupManager : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendProfileContent, m_profileContent)
    // For the tutorial to point at.
    SCENE_REF(QQuickItem, okButton)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, okText, {})
    VIEW_STATE(bool, isOkEnabled, true)
    VIEW_STATE(bool, hasCancel, true)
    VIEW_STATE(bool, isInvitation, true)

public:
    using Profile = AppSync::Friend::RobotFriendProfile;
    enum Mode { Friend, Matching, BecomeFriend, FeedFriend, QRCode };

    // Await the handle to wait until it has opened.
    TaskHandle Show(const Profile &profile, Mode mode, Callback onCancel, Callback onOk, bool isTutorial = false);
    TaskHandle Hide() override;
    void HideImmediately();

    Q_INVOKABLE void OnClick_Ok();
    Q_INVOKABLE void OnClick_Cancel();

private:
    using PopupController::Show;
};
