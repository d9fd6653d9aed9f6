#pragma once

#include "friends/card/friend_profile_popup.h"
#include "friends/lists/friend_list_manager.h"
#include "friends/panels/friend_panel.h"
#include "friends/search/search_criteria.h"
#include "ui/edit_page/edit_page.h"

// Finds robots that aren't friends yet, and lets the owner pick one to invite for a meal. See FriendMatchingPopup.qml.
class FriendMatchingPopupManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, panel)
    SCENE_REF(FriendPanel, criteriaPage)
    SCENE_REF(FriendListManager, m_friendListManager)
    SCENE_REF(ChoiceSheet, chooser)
    SCENE_REF(quor_edit_page, m_nameEditPage)
    SCENE_REF(FriendProfilePopupManager, m_profilePopup)
    // Where the tutorial points, whether or not the list has made that row yet.
    SCENE_REF(QQuickItem, secondRow)
    VIEW_STATE(QString, m_labelText, {})
    VIEW_STATE(QString, m_criteriaText, {})
    VIEW_STATE(QString, m_notFoundText, {})
    VIEW_STATE(QVariantMap, criteriaLabels, {})

public:
    using Profile = AppSync::Friend::RobotFriendProfile;
    using OnClose = std::function<void(const std::optional<Profile> &chosen)>;

    // Made on first use: its pages are dear, and most visits to a screen never open them.
    static FriendMatchingPopupManager &in(QQuickItem *place);

    // Without `hideOnFeed` it stays open when a robot is chosen, for a screen that is then left.
    void Show(OnClose onClose, bool hideOnFeed, bool isTutorial = false);
    void Hide(std::optional<Profile> chosen);

    Q_INVOKABLE void OnClick_Search() { criteriaPage->Show(); }
    Q_INVOKABLE void OnClick_SearchOk() { run(RequestMatchingCoroutine()); }
    Q_INVOKABLE void OnClick_Gender();
    Q_INVOKABLE void OnClick_Birthmonth();
    Q_INVOKABLE void OnClick_Region();
    Q_INVOKABLE void OnClick_Name();

protected:
    void awake() override;

private:
    Task<> RequestFirstMatchingCoroutine(TaskHandle sliding);
    Task<> RequestMatchingCoroutine();
    Task<bool> search(SearchCriteria criteria);
    Task<> SetupForTutorial(TaskHandle sliding);
    void showResults(const QList<AppSync::Friend::RobotProfile> &robots);
    Task<> choose(QString SearchCriteria::*member, ChoiceSheet::Question question);
    Task<> editName();
    Task<> ShowProfileCoroutine(QString cdid);

    OnClose m_onClose;
    bool m_hideOnFeed = false, m_isTutorial = false;
    SearchCriteria m_criteria;
    QHash<QString, Profile> m_friendProfileDict;
    std::optional<BackEntry> m_cardBackEntry;
};
