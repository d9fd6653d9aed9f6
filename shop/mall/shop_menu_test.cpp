/*
 * Plays through the department store as an owner would: floors, downloads, the way back, the
 * firmware check and the banners. The fixture enters the store and opens a floor by a tap, while
 * the tests change what the cloud, the phone or the robot answers and then look at the popup, the
 * scene or the carousel.
 */
#include "shop/mall/shop_menu_screen.h"
#include "shop/testing/shop_fixture.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

namespace {

using Carousel = quor_1077_shop_contents_banner_controller;

class DepartmentStore : public ShopTest {
public:
    DepartmentStore() { emptyScreens(*this, {Screens::RobotPage, Screens::SystemUpdate}); }

    void enter()
    {
        load("1077_shop");
        settleDown();
    }
    static Carousel &carousel() { return *world().findByType<Carousel>(); }
    // A failed ASSERT leaves only this helper, not the test that called it; the same goes for
    // enterFloor().
    void awaitQuestion()
    {
        ASSERT_TRUE(runUntil([&] { return isOnScreen("will be downloaded"); }));
        advance(0.3);
    }
    void enterFloor(const QString &button)
    {
        tap(button);
        // The question comes only when there is something to download, so either outcome ends the
        // wait.
        ASSERT_TRUE(runUntil([&] { return popup().IsOpen() || isOnScreen("will be downloaded"); }));
        if (!popup().IsOpen())
            tapText(textOf(QUOR_STR_BTN_ASSETDL_DOWNLOAD));
        ASSERT_TRUE(runUntil([&] { return popup().IsOpen(); }));
        settleDown();
    }
    void serveBanners(const QJsonArray &banners)
    {
        cloud.switches.answer("GET /shop_banner_jp.json", Response(QJsonObject{{"information", banners}}));
    }
};

TEST_F(DepartmentStore, AFloorOpensAfterItsDownloadInBothLanguages)
{
    for (const auto speak : {speakEnglish, speakJapanese}) {
        speak();
        const QString language = quor00_TextManager::GetSystemLanguageToSimple();
        enter();
        shot("store_" + language);
        enterFloor("FashionFloor");
        shot("floor_" + language);
        const QVariantMap row = popup().rows.at(1);
        EXPECT_NE(popup().iconOf(1), FeedUtility::GetDefaultItemProductIcon());
        choose("Buy " + row["name"].toString());
        shot("trade_" + language);
        pressBack();
        settleDown();
        choose("CoinButton");
        shot("coins_" + language);
        // Three levels lie on top of each other: the coin information, the floor and the store
        // itself. The third step back leaves for the robot's page.
        for (int level = 0; level < 3; ++level) {
            settleDown();
            pressBack();
        }
        EXPECT_TRUE(runUntilScene("1010_hontaiscreen"));
    }
}

TEST_F(DepartmentStore, TheWayBackLeadsToTheScreenThatOpenedIt)
{
    emptyScreens(*this, {Screens::Feeding});
    enter();
    // The meal comes first, so that the second round shows that a new visit doesn't remember it.
    for (const int screen : {Screens::Feeding, Screens::RobotPage}) {
        Util::Utility::GoToScene(screen);
        ASSERT_TRUE(runUntilScene(SceneRoute::of(screen)->scene));
        Util::Utility::GoToScene(Screens::Shop);
        ASSERT_TRUE(runUntilScene("1077_shop"));
        settleDown();
        tap("BackButton");
        EXPECT_TRUE(runUntilScene(SceneRoute::of(screen)->scene));
    }
}

TEST_F(DepartmentStore, MaintenanceOrSilenceKeepsTheShopShut)
{
    enter();
    cloud.switches.shopMaintenance = true;
    tap("FashionFloor");
    EXPECT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_503_ERR));

    // Maintenance is still switched on here, yet the owner must be told about the phone's network.
    fakePhone.state.network = Phone::Network::None;
    tap("FashionFloor");
    EXPECT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    settleDown();
    EXPECT_FALSE(popup().IsOpen());
}

TEST_F(DepartmentStore, StaysOpenWithoutItsBanners)
{
    cloud.switches.fail("GET /shop_banner_jp.json", 503);
    enter();
    // The owner reads the message and stays; the scene checked at the end shows that the app
    // wasn't started over.
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_503_ERR));
    enterFloor("FashionFloor");
    EXPECT_EQ(world().sceneName(), "1077_shop");
}

// Each attempt follows on the one before in the same visit, so an answer or a failure that was
// remembered would show in the next.
TEST_F(DepartmentStore, ADeclinedStoppedOrDamagedDownloadKeepsItShutOnlyThatOnce)
{
    enter();
    tap("FashionFloor");
    awaitQuestion();
    answer(textOf(QUOR_STR_BTN_ASSETDL_LATER));
    EXPECT_FALSE(popup().IsOpen());

    cloud.switches.answer("GET straw_hat", Response("damaged", "application/octet-stream"));
    tap("FashionFloor");
    awaitQuestion();
    tapText(textOf(QUOR_STR_BTN_ASSETDL_DOWNLOAD));
    EXPECT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_CONNECT_ERR));
    EXPECT_FALSE(popup().IsOpen());

    // Without this the damaged file would still be served, and the failure could not be told from
    // the cancelling.
    cloud.switches.clear();
    cloud.switches.delay("GET straw_hat", 10, 1);
    tap("FashionFloor");
    awaitQuestion();
    tapText(textOf(QUOR_STR_BTN_ASSETDL_DOWNLOAD));
    advance(1);
    answer("Cancel");
    EXPECT_FALSE(popup().IsOpen());
    // Cancelling is the owner's own choice and must not be reported as a lost connection.
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CONNECT_ERR)));

    // The size of the food can't be learnt, so nothing is asked; the answer before must not count.
    cloud.switches.fail("GET purchase_divided", 500);
    enterFloor("FoodFloor");
    pressBack();
}

