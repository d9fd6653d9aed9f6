/*
 * Declares the profile view and its edit page, where invokable methods start coroutines and return
 * at once. The view's fields are derived values: refresh() writes them from the three members at
 * the end, and must run after any of those changes.
 */
#pragma once

#include "friends/dance/friend_dance_news.h"
#include "friends/icons/friend_icon_edit_popup.h"
#include "friends/panels/choice_sheet.h"
#include "friends/profile/profile_draft.h"
#include "ui/edit_page/edit_page.h"

// The current robot's profile as its friends see it, and the page on which the owner changes it.
class OwnProfile : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, editPage)
    SCENE_REF(quor_edit_page, m_ownerNicknameEditPage)
    SCENE_REF(FriendIconEditPopup, m_friendIconEditPopup)
    SCENE_REF(ChoiceSheet, chooser)
    SCENE_REF(FriendDanceNews, danceNews)
    VIEW_STATE(QVariantMap, words, {})
    VIEW_STATE(QVariantMap, icon, {})
    VIEW_STATE(QString, editedNickname, {})
    VIEW_STATE(QString, editedHomeArea, {})
    VIEW_STATE(QVariantMap, editedIcon, {})
    VIEW_STATE(bool, isChanged, false)

public:
    void SetupMyProfile(const AppSync::Friend::RobotProfile &profile, const FriendIcon &ownIcon);

    Q_INVOKABLE void ShowMyProfileEdit();
    Q_INVOKABLE void OnClick_MyProfileEditHome() { run(leave(true)); }
    Q_INVOKABLE void OnClick_MyProfileEditOwnerName() { run(editNickname()); }
    Q_INVOKABLE void OnClick_MyProfileEditHomeArea() { run(editHomeArea()); }
    Q_INVOKABLE void OnClick_MyProfileEditPhoto() { run(editPhoto()); }
    Q_INVOKABLE void OnClick_MyProfileEditApply() { run(RequestMyProfileCoroutine()); }

private:
    Task<> leave(bool goesHome);
    Task<> editNickname();
    Task<> editHomeArea();
    Task<> editPhoto();
    Task<> RequestMyProfileCoroutine();
    // This and sendPhoto() also return true when there was nothing to send, so false means that a
    // request failed.
    Task<bool> sendWords();
    Task<bool> sendPhoto();
    Task<> learnLocalDance();
    ProfileDraft shown() const;
    void refresh();

    // Changes after setup only when the service has accepted or returned something, so it is what
    // the draft is compared with.
    AppSync::Friend::RobotProfile m_profile;
    FriendIcon m_icon;
    // Meaningful from ShowMyProfileEdit() on, which fills it from shown().
    ProfileDraft m_edited;
};
