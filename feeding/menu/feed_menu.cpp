/*
 * Shows the owner's food, snacks and drinks as rows of tiles, or the selected stamp card, and
 * leads from a tapped item to the dish. Open resets the view state and registers the back key
 * entry, then a coroutine slides the page in, loads the chosen tab and refreshes the coins. Both
 * tabs load through UpdateContents, which keeps the current load in m_update. Using an item goes
 * through ItemActions in the order mayUse, confirm, give; then the held item list is dropped and
 * the page closes.
 */
#include "feeding/menu/feed_menu.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "feeding/menu/item_actions.h"
#include "feeding/presents/present_list.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/stamps/feed_stamps.h"
#include "friends/icons/friend_icon_manager.h"
#include "friends/service/friend_names.h"
#include "ui/loading/loading_icon.h"

using enum eStringID;
using PurchaseFeedDefine::ItemType;

namespace {

constexpr int backKeyId = 1071001;
constexpr int tilesInRow = 3;

struct Group {
    ItemType type;
    bool isOnSale; // What can't be bought is rare.
    eStringID heading;
};
// The list on the page follows this order. An item whose kind and sale state match no entry here
// gets no tile.
constexpr Group groups[] = {
    {ItemType::Feed, true, QUOR_STR_BTN_SHOP_ITEM},  {ItemType::Feed, false, QUOR_STR_LBL_BAG_RARE_FOOD},
    {ItemType::Snack, true, QUOR_STR_LBL_BAG_SNACK}, {ItemType::Snack, false, QUOR_STR_LBL_BAG_RARE_SNACK},
    {ItemType::Drink, true, QUOR_STR_LBL_BAG_DRINK}, {ItemType::Drink, false, QUOR_STR_LBL_BAG_RARE_DRINK},
};

// Items on sale are listed even when the owner has none, so that they can be bought from here; the
// others have to be owned. Seven items in one group make rows starting at 0, 3 and 6, with 3, 3
// and 1 tiles.
QList<RowModel::Row> rowsOf(const QList<UserItemContent> &contents)
{
    QList<RowModel::Row> rows;
    for (const Group &group : groups) {
        QVariantList items;
        for (const UserItemContent &content : contents) {
            if (ItemType(content.data.itemType) == group.type && content.isOnSale() == group.isOnSale
                && (group.isOnSale || content.IsOwn()))
                items.append(QVariant::fromValue(content));
        }
        // Other empty groups vanish together with their heading, but the buyable snacks keep
        // theirs and get a note below it.
        const bool invitesTreats = items.isEmpty() && group.type == ItemType::Snack && group.isOnSale;
        if (!items.isEmpty() || invitesTreats)
            rows.append({{"heading", textOf(group.heading)}});
        if (invitesTreats)
            rows.append({{"note", textOf(QUOR_STR_GUD_BAG_NO_SNACK)}});
        for (int first = 0; first < items.size(); first += tilesInRow)
            rows.append({{"items", items.mid(first, tilesInRow)}});
    }
    return rows;
}

void report(const QString &screenView)
{
    ActionLogController::Instance().LogScreenView(screenView);
}

} // namespace

void FeedMenuController::OpenUsetItemList()
{
    report("1004/905/002");
    OpenUsetItemListCore(false);
}

void FeedMenuController::OpenSelectedStampCardPopup()
{
    report("1004/905/003");
    OpenSelectedStampCardPopupCore();
}

void FeedMenuController::Open(MenuType type, bool forFriend)
{
    m_forFriend = forFriend;
    const auto *guest = screen->belongings->invitedFriend();
    guestName = forFriend && guest ? quor_1072_friend_SM::GetMivoName(*guest, true) : QString();
    hasZukanButton = type == MenuType::ItemList;
    showsStamps = type == MenuType::Stamp;
    hasFailed = false;
    rows.reset();
    stamps = {};
    // IsOpen looks at this entry, so the page counts as open before it has slid in.
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    run(OpenCoroutine(type));
}

Task<> FeedMenuController::OpenCoroutine(MenuType type)
{
    co_await page->Show();
    co_await UpdateContents(type);
    co_await screen->balance->UpdateCurrencyCoroutine(true, true, false);
}

void FeedMenuController::Close()
{
    screen->belongings->EatWithFriendSettingForUseItem.reset();
    m_backEntry.reset();
    page->Hide();
}

