/*
 * Runs the wardrobe: Setup sorts the owned accessories into parts and spawns the likeness, and
 * each choice goes through EquipItem, which changes m_currId, dresses the likeness and calls
 * refresh() to rebuild what the page shows. m_prevId holds what is worn as far as the shop has
 * told, so the two ids of a part decide what is unsaved, what leaving restores and what Apply
 * sends. RequestFashion applies the changed parts one after another, and UpdateAccessories reads
 * both lists anew after a purchase or a doubtful answer.
 */
#include "friends/fashion/select_fashion.h"

#include "core/analytics/action_log_controller.h"
#include "core/names/text_utility.h"
#include "core/state/global_params.h"
#include "friends/panels/friend_panel.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "shop/coins/shop_calls.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using namespace quor_1072_friend_SM;
using Chooser = quor_1072_select_fashion_Controller;
using Item = Chooser::Accessories::Item;

namespace {

// The name seal is a part too, but has no items, so there is nothing to show or to send for it.
constexpr struct {
    const char *name;
    int itemType;
    eStringID title;
    int shopFilter;
} partTypes[] = {
    {"Collar", 2001, eStringID::QUOR_STR_LBL_CUSTOMIZE_COLLAR, 1},
    {"HeadGear", 2002, eStringID::QUOR_STR_LBL_CUSTOMIZE_HAT, 2},
    {"Clothes", 2003, eStringID::QUOR_STR_LBL_CUSTOMIZE_CLOTHES, 3},
};

bool isWearable(const Item &item)
{
    return item.itemSubType == 1 || item.itemSubType == 2;
}

// Empty when this robot wears nothing of the type, and also when the item worn isn't in the list
// or isn't wearable.
QString GetEquipId(int itemType, const Chooser::Accessories &all, const Chooser::Uses &worn)
{
    const auto use = std::ranges::find_if(
        worn.itemList, [&](const auto &one) { return one.cdid == app().cdid() && one.itemType == itemType; });
    if (use == worn.itemList.end())
        return {};
    const auto item = std::ranges::find(all.itemList, use->itemId, &Item::itemId);
    return item != all.itemList.end() && isWearable(*item) ? item->itemId : QString();
}

QString nameOf(const QList<Item> &items, const QString &itemId)
{
    const auto item = std::ranges::find(items, itemId, &Item::itemId);
    return item == items.end()
               ? textOf(eStringID::QUOR_STR_STU_CUSTOMIZE_NOTSET)
               : Util::Utility::RemoveNewLineFromText(item->name, !quor00_TextManager::IsSystemLaungageToJp());
}

// Keeps the view where it is as long as it has as many rows.
void showRows(RowModel &model, const QList<RowModel::Row> &rows)
{
    if (model.count() != rows.size())
        return model.reset(rows);
    for (int index = 0; index < rows.size(); ++index)
        model.change(index, rows[index]);
}

} // namespace

void Chooser::Setup(FashionDataManager *fashions, const Accessories &all, const Uses &worn)
{
    // Until every asset is loaded this leaves all as it was, so the caller has to come again.
    if (!fashions->IsLoadedItemAssetAll())
        return;
    m_fashionDataManager = fashions;
    m_allAccessory = all;
    m_partInfo.clear();
    // The parts follow the order of partTypes, so that one index serves both.
    for (const auto &type : partTypes) {
        PartInfo &part = m_partInfo.emplace_back(PartInfo{.m_prevId = GetEquipId(type.itemType, all, worn)});
        std::ranges::copy_if(all.itemList, std::back_inserter(part.m_itemList), [&](const Item &item) {
            return item.itemType == type.itemType && (item.num > 0 || item.isFreeConsumable != 0);
        });
    }
    // Not before it is seen, or the friends' screen would wait for it.
    if (!m_robot)
        m_robot = world().spawn<ozleController_friend>("FittingRoom", stage);
    // Strips the likeness first, to match the empty m_currId of the new parts: EquipItem then puts
    // on each worn item and can skip a part with none.
    m_robot->Setup();
    for (int part = 0; part < m_partInfo.size(); ++part)
        EquipItem(part, m_partInfo[part].m_prevId);
}

void Chooser::Show(std::function<void()> onHide)
{
    reportView("FriendSelectFashionShow");
    m_backEntry.emplace(BackKeyId_Popup, [this] { OnClick_Back(); });
    m_onHide = std::move(onHide);
    isOpen = true;
}

