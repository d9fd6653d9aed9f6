#include "shop/testing/shop_fixture.h"

namespace {

class ShopPopup : public ShopTest {
public:
    // A shelf of its own, so that the stand-in's range may grow.
    ShopPopup()
    {
        const auto item = [](const char *name, int type, int price) {
            // The kind is the type's thousands: 1003 gives 1 for the food, and 2002 gives 2 for
            // the hat.
            return QJsonObject{
                {"name", name}, {"detail", ""}, {"itemKind", type / 1000}, {"itemType", type}, {"price", price}};
        };
        cloud.data("shop/items")
            .set(QJsonObject{{"ITEM_1", item("Milk", 1003, 15)},
                             {"ITEM_2", item("Kibble", 1001, 10)},
                             {"ITEM_3", item("Set", 1004, 10)},
                             {"ITEM_4", item("Biscuit", 1002, 20)},
                             {"ITEM_5", item("Salmon", 1001, 500)},
                             {"ITEM_6", item("Hat", 2002, 100)}});
    }
    void openFloor(Type type, const QStringList &ids = {}, int filter = -1)
    {
        loadShop().OpenPurchasePopupItemOnly("Floor", {type}, ids, false, filter);
        settleDown();
    }
};

TEST_F(ShopPopup, ListsByDisplayTypeIdsSortAndFilter)
{
    // Sort 5 groups the goods under headings, 0 runs from the highest item number to the lowest
    // (5, 4, 2, 1), and 1 the other way. Filter 7 lists the same as -1. The set of type 1004 is
    // expected nowhere. In the last case the ids overrule filter 1, which would have left Kibble
    // and Salmon, and the rows follow neither the order of the ids nor get headings.
    const struct {
        QStringList ids;
        int filter, sort;
        const char *rows;
    } cases[] = {
        {{}, -1, 5, "Meals, Kibble, Salmon, Treats, Biscuit, Drinks, Milk"},
        {{}, 2, 5, "Treats, Biscuit"},
        {{}, 7, 5, "Meals, Kibble, Salmon, Treats, Biscuit, Drinks, Milk"},
        {{}, -1, 0, "Salmon, Biscuit, Kibble, Milk"},
        {{}, 1, 1, "Kibble, Salmon"},
        {{"PRODUCT_4", "PRODUCT_1", "PRODUCT_3"}, 1, 5, "Milk, Biscuit"},
    };
    for (const auto &[ids, filter, sort, rows] : cases) {
        openFloor(Type::Food, ids, filter);
        popup().ReloadItemList(sort);
        settleDown();
        EXPECT_EQ(listed(), rows);
        // A floor limited to certain ids offers no sort or filter.
        EXPECT_EQ(*popup().hasPulldowns, ids.isEmpty());
    }

    using enum PurchasePopupController::DispType;
    // The coins are asked for first but listed last, after the goods of both types.
    loadShop().OpenPurchasePopupWithDispType("Shop", {Currency, Item}, {Type::Food, Type::Accessory});
    settleDown();
    EXPECT_TRUE(listed().endsWith("Milk, Headgear, Hat, Coins, 100 coins, 500 coins, 1000 coins")) << listed();
    EXPECT_FALSE(*popup().hasPulldowns);
}

TEST_F(ShopPopup, TheRowsAreThoseOfTheLastSort)
{
    openFloor(Type::Food);
    // Only the first reload is slow. Its answer is due after 3 seconds, when the second has long
    // been answered, and by the check 5 seconds have passed. The late answer must not replace the
    // newer rows.
    cloud.switches.delay("GET /itemProducts", 3, 1);
    popup().ReloadItemList(0);
    advance(1);
    popup().ReloadItemList(1);
    advance(4);
    EXPECT_EQ(listed(), "Milk, Kibble, Biscuit, Salmon");
}

TEST_F(ShopPopup, AFloorThatDidNotComeCanBeAskedForAgain)
{
    // Just one request fails, so the retry button finds the goods.
    cloud.switches.fail("GET /itemProducts", 500, 1);
    loadShop().OpenPurchasePopupItemOnly("Floor", {Type::Food});
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    shot("floor_failed");
    choose("RetryButton");
    EXPECT_TRUE(listed().startsWith("Meals, Kibble"));
    EXPECT_FALSE(*popup().hasFailed);
}

TEST_F(ShopPopup, AWearableIsTradedAndLeavesTheShelf)
{
    openFloor(Type::Accessory);
    choose("Buy Hat");
    // Back closes the question about the hat and leaves the shop behind it open.
    pressBack();
    settleDown();
    EXPECT_TRUE(popup().IsOpen());

    choose("Buy Hat");
    tapText("Trade");
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_INTRO_03));
    settleDown();
    // 385 coins less the hat's 100. It was the only wearable, so the empty shelf's message takes
    // its place.
    EXPECT_EQ(*popup().currencyText, "285");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_SHOP_NO_DATA_PURCHASED)));
    pressBack();
    EXPECT_FALSE(popup().IsOpen());
}

