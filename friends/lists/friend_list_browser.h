#pragma once

#include "friends/lists/friend_list_manager.h"
#include "friends/lists/friend_pages.h"
#include "friends/panels/choice_sheet.h"
#include "friends/panels/friend_panel.h"
#include "friends/service/friend_calls.h"

// A list of the robot's friends that the owner sorts, narrows and scrolls through. Its view changes only with a load
// that succeeds.
class FriendListBrowser : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendListManager, list)
    SCENE_REF(ChoiceSheet, chooser)
    SCENE_FIELD(int, chooserBackKeyId, quor_1072_friend_SM::BackKeyId_Popup)
    VIEW_STATE(QString, orderText, {})
    VIEW_STATE(QString, filterText, {})
    VIEW_STATE(bool, isFiltered, false)
    VIEW_STATE(bool, isNearOnly, false)
    VIEW_STATE(bool, isEmpty, false) // Known to be.

public:
    using FriendList = quor_1072_friend_SM::FriendList;
    using View = quor_1072_friend_SM::FriendListView;

    const View &view() const { return m_view; }
    void setView(const View &view);

    Task<bool> RequestFriendListCoroutine(View view, bool fromtop);
    // For a first page that the caller has fetched. Gives the list as it is shown.
    FriendList showFirstPage(const FriendList &page);
    // A list that doesn't grow.
    void showFixed(const FriendList &friends);
    void clear();

    Q_INVOKABLE void OnScrollEnd();
    Q_INVOKABLE void OnClick_FriendListOrderButton() { run(chooseOrder()); }
    Q_INVOKABLE void OnClick_FriendListFilterButton() { run(chooseFilter()); }
    Q_INVOKABLE void OnClick_FriendListNearToggleButton();

    // Emptied whenever friends nearby are shown, whose counts have just changed.
    quor_1072_friend_SM::ProfileCache m_friendProfileDict;

private:
    Task<> chooseOrder();
    Task<> chooseFilter();
    void label(const View &view);
    void SetupFriendListContentList(const FriendList &friends);

    View m_view;
    quor_1072_friend_SM::FriendListHolder m_holder;
    bool m_grows = false;
};

// The row for all regions, followed by those of both countries.
QList<Choice> withRegions(QList<Choice> first);
