#include "shop/store/testing/scripted_store.h"
#include "shop/testing/shop_fixture.h"

namespace {

constexpr auto receipts = "POST /androidReceipt";

class BuyingCoins : public ShopTest {
public:
    void openCoinShop()
    {
        loadShop().OpenPurchasePopupCurrencyOnly();
        settleDown();
    }
    void buyPack(const QString &payment = "PayButton")
    {
        tap("Buy 500 coins");
        payWith(payment);
    }
    // Asks for pending purchases as the owner would, by the button, where openCoinShop checks them
    // in passing.
    void refresh()
    {
        shop().OpenCoinInfoPopupPopup();
        settleDown();
        tap("RefreshButton");
    }
};

TEST_F(BuyingCoins, APackThatTheStoreKnowsIsPaidCreditedAndConfirmed)
{
    openCoinShop();
    EXPECT_EQ(listed(), "Coins, 100 coins, 500 coins, 1000 coins");
    shot("coin_shop");
    // One failure is enough to force a repeat, which must carry the same body as the first send
    // and be reported only once.
    cloud.switches.fail(receipts, 500, 1);
    buyPack();
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_FINISH));
    settleDown();

    EXPECT_EQ(*popup().currencyText, "910");
    EXPECT_EQ(pendingPurchases(), 0);
    const auto posts = cloud.requests(receipts);
    ASSERT_EQ(posts.size(), 2);
    EXPECT_EQ(posts[0].json, posts[1].json);
    EXPECT_EQ(timesReported("1004/905/402/001/"), 1);
}

TEST_F(BuyingCoins, AnAnswerWithoutAListOfPacksDoesntStartTheStore)
{
    // The answer is a success but has no list of packs, so there are no ids to start the store
    // with.
    cloud.switches.answer("GET /currencyProducts",
                          Response(QJsonObject{{"statusInfo", QJsonObject{{"isSuccess", 1}, {"code", 0}}}}));
    openCoinShop();
    EXPECT_FALSE(IAPStoreListener::Instance().IsInitialized());
    EXPECT_TRUE(popup().IsOpen());
}

TEST(StoreReceipts, AreTakenApartForEitherKindOfPhone)
{
    // The Android payload is JSON inside a JSON string and is parsed further. The other payload
    // isn't JSON, so the Android reader gives nothing, while the iOS reader passes it on as it is.
    const PlatformStore::Product android{.receipt = R"({"TransactionID": "7", "Payload": "{\"signature\": \"s\"}"})"};
    const PlatformStore::Product other{.receipt = R"({"TransactionID": "7", "Payload": "e30="})"};
    EXPECT_EQ(IAPStoreListener::AnalyzeReceipt_Android(android).value().Payload.signature, "s");
    EXPECT_FALSE(IAPStoreListener::AnalyzeReceipt_Android(other));
    EXPECT_EQ(IAPStoreListener::AnalyzeReceipt_iOS(other).value().Payload, "e30=");
}

TEST_F(BuyingCoins, ACancelledPaymentLeavesTheShopAsItWas)
{
    openCoinShop();
    tap("Buy 500 coins");
    ASSERT_TRUE(runUntil([] { return world().find("DesktopStoreSheet"); }));
    advance(0.4);
    pressBack();
    settleDown();
    EXPECT_TRUE(popup().IsOpen());
    // No payment means no receipt, but the cancellation is still reported with its reason.
    EXPECT_TRUE(cloud.requests(receipts).isEmpty());
    EXPECT_EQ(timesReported("1004/905/403/example.mivo.app.currency.500/Cancelled"), 1);
}

TEST_F(BuyingCoins, TheNextStartCreditsOnceWhereverTheAppWasKilled)
{
    for (const bool wasCredited : {false, true}) {
        // The second round builds on the first: 300 becomes 800, and 800 becomes 1300.
        const int before = paidCoins();
        openCoinShop();
        // A delayed answer leaves the coins credited but the purchase unconfirmed. A failed
        // request leaves neither done. The restart must end both with the same sum.
        if (wasCredited)
            cloud.switches.delay(receipts, 5);
        else
            cloud.switches.fail(receipts, 500);
        buyPack();
        advance(0.6);
        ASSERT_EQ(paidCoins(), before + (wasCredited ? 500 : 0));
        ASSERT_EQ(pendingPurchases(), 1);
        cloud.switches.clear();

        startAgainAtHome();
        EXPECT_EQ(paidCoins(), before + 500);
        EXPECT_EQ(pendingPurchases(), 0);
        EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_SHOP_FINISH)));
    }
}

