/*
 * Drives the login bonus pop-up against a fake cloud and checks the stamps on the card, the texts
 * beside them and what is left after OK. The fixture loads a screen with just the pop-up. openCard
 * fixes the answer to the stamp request before it opens the card; tests without it leave the
 * counting to the fake cloud. Where no card may open, or an error comes first, a test calls show
 * itself, because open fails unless the pop-up opens.
 */
#include "home/loginbonus/login_bonus_popup.h"
#include "home/testing/home_part_fixture.h"
#include "ui/screen/input_block.h"

namespace {

class LoginBonus : public HomePartTest {
protected:
    LoginBonus()
    {
        cloud.load({"shop"});
        loadScreen("LoginBonusPopup {}");
    }

    LoginBonusPopupController &popup() { return component<LoginBonusPopupController>("LoginBonusPopupController"); }
    void open(bool newOnly)
    {
        popup().show(newOnly);
        ASSERT_TRUE(runUntil([&] { return popup().IsOpen(); }));
    }
    void openCard(int places, int stamps, int added, const Object &more = {})
    {
        // The reward for the last place stands before the one for place 1, so the card's length
        // has to come from the highest count, not from the position in the list.
        const Object reward{{"count", places}, {"rewardType", 1}, {"rewardName", "Gold\n coins"}, {"rewardNum", 50}};
        const Object card{
            {"isNew", 1},       {"userLoginBonusCount", stamps},   {"addedLoginBonusCount", added},
            {"title", "Daily"}, {"detail", "[REWARD_NUM] to win"}, {"rewards", List{reward, Object{{"count", 1}}}}};
        cloud.switches.answer("POST /loginBonuses", Object{{"statusInfo", Object{{"isSuccess", 1}, {"code", 0}}},
                                                           {"loginBonuses", List{standin::merged(card, more)}}});
        open(true);
    }
    // From the first place to the last.
    QString stamps()
    {
        QString marks;
        // The places come with the highest number first, so each mark goes in front of those
        // before it.
        for (const LoginBonusContent *place : SceneTree::all<LoginBonusContent>(object("Stamps")))
            marks.prepend(place->isStamped ? 'x' : '.');
        return marks;
    }
    bool isInView(int stampNo)
    {
        const QQuickItem *view = item("Stamps"), *place = item("Stamp" + QString::number(stampNo));
        return view->boundingRect().contains(place->mapToItem(view, place->boundingRect().center()));
    }
};

TEST_F(LoginBonus, PressesTodaysStampsOneAfterAnother)
{
    // With 7 places, 2 stamps and 3 added, the count before today is -1: place 7 is pressed, the
    // full card is wiped, then places 1 and 2 follow. Hence five stages, and a completed card
    // although it ends with 2 stamps.
    const struct {
        int places, stamps, added;
        QStringList stages;
        bool completes;
    } cases[] = {
        {7, 3, 1, {"xx.....", "xxx...."}, false},
        {7, 7, 2, {"xxxxx..", "xxxxxx.", "xxxxxxx"}, true},
        {7, 2, 3, {"xxxxxx.", "xxxxxxx", ".......", "x......", "xx....."}, true},
        {3, 2, 2, {"...", "x..", "xx."}, false}, // Fits its view.
        {30, 20, 1, {QString(19, 'x') + QString(11, '.'), QString(20, 'x') + QString(10, '.')}, false},
    };
    for (const auto &[places, count, added, expected, completes] : cases) {
        openCard(places, count, added);
        QStringList stages{stamps()};
        // Runs on after the last expected stage, so that a stamp too many is noticed too.
        for (int frame = 0; frame < 200; ++frame, step()) {
            if (stamps() != stages.last())
                stages << stamps();
        }
        EXPECT_EQ(stages, expected);
        EXPECT_TRUE(isInView(count));
        EXPECT_TRUE(isOnScreen("50 to win"));
        shot(QString("stamps_%1_of_%2").arg(count).arg(places));

        choose("OK");
        advance(0.3);
        EXPECT_EQ(isOnScreen("You have received a bonus of Gold\u00a0coins\u00a0x\u00a050."), completes);
        if (completes) {
            shot("stamps_reward");
            choose("OK");
        }
        EXPECT_FALSE(popup().IsOpen());
    }
}

TEST_F(LoginBonus, ComesOnceADayAndAgainFromTheMenu)
{
    speakJapanese();
    cloud.data("owner/loginStamps").set(0);
    open(true);
    advance(1.2);
    EXPECT_EQ(stamps(), "x......");
    choose("OK");

    popup().show(true);
    advance(2);
    // The same day's card doesn't come by itself a second time; with false, as from the menu, it
    // does.
    EXPECT_FALSE(popup().IsOpen());

    open(false);
    // No time has to pass here: a card that isn't new has no delayed stamps.
    EXPECT_EQ(stamps(), "x......");
    advance(1);
    EXPECT_TRUE(isOnScreen("今日はスタンプを1個もらいました"));
    shot("stamps_again_ja");
    choose("OK");

    clock.skip(24 * 3600);
    open(true);
    advance(1.2);
    EXPECT_EQ(stamps(), "xx.....");
    EXPECT_FALSE(item("AlreadyGetToday")->isVisible());
}

TEST_F(LoginBonus, ACardWithoutEndHasNoPlaces)
{
    // The limits of int would overflow when the added stamps are subtracted, if both counts
    // weren't clamped first.
    openCard(2147483647, 2147483647, -2147483647);
    EXPECT_EQ(stamps(), "");
}

TEST_F(LoginBonus, ACampaignTakesThePlaceOfTheTitle)
{
    openCard(7, 1, 1, {{"campaignDetail", "Double stamps this week"}});
    advance(1);
    EXPECT_TRUE(isOnScreen("Double stamps this week"));
    EXPECT_FALSE(isOnScreen("Daily"));
}

TEST_F(LoginBonus, OffersToTryAgainUntilTheOwnerGivesUp)
{
    fakePhone.state.network = Phone::Network::None;
    popup().show(true);
    choose("OK");
    advance(0.5);
    shot("stamps_retry");
    fakePhone.state.network = Phone::Network::Wifi;
    cloud.switches.shopMaintenance = true;
    choose("Retry");
    choose("OK");
    advance(0.4);
    pressBack();
    advance(0.4);
    EXPECT_FALSE(popup().IsOpen());
    // Giving up must not leave the screen's input blocked.
    EXPECT_FALSE(UIDisabledManager::Enable());

    cloud.switches.clear();
    // Still the same day: the attempts that failed don't count as having seen the card.
    open(true);
    choose("OK");

    clock.skip(24 * 3600);
    cloud.switches.delay("POST /loginBonuses", 100, 1);
    popup().show(true);
    ASSERT_TRUE(runUntil([&] { return isOnScreen("OK"); }));
    choose("OK");
    choose("Retry");
    EXPECT_TRUE(runUntil([&] { return popup().IsOpen(); })) << "the stamp that came without an answer";
}

TEST_F(LoginBonus, ABrokenConnectionIsNoFailure)
{
    // One dropped connection is made good without asking the owner, so open succeeds with no press
    // on Retry.
    cloud.switches.drop("POST /loginBonuses", 1);
    open(false);
    EXPECT_TRUE(isOnScreen("Daily stamp card"));
}

} // namespace
