#include "feeding/quick/item_shortcut.h"

#include "feeding/testing/feeding_fixture.h"
#include "standin/services/owner_items.h"

using enum eStringID;

namespace {

class QuickFeeding : public FeedingTest {
public:
    // The case that waits for the robot to come to the dish has to remove this again.
    QuickFeeding() { cloud.robot().data("tableManners").set("findsNothing"); }

    void pick(const QString &itemId) { tap("QuickList/" + itemId); }
    static bool areDishAndControlsBack()
    {
        return screen().controls->isNormalUIShown && !screen().dogBowlController->IsHide()
               && !screen().userItemListShortcutController->IsOpen();
    }
    static int countShown(const QString &itemId)
    {
        for (const QVariant &item : *screen().userItemListShortcutController->items) {
            if (item.value<UserItemContent>().itemId() == itemId)
                return item.value<UserItemContent>().num();
        }
        // Not listed at all, as opposed to 0, which is listed but used up.
        return -1;
    }
};

TEST_F(QuickFeeding, OneTapFillsTheDishAndEveryWayOutBringsTheControlsBack)
{
    enter();
    tapNode("Dish");
    EXPECT_FALSE(screen().controls->isNormalUIShown);
    look("quick");
    pressBack();
    settle();
    EXPECT_TRUE(areDishAndControlsBack());

    // Another phone has used something meanwhile: the refusal brings the transaction for the next tap.
    tapNode("Dish");
    standin::endTransaction(cloud, "use");
    pick(biscuit);
    ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
    settle();
    pick(biscuit);
    // This second tap falls into the running use and is dropped. The two requests counted below
    // are therefore the refused one and the one that filled the dish.
    pick(biscuit);
    settle();
    EXPECT_TRUE(foodInDish().startsWith("biscuit"));
    EXPECT_EQ(cloud.requests("useUserItem").size(), 2);
    // The list was opened twice but read once: the second opening made do with the belongings
    // already held.
    EXPECT_EQ(cloud.requests("userItems").size(), 1);
    EXPECT_TRUE(areDishAndControlsBack());

    tapNode("Dish");
    EXPECT_TRUE(areDishAndControlsBack()) << "A full dish opens no list";
    choose("BelongingsButton");
    tap(QString("Items/") + crunchies);
    EXPECT_TRUE(answer(QUOR_STR_ERR_BAG_FEED));
}

TEST_F(QuickFeeding, TheRobotComesThoughTheAnswerToTheUseGotLost)
{
    cloud.robot().data("tableManners").remove();
    enter();
    // The use itself reaches the cloud and only its answer is held back, so the screen has to find
    // out from the dish that the food is there.
    cloud.switches.delay("useUserItem", 100, 1);
    tapNode("Dish");
    pick(crunchies);
    EXPECT_TRUE(waitFor(DishState::TARGETED, 30));
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR))) << "The food is in the dish";
    EXPECT_EQ(owned(crunchies), 7);
}

TEST_F(QuickFeeding, BelongingsThatCouldNotBeReadCanBeAskedForAgain)
{
    enter();
    // With the response still held, the menu would have no need to ask, and the failure below
    // would hit nothing.
    screen().belongings->ClearUserItemListResponse();
    cloud.switches.fail("userItems", 500, 1);
    choose("BelongingsButton");
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    settle();
    choose("RetryButton");
    EXPECT_TRUE(isOnScreen("mivocrisp"));
}