void FeedMenuController::ObClickTabButton(bool isStampTab)
{
    UpdateContents(isStampTab ? MenuType::Stamp : MenuType::ItemList);
}

void FeedMenuController::SetNew(MenuType type, bool flag)
{
    if (type == MenuType::ItemList)
        isItemTabNew = flag;
}

void FeedMenuController::SetNewLocalResponse(MenuType type, bool flag)
{
    if (type == MenuType::Present)
        screen->userPresentListController->SetNewUserPresentResponse(flag);
}

TaskHandle FeedMenuController::UpdateContents(MenuType type)
{
    showsStamps = type == MenuType::Stamp;
    hasFailed = false;
    // A slow answer for the tab just left must not overwrite what the new one shows, so the old
    // load ends before the next begins.
    m_update.stop();
    return m_update = run(showsStamps ? showStamps() : showItems());
}

Task<> FeedMenuController::showStamps()
{
    co_await screen->stamps->UpdateUsersStampCardsCoroutine(true);
    const auto &response = screen->stamps->UserStampCardsResponse;
    // A response without a selected card gives an empty stamp list and isn't a failure.
    stamps = response && response->selectedStampCard ? StampCardStamp::slotsOf(*response->selectedStampCard)
                                                     : QVariantList();
    hasFailed = !response;
}

Task<> FeedMenuController::showItems()
{
    const auto &invitation = screen->belongings->EatWithFriendSettingForUseItem;
    // Asked before the loading guard exists, so the icon doesn't run while the owner reads the
    // caution.
    if (m_forFriend && invitation && invitation->isRemote == 0
        && !PlayerPref_Manager::GetBool("FeedFriendCancelCaution"))
        co_await feedFriendCancelCautionPopup->Ask();

    const LoadingGuard loading;
    // The friend tutorial makes do with the item list that is already held.
    if (!screen->isFriendTutorial)
        co_await screen->belongings->UpdateUserItemCoroutine({});
    m_iconLoad.stop();
    // Not awaited, so the tiles don't wait for the friend's picture.
    m_iconLoad = run(loadFriendIcon());
    const auto owned = screen->actions->foodOwned(m_forFriend ? NEED_FEED_NUM_FOR_TOGETHER : NEED_FEED_NUM_FOR_ONLY);
    // None means that the items aren't known, which counts as a failure. A known but empty list
    // still shows the snack heading with its note.
    rows.update(owned ? rowsOf(*owned) : QList<RowModel::Row>());
    hasFailed = !owned;
}

Task<> FeedMenuController::loadFriendIcon()
{
    const AppSync::Friend::RobotFriendProfile *guest = screen->belongings->invitedFriend();
    if (!m_forFriend || !guest)
        co_return;
    // Built before the first wait, because Close may drop the invitation meanwhile and guest isn't
    // read after that.
    const FriendPhoto photo = FriendPhoto::of(*guest);
    friendIcon = FriendIconManager::GetDefaultIcon(photo.bodyColor).forScene();
    if (screen->isFriendTutorial)
        co_return;
    co_await FriendIconManager::Instance().Load(photo);
    if (const FriendIcon icon = FriendIconManager::Instance().Get(photo))
        friendIcon = icon.forScene();
}

void FeedMenuController::ProcUserItemUse(const UserItemContent &content)
{
    report("1004/905/201/" + content.itemId());
    // A second tap is logged but starts nothing while the first item is still being dealt with.
    if (!m_use.isRunning())
        m_use = run(use(content));
}

void FeedMenuController::ProcUserItemPurchase(const UserItemContent &content)
{
    report("1004/905/201/" + content.itemId());
    screen->actions->ProcUserItemPurchase(content);
}

// The item is held by value, since the dialogs can outlast the reference that the tap came with.
Task<> FeedMenuController::use(UserItemContent content)
{
    if (!co_await screen->actions->mayUse(content))
        co_return;
    const std::optional<QString> cardId = co_await screen->actions->confirm(content);
    if (!cardId)
        co_return;
    // This has to end before Close, which forgets the invited friend.
    co_await screen->actions->give(content, *cardId, m_forFriend);
    screen->belongings->ClearUserItemListResponse();
    Close();
}

#include "moc_feed_menu.cpp"
