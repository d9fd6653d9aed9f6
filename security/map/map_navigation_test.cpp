#include "security/map/map_marker.h"
#include "security/map/map_navigation.h"

#include <gtest/gtest.h>

namespace {

void settle(MapNavigation &view)
{
    for (int frame = 0; frame < 600; ++frame)
        view.tick(MapNavigation::MoveLerpRatio(1.0 / 60));
}

void twist(MapNavigation &view, std::initializer_list<double> steps)
{
    view.beginGesture(false);
    for (const double step : steps)
        view.transform({400, 500}, {}, 1, step);
}

// A map of 2000 by 1000 in a viewport of 800 by 1000, which fits at 0.4.
TEST(MapNavigation, ZoomsTurnsAndMovesWithinItsLimits)
{
    using View = MapNavigation;
    const struct {
        const char *what;
        std::function<void(View &)> act;
        double scale, rotation;
        QPointF corner;
    } cases[] = {
        {"fits at first", [](View &) {}, 0.4, 0, {0, 300}},
        {"centres the robot",
         [](View &v) {
             v.reset(0, 7, {1000, 0});
         },
         1,
         0,
         {-600, 0}},
        {"but shows no empty edge",
         [](View &v) {
             v.reset(0, 1, {100, 0});
         },
         1,
         0,
         {0, 0}},
        {"three presses",
         [](View &v) {
             for (int i = 0; i < 3; ++i)
                 v.MulZoom(true);
         },
         1,
         0,
         {-600, 0}},
        {"no smaller than fits",
         [](View &v) {
             v.transform({0, 0}, {}, 0.1, 0);
         },
         0.4,
         0,
         {0, 300}},
        {"a pinch keeps its place",
         [](View &v) {
             v.transform({200, 500}, {}, 2, 0);
         },
         0.8,
         0,
         {-200, 100}},
        {"and stops at full size",
         [](View &v) {
             v.transform({0, 500}, {}, 9, 0);
         },
         1,
         0,
         {0, 0}},
        {"a pan stops at the edge",
         [](View &v) {
             v.transform({0, 500}, {-5000, 90}, 2, 0);
         },
         0.8,
         0,
         {-800, 100}},
        {"a slight twist",
         [](View &v) {
             twist(v, {2, 2, 30});
         },
         0.4,
         0,
         {0, 300}},
        {"snaps",
         [](View &v) {
             twist(v, {6, 50, 36});
         },
         0.4,
         90,
         {200, 100}},
        {"a turn and back", [](View &v) { v.AddRotate(true), v.SetRotate(v.GetRotate() + 10); }, 0.4, 0, {0, 300}},
    };
    for (const auto &[what, act, scale, rotation, corner] : cases) {
        SCOPED_TRACE(what);
        View view;
        view.viewport = {800, 1000};
        view.extent = {0, -500, 2000, 1000};
        view.reset(0, 0, {});
        act(view);
        settle(view);
        EXPECT_NEAR(view.scale(), scale, 0.001);
        EXPECT_NEAR(view.GetRotate(), rotation, 0.001);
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
    EXPECT_GT(robot.angle, 350);
}

} // namespace