TEST_F(BuyingCoins, AReceiptOnItsWayIsNotSentAgainThoughTheStoreDeliversItAgain)
{
    openCoinShop();
    // The held request keeps the receipt on its way while the check below makes the store deliver
    // the same purchase again.
    cloud.switches.hold(receipts);
    buyPack();
    advance(1);
    popup().SetupIAPCheckOnly();
    advance(1);
    EXPECT_EQ(cloud.requests(receipts).size(), 1);
    cloud.switches.release();
    EXPECT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_FINISH));
    settleDown();
    // A second message would mean that the repeated delivery had been handled as a purchase of its
    // own.
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_SHOP_FINISH)));
}

TEST_F(BuyingCoins, AnotherOwnerOnTheSamePhoneGetsNoneOfThem)
{
    openCoinShop();
    cloud.switches.fail(receipts, 500);
    buyPack();
    advance(0.6);
    ASSERT_EQ(pendingPurchases(), 1);
    cloud.switches.clear();

    cloud.forgetRequests();
    app().setCuid("somebody-else");
    loadShop();
    popup().SetupIAPCheckOnly();
    advance(1);
    // The store has to be running, or the absence of requests would prove nothing.
    ASSERT_TRUE(IAPStoreListener::Instance().IsInitializedSuccess());
    EXPECT_TRUE(cloud.requests(receipts).isEmpty());

    startAgainAtHome();
    EXPECT_EQ(paidCoins(), 800);
    EXPECT_EQ(pendingPurchases(), 0);
}

TEST_F(BuyingCoins, OnlyAnInvalidReceiptIsGivenUp)
{
    const QString incomplete = textOf(QUOR_STR_ERR_SHOP_PURCHASE);
    // Only the invalid receipt, 10051, is confirmed without coins, and it leaves the shop open.
    // The other three stay pending and close it.
    const struct {
        int code; // 0: no answer
        QStringList popups;
        bool staysPending, staysOpen;
    } cases[] = {
        {10051, {"The purchase could not be confirmed."}, false, true},
        {10052, {"The purchase is still being processed."}, true, false},
        {9999, {"Something went wrong.", incomplete}, true, false},
        {0, {textOf(QUOR_STR_ERR_SHOP_EXCEPT_CODE200), incomplete}, true, false},
    };
    for (const auto &[code, popups, staysPending, staysOpen] : cases) {
        SCOPED_TRACE(code);
        openCoinShop();
        cloud.data("shop/receiptRefusal").set(code);
        // A page of HTML can't be read as an answer, which is the case without a code.
        if (!code)
            cloud.switches.answer(receipts, Response("<html>", "text/html"));
        buyPack();
        for (const QString &words : popups)
            ASSERT_TRUE(acknowledge(words)) << words;
        settleDown();
        EXPECT_EQ(pendingPurchases(), int(staysPending));
        EXPECT_EQ(popup().IsOpen(), staysOpen);

        cloud.switches.clear();
        cloud.data("shop/receiptRefusal").set(0);
        refresh();
        // A purchase that stayed pending is credited now and announced. The one given up has
        // nothing left to announce.
        EXPECT_TRUE(!staysPending || acknowledge(QUOR_STR_GUD_SHOP_FINISH));
        settleDown();
        EXPECT_EQ(pendingPurchases(), 0);
    }
    // Three of the four payments were credited in the end: 300 + 3 * 500 = 1800.
    EXPECT_EQ(*shop().coinInfoPopupController->coinText, "1800");
}