void Chooser::Hide()
{
    reportView("FriendSelectFashionHide");
    m_backEntry.reset();
    isOpen = false;
    if (m_onHide)
        m_onHide();
}

void Chooser::EquipItem(int part, const QString &itemId)
{
    // The same id again leaves the likeness alone, but refresh() still runs, since m_editPart or a
    // new mark may have changed.
    if (std::exchange(m_partInfo[part].m_currId, itemId) != itemId)
        m_robot->tryOn(*m_fashionDataManager, partTypes[part].itemType, itemId);
    refresh();
}

void Chooser::refresh()
{
    const auto iconOf = [this](const QString &id) {
        return m_fashionDataManager->IsLoadedItemAsset(id) ? m_fashionDataManager->InstItemIcon(id) : QImage();
    };
    QList<RowModel::Row> rows;
    for (const PartInfo &part : std::as_const(m_partInfo)) {
        // rows.size() is still the index of this part here, as the row is appended only
        // afterwards: 0 for the collar, 1 for the headgear.
        rows.append({{"title", textOf(partTypes[rows.size()].title)},
                     {"name", nameOf(m_allAccessory.itemList, part.m_currId)},
                     {"icon", iconOf(part.m_currId)},
                     {"newCount", int(std::ranges::count(part.m_itemList, std::optional(1), &Item::isNew))}});
    }
    showRows(parts, rows);
    isChanged = std::ranges::any_of(m_partInfo, [](const PartInfo &part) { return part.m_currId != part.m_prevId; });
    itemsTitle = m_editPart ? textOf(partTypes[*m_editPart].title) : QString();
    if (!m_editPart)
        return;

    const PartInfo &part = m_partInfo[*m_editPart];
    rows.clear();
    for (const Item &item : part.m_itemList) {
        if (isWearable(item))
            rows.append({{"itemId", item.itemId},
                         {"name", nameOf({item}, item.itemId)},
                         {"icon", iconOf(item.itemId)},
                         {"isNew", item.isNew == 1},
                         {"isSelected", item.itemId == part.m_currId}});
    }
    // The entry for the shop comes last and has no id; it is there even for a part without items,
    // and isn't marked as selected when nothing is worn.
    rows.append({{"itemId", ""},
                 {"name", textOf(eStringID::QUOR_STR_BTN_CUSTOMIZE_SHOP)},
                 {"icon", QImage()},
                 {"isNew", false},
                 {"isSelected", false}});
    showRows(items, rows);
    selectedName = nameOf(m_allAccessory.itemList, part.m_currId);
    isAnySelected = !part.m_currId.isEmpty();
}

void Chooser::OnClick_Part(int part)
{
    ActionLogController::Instance().SendAction_PurchasePopupTransition({"FriendSelectFashion/", partTypes[part].name});
    m_editPart = part;
    // Kept for OnClick_Back, as each item tried from here on overwrites m_currId.
    m_tempItemId = m_partInfo[part].m_currId;
    refresh();
}

void Chooser::OnClick_Item(const QString &itemId)
{
    if (!m_editPart)
        return;
    for (Item &item : m_partInfo[*m_editPart].m_itemList) {
        // The exchange clears the mark in the local list, so further clicks on the item send
        // nothing, and refresh() drops the mark without waiting for an answer.
        if (item.itemId == itemId && std::exchange(item.isNew, 0) == 1)
            quorAPIController::Instance().Request(quorAPIRequest_PurchasePutUsersItemRead(app().cuid(), itemId));
    }
    EquipItem(*m_editPart, itemId);
}

void Chooser::OnClick_ItemOk()
{
    m_editPart.reset();
    refresh();
}

void Chooser::OnClick_ItemTakeOff()
{
    // The part is cleared before EquipItem runs, so that its refresh() already returns the page to
    // the parts.
    if (const auto part = std::exchange(m_editPart, {}))
        EquipItem(*part, {});
}

void Chooser::OnClick_Back()
{
    // From an item list, back undoes the choices made in it and returns to the parts; from the
    // parts, it leaves the page.
    if (const auto part = std::exchange(m_editPart, {}))
        EquipItem(*part, m_tempItemId);
    else
        run(leave(false));
}

