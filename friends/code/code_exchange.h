/*
 * Declares the component behind the panels for showing and scanning a code. Each click handler
 * starts a coroutine and returns at once, and the scene follows along through the view states. The
 * coroutines share the noted friends and the task that reads them.
 */
#pragma once

#include "core/camera/camera_picture.h"
#include "friends/card/friend_profile_popup.h"
#include "friends/code/friend_code.h"
#include "friends/lists/friend_lists.h"

// Two robots become friends when one owner scans the code that the other shows. See AddFriend.qml.
class FriendCodeExchange : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendLists, lists)
    SCENE_REF(FriendPanel, m_AddFriendCanvas)
    SCENE_REF(FriendPanel, m_DisplayQRCodeCanvas)
    SCENE_REF(FriendPanel, m_ScanQRCodeCanvas)
    SCENE_REF(CameraPicture, camera)
    SCENE_REF(SimplePopup_Manager, m_UpdateQRCodeConfirmPopup)
    SCENE_REF(SimplePopup_Manager, m_AddFriendConfirmPopup)
    SCENE_REF(SimplePopup_Manager, m_FriendSouvenirPopup)
    SCENE_REF(FriendProfilePopupManager, m_ScanQRCodeFriendProfilePopup)
    VIEW_STATE(QString, code, {})
    VIEW_STATE(QString, m_DisplayQRCodeText, {})
    VIEW_STATE(QString, m_AddFriendConfirmText, {})

public:
    Q_INVOKABLE void OnClick_ShowDisplayQRCode() { run(ShowDisplayQRCodeCoroutine()); }
    Q_INVOKABLE void OnClick_UpdateQRCode() { run(RequestUpdateQRCodeCoroutine()); }
    Q_INVOKABLE void OnClick_ShowScanQRCode() { run(ShowScanQRCodeCoroutine()); }

private:
    using Profile = AppSync::Friend::RobotFriendProfile;

    Task<> ShowDisplayQRCodeCoroutine();
    // True when the cache holds a key that can be drawn.
    Task<bool> readOrMakeKey();
    // True when a new key is in the cache. The code on show is not redrawn; that is up to the
    // caller.
    Task<bool> makeKey();
    void RefreshQRCodeController();
    Task<> RequestUpdateQRCodeCoroutine();
    Task<> rereadKey();
    Task<> HideDisplayQRCodeCoroutine();
    // The list is taken by value because the coroutine still needs it after its first wait.
    Task<std::optional<Profile>> findNewcomer(QStringList knownIds);
    Task<> ShowScanQRCodeCoroutine();
    // False once the owner has seen an error.
    Task<bool> openCamera();
    Task<> ConfirmAddFriendCoroutine(QString text);
    Task<> RequestAddFriendCoroutine(Profile profile, QRCodeBody body);
    Task<> ShowAddFriendCompletePopupCoroutine(Profile profile);

    // The robot's friends when its code was drawn. None while they couldn't be read.
    std::optional<QStringList> m_friendCdids;
    // Kept so that a redraw can stop a reading that is still under way.
    TaskHandle m_readingFriends;
};
