/*
 * Fills a plain page with the owner's coins, coin packs, goods and owned items, and lets the owner
 * buy and use them. Setup installs the store's handlers and then starts readAll, whose four reads
 * run one after another. The reads of packs, goods and items keep their records in the same order
 * as the rows they publish, so a row index from the page finds the record behind it. Purchases and
 * uses send the transaction that came with the goods or the items, and a success refreshes what it
 * changed.
 */
#include "shop/plain_page/purchasing_screen.h"

#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "ui/errors/tell_error.h"
#include "ui/navigation/screens.h"
#include "ui/popups/dialog_managers.h"

using Screen = quor_1064_purchasing_SM;
using namespace PurchaseFeedDefine;

namespace {

constexpr int receiptSends = 4;

// An empty record when there is no answer.
template <class Request> Task<typename Request::ResponseBody> listOf(Request request)
{
    using Answer = typename Request::ResponseBody;
    // A failed call and an answer without contents look alike to the callers, so readAll goes on
    // to its next read either way.
    const ApiProc proc = co_await sendWithLoadingIcon(request);
    co_return proc->read<Answer>().value_or(Answer());
}

} // namespace

void Screen::start()
{
    BackKeyManager::BackKeySet(Screens::Purchasing, Screens::Home);
    Setup();
}

void Screen::Setup()
{
    // The payment stays pending while the receipt is on its way to the server. postReceipt
    // confirms it once the answer settles the matter.
    IAPStoreListener::Instance().SetOnPurchaseSuccess(this, [this](const IAPStoreListener::Product &product) {
        run(postReceipt(product));
        return PlatformStore::Processing::Pending;
    });
    IAPStoreListener::Instance().SetOnPurchaseFailed(this, [this](const auto &, IAPStoreListener::Failure reason) {
        if (reason != IAPStoreListener::Failure::Cancelled)
            run(tellError(eStringID::QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR));
    });
    // The page can call Setup again while the first reads still run, and two of them would mix
    // their rows and transactions.
    m_setup.stop();
    m_setup = run(readAll());
}

Task<> Screen::readAll()
{
    co_await readBalance();
    co_await readPacks();
    co_await readProducts();
    co_await readItems();
}

Task<ApiProc> Screen::readBalance()
{
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PurchaseGetUsersCurrency(Shop::ownerId()));
    if (const auto answer = proc->read<Shop::Balance>())
        showBalance(answer->currency);
    co_return proc;
}

void Screen::showBalance(const std::optional<ShopBalance> &balance)
{
    // Empty means unknown, which differs from a balance of zero: buy reads the balance again only
    // when it is unknown.
    m_balance = balance;
    paidText = Shop::countText(balance.value_or(ShopBalance()).currency);
    freeText = Shop::countText(balance.value_or(ShopBalance()).freeCurrency);
}

Task<> Screen::readPacks()
{
    m_packs =
        (co_await listOf(quorAPIRequest_PurchaseGetCurrencyProducts())).products.value_or(QList<Shop::CoinPack>());
    QStringList ids;
    QVariantList rows;
    for (const Shop::CoinPack &pack : std::as_const(m_packs)) {
        ids.append(pack.productId);
        rows.append(QVariantMap{{"name", pack.name}, {"detail", pack.detail}});
    }
    // A missing list of packs counts as an empty one, and then the store isn't started at all.
    if (!ids.isEmpty())
        IAPStoreListener::Instance().Initialize(ids);
    packRows = rows;
}

Task<> Screen::readProducts()
{
    using Request = quorAPIRequest_PurchaseGetItemProducts;
    const auto list = co_await listOf(Request(Shop::ownerId(), {ItemProductType::Food}, Request::SORT::priority,
                                              Request::ORDER::asc, Request::FILTER_TYPE::all));
    m_products = list.products;
    // Both parts come from the same answer as the goods. A missing timestamp is sent as 0.
    m_purchases = {list.transactionId, list.timestamp.value_or(0)};
    QVariantList rows;
    for (const Shop::ItemProduct &product : std::as_const(m_products)) {
        rows.append(QVariantMap{{"name", product.name},
                                {"detail", product.detail},
                                {"amount", QString::number(product.price)},
                                {"priceType", product.priceType}});
    }
    productRows = rows;
}

