#include "shop/plain_page/purchasing_screen.h"
#include "shop/testing/shop_fixture.h"

namespace {

class PlainPage : public ShopTest {
public:
    PlainPage()
    {
        load("1064_purchasing");
        settleDown();
    }
    static quor_1064_purchasing_SM &page() { return *world().findByType<quor_1064_purchasing_SM>(); }
    QString owned(int row) { return page().itemRows->value(row).toMap().value("amount").toString(); }
    void agree()
    {
        // The question has to be on screen before it can be answered.
        settleDown();
        answer("OK");
    }
};

TEST_F(PlainPage, BuysAndUsesFood)
{
    shot("plain_page");
    for (int round = 0; round < 2; ++round) {
        page().buyProduct(0);
        agree();
    }
    EXPECT_EQ(*page().freeText, "65");
    EXPECT_EQ(owned(0), "10");
    page().useItem(0);
    agree();
    EXPECT_EQ(owned(0), "9");

    page().useItem(0);
    agree();
    EXPECT_TRUE(acknowledge("can't be used right now"));
    // The server's paid coins change behind the page's back. The page quotes its old balance and
    // is refused, though 65 free coins would do, and then reads the new one.
    cloud.data("owner/coins/currency").set(1);
    page().buyProduct(0);
    agree();
    ASSERT_TRUE(isOnScreen("購入失敗（11002）"));
    pressBack();
    settleDown();
    EXPECT_FALSE(isOnScreen("購入失敗（11002）"));
    EXPECT_EQ(*page().paidText, "1");

    // Only the first answer is late. The purchase counts all the same, so the reread shows 65 - 10
    // = 55, and the next one leaves 45.
    cloud.switches.delay("POST /itemProducts", 60, 1);
    for (const char *coins : {"55", "45"}) {
        page().buyProduct(0);
        agree();
        ASSERT_TRUE(runUntil([&] { return *page().freeText == coins; })) << "Bought, though the answer got lost";
    }
}

TEST_F(PlainPage, CoinsThatWereNotCreditedComeWithTheNextStart)
{
    cloud.switches.fail("POST /androidReceipt", 500);
    tap("Pack 100 coins");
    payWith("PayButton");
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_SHOP_PURCHASE));
    EXPECT_EQ(cloud.requests("POST /androidReceipt").size(), 4);

    cloud.switches.clear();
    cloud.data("shop/receiptRefusal").set(9999);
    // Setup brings the pending purchase back from the store, so its receipt is sent again.
    page().Setup();
    ASSERT_TRUE(acknowledge("Something went wrong."));
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_SHOP_PURCHASE));

    cloud.data("shop/receiptRefusal").set(0);
    startAgainAtHome();
    EXPECT_EQ(paidCoins(), 400);
    EXPECT_EQ(pendingPurchases(), 0);
}

} // namespace
