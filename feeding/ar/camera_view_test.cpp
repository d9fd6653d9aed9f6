/*
 * Plays through the camera view on the feeding screen: its switch, the food set down in it, the
 * photo and the food on a marker. The tests serve a food, open the view and then change what the
 * dish reports or what the marker tracker sees. They read the outcome from the screen's own
 * objects, so they cover FeedArMode together with the meal and the controls round it.
 */
#include "feeding/ar/feed_ar_mode.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_states.h"
#include "feeding/meal/feed_meal.h"
#include "feeding/testing/feeding_fixture.h"
#include "robot3d/robot/ozle_appearance.h"

namespace {

using enum eStringID;

class CameraView : public FeedingTest {
public:
    void serve(const QString &itemId)
    {
        cloud.switches.robotTemper = Temper::Silent;
        enter();
        give(itemId);
    }
    // Sets the status in the response the screen already holds and has it applied at once, without
    // asking the cloud.
    static void dishBecomes(const QString &status)
    {
        screen().dishDataResponse->status = status;
        screen().states->ApplyNowDishData();
    }
};

TEST_F(CameraView, ItsSwitchTakesATapOrAGoodPushTowardsTheOtherSide)
{
    serve(crunchies);
    // Each push with the state it should leave, starting from off. Up to 8 units the wrong way
    // still pass for a tap, so -4 opens the view. 40 is more than a tap but no good push, and
    // changes nothing. Once the view is on, the direction turns round: -80 closes it and 4 is a
    // tap again.
    const std::pair<int, bool> pushes[] = {{-20, false}, {40, false},  {-4, true}, {20, true},
                                           {-40, true},  {-80, false}, {80, true}, {4, false}};
    for (const auto &[units, isOn] : pushes) {
        SCOPED_TRACE(units);
        const bool wasOn = screen().IsARModeActive();
        const QPoint knob = centreOf(item(wasOn ? "ARModeOff" : "ARButton"));
        // The drag is given in window pixels, half as many as the units of the stage.
        drag(knob, knob + QPoint(units / 2, 0));
        settle();
        ASSERT_EQ(screen().IsARModeActive(), isOn);
        if (isOn && !wasOn)
            ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_ARMODE));
    }
    tapText(textOf(QUOR_STR_BTN_FOOD_TOP_ARMODE));
    settle();
    EXPECT_TRUE(screen().IsARModeActive()) << "its name belongs to it";
}

TEST_F(CameraView, FollowsTheMealAndOffersToReturnTheFoodOnlyOnceItHasClosed)
{
    serve(sharedCake);
    openCameraView();
    tapAt({200, 420});
    wait(0.5);
    EXPECT_TRUE(screen().food->IsExistFeedItem2D());
    // The food can't be taken back while the camera view is in use.
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_BTN_FOOD_TOP_CANCEL)));

    dishBecomes("LICKED");
    ASSERT_TRUE(waitFor([] { return screen().meal->isEatFinish; }));
    wait(0.5);
    EXPECT_FALSE(screen().food->IsExistFeedItem2D()) << "nothing decorates a food that is gone";

    // A full dish after an eaten one brings the food back into the view that is still open.
    dishBecomes("OCCUPIED");
    wait(0.5);
    EXPECT_TRUE(screen().arMode->foodInSight());
    pressBack();
    settle();
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_BTN_FOOD_TOP_CANCEL)));
}

TEST_F(CameraView, ACakesFiguresKeepTheirColours)
{
    using quor_06_play::OZLEAppearance;
    const auto coloursOn = [](QObject *cake) {
        QStringList colours;
        for (const OZLEAppearance *figure : SceneTree::all<OZLEAppearance>(cake))
            colours.append(OZLEAppearance::materialOf(figure->object(), "ozle_head").color().name());
        return colours;
    };
    serve(sharedCake); // The dish tells of it before the shop does.
    const QStringList inDish = coloursOn(screen().dogBowlController->GetPutFeedObj());
    EXPECT_EQ(inDish.size(), 3);
    openCameraView();
    tapAt({200, 420});
    wait(0.5);
    // The food in the view is a second copy, coloured from the same start time and seed as the one
    // in the dish.
    EXPECT_EQ(coloursOn(screen().arMode->foodInSight()), inDish);
}