TEST_F(DepartmentStore, AnOldRobotIsSentToTheUpdateOrBack)
{
    // The old version is set both in the robot's status and in what the app knows of it, so the
    // two agree.
    cloud.robot().data("status/firmwareVersion").set("1.00");
    app().SetRobotFirmwareVersion(app().cdid(), "1.00");
    for (const auto &[button, scene] :
         {std::pair("Later", "1010_hontaiscreen"), {"Update", "1031_system_update_setting"}}) {
        enter();
        tapText(button);
        ASSERT_TRUE(runUntilScene(scene));
        // The guidance is also given a way to the robot's page. The extra second shows that it
        // doesn't pull the owner away from the update.
        advance(1);
        EXPECT_EQ(world().sceneName(), scene);
    }
}

TEST_F(DepartmentStore, BannersRunFromTheFirstOpenOneToTheLast)
{
    const QDateTime now({2025, 6, 1}, {12, 0});
    // An empty period is open at all times. The closed one ends at the very moment that is tested,
    // so it also checks that the end doesn't count.
    const QStringList open, closed{"2025-01-01T00:00:00", "2025-06-01T12:00:00Z"};
    // The letters stand for the file's banners in their order, 1 and 2 for the built-in ones. An
    // empty file leaves just those two; a closed banner stays between open ones but goes from
    // either end; one that opens a second later is dropped; one that opens right now stays, while
    // "soon" can't be read.
    const std::pair<QList<QStringList>, const char *> cases[] = {
        {{}, "12"},
        {{open, closed, open}, "abc12"},
        {{closed, open, {"2025-06-01T12:00:01"}}, "b12"},
        {{{"2025-06-01T12:00:00Z"}, {"soon"}}, "a12"},
    };
    for (const auto &[periods, expected] : cases) {
        QList<ShopBanner> file(periods.size());
        for (int index = 0; index < file.size(); ++index) {
            file[index].id = QChar('a' + index);
            file[index].open_period = periods[index];
        }
        QString ids;
        for (const ShopBanner &banner : Carousel::bannersToShow(file, now))
            ids += banner.id;
        EXPECT_EQ(ids, expected);
    }
}

TEST_F(DepartmentStore, BannersTurnByThemselvesAndByTheFingerWithoutAnEnd)
{
    enter();
    // Three from the file, two built in and the two copies.
    ASSERT_EQ(carousel().banners->size(), 7);
    EXPECT_NE(carousel().pictureOf(1), carousel().pictureOf(2));
    const auto swipe = [&](int pixels) {
        const QPoint middle = centreOf(item("Banners"));
        drag(middle, middle + QPoint(pixels, 0));
        // A glide takes 5/60 of a second, so it is over after this tenth.
        advance(0.1, 1.0 / 144);
        return *carousel().position;
    };
    // The flick length of 64 is reached by 32 pixels here, so 31 fall just short and the row goes
    // back to banner 1.
    EXPECT_EQ(swipe(-31), 1);
    // To the right from banner 1 lies the copy at 0, so the row ends at the real last banner, 5.
    EXPECT_EQ(swipe(32), 5);
    shot("built_in_banner");
    // The swipe must not count as a tap on the banner as well.
    EXPECT_FALSE(popup().IsOpen());

    ASSERT_TRUE(runUntil([] { return carousel().selected == 1; }, 6.1));
    // From 5 the row goes on to the copy at 6, which becomes 1 with a jump back to 0. Having only
    // just left 0 shows that it didn't run back through all the banners.
    EXPECT_LT(*carousel().position, 0.5);

    SpokenPlace::moveTo(item("Banners"));
    // Thirteen seconds would be enough for two turns.
    EXPECT_FALSE(runUntil([] { return carousel().selected != 1; }, 13)) << "a screen reader would read out each";
}

TEST_F(DepartmentStore, ABannerOpensItsGoodsOrAWebAddress)
{
    // The other two addresses contain "http" too, but not as their scheme, and must not reach the
    // browser.
    for (const char *link : {"https://localhost/a", "file:///etc/http", "intent://http"}) {
        serveBanners({QJsonObject{{"id", "link"}, {"banner_link_url", link}}});
        enter();
        choose("Banners");
    }
    EXPECT_EQ(fakePhone.asked.browserPages, QList{QUrl("https://localhost/a")});

    cloud.switches.clear();
    enter();
    // Back on the fixture's own list, the second banner has no link, so a tap opens the shop with
    // just the goods that it names.
    carousel().moveTo(2);
    enterFloor("Banners");
    EXPECT_EQ(listed(), "Bow tie, Straw hat");
}

} // namespace
