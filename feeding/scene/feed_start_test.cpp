/*
 * Drives the feeding screen through its start against a simulated cloud and checks what the owner
 * gets when loads are slow, fail, are declined or go well. A test sets the cloud's switches and
 * the reserved menu before it enters, because the screen uses both while it starts. Requests on
 * hold stay open until release, so a test can look at the screen in between.
 */
#include "feeding/scene/feed_start.h"

#include "feeding/menu/feed_menu.h"
#include "feeding/presents/present_list.h"
#include "feeding/scene/feed_history.h"
#include "feeding/testing/feeding_fixture.h"
#include "friends/service/tutorial_state.h"

using enum eStringID;

namespace {

class FeedingStart : public FeedingTest {
public:
    // Enters with the gift box reserved, answers the message and expects to land at home. The last
    // check matters for the next visit: a failed start must use up the reservation too.
    void expectWayHomeAfter(eStringID message, const QString &button = "YesButton")
    {
        app().reservedInitOpenFeedModeMenuType = int(MenuType::Present);
        enter([&] { return isOnScreen(textOf(message)); });
        // A failed assertion leaves only this helper; the calling test goes on with its next case.
        ASSERT_TRUE(answer(message, button));
        EXPECT_TRUE(runUntilScene("1004_home"));
        EXPECT_EQ(app().reservedInitOpenFeedModeMenuType, int(MenuType::Unknown));
    }
};

TEST_F(FeedingStart, TheFirstVisitAsksForItsDownloadsExplainsItselfAndOpensTheMenuAskedFor)
{
    Prefs::SetBool("FeedHelpOnce", false);
    Prefs::SetBool("ZukanHelpOnce", false);
    cloud.robot().data("dishNewsFirst").set(true);
    cloud.switches.fail("refreshDishData", 500, 2); // Until the subscription stands.
    cloud.switches.delay("refreshDishData", 1);
    app().reservedInitOpenFeedModeMenuType = int(MenuType::Present);
    load("1071_feed");
    ASSERT_TRUE(answer(QUOR_STR_GUD_ASSETDL_REQ_DL_FOOD));
    // The expectation sits inside the polled lambda, so a second download question is caught
    // whenever it is seen before the help appears. The one answer above has to do for the cards as
    // well.
    ASSERT_TRUE(waitFor([this] {
        EXPECT_FALSE(part<DownloadConfirmProgress>().isAsking);
        return isOnScreen(textOf(QUOR_STR_GUD_FOOD_TOP_HELP_01));
    }));
    EXPECT_TRUE(screen().IsLoadMessageCardAssetBundle());
    settle();
    EXPECT_FALSE(item("FeedHelp/PrevButton")->isEnabled());
    choose("FeedHelp/NextButton");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_FOOD_TOP_HELP_02_02)));
    // Back leaves the help from its second page, and only then does welcome go on to the next
    // popup.
    pressBack();
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_ANNOUNCE_01));
    settle();
    EXPECT_TRUE(screen().userPresentListController->IsOpen());
    EXPECT_TRUE(Prefs::GetBool("FeedHelpOnce") && Prefs::GetBool("ZukanHelpOnce"));

    pressBack();
    settle();
    choose("BelongingsButton");
    tap("CollectionButton");
    EXPECT_TRUE(runUntilScene(SceneRoute::of(Screens::FoodCollection)->scene));
}

TEST_F(FeedingStart, TheGiftBoxAskedForOpensWhileTheRobotEats)
{
    cloud.robot().data("tableManners").set("neverFinishes");
    enter();
    give(crunchies);
    ASSERT_TRUE(waitFor(DishState::LICKED));
    // The meal never ends, so this visit begins with the robot still eating. The short limit below
    // shows that the gift box isn't held back until the dish is empty.
    app().reservedInitOpenFeedModeMenuType = int(MenuType::Present);
    enter();
    EXPECT_TRUE(waitFor([] { return screen().userPresentListController->IsOpen(); }, 1));
}

TEST_F(FeedingStart, AGiftBoxThatCouldNotBeReadIsNeitherEmptyNorUncounted)
{
    cloud.switches.fail("GET /presents", 500);
    app().reservedInitOpenFeedModeMenuType = int(MenuType::Present);
    enter([&] { return isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)); });
    const auto &box = *screen().userPresentListController;
    // The same error can be on the screen for another load first, so it is answered until the gift
    // box has noted its own failure.
    ASSERT_TRUE(waitFor([&] {
        if (isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) && !box.hasFailed)
            EXPECT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
        return *box.hasFailed;
    }));
    // An unread box shows no number, since a zero would pass for an empty one.
    EXPECT_EQ(*box.ownNumText, "");
    cloud.switches.clear();
    choose("Presents/RetryButton");
    EXPECT_TRUE(waitFor([&] { return !box.hasFailed && box.ownNumText->contains("/100"); }));
}

TEST_F(FeedingStart, OpensBeforeClothesAndCardsAndTheHistoryWaitsForThem)
{
    cloud.switches.hold("fashions/");
    cloud.switches.hold("messagecards/");
    const double begun = world().clock().now();
    enter();
    // The start waits for the held packages at most 3 for their lists and 5 for themselves, 8
    // together, which leaves 4 for everything else.
    EXPECT_LT(world().clock().now() - begun, 12);
    tap("HistoryButton");
    wait(1);
    EXPECT_FALSE(screen().history->IsOpenHistory());
    cloud.switches.release();
    EXPECT_TRUE(waitFor([] {
        // Cards and clothes that missed the common question ask for themselves, so more than one
        // question may need a yes.
        if (auto &download = part<DownloadConfirmProgress>(); download.isAsking)
            download.OnClickConfirmOK();
        return screen().history->IsOpenHistory();
    }));
}

