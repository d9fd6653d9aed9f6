/*
 * Prepares an owner with photos and a shop, and gives the play room tests their ways to wait, to
 * come and go and to touch things. open() sees the start sequence through, and enter() also waits
 * until the robot takes gestures. The helpers that reach for room() or robot() need the room's
 * scene to be there. Touches go through the window at the point where the camera sees the target,
 * so it has to be in view first.
 */
#pragma once

#include "engine/scene/stage.h"
#include "engine/support/chance.h"
#include "owner/session/testing/session_fixture.h"
#include "playroom/scene/play_room_scene.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

#include <QTest>

using namespace quor_06_play;
using enum eStringID;

// Hana at ten in the morning, who knows the treasure hunt already. The screens around the play room are empty.
class PlayRoomTest : public OwnerTest {
public:
    using State = OZLEStateName;
    static constexpr double tick = 1.0 / 30;

    PlayRoomTest()
    {
        cloud.load({"photos", "shop"});
        emptyScreens(*this, {Screens::Home, Screens::PhotoViewer, Screens::Feeding});
        Prefs::SetBool("TreasureHuntFirstTime", true);
        clock.setUtc({clock.local().date(), QTime(10, 0)});
        // This comes last, so that the scene starts with the data, the screens and the hour set
        // above.
        load("1004_home");
    }

    static quor_06_play_SceneManager &room() { return *world().findByType<quor_06_play_SceneManager>(); }
    static OZLEController &robot() { return *room().ozleController; }
    static QVector3D positionOf(QObject *node) { return Transform3D::of(node)->position(); }

    [[nodiscard]] bool waitFor(const std::function<bool()> &condition, double limit = 40)
    {
        // The condition is asked before every tick and once more at the end, so it runs at least
        // twice and must bear that. If it holds at once, no time passes; 40 seconds are about 1200
        // ticks.
        for (const double end = clock.now() + limit; !condition() && clock.now() < end;)
            step(1, tick);
        return condition();
    }
    [[nodiscard]] bool waitFor(State state, double limit = 40)
    {
        return waitFor([=] { return robot().stateName() == state; }, limit);
    }
    // Until it has been in that state and has left it again.
    [[nodiscard]] bool waitThrough(State state)
    {
        return waitFor(state) && waitFor([=] { return robot().stateName() != state; });
    }

    void open()
    {
        Util::Utility::GoToScene(Screens::PlayRoom);
        ASSERT_TRUE(runUntilScene("1006_play_common"));
        // Both are needed: isRoomReady turns true in the middle of the start sequence, and
        // isStarting() is also false before the sequence has begun.
        ASSERT_TRUE(waitFor([] { return room().isRoomReady && !room().isStarting(); }));
    }
    // With the robot in the middle of the room, after its greeting.
    void enter()
    {
        open();
        ASSERT_TRUE(waitFor([] { return robot().Gesture->IsGesturesReady(); }));
        step();
    }
    void leave()
    {
        tap("BackButton");
        ASSERT_TRUE(runUntilScene("1004_home"));
        advance(1, tick);
    }

    static QPoint inWindow(QVector3D point)
    {
        const QVector3D onScreen = world().find<Camera3D>("Camera_3D_default")->worldToScreenPoint(point);
        return world().stage().flipped(onScreen.toPointF()).toPoint();
    }
    // Aims a little above its position, at the body and not at the floor under it.
    static QPoint onRobot() { return inWindow(robot().transform()->position() + Space::up * 0.14f); }

    // The camera stays there, and the robot can't get in its way.
    static void lookAt(QVector3D point, QVector3D from)
    {
        // This comes first, or the camera could go on following the robot and lose the place it is
        // given.
        room().cameraManager->SetCurrentMode(CameraMode::Fixed);
        robot().MainCamera->transform()->setPosition(from);
        robot().MainCamera->transform()->lookAt(point);
    }
    void tapThing(const QString &name, float height)
    {
        const QVector3D thing = positionOf(object(name)) + Space::up * height;
        lookAt(thing, thing + QVector3D(0, 0.4f, -0.4f));
        tapAt(inWindow(thing));
    }

    // For so long after the robot has begun to enjoy it.
    void stroke(double seconds)
    {
        const QPoint from = onRobot();
        QTest::mousePress(&window, Qt::LeftButton, {}, from);
        // The press gets a step of its own, so that the finger lands before it moves.
        step();
        QTest::mouseMove(&window, from + QPoint(25, 0));
        ASSERT_TRUE(waitFor(State::Stroking, 5));
        advance(seconds);
        shot("play_stroked");
        QTest::mouseRelease(&window, Qt::LeftButton, {}, from + QPoint(25, 0));
        step();
    }
    void throwToy(const QString &name)
    {
        tap("ItemShootButton_" + name);
        advance(0.4, tick);
        shot("play_holding_" + name);
        drag({202, 520}, {205, 380}, 5);
    }

    static PlayLearnData::Contacts counts()
    {
        // This is a copy, so ask again after each touch.
        return room().playLearnDataSyncManager->PlayLearnDataPointer.Find()->contacts;
    }
};
