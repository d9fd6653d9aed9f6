/*
 * Keeps the rows of a robot list in step with its friends and fills in their photos in the
 * background. Setup() appends what is new and starts loadIcons(), a coroutine that asks
 * nextWithoutIcon() for one row after another. m_friends, m_isIconRequested and rows run parallel,
 * so one index serves all three. Clear() empties them together and stops the loader first, because
 * the index it holds across its waits would no longer fit.
 */
#include "friends/lists/friend_list_manager.h"

#include "friends/icons/friend_icon_manager.h"
#include "friends/lists/friend_pages.h"
#include "friends/service/friend_names.h"

using namespace quor_1072_friend_SM;

namespace {

RowModel::Row rowOf(const FriendListManager::Friend &robot, const FriendIcon &icon)
{
    if (IsTotal(robot.cdid)) {
        QString words = textOf(eStringID::QUOR_STR_VAL_FRIEND_NUMBEROFFRIEND_SG);
        return {{"total", words.replace("[FRIEND_COUNT]", QString::number(GetTotalNums(robot.cdid)))}};
    }
    return {{"name", GetMivoName(robot, false)},
            {"owner", robot.isOfficial ? GetOwnerNickname(robot) : ""},
            {"isNew", robot.isNew},
            {"isNewFeeding", robot.isNewFeeding},
            {"icon", icon.forScene()}};
}

} // namespace

void FriendListManager::Setup(const QList<Friend> &friendList)
{
    // Only the cdids are compared: with A, B shown, the list A, B, C adds C alone, while B, C or a
    // lone A clears everything. After Clear() the size is 0, so the loop below takes the whole
    // list.
    if (!std::ranges::equal(m_friends, friendList.mid(0, m_friends.size()), {}, &Friend::cdid, &Friend::cdid))
        Clear();
    QList<RowModel::Row> added;
    for (const Friend &robot : friendList.mid(m_friends.size())) {
        const FriendIcon icon = FriendIconManager::Instance().Get(FriendPhoto::of(robot));
        added.append(rowOf(robot, icon));
        m_friends.append(robot);
        m_isIconRequested.append(bool(icon));
    }
    rows.append(added);
    startLoadingIcons();
}

void FriendListManager::startLoadingIcons()
{
    // A running loader finds added rows by itself, as it searches the list anew in each round.
    if (!m_loadIconCoroutine.isRunning())
        m_loadIconCoroutine = run(loadIcons());
}

void FriendListManager::Clear()
{
    m_loadIconCoroutine.stop();
    m_friends.clear();
    m_isIconRequested.clear();
    rows.reset();
}

void FriendListManager::ReadNew(const QString &cdid)
{
    if (const qsizetype index = indexOf(cdid); index >= 0) {
        m_friends[index].isNew = m_friends[index].isNewFeeding = false;
        rows.change(int(index), {{"isNew", false}, {"isNewFeeding", false}});
    }
}

std::optional<FriendListManager::Friend> FriendListManager::find(const QString &cdid) const
{
    const qsizetype index = indexOf(cdid);
    return index < 0 ? std::nullopt : std::optional(m_friends[index]);
}

void FriendListManager::OnClick(int index)
{
    // The signal passes a reference, so it gets a copy that stays valid even if a receiver changes
    // the list.
    if (index >= 0 && index < m_friends.size() && !IsTotal(m_friends[index].cdid))
        emit tapped(Friend(m_friends[index]));
}

qsizetype FriendListManager::indexOf(const QString &cdid) const
{
    const auto found = std::ranges::find(m_friends, cdid, &Friend::cdid);
    return found == m_friends.end() ? -1 : found - m_friends.begin();
}

std::optional<int> FriendListManager::nextWithoutIcon() const
{
    // Rows in view count 0, later ones get odd distances and earlier ones even. With 3 to 6 in
    // view, row 7 gives 1, row 2 gives 2 and row 8 gives 3, so the search alternates between both
    // sides.
    const auto distance = [this](int index) {
        return index > maxDisplayIdx ? 2 * (index - maxDisplayIdx) - 1 : std::max(0, 2 * (minDisplayIdx - index));
    };
    std::optional<int> nearest;
    for (int index = 0; index < m_friends.size(); ++index) {
        if (!m_isIconRequested[index] && (!nearest || distance(index) < distance(*nearest)))
            nearest = index;
    }
    return nearest;
}

Task<> FriendListManager::loadIcons()
{
    FriendIconManager &icons = FriendIconManager::Instance();
    while (const auto index = nextWithoutIcon()) {
        const FriendPhoto photo = FriendPhoto::of(m_friends[*index]);
        co_await icons.Load(photo);
        // Set whether or not a photo came, since a row left unmarked would be picked again and
        // again.
        m_isIconRequested[*index] = true;
        const FriendIcon icon = icons.Get(photo);
        rows.change(*index, {{"icon", (icon ? icon : icons.GetDefaultIcon(photo.bodyColor)).forScene()}});
        co_await nextFrame();
    }
}

#include "moc_friend_list_manager.cpp"