TEST_F(CameraView, DoesntOpenOverADishThatEmptiedMeanwhile)
{
    serve(crunchies);
    // Holds the opening at the question for the camera, so that the dish can empty before the
    // answer comes.
    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    tap("ARButton");
    wait(0.2);
    dishBecomes("VACANT");
    fakePhone.answerPermission(true);
    wait(4);
    EXPECT_FALSE(screen().IsARModeActive() || *screen().arMode->isInUse);
}

TEST_F(CameraView, APhotoHoldsTheRoomAndTheTrimmingsButNoButton)
{
    serve(sharedCake);
    openCameraView();
    tapAt({200, 420});
    wait(0.5);
    tap("SSButton");
    ASSERT_TRUE(waitFor([&] { return fakePhone.asked.scannedFiles.size() == 1; }));
    const QImage photo(fakePhone.asked.scannedFiles.first());
    const auto colourAt = [&](const QString &name) { return photo.pixelColor(centreOf(item(name)) + QPoint(0, 22)); };
    // Where the button was, the photo should show about the same as at the left edge at its
    // height, which is plain room.
    EXPECT_NEAR(colourAt("SSButton").green(), photo.pixelColor(5, centreOf(item("SSButton")).y()).green(), 25);
    int flags = 0;
    // Counts the strongly coloured pixels along the garland's row; the flags have to be in the
    // photo.
    for (int x = 0, y = centreOf(item("garland")).y(); x < photo.width(); ++x)
        flags += photo.pixelColor(x, y).saturation() > 90;
    EXPECT_GT(flags, 20);
}

TEST_F(CameraView, FoodStandsOnAMarkerOnceThatHasHeldStill)
{
    // A session past Ready makes the view follow markers instead of letting the user place the
    // food.
    shared<MarkerTracker>().session = MarkerTracker::Session::Tracking;
    serve(crunchies);
    openCameraView();

    using enum Marker::State;
    const auto at = [](float x, Marker::State state = Tracking, bool hasReason = false,
                       const char *name = "ar_marker_fix") {
        return Marker{name, {{x, 0, 1}, {}}, state, hasReason};
    };
    // A marker, the frames it is shown for, and where the food should then be, if anywhere. The
    // water marker isn't for this food, and a Limited one can't bring it in. The sixth steady
    // frame does, and a marker that moves takes the food along only after six frames again. Once
    // the food stands, six Limited frames can move it too, but a Limited one with a reason removes
    // it at once.
    const std::tuple<Marker, int, std::optional<float>> frames[] = {
        {at(0, Tracking, false, "ar_marker_water"), 8, {}},
        {at(0, Limited), 8, {}},
        {at(0), 5, {}},
        {at(0), 1, 0},
        {at(0.1f), 5, 0},
        {at(0.1f), 1, 0.1f},
        {at(0.2f, Limited), 6, 0.2f},
        {at(0.2f, Limited, true), 1, {}},
    };
    for (const auto &[marker, count, x] : frames) {
        // Sent once per row; the frames after it judge the same marker again.
        shared<MarkerTracker>().changes.append({.updated = {marker}});
        step(count);
        const QObject *food = screen().arMode->foodInSight();
        ASSERT_EQ(food != nullptr, x.has_value());
        if (food)
            EXPECT_NEAR(Transform3D::of(food)->position().x(), *x, 0.001);
    }
    // 359 and 1 degrees are 2 apart, whichever comes first.
    EXPECT_EQ(MarkerFollower::SubEuler({359, 1, 0}, {1, 359, 0}), QVector3D(2, 2, 0));
}

} // namespace
