/*
 * Drives MapNavigation through a table of actions and checks where it comes to rest, then checks
 * that a marker turns the short way. Each case gets a fresh view that starts out fitted, runs one
 * Act on it and ticks until the easing is over, so the expected numbers are final ones.
 */
#include "security/map/map_marker.h"
#include "security/map/map_navigation.h"

#include <gtest/gtest.h>

namespace {

// Ten seconds at 60 frames, each with a fraction of a twelfth, which outlasts the easings here.
void settle(MapNavigation &view)
{
    for (int frame = 0; frame < 600; ++frame)
        view.tick(MapNavigation::MoveLerpRatio(1.0 / 60));
}

// What a case does with the view.
using Act = std::function<void(MapNavigation &)>;

Act opened(double zoom, QPointF robot)
{
    return [=](MapNavigation &view) { view.reset(0, zoom, robot); };
}

Act pinched(QPointF place, double factor, QPointF shift = {})
{
    return [=](MapNavigation &view) { view.transform(place, shift, factor, 0); };
}

Act twisted(QList<double> steps)
{
    return [=](MapNavigation &view) {
        // Called once before the steps, so that they count as one gesture: 2, 2 and 30 still leave
        // the map at 0.
        view.beginGesture(false);
        for (const double step : steps)
            view.transform({400, 500}, {}, 1, step);
    };
}

void pressThreeTimes(MapNavigation &view)
{
    for (int press = 0; press < 3; ++press)
        view.MulZoom(true);
}

void pressThreeTimesAsANewMapComes(MapNavigation &view)
{
    pressThreeTimes(view);
    // The zoom is still easing here, so the case shows that a refit keeps the target scale and not
    // the momentary one.
    view.fit(view.viewport, view.extent);
}

void turnAndBack(MapNavigation &view)
{
    view.AddRotate(true);
    view.SetRotate(view.GetRotate() + 10);
}

// A map of 2000 by 1000 in a viewport of 800 by 1000, which fits at 0.4.
TEST(MapNavigation, ZoomsTurnsAndMovesWithinItsLimits)
{
    const struct {
        const char *what;
        Act act;
        double scale, rotation;
        QPointF corner;
    } cases[] = {
        {"fits at first", opened(0, {}), 0.4, 0, {0, 300}},
        {"centres the robot", opened(7, {1000, 0}), 1, 0, {-600, 0}},
        {"but shows no empty edge", opened(1, {100, 0}), 1, 0, {0, 0}},
        {"three presses", pressThreeTimes, 1, 0, {-600, 0}},
        {"also as a new map comes", pressThreeTimesAsANewMapComes, 1, 0, {-600, 0}},
        {"no smaller than fits", pinched({0, 0}, 0.1), 0.4, 0, {0, 300}},
        {"a pinch keeps its place", pinched({200, 500}, 2), 0.8, 0, {-200, 100}},
        {"and stops at full size", pinched({0, 500}, 9), 1, 0, {0, 0}},
        {"a pan stops at the edge", pinched({0, 500}, 2, {-5000, 90}), 0.8, 0, {-800, 100}},
        {"a slight twist", twisted({2, 2, 30}), 0.4, 0, {0, 300}},
        {"snaps", twisted({6, 50, 36}), 0.4, 90, {200, 100}},
        {"a turn and back", turnAndBack, 0.4, 0, {0, 300}},
    };
    for (const auto &[what, act, scale, rotation, corner] : cases) {
        SCOPED_TRACE(what);
        MapNavigation view;
        view.viewport = {800, 1000};
        view.extent = {0, -500, 2000, 1000};
        view.reset(0, 0, {});
        act(view);
        settle(view);
        EXPECT_NEAR(view.scale(), scale, 0.001);
        EXPECT_NEAR(view.GetRotate(), rotation, 0.001);
        // With y up, topLeft() holds the least y and so is the lower left corner: at 0.4 the map
        // is 400 high, which leaves 300 below it.
        EXPECT_LT((view.mapRect().topLeft() - corner).manhattanLength(), 1);
        EXPECT_LT((view.toImage(view.toViewport({3, 4})) - QPointF(3, 4)).manhattanLength(), 0.001);
    }
}

TEST(MapMarker, TurnsTheShortWay)
{
    MapMarker robot({}, MapMarker::ESemanticCategory::self_position, nullptr);
    robot.angle = 350;
    robot.TargetAngle = 10;
    robot.ease(0.1);
    // A plain step from 350 towards 10 would go down, to 316; the short way goes up through 360.
    EXPECT_GT(robot.angle, 350);
}

} // namespace
