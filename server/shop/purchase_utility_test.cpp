/*
 * Checks, with 3 paid and 2 free coins, that each price type accepts its exact limit and refuses
 * one coin more.
 */
#include "server/shop/purchase_utility.h"

#include <gtest/gtest.h>

TEST(PurchaseUtility, CountsOnlyTheCoinsThatThePriceAllows)
{
    using enum PurchaseFeedDefine::PriceType;
    for (const auto &[type, most] : {std::pair(Both, 5), {Currency, 3}, {CurrencyFree, 2}}) {
        EXPECT_TRUE(Util::PurchaseUtility::IsEnoughCoin(3, 2, type, most));
        EXPECT_FALSE(Util::PurchaseUtility::IsEnoughCoin(3, 2, type, most + 1));
    }
    // An unknown type refuses even a price of 0.
    EXPECT_FALSE(Util::PurchaseUtility::IsEnoughCoin(3, 2, Unknown, 0));
}
