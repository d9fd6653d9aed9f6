/*
 * Plays through the food collection scene by taps, drags and the back key, with the cloud, phone
 * and camera set up by each test, and checks what the owner gets to see. The helpers build on one
 * another: enter() loads the scene and answers the download question, look() opens one food,
 * bringIntoTheRoom() goes from that detail to the camera view, and place() puts the food down
 * there. A test has to call them in this order.
 */
#include "engine/testing/fake_camera.h"
#include "engine3d/space/transform_3d.h"
#include "feeding/collection/zukan_manager.h"
#include "shop/testing/shop_fixture.h"
#include "ui/testing/empty_screens.h"

namespace {

constexpr auto crunchies = "ITEM_010010000000001", partyCake = "ITEM_010020000000002", salmon = "ITEM_010010000000002",
               milk = "ITEM_010030000000002", retired = "ITEM_010020000000099";

class FoodCollection : public ShopTest {
public:
    FoodCollection()
    {
        cloud.load({"diary"});
        emptyScreens(*this, {Screens::Feeding});
    }

    static ZukanManager &screen() { return *world().findByType<ZukanManager>(); }
    static SimpleArViewController &room() { return *screen().arView; }

    void enter(bool downloads = true)
    {
        load("1081_zukan");
        auto &question = *world().findByType<DownloadConfirmProgress>();
        // With everything on the phone no question comes, so the wait also ends when the catalogue
        // is complete.
        ASSERT_TRUE(runUntil([&] { return question.isAsking || screen().catalogue->hasAllItems; }));
        if (question.isAsking)
            downloads ? question.OnClickConfirmOK() : question.OnClickConfirmCancel();
        settleDown();
    }
    void look(const QString &itemId)
    {
        // The row is the place of the id among the sorted keys of the shop's items, so this holds
        // only while the list shows every item in the order of its id. An unknown id gives row -1.
        const QStringList foods = cloud.data("shop/items").object().keys();
        screen().OnClickFood(int(foods.indexOf(itemId)));
        settleDown();
    }
    static QString fact(int row) { return screen().detailPopup->facts->value(row).toMap().value("value").toString(); }
    void bringIntoTheRoom()
    {
        tap("ARButton");
        ASSERT_TRUE(acknowledge(QUOR_STR_GUD_FOOD_TOP_ARMODE));
        settleDown();
    }
    void place(QPoint at = {200, 400})
    {
        tapAt(at);
        advance(0.5);
        ASSERT_TRUE(room().placedFood());
    }
};

TEST_F(FoodCollection, EachKindOfFoodHasItsDetail)
{
    enter();
    shot("collection");
    // The model is part of the name of the node in the bowl, and nullptr means that the bowl must
    // stay empty. Salmon stands for a food whose name and category are hidden behind question
    // marks.
    const struct {
        const char *itemId, *name, *category, *model;
        int rank;
    } cases[] = {
        {crunchies, "mivocrisp", "Meals", "crunchies", 3},         {milk, "Warm milk", "Drinks", "milk", 0},
        {partyCake, "Party cake", "Treats", "hitokoto_cloche", 2}, {salmon, "？？？", "？？？", "salmon", 0},
        {retired, "Winter dumpling", "Treats", nullptr, 1},
    };
    for (const auto &[itemId, name, category, model, rank] : cases) {
        SCOPED_TRACE(itemId);
        look(itemId);
        shot(QString("detail_") + itemId);
        const ZukanItemViewPopupController &detail = *screen().detailPopup;
        EXPECT_EQ(*detail.name, name);
        EXPECT_EQ(fact(0), category);
        EXPECT_EQ(*detail.rank, rank);
        // This is compared with the detail's own flag and not with the table, so it checks that
        // the fact and the flag agree for each food.
        EXPECT_EQ(fact(2) == "ー", !detail.hasObtained);
        EXPECT_EQ(fact(8) == "0", !model);
        const QObject *food = screen().dogBowlController->GetPutFeedObj();
        EXPECT_TRUE(model ? food && food->objectName().contains(model, Qt::CaseInsensitive) : !food);
        EXPECT_EQ(item("ARButton")->isEnabled(), *detail.hasObtained);
        // Back must empty the bowl as well, or the next food would be checked with this one still
        // in it.
        pressBack();
        EXPECT_FALSE(screen().dogBowlController->IsPutFeed());
    }
    settleDown();
    pressBack();
    EXPECT_TRUE(runUntilScene("1071_feed"));
}

TEST_F(FoodCollection, OpensAfterADeclinedDownloadOnlyWithEverythingOnThePhone)
{
    // On the first visit a refusal leads straight back to the feeding screen.
    enter(false);
    ASSERT_TRUE(runUntilScene("1071_feed"));

    // Both downloads are accepted but fail, and the list must open all the same.
    cloud.switches.fail("GET assetbundles milk", 500);
    cloud.switches.fail("GET assetbundles currency/icons", 500);
    enter();
    EXPECT_GT(screen().foods.count(), 0);

    // Now only the icons still fail, so the milk can arrive. The visit after that would refuse a
    // download, and yet must reach the list, unlike the first refusal.
    cloud.switches.clear();
    cloud.switches.fail("GET assetbundles currency/icons", 500);
    enter();
    enter(false);
    EXPECT_GT(screen().foods.count(), 0);
}

TEST_F(FoodCollection, AListThatFailsSaysSoAndOneThatIsAbsentHasNoCounter)
{
    cloud.switches.fail("GET /encyclopediaFoods$", 500, 1);
    enter();
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_FOOD_CONNECT_ERR));
    // An answer without `items` leaves the counter blank, while the empty list further down counts
    // as "0/0".
    cloud.switches.answer("GET /encyclopediaFoods$", Response(QJsonObject()), 1);
    choose("RetryButton");
    EXPECT_EQ(*screen().counterText, "");
    cloud.switches.answer("GET /encyclopediaFoods$", Response(QJsonObject{{"items", QJsonArray()}}), 1);
    screen().OpenUserItemList();
    settleDown();
    EXPECT_EQ(*screen().counterText, "0/0");
}

