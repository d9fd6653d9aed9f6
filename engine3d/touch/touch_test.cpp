/*
 * Drives a small scene with simulated fingers and wheel turns and checks which gestures answer, in
 * what order and by how much. SetUp hooks the gestures' signals up to one list, where a start
 * shows as "name(", an end as "name)" and a tap or flick as the bare name. A test moves the
 * fingers and then compares what takeEvents() returns. The drag on the room also adds up its
 * shifts, scales and turns, so a test can check totals over a whole gesture.
 */
#include "engine3d/testing/scene_3d_fixture.h"
#include "engine3d/touch/gesture.h"

#include <QWheelEvent>

namespace {

class Touch : public Scene3DTest {
protected:
    void SetUp() override
    {
        load3D(R"(
            TapGesture { objectName: "roomTap" } ScreenTransformGesture { id: roomDrag; objectName: "roomDrag" }
            Node {
                objectName: "Robot"
                TapGesture { objectName: "robotTap" } ScreenTransformGesture { objectName: "robotDrag" }
                FlickGesture { objectName: "robotFlick"; enabled: false; friends: [roomDrag] }
                PressGesture { objectName: "robotPress"; enabled: false }
                Node { objectName: "Head"; SceneObject.shown: false; SphereCollider { radius: 0.1 } }
            }
            Node { z: 30; SphereCollider { radius: 0.2; isTrigger: true } })",
               R"(MouseArea { width: parent.width; height: 200 })");
        // The note is made per gesture, so one string such as "robotDrag( robotDrag)" shows both
        // who answered and in what order.
        for (Gesture *gesture : SceneTree::all<Gesture>(object("Background"))) {
            const auto note = [=, this](const char *what) {
                return [=, this] { events.append(gesture->objectName() + what); };
            };
            if (auto *tap = qobject_cast<TapGesture *>(gesture))
                QObject::connect(tap, &TapGesture::tapped, note(""));
            if (auto *flick = qobject_cast<FlickGesture *>(gesture))
                QObject::connect(flick, &FlickGesture::flicked, note(""));
            if (auto *press = qobject_cast<PressGesture *>(gesture)) {
                QObject::connect(press, &PressGesture::pressed, note("("));
                QObject::connect(press, &PressGesture::released, note(")"));
            }
            if (auto *drag = qobject_cast<ScreenTransformGesture *>(gesture)) {
                QObject::connect(drag, &ScreenTransformGesture::started, note("("));
                QObject::connect(drag, &ScreenTransformGesture::completed, note(")"));
            }
        }
        roomDrag = &component<ScreenTransformGesture>("roomDrag");
        QObject::connect(roomDrag, &ScreenTransformGesture::transformed, [this] {
            moved += roomDrag->deltaPosition();
            scale *= roomDrag->deltaScale();
            turned += roomDrag->deltaRotation();
        });
    }

    void TearDown() override { restartApp(); }
    // Empties the list as it reads it, so each check sees only what happened since the last one.
    QString takeEvents() { return std::exchange(events, {}).join(' '); }

    const QPoint onRobot{202, 360};
    const QPoint onRoom{100, 600};
    QStringList events;
    ScreenTransformGesture *roomDrag = nullptr;
    QPointF moved;
    float scale = 1;
    float turned = 0;
};

} // namespace

TEST_F(Touch, ATapGoesToControlsFirstThenToTheObjectThenToTheRoom)
{
    // The MouseArea covers the top 200 units, so a tap at y 50 is used up there and no gesture
    // hears of it.
    tapAt({200, 50});
    EXPECT_EQ(takeEvents(), "");
    tapAt(onRoom);
    EXPECT_EQ(takeEvents(), "roomTap");
    // Gestures count y from the bottom: 600 from the top becomes 120.
    EXPECT_EQ(component<Gesture>("roomTap").screenPosition(), QPointF(100, 120));

    touch({onRobot});
    touch({});
    EXPECT_EQ(takeEvents(), "robotTap");
    const RaycastHit &hit = component<Gesture>("robotTap").hit();
    EXPECT_EQ(hit.object(), object("Head"));
    // The ray meets Head's sphere of radius 0.1 on its near side, hence z -0.1.
    EXPECT_TRUE(isNear(hit.point, {0, 0, -0.1f}, 0.005f));
}

