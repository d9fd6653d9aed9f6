#pragma once

#include "server/graphql/friend_requests.h"

namespace quor_1072_friend_SM {

using FriendList = QList<AppSync::Friend::RobotFriend>;

constexpr int FRIEND_DATA_READ_SIZE = 50;
constexpr auto FILTER_ID_NEAR = "NEAR";

// Which friends of the current robot a list holds, and in which order.
struct FriendListView {
    QString orderId = "CREATED_AT_ASC";
    QString filterId = ""; // Empty for all, FILTER_ID_NEAR, or a region.
    bool nearOnly = false;
    bool hiddenOnly = false;

    static FriendListView ofHidden() { return {.orderId = "CREATED_AT_DESC", .hiddenOnly = true}; }

    quorAPIRequest_AppSyncFriendQueryRobotFriends pageFrom(int offset) const;
};

// Outside Japanese, names are sorted by their English form.
QString AdjustOrderId(const QString &orderId);

// A list that has been read to its end closes with a row that is no friend, and counts the others: ":Total:12".
bool IsTotal(const QString &cdid);
int GetTotalNums(const QString &cdid);
QString MakeTotalMark(qsizetype total);
FriendList ReCalcTotalFriends(FriendList list);

// The pages read so far, with no friend twice.
class FriendListHolder {
public:
    void Reset() { *this = {}; }
    void Concatenate(const FriendList &page, bool reset = false);
    const FriendList &GetList() const { return friendList; }
    bool IsReadable() const { return !endOfData; }
    int nextOffset() const { return currentIndex; }

private:
    FriendList friendList;
    int currentIndex = 0;
    bool endOfData = false;
};

} // namespace quor_1072_friend_SM