TEST_F(FoodCollection, TheSideThatFacesTheOwnerFollowsTheFinger)
{
    speakJapanese();
    enter();
    ASSERT_TRUE(runUntil([] { return screen().foods.count() > 0; }));
    settleDown();
    tap("Food 0");
    settleDown();
    shot("detail_ja");
    // Notes which side of the food faces the owner before the drag, then looks where that same
    // side points afterwards. Times three and rounded, a sideways share from 1/6 to just under 1/2
    // counts as 1, which is a turn of roughly 10 to 30 degrees. The height is negated because y
    // runs downwards on the screen.
    const auto swipeOver = [&](const Transform3D &turned, QPoint from, QPoint by) {
        const QVector3D facing = turned.inverseTransformDirection(-Space::forward);
        drag(from, from + by);
        const QVector3D now = turned.transformDirection(facing);
        return QPoint(qRound(now.x() * 3), -qRound(now.y() * 3));
    };
    // Each swipe is 60 long, so `by / 60` is its bare direction: {0, -60} expects {0, -1}, the
    // facing side moved up.
    const QPoint swipes[] = {{60, 0}, {-60, 0}, {0, 60}, {0, -60}};
    for (const QPoint by : swipes)
        EXPECT_EQ(swipeOver(*Transform3D::of(object("Turntable")), centreOf(item("DishView")), by), by / 60);
    bringIntoTheRoom();
    place();
    shot("room_ja");
    // The drag has to start on the food, and {200, 400} is where place() puts it by default.
    for (const QPoint by : swipes)
        EXPECT_EQ(swipeOver(*Transform3D::of(room().placedFood()), {200, 400}, by), by / 60);
    // The size stays between 0.1 and 2: a factor of 9 stops at 2, and 0.001 stops at 0.1.
    for (const auto &[factor, size] : {std::pair(1.5f, 1.5f), {9.f, 2.f}, {0.001f, 0.1f}}) {
        room().onScaleGestureSimpleAR(factor);
        EXPECT_FLOAT_EQ(Transform3D::of(room().placedFood())->localScale().x(), size);
    }
}

TEST_F(FoodCollection, ASecondTapMovesTheFoodAndBackUndoesOneStepAtATime)
{
    enter();
    look(milk);
    bringIntoTheRoom();
    EXPECT_EQ(*room().hint, textOf(QUOR_STR_GUD_FOOD_TOP_TUTORIAL_03_02));
    place();
    // A QPointer turns null when its object is destroyed, which the check after going back relies
    // on.
    const QPointer first = room().placedFood();
    choose("DishSwitch");
    place({100, 300});
    shot("room_without_dish");
    // The second tap must move the same object, not put down another. Its x of 100 lies left of
    // the first tap, and the food ends up at a negative x.
    EXPECT_EQ(room().placedFood(), first);
    EXPECT_LT(Transform3D::of(first)->position().x(), 0);
    EXPECT_FALSE(SceneTree::find(first, "Dish"));

    pressBack();
    step();
    EXPECT_FALSE(first);
    EXPECT_FALSE(shared<FakeCamera>().isOpen());
    EXPECT_TRUE(item("FoodDetail")->isVisible());
}

TEST_F(FoodCollection, TheRoomNeedsThePermissionButNoPicture)
{
    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    shared<FakeCamera>().sees = {};
    enter();
    look(retired);
    tap("ARButton");
    // The question stays open for two seconds before the owner refuses.
    advance(2);
    fakePhone.answerPermission(false);
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_FOOD_TOP_AND_PERMISSION_CAMERA));
    EXPECT_FALSE(screen().IsARModeActive());

    fakePhone.state.missingPermissions.clear();
    bringIntoTheRoom();
    place();
    shot("room_plain");
    // This food has no model of its own, so a default one is placed.
    EXPECT_TRUE(SceneTree::find(room().placedFood(), "FeedDefaultAR"));

    // The second tap comes 0.1 seconds after the first and must be ignored, the third a second
    // later must count. That makes two shutter sounds for three taps.
    for (const double pause : {0.1, 1.0, 1.0}) {
        tap("SSButton");
        advance(pause);
    }
    EXPECT_EQ(fakePhone.asked.shutterSounds, 2);
    // With nothing to see the picture fails, but the owner is told so and stays in the room.
    ASSERT_TRUE(acknowledge(QUOR_STR_ERR_GENERAL_CAMERA));
    EXPECT_TRUE(screen().IsARModeActive());
}

} // namespace
