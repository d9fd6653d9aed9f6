#pragma once

#include "core/texts/string_id.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"

// What every flow that deals in coins does alike. Each task ends when its popups have closed.
namespace Shop {

using Balance = quorAPIResponse_PurchaseGetUsersCurrency;
using CoinPack = quorAPIResponse_PurchaseGetCurrencyProducts::Product;
using ItemProduct = quorAPIResponse_PurchaseGetItemProducts::Product;
using ItemPurchase = quorAPIResponse_PurchasePostUsersItemProductId;

struct Coins {
    int paid = 0, free = 0;

    static Coins of(const std::optional<ShopBalance> &balance);
    qint64 total() const { return qint64(paid) + free; }
};

// A purchase quotes the latest list, or the latest answer to a purchase.
struct Transaction {
    QString id;
    double timestamp = 0;
};

QString ownerId();
// Empty while it isn't known.
QString countText(std::optional<int> count);

template <class Request>
Task<std::optional<typename Request::ResponseBody>> ask(Request request, bool showsLoadingIcon = true)
{
    const ApiProc proc = co_await (showsLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    co_return co_await readOrExplain<typename Request::ResponseBody>(proc);
}

// None when it can't be had. For an owner who has just been told how a trade ended, and hears nothing of another
// failure.
template <class Request> Task<std::optional<typename Request::ResponseBody>> lookAt(Request request)
{
    const ApiProc proc = co_await sendWithLoadingIcon(request);
    const auto answer = proc->read<typename Request::ResponseBody>();
    co_return answer && answer->IsSuccess() ? answer : std::nullopt;
}
Task<std::optional<Balance>> lookAtBalance();

// How a purchase ended. When its answer got lost, the balance tells whether it went through.
struct SentPurchase {
    ApiProc proc;
    std::optional<ItemPurchase> answer; // Without a transaction if only the balance told.
    bool mayHaveGoneThrough = false;    // The balance didn't tell either.
};
// `transaction` is renewed by every answer, a refusal too, and must outlive the task.
Task<SentPurchase> sendPurchase(ItemProduct product, int count, Coins coins, Transaction *transaction);
// The same, with the reason when it wasn't bought.
Task<std::optional<ItemPurchase>> buyItem(ItemProduct product, int count, Coins coins, Transaction *transaction);
// For a purchase without a readable answer.
Task<> tellLost(SentPurchase purchase);
Task<> tellTraded();
// "You do not have enough coins": true when the owner wants to buy some.
Task<bool> offerCoinShop(bool reportsAnswer = true);

} // namespace Shop
