/*
 * Takes a coin purchase from the owner's tap to coins credited by the shop server. A tap leads
 * through a pre-check to the store, whose handlers hand the receipt on to be posted until it is
 * answered; the answer then ends as credited, refused or unanswered. The store is told to finish a
 * purchase only once it is credited or its receipt is invalid, so in the other cases it stays
 * pending. The handlers must be installed before the store is initialized, as pending purchases
 * may come in from then on.
 */
#include "shop/popup/purchase_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "engine/support/config.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"

#include <QScopeGuard>

namespace {

constexpr double storeStartLimit = 60;

void report(const QString &step)
{
    ActionLogController::Instance().LogScreenView("1004/905/" + step);
}

// Keeps the code with which a purchase was refused, or 0 for no answer; none once it is settled. True when that is new.
bool noteRefusal(const PlatformStore::Product &purchase, std::optional<int> code)
{
    constexpr auto key = "RefusedPurchases";
    auto codes = PlayerPref_Manager::GetObjectAsJson<QMap<QString, int>>(key);
    const QString order = Json::read<StoreReceipt>(purchase.receipt).value_or(StoreReceipt()).TransactionID;
    const std::optional<int> before = codes.contains(order) ? std::optional(codes[order]) : std::nullopt;
    // No entry and an entry of 0 are different. With nothing kept, code 0 is new and gets stored;
    // a second 0 equals it and returns false; a later 7 is new again. An empty code for an order
    // without an entry writes nothing.
    if (code == before)
        return false;
    codes.remove(order);
    if (code)
        codes[order] = *code;
    PlayerPref_Manager::SetObjectAsJson(key, codes);
    PlayerPref_Manager::Save();
    return true;
}

std::unique_ptr<LoadingGuard> loadingUnless(bool isQuiet)
{
    // The caller's scope decides how long the icon shows, and a null pointer shows none.
    return isQuiet ? nullptr : std::make_unique<LoadingGuard>();
}

} // namespace

void PurchasePopupController::SetupIAPCheckOnly(CoinCallback purchaseCoinResultCallback)
{
    m_opening.purchaseCoinResultCallback = std::move(purchaseCoinResultCallback);
    // Makes claimTelling() agree even to a refusal that was told before, unless
    // noPopupForCheckOnly is set.
    m_isAskedForAll = true;
    installStoreHandlers();
    // Without packs the store isn't started, and nobody is told.
    run([this]() -> Task<> { co_await InitializeIAPStoreListener(co_await PurchaseCurrencyCoroutine(), false); });
}

void PurchasePopupController::installStoreHandlers()
{
    IAPStoreListener &store = IAPStoreListener::Instance();
    // Pending keeps the store from finishing the purchase by itself. ConfirmPendingPurchase() does
    // that later, in onCredited() or onRefused().
    store.SetOnPurchaseSuccess(this, [this](const Product &product) {
        OnPurchaseSuccess(product);
        return PlatformStore::Processing::Pending;
    });
    store.SetOnPurchaseFailed(this, std::bind_front(&PurchasePopupController::OnPurchaseFailed, this));
    // A deferred payment's receipt is posted like any other. While it is unpaid the server can
    // refuse it with PurchasePendingReceipt, which leaves it unconfirmed.
    store.SetOnPurchaseDeffered(this, std::bind_front(&PurchasePopupController::OnPurchaseSuccess, this));
}

Task<PurchasePopupController::CoinPacks> PurchasePopupController::PurchaseCurrencyCoroutine()
{
    const quorAPIRequest_PurchaseGetCurrencyProducts request;
    if (!noPopupForCheckOnly)
        co_return co_await Shop::ask(request);
    // The unseen one reads the answer itself, and an unreadable or unsuccessful one becomes none.
    const CoinPacks packs = (co_await send(request))->read<CoinPacks::value_type>();
    co_return packs && packs->IsSuccess() ? packs : std::nullopt;
}

