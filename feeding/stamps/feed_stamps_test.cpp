/*
 * Plays a meal's new stamps on the real feeding screen and follows them over two cards, from the
 * landings through the reward to the closing popup. It then checks that a failed fetch replays
 * nothing, and that the slots are laid out anew for a card of another size.
 */
#include "feeding/stamps/feed_stamps.h"

#include "feeding/presents/present_list.h"
#include "feeding/testing/feeding_fixture.h"

using enum eStringID;

namespace {

class Stamps : public FeedingTest {
public:
    static FeedStamps &stamps() { return *screen().stamps; }
    // Only the x position, so two slots in the same column compare equal.
    int middleOf(int number) { return centreOf(item("StampPopup/Stamp" + QString::number(number))).x(); }
};

TEST_F(Stamps, LandInTurnAFullCardPaysOutAndTheRestGoOnTheNext)
{
    cloud.data("shop/dailyPresents").remove();
    cloud.data("owner/stamps").set(standin::List{1, 1, 1, 1, 1, 1, 1, 1});
    // With 8 stamps on a card of 10, the first two fill it and the third goes on the next card.
    // The second is a friend's, which the last slot shows below.
    cloud.data("owner/newStamps").set(standin::List{1, 2, 1});
    enter([] { return stamps().IsOpen(); });
    QList<double> landings;
    for (const int count : {1, 2}) {
        ASSERT_TRUE(runUntil([&] { return stamps().landedCount == count; }));
        landings.append(clock.now());
    }
    // The tolerance is finer than the fixture's coarse frame of 0.1 s, so runUntil() is used here
    // instead of waitFor().
    EXPECT_NEAR(landings[1] - landings[0], 0.2, 0.02);
    pressBack(); // Neither closes the card nor leaves the screen.
    EXPECT_TRUE(stamps().stamps->last().value<StampCardStamp>().isFriend);
    EXPECT_EQ(middleOf(10), middleOf(8));

    ASSERT_TRUE(waitFor(QUOR_STR_GUD_FOOD_STAMP_INTRO_02));
    wait(1);
    look("reward");
    EXPECT_FALSE(stamps().isOkEnabled);
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_02));
    ASSERT_TRUE(waitFor([] { return *stamps().isOkEnabled; }));
    // The popup now shows the second card, with its single stamp.
    EXPECT_EQ(stamps().lastStamped, 1);
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_01));
    settle();
    EXPECT_TRUE(screen().userPresentListController->isBoxWaiting);

    // A fetch that fails doesn't play the older answer again.
    cloud.switches.fail("GET /stampCards", 500, 1);
    std::optional<FeedStamps::Given> given;
    tasks().run([&]() -> Task<> { given = co_await stamps().StampCardGetCoroutine(); });
    ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
    ASSERT_TRUE(given);
    EXPECT_FALSE(given->stamps || given->rewards);

    cloud.data("shop/mealCard/stampPossibleMax").set(9);
    cloud.data("owner/newStamps").append(1);
    stamps().run(stamps().StampCardGetCoroutine());
    settle();
    EXPECT_EQ(middleOf(9), middleOf(3));
}

} // namespace