Task<> Screen::readItems()
{
    const auto list = co_await listOf(
        quorAPIRequest_PurchaseGetUsersItems(Shop::ownerId(), app().cdid(), 1, ItemType::Unknown, ItemKind::Unknown));
    m_items = list.itemList;
    m_uses = {list.itemsTransactionId, list.timestamp};
    QVariantList rows;
    for (const Item &item : std::as_const(m_items))
        rows.append(QVariantMap{{"name", item.name}, {"detail", item.detail}, {"amount", Shop::countText(item.num)}});
    itemRows = rows;
}

// Whatever isn't confirmed here stays pending, and home credits it later.
Task<> Screen::postReceipt(IAPStoreListener::Product product)
{
    using Request = quorAPIRequest_PurchasePostUsersAndroidReceipt;
    const auto request = Request::fromStoreReceipt(Shop::ownerId(), product.id, product.receipt, product.currencyCode);
    if (!request)
        co_return;
    ApiProc proc = co_await sendWithLoadingIcon(*request);
    // The first send counts too. If all fail, sends runs through 1, 2 and 3, which makes four
    // requests with a second's wait before each repeat.
    for (int sends = 1; sends < receiptSends && !proc->IsSuccess(); ++sends) {
        co_await seconds(1);
        proc = co_await sendWithLoadingIcon(*request);
    }
    using Answer = Request::ResponseBody;
    const auto answer = proc->read<Answer>();
    const bool isInvalid = answer && answer->IsMatchStatusCode(Answer::PurchaseInvalidReceipt);
    // A receipt that the server calls invalid is confirmed as well, or the store would go on
    // holding a purchase that can't be credited.
    if (isInvalid || (answer && answer->IsSuccess()))
        IAPStoreListener::Instance().ConfirmPendingPurchase(product);
    // Refused and still pending receipts need no more than the explanation given here. Other
    // failures also get the general purchase error.
    if (co_await Shop::readOrExplain<Answer>(proc))
        showBalance(answer->currency);
    else if (!isInvalid && !(answer && answer->IsMatchStatusCode(Answer::PurchasePendingReceipt)))
        co_await tellError(eStringID::QUOR_STR_ERR_SHOP_PURCHASE);
}

Task<> Screen::buy(Shop::ItemProduct product)
{
    if (!co_await SimplePopupSquareManager::Instance().Ask({.title = product.name, .desc = "買いますか？"}))
        co_return;
    // The purchase quotes the balance, so an unknown one must be read first. readBalance fills
    // m_balance itself.
    if (!m_balance && !co_await Shop::readOrExplain<Shop::Balance>(co_await readBalance()))
        co_return;

    const Shop::SentPurchase sent = co_await Shop::sendPurchase(product, 1, Shop::Coins::of(m_balance), &m_purchases);
    if (sent.answer && sent.answer->IsSuccess()) {
        showBalance(sent.answer->user);
        // Without a new transaction id in the answer, only another read of the goods brings one
        // for the next purchase.
        if (sent.answer->transactionId.isEmpty())
            co_await readProducts();
        co_return co_await readItems();
    }
    if (!sent.answer || !sent.answer->statusInfo) {
        co_await Shop::tellLost(sent);
    } else if (auto *popup = quorAPIPopupManager::Instance().GetErrorPopupCtrl()) {
        popup->Setup(QString("購入失敗（%1）").arg(sent.answer->statusInfo->code.value_or(0)), {}, true, false);
        co_await popup->showUntilClosed();
    }
    showBalance({}); // The coins may have gone elsewhere, and the next try quotes them.
    // A failed read leaves m_balance alone, so it has to be emptied beforehand for the next try to
    // read it again.
    co_await readBalance();
}

Task<> Screen::use(Item item)
{
    if (!co_await SimplePopupSquareManager::Instance().Ask({.title = item.name, .desc = "使いますか？"}))
        co_return;
    // The reread after a success also renews m_uses for the next use.
    if (co_await Shop::ask(quorAPIRequest_PurchasePutUsersItemId(Shop::ownerId(), item.itemId, app().cdid(), m_uses.id,
                                                                 m_uses.timestamp)))
        co_await readItems();
}

#include "moc_purchasing_screen.cpp"