TEST_F(BuyingCoins, APaymentThatIsStillOpenClosesTheShopThoughTheOwnerCameForItsGoods)
{
    loadShop().OpenPurchasePopupItemOnly("Floor", {Type::Food});
    settleDown();
    // The popup now has a floor to go back to, yet an open payment closes it altogether.
    popup().turnToCoinShop();
    settleDown();
    buyPack("PayLaterButton");
    ASSERT_TRUE(acknowledge("The purchase is still being processed."));
    settleDown();
    EXPECT_FALSE(popup().IsOpen());
}

TEST_F(BuyingCoins, AStoreThatRefusesAPaymentHasItsOwnWords)
{
    ScriptedStore store;
    openCoinShop();
    tap("Buy 100 coins");
    advance(1);
    // The refusal comes straight from the store, and the shop adds no dialog of its own.
    store.listener->OnPurchaseFailed({store.purchases.value(0), "", ""}, PlatformStore::Failure::Unavailable);
    settleDown();
    EXPECT_TRUE(popup().IsOpen());
    EXPECT_FALSE(isOnScreen("OK"));
}

TEST_F(BuyingCoins, APaymentForLaterNeedsNoWordsOfTheShop)
{
    openCoinShop();
    // The status has a code but no message, so the shop closes without a word.
    cloud.switches.answer(receipts, Response(QJsonObject{{"statusInfo", QJsonObject{{"code", 10052}}}}), 1);
    buyPack("PayLaterButton");
    ASSERT_TRUE(runUntil([this] { return !popup().IsOpen(); }));
    settleDown();
    EXPECT_FALSE(isOnScreen("OK"));
}

TEST_F(BuyingCoins, APaymentForLaterIsCreditedThoughTheShopHasClosed)
{
    openCoinShop();
    buyPack("PayLaterButton");
    ASSERT_TRUE(acknowledge("The purchase is still being processed."));
    EXPECT_FALSE(popup().IsOpen());
    // The payment completes only now, when the popup is closed, and must still be credited and
    // announced.
    advance(DesktopStore::payLaterSeconds, 0.5);
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_FINISH));
    settleDown();
    EXPECT_EQ(paidCoins(), 800);
    EXPECT_EQ(pendingPurchases(), 0);
}

TEST_F(BuyingCoins, AnOldReceiptThatIsRefusedLeavesTheShopOpenAndTheOthersTheirWay)
{
    openCoinShop();
    // Without a success handler the two payments below are not posted, so both wait as old
    // purchases for the next opening.
    IAPStoreListener::Instance().SetOnPurchaseSuccess(nullptr, {});
    for (int order = 0; order < 2; ++order) {
        IAPStoreListener::Instance().Purchase("example.mivo.app.currency.100");
        payWith("PayButton");
        advance(0.4);
    }
    cloud.switches.delay(receipts, 5);
    // The first receipt is answered at once, with the refusal below, while the second takes five
    // seconds. The refusal thus arrives with the other still on its way.
    cloud.switches.delay(receipts, 0, 1);
    cloud.switches.answer(receipts, Response(QJsonObject{{"statusInfo", QJsonObject{{"code", 10052}}}}), 1);
    openCoinShop();
    ASSERT_TRUE(runUntil([&] { return pendingPurchases() == 1; }));
    EXPECT_EQ(paidCoins(), 400);
    EXPECT_TRUE(popup().IsOpen());
}

TEST_F(BuyingCoins, ARefusalThatStaysIsToldOnceAndWheneverTheOwnerAsks)
{
    const QString refusal = "Something went wrong.", incomplete = textOf(QUOR_STR_ERR_SHOP_PURCHASE);
    openCoinShop();
    cloud.data("shop/receiptRefusal").set(9999);
    buyPack();
    ASSERT_TRUE(acknowledge(refusal) && acknowledge(incomplete));
    // The purchase itself made the first request, and each opening adds one, so the count equals
    // tries. The refusal was told the first time and isn't repeated.
    for (int tries = 2; tries < 4; ++tries) {
        openCoinShop();
        EXPECT_EQ(cloud.requests(receipts).size(), tries);
        EXPECT_FALSE(isOnScreen(refusal) || isOnScreen(incomplete));
    }
    refresh();
    ASSERT_TRUE(acknowledge(refusal) && acknowledge(incomplete));

    cloud.data("shop/receiptRefusal").set(0);
    openCoinShop();
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_FINISH));
    EXPECT_EQ(paidCoins(), 800);
    EXPECT_EQ(pendingPurchases(), 0);
}