TEST_F(FeedingStart, TheHistoryNeedsNoClothes)
{
    // loadClothes awaits the cards and not the other way round, so clothes on hold don't keep the
    // cards back.
    cloud.switches.hold("fashions/");
    enter();
    tap("HistoryButton");
    EXPECT_TRUE(waitFor([] { return screen().history->IsOpenHistory(); }, 2));
}

TEST_F(FeedingStart, FoodWithACardWaitsForTheCards)
{
    cloud.switches.hold("messagecards/");
    enter();
    tap("BelongingsButton");
    const QString food = QString("Items/") + partyCake;
    ASSERT_TRUE(waitFor([&] { return isAtRest() && world().find(food); }));
    tap(food);
    wait(1);
    // The tap isn't lost: the loading icon stands while the cards are held, and the food's
    // introduction follows once they are there.
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    cloud.switches.release();
    EXPECT_TRUE(waitFor([this] {
        if (auto &download = part<DownloadConfirmProgress>(); download.isAsking)
            download.OnClickConfirmOK();
        return isOnScreen(textOf(QUOR_STR_GUD_BAG_INTRO_02));
    }));
    shot("food_with_late_cards");
}

TEST_F(FeedingStart, EndsAtHomeWithItsReasonWhenTheScreenCantBeUsed)
{
    cloud.switches.shopMaintenance = true;
    expectWayHomeAfter(QUOR_STR_ERR_GENERAL_503_ERR);

    // Cleared between the cases, so that each way home has a single cause.
    cloud.switches.clear();
    // Without a count the failure lasts, unlike the two failures that the first visit gets over.
    cloud.switches.fail("refreshDishData", 500);
    expectWayHomeAfter(QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL);

    cloud.switches.clear();
    cloud.robot().data("status/firmwareVersion").set("1.00");
    app().SetRobotFirmwareVersion(Cloud::robotId, "1.00");
    expectWayHomeAfter(QUOR_STR_BTN_GENERAL_UPD_LATER, "NoButton");
}

TEST_F(FeedingStart, TheRobotIsDressedOnceByTwoCallsDuringOneLoad)
{
    // Stops entering as soon as accessories and master data are there, when the start's own
    // dressing may still be under way. The two calls below then come on top of it.
    enter([] {
        return screen().ozleController->accessoryManager->SelfAccessories()
               && screen().m_fashionDataManager->IsLoadedMaster();
    });
    screen().SwitchOwnAccessoryForFeed();
    await(screen().ozleController->SetAccessory(screen().m_fashionDataManager));
    // Inactive objects are included, so a second crown that is merely hidden fails the test as
    // well.
    const QObjectList worn = SceneTree::subtree(screen().ozleController->object(), SceneTree::Inactive::Included);
    EXPECT_EQ(std::ranges::count(worn, "flower_crown", &QObject::objectName), 1);
}

TEST_F(FeedingStart, TheShopHasAPictureOfAllItSells)
{
    for (const char *visit : {"first", "next"}) {
        SCOPED_TRACE(visit);
        enter();
        choose("ShopButton");
        const auto &shop = part<PurchasePopupController>();
        // Equal cache keys mean the very same picture, so an item with this key shows the default
        // bag and has none of its own.
        const qint64 plainBag = FeedUtility::GetDefaultItemProductIcon().cacheKey();
        for (int row = 0; row < shop.rows.count(); ++row) {
            if (shop.rows.at(row)["kind"] == "item")
                EXPECT_NE(shop.iconOf(row).cacheKey(), plainBag) << shop.rows.at(row)["name"].toString().toStdString();
        }
        // With an empty shop the loop above would pass without having checked anything.
        EXPECT_TRUE(shop.rows.count() > 10);
    }
}

TEST_F(FeedingStart, GoesOnWithoutWhatWasDeclinedAndSaysWhyItCantBeGiven)
{
    // Declining doesn't keep the screen from opening; the reason is told when the food is tapped.
    agreesToDownloads = false;
    enter();
    choose("BelongingsButton");
    tap(QString("Items/") + crunchies);
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_TOP_NO_IMAGE));
    EXPECT_TRUE(screen().feedMenuController->IsOpen());
}

TEST_F(FeedingStart, InTheFriendsTutorialNoShopOpensOverThePointingHand)
{
    using namespace quor_1072_friend_SM;
    SetTutorialPhaseToGlobalParams(TutorialPhase::Zero);
    load("1071_feed");
    ASSERT_TRUE(answer(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0107));
    advance(3);
    tap(QString("Items/") + crunchies);
    advance(0.5); // The hand isn't there yet.
    // Asking for more before the hand has arrived must not lead away from the tutorial: its next
    // text has to come all the same.
    tap("ItemUsePopup/BuyMoreButton");
    ASSERT_TRUE(waitFor(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0108, 5));
    advance(2);
    tap(QString("Items/") + crunchies);
    EXPECT_TRUE(waitFor(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0109, 5));
}

} // namespace
