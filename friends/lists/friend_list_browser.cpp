/*
 * Loads the friend list page by page and shows it in the order and filter that the owner picks.
 * The buttons and the end of a scroll lead to RequestFriendListCoroutine(), which either starts
 * again from the top or adds the next page to m_holder. The view in m_view is replaced only after
 * a successful load, so a failed one leaves the old list and its labels together.
 */
#include "friends/lists/friend_list_browser.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "friends/service/encounters.h"
#include "friends/service/friend_names.h"
#include "friends/service/home_areas.h"
#include "ui/loading/loading_icon.h"

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

QList<Choice> orders()
{
    return {{"CREATED_AT_ASC", textOf(QUOR_STR_BTN_FRIEND_CREATED_AT_ASC)},
            {"CREATED_AT_DESC", textOf(QUOR_STR_GUD_FRIEND_CREATED_AT_DESC)},
            {"NAME_ASC", textOf(QUOR_STR_BTN_FRIEND_NAME_ASC)},
            {"NAME_DESC", textOf(QUOR_STR_BTN_FRIEND_NAME_DESC)}};
}

QList<Choice> filters()
{
    return withRegions(
        {{"", textOf(QUOR_STR_GUD_GENERAL_ALL)}, {FILTER_ID_NEAR, textOf(QUOR_STR_BTN_FRIEND_NEAR_FRIEND)}});
}

} // namespace

// The given rows stay in front, and the regions follow in the order of the area manager.
QList<Choice> withRegions(QList<Choice> first)
{
    for (const auto &region : FriendHomeAreaManager::Instance().GetReionList(true))
        first.append({region.id, region.regionName});
    return first;
}

void FriendListBrowser::setView(const View &view)
{
    m_view = view;
    isNearOnly = view.nearOnly;
    label(view);
}

void FriendListBrowser::label(const View &view)
{
    orderText = ContentName(orders(), view.orderId);
    filterText = ContentName(filters(), view.filterId);
    isFiltered = !view.filterId.isEmpty();
}

// With `fromtop` the list starts anew at offset 0; otherwise the page after those held is added.
// Gives false if the list was left as it was.
Task<bool> FriendListBrowser::RequestFriendListCoroutine(View view, bool fromtop)
{
    const LoadingGuard loading;
    // The labels show the wanted view during the load already; setView() below puts the old ones
    // back if it fails.
    label(view);
    std::optional<AppSync::Friend::Query> data;
    // Nearby friends need fresh encounters, but only for the first page. If that refresh fails, no
    // list is asked for and `data` stays empty, which counts as a failed load.
    if (!fromtop || !view.nearOnly || co_await RequestRefreshRobotEncounter(app().cdid()))
        data = co_await RequestFriendQueryCoroutine(view.pageFrom(fromtop ? 0 : m_holder.nextOffset()),
                                                    {.showLoadingIcon = false});
    // Has to come before the list is set up, since SetupFriendListContentList() reads nearOnly
    // from m_view.
    setView(data ? view : m_view);
    if (!data)
        co_return false;

    if (fromtop) {
        showFirstPage(bodyOf(data->robotFriends).friends);
    } else {
        m_holder.Concatenate(bodyOf(data->robotFriends).friends);
        SetupFriendListContentList(m_holder.GetList());
    }
    co_return true;
}

FriendList FriendListBrowser::showFirstPage(const FriendList &page)
{
    clear();
    // Set after clear(), which turns it off. A list from showFixed() leaves it off and so doesn't
    // load more on scrolling.
    m_grows = true;
    m_holder.Concatenate(page);
    SetupFriendListContentList(m_holder.GetList());
    return m_holder.GetList();
}

void FriendListBrowser::showFixed(const FriendList &friends)
{
    clear();
    SetupFriendListContentList(friends);
}

void FriendListBrowser::clear()
{
    m_grows = false;
    m_holder.Reset();
    list->Clear();
    // An emptied list isn't known to have no friends; that is settled when the next one is set up.
    isEmpty = false;
}

void FriendListBrowser::SetupFriendListContentList(const FriendList &friends)
{
    if (m_view.nearOnly)
        m_friendProfileDict.clear();
    list->Setup(friends);
    isEmpty = friends.isEmpty();
}

void FriendListBrowser::OnScrollEnd()
{
    // The loading icon is up during a load, so a second scroll to the end doesn't ask for the same
    // page twice.
    if (m_grows && m_holder.IsReadable() && !Util::Utility::IsShowLoadingIcon())
        run(RequestFriendListCoroutine(m_view, false));
}

void FriendListBrowser::OnClick_FriendListNearToggleButton()
{
    // Changes a copy, so that a failed load leaves the toggle and the list as they were. The order
    // and the filter are kept.
    View view = m_view;
    view.nearOnly = !view.nearOnly;
    run(RequestFriendListCoroutine(view, true));
}

Task<> FriendListBrowser::chooseOrder()
{
    const auto id = co_await chooser->Ask(
        {textOf(QUOR_STR_BTN_FRIEND_SORT), orders(), m_view.orderId, chooserBackKeyId, "FriendListOrder"});
    // The same order chosen again, or a closed sheet, costs no request.
    if (id && *id != m_view.orderId)
        co_await RequestFriendListCoroutine({*id, m_view.filterId, m_view.nearOnly}, true);
}

Task<> FriendListBrowser::chooseFilter()
{
    const auto id = co_await chooser->Ask(
        {textOf(QUOR_STR_BTN_FRIEND_FILTER), filters(), m_view.filterId, chooserBackKeyId, "FriendListFilter", "Show"});
    if (!id || *id == m_view.filterId)
        co_return;
    ActionLogController::Instance().SendAction_FriendListFilter(*id);
    // The filter decides about nearOnly as well: choosing a region or all friends turns it off,
    // even if the toggle had turned it on.
    co_await RequestFriendListCoroutine({m_view.orderId, *id, *id == FILTER_ID_NEAR}, true);
}

#include "moc_friend_list_browser.cpp"