TEST_F(BuyingCoins, AnotherPacksPaymentDoesNotEndTheWaitForThisOne)
{
    ScriptedStore store;
    openCoinShop();
    tap("Buy 100 coins");
    advance(1);
    // A payment for the 500 pack arrives while the popup waits for the 100 pack, so the loading
    // icon must stay. Only the failure for the 100 pack ends the wait.
    store.listener->ProcessPurchase({"example.mivo.app.currency.500", "", "USD", "{}"});
    advance(1);
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    store.listener->OnPurchaseFailed({store.purchases.value(0), "", ""}, PlatformStore::Failure::Cancelled);
    settleDown();
}

TEST_F(BuyingCoins, ThePacksDoNotWaitForTheirPictures)
{
    // The packages with the pictures are held back, so the list must appear without them.
    cloud.switches.hold("currency/");
    loadShop().OpenPurchasePopupCurrencyOnly();
    ASSERT_TRUE(runUntil([&] { return listed() == "Coins, 100 coins, 500 coins, 1000 coins"; }, 3));
    EXPECT_FALSE(popup().hasPackIcons);
    cloud.switches.release();
    EXPECT_TRUE(runUntil([&] { return bool(popup().hasPackIcons); }));
}

TEST_F(BuyingCoins, AnAnswerWithoutTheNewBalanceLeavesItBlank)
{
    openCoinShop();
    // The canned answer takes the place of the real one, so nothing is credited. The balance is
    // blank at first, and the later read brings back 300 + 85 = 385.
    cloud.switches.answer(receipts, Response(QJsonObject{{"statusInfo", QJsonObject{{"isSuccess", 1}, {"code", 0}}}}));
    buyPack();
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_GUD_SHOP_FINISH)); }));
    EXPECT_EQ(*popup().currencyText, "");
    ASSERT_TRUE(acknowledge(QUOR_STR_GUD_SHOP_FINISH));
    settleDown();
    EXPECT_EQ(*popup().currencyText, "385");
}

TEST_F(BuyingCoins, APackThatIsNotForSaleIsExplainedEvenWithoutAReason)
{
    openCoinShop();
    const standin::Object success{{"isSuccess", 1}, {"code", 0}};
    // The status is a success and gives no reason, which leaves the general error as the only
    // thing to tell.
    cloud.switches.answer("GET /charge/availabled", Response({{"canCharge", 0}, {"statusInfo", success}}));
    tap("Buy 500 coins");
    EXPECT_TRUE(acknowledge(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR));
}

TEST_F(BuyingCoins, AStoreThatFailedToStartIsNotTriedAgain)
{
    ScriptedStore store;
    store.startFailure = PlatformStore::Failure::Unavailable;
    for (int opening = 0; opening < 2; ++opening) {
        loadShop().OpenPurchasePopupCurrencyOnly();
        ASSERT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR));
        EXPECT_EQ(listed(), "");
    }
    // Both openings tell the error, but only the first has started the store. That one start asked
    // for all five packs of the server's list.
    ASSERT_EQ(store.starts.size(), 1);
    EXPECT_EQ(store.starts[0].join(' ').remove("example.mivo.app.currency."), "100 500 1000 5000 300");
}

TEST_F(BuyingCoins, AReceiptThatCannotBeReadStaysPending)
{
    ScriptedStore store;
    openCoinShop();
    tap("Buy 100 coins");
    advance(2);
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    // The empty receipt has no payload to send. The purchase is neither posted nor confirmed, so
    // the store keeps it.
    EXPECT_EQ(store.listener->ProcessPurchase({store.purchases.value(0), "", "USD", "{}"}),
              PlatformStore::Processing::Pending);
    settleDown();
    EXPECT_TRUE(store.confirmed.isEmpty());
    EXPECT_TRUE(cloud.requests(receipts).isEmpty());
}

} // namespace
