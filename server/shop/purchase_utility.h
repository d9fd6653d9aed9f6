#pragma once

#include "server/shop/purchase_feed_define.h"

namespace Util::PurchaseUtility {

// Whether the paid and the free coins cover a price that may be paid in coins of that type.
constexpr bool IsEnoughCoin(int currency, int currencyFree, PurchaseFeedDefine::PriceType type, int price)
{
    using enum PurchaseFeedDefine::PriceType;
    switch (type) {
    case Both: return qint64(currency) + currencyFree >= price;
    case Currency: return currency >= price;
    case CurrencyFree: return currencyFree >= price;
    default: return false;
    }
}

} // namespace Util::PurchaseUtility