TEST_F(ShopPopup, GoodsThatCannotBeReadAfterATradeStayForTheNext)
{
    openFloor(Type::Food);
    const QString goods = listed();
    // Set after the floor has loaded and without a count, so the reading after each trade fails.
    // The second trade has to work from the rows that were kept.
    cloud.switches.fail("GET /itemProducts", 502);
    for (int trades = 0; trades < 2; ++trades) {
        choose("Buy Kibble");
        tapText("Trade");
        ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_INTRO_03));
        settleDown();
        EXPECT_EQ(listed(), goods);
        EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
    }
}

TEST_F(ShopPopup, ARefusalIsExplainedAndTheNextTryQuotesItsTransaction)
{
    openFloor(Type::Food);
    // Changes the paid coins from 300 to 301 behind the popup's back, so the first trade is made
    // with an outdated balance. The second succeeds.
    cloud.data("owner/coins/currency").set(301);
    choose("Buy Kibble");
    tapText("Trade");
    ASSERT_TRUE(acknowledge("Your coin balance has changed."));
    settleDown();

    choose("Buy Kibble");
    tapText("Trade");
    EXPECT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_INTRO_03));
}

TEST_F(ShopPopup, APurchaseWhoseAnswerIsLostIsToldByTheCoinsAndNeverAsFailed)
{
    openFloor(Type::Food);
    cloud.switches.delay("POST /itemProducts", 60, 2);
    choose("Buy Kibble");
    tapText("Trade");
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_INTRO_03));
    settleDown();
    // The answer came too late, but the coins fell by Kibble's price, 385 to 375, which proves the
    // trade.
    EXPECT_EQ(*popup().currencyText, "375");

    // Now the coins can't be read either, so the outcome is unsure and no balance is shown. The
    // next try reveals that Biscuit was paid for: 375 less 20 is 355.
    cloud.switches.fail("GET /currency", 500, 2);
    choose("Buy Biscuit");
    tapText("Trade");
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_SHOP_TRADE_UNSURE));
    settleDown();
    EXPECT_EQ(*popup().currencyText, "");
    choose("Buy Biscuit");
    tapText("Trade");
    EXPECT_TRUE(acknowledge("This purchase has already been made."));
    EXPECT_EQ(*popup().currencyText, "355");

    cloud.switches.clear();
    cloud.switches.delay("POST /itemProducts", 60, 1);
    choose("Buy Biscuit");
    tapText("Trade");
    advance(2);
    // Added while the trade is under way. The balance falls by 15 instead of 20, to 340, and so no
    // longer proves the purchase.
    cloud.data("owner/coins/freeCurrency").add(5);
    EXPECT_TRUE(acknowledge(QUOR_STR_ERR_SHOP_TRADE_UNSURE)) << "It was paid for, whatever else came in meanwhile";
}

TEST_F(ShopPopup, WithTooFewCoinsThePacksAreOneTapAway)
{
    int closings = 0;
    loadShop().OpenPurchasePopupItemOnly("Floor", {Type::Food}, {}, false, -1, [&] { ++closings; });
    settleDown();
    choose("Buy Salmon");
    // Salmon costs 500 and the owner has 385, so the trade leads to the packs and nothing is
    // posted.
    answer("Trade");
    answer("Purchase");
    EXPECT_EQ(listed(), "Coins, 100 coins, 500 coins, 1000 coins");
    EXPECT_TRUE(cloud.requests("POST /itemProducts").isEmpty());

    choose("CoinButton");
    // In the coin shop itself, the coin information offers no way to the coin shop.
    EXPECT_FALSE(*shop().coinInfoPopupController->hasAddButton);
    // The first back closes the coin information, the second leaves the coin shop for the floor.
    // Neither counts as closing the shop; only the third calls the callback.
    pressBack();
    settleDown();
    pressBack();
    settleDown();
    EXPECT_EQ(listed(), "Meals, Kibble, Salmon, Treats, Biscuit, Drinks, Milk");
    EXPECT_EQ(closings, 0);
    pressBack();
    EXPECT_EQ(closings, 1);
}

TEST_F(ShopPopup, TheCoinInformationTellsWhichFreeCoinsRunOutWhen)
{
    openFloor(Type::Food);
    choose("CoinButton");
    const CoinInfoPopupController &info = *shop().coinInfoPopupController;
    // In all, paid and free: 300 and 85 make 385.
    EXPECT_EQ(QStringList({*info.totalCoinText, *info.coinText, *info.freeCoinText}).join(' '), "385 300 85");
    ASSERT_EQ(info.lots->size(), 2);
    EXPECT_TRUE(isOnScreen("Coins expiring on"));
    // The way to the coin shop also closes the information it was chosen from.
    answer("Coin shop");
    EXPECT_EQ(*popup().title, "Coin shop");
    EXPECT_FALSE(info.IsOpen());
}

} // namespace
