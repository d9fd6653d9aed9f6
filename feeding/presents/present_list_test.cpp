/*
 * Plays through the present box against a simulated server: looking into it, receiving one or all,
 * expired presents, refusals, a lost answer and a list that can't be read again. Each test fills
 * the server's list before entering the room, then taps as the owner would and compares texts, row
 * counts and coins. Most remove the daily presents first, so that the counts depend only on what
 * they add.
 */
#include "feeding/presents/present_list.h"

#include "feeding/testing/feeding_fixture.h"

using enum eStringID;

namespace {

class Gifts : public FeedingTest {
public:
    // A negative daysLeft gives a present that has already expired. Only type 2 carries an item
    // id, that of the salmon.
    void addPresent(const QString &id, int type, int num, int daysLeft)
    {
        cloud.data("owner/presents")
            .append(Object{{"presentId", id},
                           {"type", type},
                           {"itemId", type == 2 ? salmon : ""},
                           {"itemName", id},
                           {"num", num},
                           {"expireDate", standin::isoTime(cloud.clock().now() + daysLeft * 86400)}});
    }
    static UserPresentListController &box() { return *screen().userPresentListController; }
};

TEST_F(Gifts, TheBoxStirsUntilItIsLookedIntoAndEachStatusHasItsWords)
{
    Prefs::SetBool("FeedPresentTutorialTextOnce", false);
    cloud.data("shop/dailyPresents").remove();
    addPresent("coins", 1, 15, 3);
    addPresent("stale", 2, 1, -1);
    addPresent("nothing", 2, 0, 3);
    addPresent("dinner", 2, 2, 3);
    addPresent("staler", 1, 99, -2);
    enter();
    EXPECT_TRUE(box().isBoxWaiting);
    EXPECT_EQ(guide(), textOf(QUOR_STR_GUD_FOOD_TOP_TUTORIAL_02));
    tapNode("PresentBox");
    look("presents");
    EXPECT_FALSE(box().isBoxWaiting);
    // Five presents were added, but the one with number 0 gets no row. The text below still counts
    // all five.
    EXPECT_EQ(box().rows.count(), 4);
    EXPECT_TRUE(isOnScreen("5/100"));

    // With no balance held, receiving has to fetch one before it can quote the coins.
    screen().balance->ClearUserCurrencyResponse();
    tap("coins/ReceiveButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_PRESENTBOX_RECEIVE));
    EXPECT_EQ(*screen().balance->coinText, "400");

    tap("stale/ReceiveButton");
    ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
    settle();
    // Coins and stale are gone and nothing has no row, which leaves dinner and staler.
    EXPECT_EQ(box().rows.count(), 2);

    tap("ReceiveAllButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_PRESENTBOX_RECEIVE_SOME));
    // Dinner brings its two salmon while staler has expired, hence the words for a part of the
    // presents.
    EXPECT_EQ(owned(salmon), 2);
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_PRESENTBOX_NO_DATA)));
    EXPECT_FALSE(box().isBoxShown);
}

TEST_F(Gifts, ARefusalToHandThemOutIsToldOnlyInTheShopsWords)
{
    Object status{{"isSuccess", 0}, {"code", 9999}};
    cloud.switches.answer("POST /distributions", Object{{"statusInfo", status}});
    enter();
    EXPECT_FALSE(isOnScreen("OK"));

    // The refusal is the same as before except for the message code, which is what makes it worth
    // telling.
    status["messageCode"] = "SHOP-9999";
    cloud.switches.answer("POST /distributions", Object{{"statusInfo", status}});
    const auto isTold = [this] { return isOnScreen("Something went wrong."); };
    enter(isTold);
    EXPECT_TRUE(isTold());
}

TEST_F(Gifts, OneReceivedWithoutAnAnswerIsToldAsReceived)
{
    cloud.data("shop/dailyPresents").remove();
    addPresent("coins", 1, 15, 3);
    enter();
    tapNode("PresentBox");
    // With the answer held back, receive has to learn from the box that the present has left it.
    cloud.switches.delay("PUT /presents", 100, 1);
    tap("coins/ReceiveButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_PRESENTBOX_RECEIVE, "YesButton", 30));
    settle();
    EXPECT_EQ(box().rows.count(), 0);
    EXPECT_EQ(*screen().balance->coinText, "400");
}

TEST_F(Gifts, OneReceivedLeavesTheBoxThoughTheListCannotBeReadAgain)
{
    cloud.data("shop/dailyPresents").remove();
    addPresent("coins", 1, 15, 3);
    addPresent("dinner", 2, 2, 3);
    addPresent("supper", 2, 1, 3);
    enter();
    tapNode("PresentBox");
    // Set only after entering, so the first list is there. From here on rows can disappear only
    // through takeOut: three become two, then none.
    cloud.switches.fail("GET /presents", 502);
    tap("coins/ReceiveButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_PRESENTBOX_RECEIVE));
    EXPECT_EQ(box().rows.count(), 2);
    tap("ReceiveAllButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_PRESENTBOX_RECEIVE));
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_PRESENTBOX_NO_DATA)));
}

} // namespace
