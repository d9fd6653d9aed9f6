#pragma once

#include "friends/lists/friend_list_browser.h"

// The two lists of the friends screen: the friends that are shown, and those that the owner has hidden.
class FriendLists : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendListBrowser, normal)
    SCENE_REF(FriendListBrowser, hidden)

public:
    // Both from the top. After a failure they are as they were.
    Task<bool> RequestTwoFriendListCoroutine();
    // From the answers to their first pages, which the caches then hold too.
    void showFirstPages(const AppSync::Friend::Query &normalPage, const AppSync::Friend::Query &hiddenPage);

    bool isFriend(const QString &cdid) const { return normal->list->find(cdid) || hidden->list->find(cdid); }

protected:
    void awake() override { hidden->setView(FriendListBrowser::View::ofHidden()); }
};

// The first that failed on its way gets the general dialog. True when all have arrived.
Task<bool> awaitArrival(QList<ApiProc> requests);
// The first that the friend service refused gets its popup. True when none was.
Task<bool> checkFriendAnswers(QList<ApiProc> queries);
