/*
 * Checks the helpers with frames that are stepped by hand: the blend of cylindrical places, the
 * time limit on tasks and the search for a component by node name.
 */
#include "engine3d/space/renderer.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "robot3d/helpers/coordinate_helper.h"
#include "robot3d/helpers/coroutine_helper.h"
#include "robot3d/helpers/transform_helper.h"

using Helpers = Scene3DTest;

TEST_F(Helpers, CylindricalPlacesBlendTheShortWayRound)
{
    using namespace CoordinateHelper;
    // These lie at -135 and 135 degrees, so the short way leads through 180 and not through
    // forward.
    const auto from = ToCylindrical({-1, 0, -1});
    const auto to = ToCylindrical({1, 2, -1});
    EXPECT_TRUE(isNear(CylindricalCoordinate::Lerp(from, to, 0.5f).ToOrthographic(), {0, 1, -std::sqrt(2.0f)}));
    EXPECT_TRUE(isNear(CylindricalCoordinate::Lerp(from, to, 7).ToOrthographic(), {1, 2, -1}));
}

TEST_F(Helpers, ALimitedTaskEndsByItselfByItsLimitOrWithItsCaller)
{
    int steps = 0;
    int timeouts = 0;
    const auto work = [](int *steps, int wanted) -> Task<> {
        while (++*steps < wanted)
            co_await nextFrame();
    };
    const auto start = [&](int wanted) {
        steps = 0;
        return tasks().run(CoroutineHelper::SetTimeout(
            work(&steps, wanted), [&] { ++timeouts; }, 0.25));
    };

    EXPECT_FALSE(start(1).isRunning());
    // One step at the start and one in each of two frames make three, at 0.2 of 0.25 seconds.
    const TaskHandle quick = start(3);
    step(2, 0.1);
    EXPECT_FALSE(quick.isRunning());
    EXPECT_EQ(timeouts, 0);

    // The third frame brings 0.3 seconds, past the limit, so the work stays at three steps.
    start(100);
    step(3, 0.1);
    EXPECT_EQ(std::pair(steps, timeouts), std::pair(3, 1));

    // Stopped after its first step; the timeout count is still the 1 from the case before.
    start(100).stop();
    step(5, 0.1);
    EXPECT_EQ(std::pair(steps, timeouts), std::pair(1, 1));

    // Its wait is cut short, and its frame outlasts the stop of its own caller.
    const auto stopCaller = [](const TaskHandle *caller, QString *said) -> Task<> {
        const QString farewell = "still here";
        co_await seconds(100);
        caller->stop();
        *said = farewell;
    };
    QString said;
    TaskHandle caller;
    caller = tasks().run(CoroutineHelper::SetTimeout(stopCaller(&caller, &said), {}, 1));
    step();
    EXPECT_EQ(said, "still here");
}

TEST_F(Helpers, ASearchForAComponentSkipsWhatIsInsideAMatchWithoutIt)
{
    load3D(R"(Node { objectName: "Ear"; Node { objectName: "Ear"; x: 1; Renderer {} } }
              Node { objectName: "Ear"; x: 2; SceneObject.active: false; Renderer {} })");
    // The first "Ear" has no Renderer and hides the one inside it, so the inactive second is
    // found.
    const auto *found = quor_06_play::TransformHelper::FindRecursive<Renderer>(object("Background"), "Ear");
    EXPECT_EQ(found->object()->property("x"), 2);
}