Task<> PurchasePopupController::InitializeIAPStoreListener(CoinPacks packs, bool needErrorPopup)
{
    if (!packs || !packs->products)
        co_return;
    QStringList ids;
    for (const Shop::CoinPack &pack : std::as_const(*packs->products))
        ids.append(pack.productId);
    // A pack that has left the server's list may still have a purchase pending.
    for (const int coins : {100, 300, 500, 1000})
        ids.append(Config::text("web.applicationId") + ".currency." + QString::number(coins));
    // The server's list may well contain some of the four fixed ids too.
    ids.removeDuplicates();

    IAPStoreListener &store = IAPStoreListener::Instance();
    store.Initialize(ids);
    {
        // The inner scope takes the loading icon away before an error popup can open.
        const auto loading = loadingUnless(noPopupForCheckOnly);
        co_await until([&] { return store.IsInitialized(); }, storeStartLimit);
    }
    if (needErrorPopup && !store.IsInitializedSuccess())
        co_await tellError(eStringID::QUOR_STR_ERR_GENERAL_UNKNOWN_ERR);
}

Task<> PurchasePopupController::ProcPurchaseCurrencyContent(QString productId)
{
    if (!co_await ProcPurchasePreCheckCoroutine(productId))
        co_return;
    // Set before Purchase(), because the handlers recognise the owner's own payment by this id.
    // Purchase() isn't awaited: the outcome arrives in OnPurchaseSuccess() or OnPurchaseFailed(),
    // which also end the wait.
    m_packAtStore = productId;
    m_paymentWait.emplace();
    report("401/" + productId);
    IAPStoreListener::Instance().Purchase(productId);
}

Task<bool> PurchasePopupController::ProcPurchasePreCheckCoroutine(QString productId)
{
    const auto check = co_await Shop::ask(quorAPIRequest_PurchaseGetUsersChargeAvailabled(Shop::ownerId(), productId));
    // No answer gives false, and canCharge 1 gives true. Any other value goes on to tell the owner
    // the reason.
    if (!check || check->canCharge == 1)
        co_return check.has_value();
    using Reason = Credit::ChildErrorInfo;
    // One child error that wants a popup is enough for the server's own messages; otherwise a
    // general one is shown.
    if (std::ranges::any_of(check->GetChildErrorInfos(), &Reason::IsNeedErrorPopup))
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*check);
    else
        co_await tellError(eStringID::QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR);
    co_return false;
}

void PurchasePopupController::endPaymentWait()
{
    // Both go together, so that a later delivery of the same pack isn't taken for the payment
    // being waited for.
    m_packAtStore.clear();
    m_paymentWait.reset();
}

// Another order's payment may arrive while the owner is at the store.
void PurchasePopupController::OnPurchaseSuccess(const Product &product)
{
    if (product.id == m_packAtStore) {
        // Must be set before the receipt is posted: claimTelling() and closeIfPaidHere() compare
        // with it to tell this payment from older ones.
        m_receiptOfNow = product.receipt;
        endPaymentWait();
    }
    // The store may deliver a receipt again while its post is still running. It is posted once at
    // a time, but can be posted anew after that run has ended.
    if (!m_receiptsOnTheirWay.contains(product.receipt))
        run(ProcPurchaseCurrencyToServerCoroutine(product));
}

void PurchasePopupController::OnPurchaseFailed(const Product &product, IAPStoreListener::Failure reason)
{
    // The failure of another pack leaves the wait for this one in place.
    if (product.id == m_packAtStore)
        endPaymentWait();
    report("403/" + product.id + '/' + enumName(reason)); // The store has told the owner.
}

// Takes the product by value, since the handler's reference may be gone by the time the server
// answers.
Task<> PurchasePopupController::ProcPurchaseCurrencyToServerCoroutine(Product product)
{
    report("402/001/" + product.id);
    const auto request = quorAPIRequest_PurchasePostUsersAndroidReceipt::fromStoreReceipt(
        Shop::ownerId(), product.id, product.receipt, product.currencyCode);
    if (!request)
        co_return Log::error("[PurchasePopupController] The store's receipt for " + product.id + " can't be read");

    m_receiptsOnTheirWay.append(product.receipt);
    // Runs at the end of the coroutine, however it is left. The receipt therefore counts as on its
    // way until the popups about it are closed as well.
    const auto arrived = qScopeGuard([&] { m_receiptsOnTheirWay.removeOne(product.receipt); });
    const ApiProc proc = co_await postUntilAnswered(*request);
    // Only an answer that can't be read counts as unanswered. A refusal is an answer, and isn't
    // posted again.
    const auto answer = proc->read<Credit>();
    if (!answer)
        co_await onUnanswered(product, proc->status());
    else if (answer->IsSuccess())
        co_await onCredited(product, answer->currency);
    else
        co_await onRefused(product, *answer);
}

