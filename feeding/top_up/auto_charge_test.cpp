/*
 * Checks when the offer to top up the basic food appears, what accepting it does, and that the
 * check ends whatever fails on the way. The tests write the owner's settings to the cloud and
 * start the check themselves or let a meal do so. They then answer the popups and wait for
 * IsEnd().
 */
#include "feeding/stamps/feed_stamps.h"
#include "feeding/testing/feeding_fixture.h"
#include "feeding/top_up/auto_charge_feed.h"

namespace {

using enum eStringID;

// The owner has 8 of the basic food, at 10 coins each.
class TopUp : public FeedingTest {
public:
    // Replaces the setting as a whole, so a key left out is missing from the server's answer as
    // well.
    void set(const Object &settings) { cloud.data("owner/chargeSettings/feedAutoCharge").set(settings); }
    static AutoChargeFeedController &topUp() { return part<AutoChargeFeedController>(); }
    [[nodiscard]] bool ends()
    {
        return waitFor([] { return topUp().IsEnd(); }, 5);
    }
};

TEST_F(TopUp, IsOfferedAtTheTriggerAndBelow)
{
    // The stock is 8, so triggers 9 and 8 bring the offer and 7 doesn't. Neither does a missing
    // trigger, nor any value of isEnabled other than 1.
    const std::pair<Object, bool> cases[] = {
        {{{"isEnabled", 1}, {"triggerNumber", 9}}, true},  {{{"isEnabled", 1}, {"triggerNumber", 8}}, true},
        {{{"isEnabled", 1}, {"triggerNumber", 7}}, false}, {{{"isEnabled", 1}}, false},
        {{{"isEnabled", 2}, {"triggerNumber", 9}}, false},
    };
    enter();
    for (const auto &[settings, isOffered] : cases) {
        set(settings);
        topUp().AutoChargeFeed();
        // Where no offer is due, answer() gives up after 2 s and returns false.
        EXPECT_EQ(answer(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD, "NoButton", 2), isOffered);
        EXPECT_TRUE(ends());
    }
    EXPECT_TRUE(cloud.requests("POST /itemProducts").isEmpty());
}

TEST_F(TopUp, FollowsAMealThatBroughtAStamp)
{
    set({{"isEnabled", 1}, {"triggerNumber", 7}, {"purchaseNumber", 5}});
    enter();
    give(crunchies);
    // The stamps come first, and the offer waits until their popup is closed.
    ASSERT_TRUE(waitFor([] { return *screen().stamps->isOkEnabled; }));
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_01));
    ASSERT_TRUE(waitFor(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD));
    wait(0.4);
    look("top_up");
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD));
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_AUTO_CHARGE_FOOD));
    EXPECT_TRUE(ends());
    // The meal takes the stock from 8 to 7, which meets the trigger, and the purchase adds 5.
    EXPECT_EQ(owned(crunchies), 12);
    EXPECT_EQ(*screen().balance->coinText, "335");
}

TEST_F(TopUp, WaitsForAnOwnerWhoIsAtAnotherPage)
{
    set({{"isEnabled", 1}, {"triggerNumber", 9}});
    enter();
    for (const char *page : {"ShopButton", "HistoryButton"}) {
        choose(page);
        topUp().AutoChargeFeed();
        // The question must stay away while the page is open, and come within 3 s once Back has
        // closed it.
        EXPECT_FALSE(waitFor(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD, 3)) << page;
        pressBack();
        EXPECT_TRUE(answer(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD, "NoButton", 3)) << page;
        EXPECT_TRUE(ends());
    }
}

TEST_F(TopUp, EndsWhateverGoesWrong)
{
    set({{"isEnabled", 1}, {"triggerNumber", 8}, {"purchaseNumber", 50}});
    enter();
    // One request fails per round, in the order in which the check makes them.
    for (const char *request : {"GET /chargeSettings", "userItems", "GET /itemProducts"}) {
        SCOPED_TRACE(request);
        cloud.switches.fail(request, 500, 1);
        topUp().AutoChargeFeed();
        // The condition also presses OK on general errors, since the check's own message may come
        // only after them.
        ASSERT_TRUE(waitFor([&] {
            for (auto *popup : SceneTree::all<ErrorPopup_Manager>(world().root())) {
                if (popup->IsShowPopup())
                    popup->OnClick_OkButton();
            }
            return isOnScreen(textOf(QUOR_STR_ERR_SHOP_AUTO_CHARGE_FOOD));
        }));
        ASSERT_TRUE(answer(QUOR_STR_ERR_SHOP_AUTO_CHARGE_FOOD));
        EXPECT_TRUE(ends());
    }

    // One piece is covered, so the server has to say it.
    topUp().AutoChargeFeed();
    // Fifty pieces at 10 coins cost 500, more than the owner has. The check looks at the price of
    // one, so the request goes out and is turned down.
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD));
    ASSERT_TRUE(waitFor([&] { return isOnScreen("You don't have enough coins."); }));
    wait(0.4);
    // One coin doesn't cover even a single piece, so this time the popup itself reports the
    // shortage and the coin shop is offered.
    cloud.data("owner/coins").set(Object{{"currency", 1}, {"freeCurrency", 0}});
    pressBack();
    EXPECT_TRUE(ends());

    topUp().AutoChargeFeed();
    ASSERT_TRUE(answer(QUOR_STR_GUD_SHOP_CHK_AUTO_CHARGE_FOOD));
    ASSERT_TRUE(answer(QUOR_STR_ERR_SHOP_SWAP_NOTE));
    // The check is over although the coin shop is still open, since this owner is asked each time.
    EXPECT_TRUE(ends());
    EXPECT_TRUE(screen().shop->purchasePopupController->IsOpen());
}

} // namespace