TEST_F(QuickFeeding, AnOutageDuringATradeIsToldOnce)
{
    cloud.data("owner/items")[crunchies]["num"].set(0);
    enter();
    tapNode("Dish");
    // Each request that fails is paired with the words expected for it. If the trade itself fails,
    // its outcome is unsure. If only the reading of the coins fails, the trade went through and is
    // reported as done.
    const std::pair<const char *, eStringID> ends[] = {{"/itemProducts/", QUOR_STR_ERR_SHOP_TRADE_UNSURE},
                                                       {"GET /currency", QUOR_STR_GUD_SHOP_INTRO_03}};
    for (const auto &[request, words] : ends) {
        pick(crunchies);
        ASSERT_TRUE(waitFor(QUOR_STR_GUD_SHOP_INTRO_02));
        // The failures start only once the question is up, because the app needs a balance to ask
        // it.
        cloud.switches.fail("GET /currency", 500);
        cloud.switches.fail(request, 500);
        ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_02));
        ASSERT_TRUE(answer(words));
        wait(2);
        EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
        cloud.switches.clear();
    }
    EXPECT_TRUE(answer(QUOR_STR_ERR_FOOD_CONNECT_ERR)) << "The coins after a trade that went through";
}

TEST_F(QuickFeeding, ATradeWithoutANetworkLeavesTheCoinsInSight)
{
    cloud.data("owner/items")[crunchies]["num"].set(0);
    enter();
    const QString coins = screen().balance->coinText;
    tapNode("Dish");
    pick(crunchies);
    ASSERT_TRUE(waitFor(QUOR_STR_GUD_SHOP_INTRO_02));
    // Cut only after the question has appeared, so that the trade meets the missing network and
    // not the opening of the list.
    fakePhone.state.network = Phone::Network::None;
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_02));
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    wait(2);
    EXPECT_EQ(*screen().balance->coinText, coins);
}

TEST_F(QuickFeeding, FoodForARobotInHospitalWaitsForItsReturn)
{
    enter();
    cloud.robot().data("hospitalized").set(true);
    // The robot was well when the screen was entered, so the app's own copy has to change along
    // with the cloud's.
    app().SetHospitalized({{Cloud::robotId, true}});
    choose("BelongingsButton");
    tap(QString("Items/") + crunchies);
    EXPECT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_IN_HOSPITAL));
}

TEST_F(QuickFeeding, WhatHasRunOutIsBoughtOnTheSpotAndBothListsAreRightAfterARefusal)
{
    cloud.data("owner/items")[crunchies]["num"].set(0);
    enter();
    tapNode("Dish");

    // The coins were spent elsewhere, so the shop refuses the balance that the app quotes.
    cloud.data("owner/coins").set(Object{{"currency", 12}, {"freeCurrency", 0}});
    pick(crunchies);
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_02));
    ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
    settle();
    // The refusal brings the true balance. The 12 coins would have covered the price, as the next
    // purchase shows; it was the outdated quote that the shop turned down.
    EXPECT_EQ(*screen().balance->coinText, "12");
    EXPECT_EQ(countShown(crunchies), 0);

    // Without a balance, the tap fetches one first.
    screen().balance->ClearUserCurrencyResponse();
    pick(crunchies);
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_02));
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_03));
    settle();
    // 12 coins less a price of 10. The bought food goes to the belongings, not into the dish, so
    // the list stays open and counts 1.
    EXPECT_EQ(*screen().balance->coinText, "2");
    EXPECT_EQ(countShown(crunchies), 1);

    cloud.data("owner/items")[crunchies]["num"].set(0);
    // The app still holds a count of 1. The list is open, so a tap on the dish would not read it
    // anew; clearing the response and calling the update directly does.
    screen().belongings->ClearUserItemListResponse();
    await(screen().userItemListShortcutController->UpdateUserItemContentList());
    settle();
    pick(crunchies);
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_INTRO_02));
    // The 2 coins left do not cover the price of 10, so the offer now leads to the coin purchase,
    // and the quick list closes on the way.
    ASSERT_TRUE(answer(QUOR_STR_ERR_SHOP_SWAP));
    settle();
    EXPECT_TRUE(screen().shop->purchasePopupController->IsOpen());
    EXPECT_TRUE(areDishAndControlsBack());

    screen().balance->SetUserCurrencyResponseOnlyCurrencyInfo(-1, 5); // As the friends' tutorial has it.
    // A count of -1 gives a dash, neither a negative number nor the 5 passed with it.
    EXPECT_EQ(*screen().balance->coinText, "-");
}

} // namespace
