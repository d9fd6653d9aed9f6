/*
 * Builds the requests for pages of friends and joins the answers into one list. FriendListHolder
 * drops repeated friends, works out where the next page starts, and closes a finished list with a
 * total row. That row is an ordinary entry whose cdid carries the count, so code that walks a list
 * must test IsTotal().
 */
#include "friends/lists/friend_pages.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"

using AppSync::Friend::RobotFriend;

namespace quor_1072_friend_SM {
namespace {

constexpr QStringView FRIEND_TOTAL_MARK = u":Total:";

} // namespace

quorAPIRequest_AppSyncFriendQueryRobotFriends FriendListView::pageFrom(int offset) const
{
    // Hidden wins over near when both are set.
    const char *filterType = hiddenOnly ? "HIDDEN_ONLY" : nearOnly ? "NEAR_ONLY" : "DISPLAY_ONLY";
    return quorAPIRequest_AppSyncFriendQueryRobotFriends(app().cdid(), AdjustOrderId(orderId), filterType,
                                                         FRIEND_DATA_READ_SIZE, "", offset, filterId);
}

QString AdjustOrderId(const QString &orderId)
{
    const bool isByName = orderId == "NAME_ASC" || orderId == "NAME_DESC";
    // NAME_ASC becomes NAME_EN_ASC; orders that do not go by name pass unchanged.
    return isByName && !quor00_TextManager::IsSystemLaungageToJp() ? QString(orderId).replace("_", "_EN_") : orderId;
}

bool IsTotal(const QString &cdid)
{
    return cdid.startsWith(FRIEND_TOTAL_MARK);
}

int GetTotalNums(const QString &cdid)
{
    return cdid.mid(FRIEND_TOTAL_MARK.size()).toInt();
}

QString MakeTotalMark(qsizetype total)
{
    return FRIEND_TOTAL_MARK.toString() + QString::number(total);
}

// Replaces the closing count after friends were added or removed: 11 friends followed by
// ":Total:12" end in ":Total:11". A list without friends gets no total row.
FriendList ReCalcTotalFriends(FriendList list)
{
    if (!list.isEmpty() && IsTotal(list.last().cdid))
        list.removeLast();
    if (!list.isEmpty())
        list.append({.cdid = MakeTotalMark(list.size())});
    return list;
}

void FriendListHolder::Concatenate(const FriendList &page, bool reset)
{
    if (reset)
        Reset();
    if (endOfData)
        return;
    for (const RobotFriend &one : page) {
        if (std::ranges::find(friendList, one.cdid, &RobotFriend::cdid) == friendList.end())
            friendList.append(one);
    }
    // A short page is the last one, and so is a full page that brought nobody new, which would
    // otherwise be asked for forever. Pages of 50 and 12 new friends end in ":Total:62". The
    // offset is taken before the total row is added, so that row is not counted.
    endOfData = page.size() < FRIEND_DATA_READ_SIZE || friendList.size() == currentIndex;
    currentIndex = int(friendList.size());
    if (endOfData)
        friendList.append({.cdid = MakeTotalMark(currentIndex)});
}

} // namespace quor_1072_friend_SM
