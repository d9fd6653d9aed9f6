/*
 * Runs the quick list over the empty dish, from the tap to the food being given. Opening puts the
 * bowl and the controls away, waits for the items and only then shows the sheet. A tap on a food
 * runs the checks and the giving in a task of its own. Success closes the list, while a refusal
 * leaves it open for another pick.
 */
#include "feeding/quick/item_shortcut.h"

#include "core/analytics/action_log_controller.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/menu/item_actions.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "ui/loading/loading_icon.h"

namespace {

constexpr int backKeyId = 1071002;

} // namespace

void UserItemListShortcutController::OpenUsetItemListShortcut()
{
    if (IsOpen() || screen->nowDishState != FeedState::DishState::VACANT || !screen->controls->isEmptyDishUIShown)
        return;
    ActionLogController::Instance().LogScreenView("1004/905/013");
    // This entry is also what IsOpen() looks at, so the list counts as open while it is still
    // loading, and a second tap on the dish does nothing.
    m_backEntry.emplace(backKeyId, [this] { CloseUserItemListShortcut(); });
    screen->controls->isNormalUIShown = false;
    screen->dogBowlController->Hide();
    m_opening = run(OpenCoroutine());
}

Task<> UserItemListShortcutController::OpenCoroutine()
{
    co_await until([this] { return !sheet->IsAnimation(); });
    co_await UpdateUserItemContentList();
    sheet->Show();
}

void UserItemListShortcutController::CloseUserItemListShortcut()
{
    if (!IsOpen())
        return;
    m_backEntry.reset();
    // Without this, a list closed during loading would still come up over the restored controls.
    // m_use is left alone, because a successful use calls this method from inside that task.
    m_opening.stop();
    if (sheet->IsOpen())
        sheet->Hide();
    screen->dogBowlController->Show();
    screen->controls->isNormalUIShown = true;
}

Task<> UserItemListShortcutController::UpdateUserItemContentList()
{
    const LoadingGuard loading;
    co_await screen->belongings->UpdateUserItemCoroutine({});
    const auto owned = screen->actions->foodOwned(FeedMenuController::NEED_FEED_NUM_FOR_ONLY);
    QVariantList listed;
    for (const UserItemContent &content : owned.value_or(QList<UserItemContent>())) {
        // Food with a product stays listed at a count of 0, so that a tap can buy it.
        if (content.data.itemProduct || content.IsOwn())
            listed.append(QVariant::fromValue(content));
    }
    items = listed;
    // If owned has no value, the list is empty but isEmpty stays false, and the response is not
    // dereferenced.
    isEmpty = owned && screen->belongings->UserItemListResponse->itemList->isEmpty();
}

void UserItemListShortcutController::ProcUserItemUse(const UserItemContent &content)
{
    if (!m_use.isRunning())
        m_use = run(ProcUserItemUseCoroutine(content));
}

Task<> UserItemListShortcutController::ProcUserItemUseCoroutine(UserItemContent content)
{
    if (!co_await screen->actions->mayUse(content))
        co_return;
    // It starts with a value, so that other food passes the check below without a card. For
    // message food, a confirm that brings no value ends the use before anything is given.
    std::optional<QString> cardId = QString();
    if (content.data.itemSubType == int(PurchaseFeedDefine::ItemSubType::MessageFood)) {
        if (!screen->IsLoadMessageCardAssetBundle())
            co_return;
        cardId = co_await screen->actions->confirm(content);
    }
    if (!cardId || !co_await screen->actions->give(content, *cardId, false))
        co_return;
    ActionLogController::Instance().LogScreenView("1004/905/005/" + content.itemId());
    screen->controls->HideTutorial(false);
    CloseUserItemListShortcut();
}

#include "moc_item_shortcut.cpp"