TEST_F(Touch, OneDragIsSeenByTwoRecognisersOnlyWhenTheyAreFriends)
{
    drag(onRobot, onRobot + QPoint(80, -40));
    EXPECT_EQ(takeEvents(), "robotDrag( robotDrag)");

    // Naming the friend on one side is enough for both drags to run together.
    roomDrag->addFriend(&component<Gesture>("robotDrag"));
    drag(onRobot, onRobot + QPoint(80, -40));
    EXPECT_EQ(takeEvents(), "robotDrag( roomDrag( robotDrag) roomDrag)");
    // Dragging up by 40 is -40 in window units and +40 for the gesture.
    EXPECT_EQ(moved, QPointF(80, 40));
}

TEST_F(Touch, TwoFingersPinchAndTurn)
{
    touch({{150, 600}});
    touch({{150, 600}, {250, 600}});
    // The fingers keep their middle at (200, 600) throughout while their distance grows from 100
    // to 200 and their line turns a quarter. That gives scale 2, turn 90 and no shift at all.
    touch({{150, 625}, {250, 575}});
    touch({{200, 700}, {200, 500}});
    step();
    touch({{200, 700}});
    EXPECT_EQ(roomDrag->touchCount(), 1);
    touch({});
    EXPECT_EQ(takeEvents(), "roomDrag( roomDrag)");
    EXPECT_NEAR(scale, 2, 0.001);
    EXPECT_NEAR(turned, 90, 0.01);
    EXPECT_EQ(moved, QPointF());
}

TEST_F(Touch, TheWheelStandsInForTwoFingers)
{
    // One notch without Shift and one with it; between them they must have both scaled and turned.
    for (const auto modifier : {Qt::NoModifier, Qt::ShiftModifier}) {
        QWheelEvent wheel(onRobot, onRobot, {}, {0, 120}, Qt::NoButton, modifier, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window, &wheel);
        step();
        EXPECT_EQ(roomDrag->touchCount(), 2);
        // Time for the wheel's drag to end by itself, so that the next notch starts a new one.
        advance(0.5);
    }
    EXPECT_EQ(takeEvents(), "roomDrag( roomDrag) roomDrag( roomDrag)");
    EXPECT_GT(scale, 1.01);
    EXPECT_GT(turned, 1);
}

TEST_F(Touch, AFlickNeedsAFingerThatStillMoves)
{
    component<Gesture>("robotDrag").setEnabled(false);
    component<Gesture>("robotPress").setEnabled(true);
    component<Gesture>("robotFlick").setEnabled(true);
    drag(onRobot, onRobot + QPoint(0, -100), 4);
    EXPECT_EQ(takeEvents(), "robotPress( roomDrag( robotFlick robotPress) roomDrag)");

    touch({onRobot});
    touch({onRobot + QPoint(0, -100)});
    touch({onRobot + QPoint(0, -101)});
    // The finger rests before it lifts, so the same long way no longer counts as a flick.
    advance(0.3);
    touch({});
    EXPECT_EQ(takeEvents(), "robotPress( roomDrag( robotPress) roomDrag)");
}

TEST_F(Touch, ADragEndsWhenItsGestureIsSwitchedOffOrTheAppLeaves)
{
    // The first round switches the gesture off with the app in front; the second leaves it on and
    // sends the app to the background.
    for (const bool leaves : {false, true}) {
        touch({onRoom});
        touch({onRoom + QPoint(40, 0)});
        touch({onRoom + QPoint(50, 0)});
        roomDrag->setEnabled(leaves);
        world().setInBackground(leaves);
        step();
        EXPECT_EQ(takeEvents(), "roomDrag( roomDrag)");
        // The finger is still down here; the gesture mustn't take it up again when it comes back
        // on.
        roomDrag->setEnabled(true);
        touch({});
        EXPECT_EQ(takeEvents(), "");
    }
}