Task<ApiProc> PurchasePopupController::postUntilAnswered(quorAPIRequest_PurchasePostUsersAndroidReceipt request)
{
    const auto loading = loadingUnless(noPopupForCheckOnly);
    // Taken once, before the first post, so slow posts use up the same 20 seconds as the waits
    // between them.
    const double deadline = world().clock().now() + RETRY_TIME_MAX;
    for (bool isFirst = true;; isFirst = false) {
        const ApiProc proc = co_await send(request);
        if (proc->read<Credit>())
            co_return proc;
        co_await seconds(RETRY_WAIT);
        // There are always two tries at least. If the first is lost after 25 seconds, the deadline
        // has passed, yet a second is sent; if that is lost too, its result is returned.
        if (!isFirst && world().clock().now() >= deadline) // She has paid: one lost answer isn't the end.
            co_return proc;
    }
}

Task<> PurchasePopupController::onCredited(Product product, std::optional<ShopBalance> balance)
{
    report("402/002/");
    // Only now, with the coins credited, may the store forget the purchase. Confirmed any earlier,
    // it would not be delivered again after a lost answer.
    IAPStoreListener::Instance().ConfirmPendingPurchase(product);
    noteRefusal(product, {});
    showCoins(balance);
    if (!noPopupForCheckOnly) {
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = textOf(eStringID::QUOR_STR_GUD_SHOP_FINISH), .isDone = true});
    }
    const auto [paid, free] = Shop::Coins::of(balance);
    // Comes after the owner has closed the popup, unless there was none.
    if (m_opening.purchaseCoinResultCallback)
        m_opening.purchaseCoinResultCallback(true, paid, free);
}

Task<> PurchasePopupController::onRefused(Product product, Credit refusal)
{
    const bool isInvalid = refusal.IsMatchStatusCode(Credit::PurchaseInvalidReceipt);
    const bool isUnpaid = refusal.IsMatchStatusCode(Credit::PurchasePendingReceipt);
    const int code = refusal.statusInfo.value_or(Credit::StatusInfo()).code.value_or(0);
    report("402/003/" + QString::number(code));
    // No later try could mend it.
    if (isInvalid)
        IAPStoreListener::Instance().ConfirmPendingPurchase(product);

    // An invalid receipt gets just the server's message. An unpaid one gets that message if it is
    // flagged for a popup, and other refusals get the general error on top.
    if (claimTelling(product, code)) {
        if (isInvalid || refusal.statusInfo.value_or(Credit::StatusInfo()).IsNeedErrorPopup())
            co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(refusal);
        if (!isInvalid && !isUnpaid)
            co_await tellError(eStringID::QUOR_STR_ERR_SHOP_PURCHASE);
    }
    // claimTelling() may have just stored the code. The order is confirmed and won't come again,
    // so its entry goes.
    if (isInvalid)
        noteRefusal(product, {});
    else
        closeIfPaidHere(product);
    if (m_opening.purchaseCoinResultCallback)
        m_opening.purchaseCoinResultCallback(false, 0, 0);
}

Task<> PurchasePopupController::onUnanswered(Product product, qint64 status)
{
    report("402/004/" + QString::number(status));
    // 0 stands for no answer, so a real refusal code later on is news again.
    if (claimTelling(product, 0)) {
        if (phone().network() != Phone::Network::None)
            co_await tellError(eStringID::QUOR_STR_ERR_SHOP_EXCEPT_CODE200);
        else if (auto *popup = Util::Utility::GetErrorPopupManager())
            co_await popup->Tell(ErrorPopup_Manager::eNotReachable);
        co_await tellError(eStringID::QUOR_STR_ERR_SHOP_PURCHASE);
    }
    closeIfPaidHere(product);
}

// The store delivers an older order at each opening, and its refusal is news only once.
bool PurchasePopupController::claimTelling(const Product &product, int code)
{
    // The order matters. An unseen check stops at the first term and records nothing, so the news
    // is left for the shop. Otherwise noteRefusal() runs first, and the code is stored even if one
    // of the other terms would have been enough.
    return !noPopupForCheckOnly && (noteRefusal(product, code) || m_isAskedForAll || product.receipt == m_receiptOfNow);
}

// An older order that can't be settled yet is no reason to keep the owner out of the shop.
void PurchasePopupController::closeIfPaidHere(const Product &product)
{
    if (product.receipt == m_receiptOfNow)
        Close();
}