Task<> Chooser::leave(bool goesHome)
{
    if (isChanged && !co_await SimplePopupSquareManager::Instance().AskDiscardChange())
        co_return;
    if (goesHome)
        co_return Util::Utility::GoToScene(Screens::Home);
    // Puts the worn items back on, so that neither the likeness nor the parts keep discarded
    // choices.
    for (int part = 0; part < m_partInfo.size(); ++part)
        EquipItem(part, m_partInfo[part].m_prevId);
    Hide();
}

Task<> Chooser::GoToShop()
{
    if (!m_editPart)
        co_return;
    const int filter = partTypes[*m_editPart].shopFilter;
    if (co_await shop->LoadFeedList({FeedModeManagerSub::accessories}))
        shop->OpenPurchasePopupItemOnly(textOf(eStringID::QUOR_STR_LBL_SHOP_ACCESSORIES_SCRN_NAME),
                                        {PurchaseFeedDefine::ItemProductType::Accessory}, {}, true, filter,
                                        [this] { run(UpdateAccessories()); });
}

// What was chosen and not yet applied stays on.
Task<bool> Chooser::UpdateAccessories()
{
    using namespace PurchaseFeedDefine;
    const LoadingGuard loading;
    // Sent before the other request is awaited, so that the two can run side by side; it is
    // awaited below.
    const ApiProc uses = quorAPIController::Instance().Request(
        quorAPIRequest_PurchaseGetUsersUserItemListPurchase(app().cuid(), ItemKind::Accessory));
    const auto all = co_await Shop::ask(
        quorAPIRequest_PurchaseGetUsersItems(app().cuid(), app().cdid(), 1, ItemType::Unknown, ItemKind::Accessory));
    if (!all)
        co_return false;
    co_await uses->WaitUntilDone();
    const auto worn = co_await Shop::readOrExplain<Uses>(uses);
    if (!worn)
        co_return false;

    FriendCaches::get().allAccessoryResponseCache = *all;
    FriendCaches::get().myAccessoryResponseCache = *worn;
    // A copy, since Setup empties m_partInfo and starts each m_currId again from what is worn.
    const QList<PartInfo> before = m_partInfo;
    Setup(m_fashionDataManager, *all, *worn);
    // m_prevId is fresh now: if the shop did put on the chosen item although the answer failed,
    // the two ids agree and Apply skips the part.
    for (int part = 0; part < before.size(); ++part)
        EquipItem(part, before[part].m_currId);
    m_mayBeOutOfDate = false;
    co_return true;
}

Task<> Chooser::RequestFashion()
{
    reportView("FriendSelectFashionApply");
    const LoadingGuard loading;
    // The shop may have done what failed here, and to do it twice would undo it.
    if (m_mayBeOutOfDate && !co_await UpdateAccessories())
        co_return;
    // One at a time, because each request carries the transaction id and timestamp that the answer
    // before it may have renewed. A failure stops the loop, and the parts already applied keep
    // their new m_prevId.
    for (int part = 0; part < m_partInfo.size(); ++part) {
        if (m_partInfo[part].m_currId != m_partInfo[part].m_prevId && !co_await apply(part))
            co_return;
    }
    refresh();
    Hide();
}

Task<bool> Chooser::apply(int part)
{
    using Answer = quorAPIResponse_PurchasePutUsersItemId;
    const auto [before, wish, items] = m_partInfo[part];
    // With A worn and nothing chosen, A is sent; with A worn and B chosen, B. Both can't be empty,
    // as the caller skips parts without a change.
    const QString itemId = wish.isEmpty() ? before : wish; // To use what is worn takes it off.
    const ApiProc proc = co_await send(quorAPIRequest_PurchasePutUsersItemId(
        app().cuid(), itemId, app().cdid(), m_allAccessory.itemsTransactionId, m_allAccessory.timestamp));
    // Both values are replaced together or not at all, so that the next request doesn't mix an old
    // one with a new one.
    if (const auto answer = proc->read<Answer>();
        answer && !answer->transactionId.isEmpty() && answer->timestamp.value_or(0) != 0) {
        m_allAccessory.itemsTransactionId = answer->transactionId;
        m_allAccessory.timestamp = *answer->timestamp;
    }
    // On failure m_prevId stays, so the part still counts as changed, and the next Apply reads the
    // lists again before it sends.
    m_mayBeOutOfDate = !co_await Shop::readOrExplain<Answer>(proc);
    if (!m_mayBeOutOfDate)
        m_partInfo[part].m_prevId = wish;
    co_return !m_mayBeOutOfDate;
}

#include "moc_select_fashion.cpp"
