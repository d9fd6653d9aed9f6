/*
 * Plays small QML scenes through an Animator on the test clock and checks positions, colours,
 * visibility and notices at exact times. loadAnimator() wraps a test's clips in a panel; the tests
 * then step the clock and compare with values worked out from the keys.
 */
#include "engine/animation/animator.h"
#include "engine/testing/scene_fixture.h"

namespace {

class AnimatorTest : public SceneTest {
protected:
    Animator &loadAnimator(const QString &body)
    {
        loadQml(R"(Rectangle { id: panel; objectName: "panel"; color: "black"; property string heard
                   Animator { )"
                + body + "} }");
        return component<Animator>("panel");
    }
};

// The first key of x lies at 0.1, so x is 10 from the start of the clip. The easing in the last
// key shapes the way from 30 to 70.
const QString popup = R"(
    startState: "Gone"
    Clip { name: "Gone"; Track { property: "SceneObject.shown"; to: false } }
    Clip {
        name: "Show"; length: 0.5
        Track { property: "SceneObject.shown"; to: true }
        Track { property: "color"; from: "black"; to: "red" }
        Track { target: panel; property: "x"; keys: [[0.1, 10], [0.2, 30], [0.4, 70, Easing.InQuad]] }
    }
    Clip { name: "Hide"; length: 0.5; Track { property: "SceneObject.shown"; from: true; to: false } })";

class Listener : public Component, public IAnimationEnterTransitionCompletedHandler {
    Q_OBJECT
public:
    // Invokable, so that a clip's event can find it by name through the meta-object.
    Q_INVOKABLE void play_se(const QString &name) { heard.append(name); }
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &state, int) override
    {
        heard.append(state.name);
    }

    QStringList heard;
};

} // namespace

TEST_F(AnimatorTest, ClipsShowMoveAndHideTheirObjects)
{
    Animator &animator = loadAnimator(popup);
    QQuickItem *panel = item("panel");
    EXPECT_FALSE(panel->isVisible());

    animator.play("Show");
    EXPECT_TRUE(panel->isVisible());
    EXPECT_EQ(panel->x(), 10);
    // At 0.3 s x is halfway from 0.2 to 0.4; InQuad makes that 0.25, so 30 + 40 * 0.25 = 40. Red
    // is at 0.3 / 0.5 = 0.6.
    step(3, 0.1);
    EXPECT_NEAR(panel->x(), 40, 1e-3);
    EXPECT_NEAR(panel->property("color").value<QColor>().redF(), 0.6, 0.01);

    advance(1);
    panel->setX(5);
    step();
    EXPECT_EQ(panel->x(), 5) << "a finished clip lets go";

    const double before = clock.now();
    animator.play("Hide");
    step(4, 0.1);
    EXPECT_TRUE(panel->isVisible());
    // Starts Hide over after 0.4 s and waits its full 0.5 s, hence 0.9 in total.
    await(animator.playAndWait("Hide"));
    EXPECT_FALSE(panel->isVisible());
    EXPECT_NEAR(clock.now() - before, 0.9, 0.02);
}

TEST_F(AnimatorTest, SwitchedOffItStaysWhereItIs)
{
    Animator &animator = loadAnimator(popup);
    animator.play("Show");
    step(1, 0.1);
    animator.setEnabled(false);
    advance(1);
    animator.setEnabled(true);
    // The clip goes on from 0.1 to 0.2, where the key says 30. Had the second in between counted,
    // x would be 70.
    step(1, 0.1);
    EXPECT_NEAR(item("panel")->x(), 30, 1e-3);
}

TEST_F(AnimatorTest, WhatTheDataLacksIsLoggedAndNotWaitedFor)
{
    Animator &animator = loadAnimator(popup);
    const double before = clock.now();
    await(animator.playAndWait("Wobble"));
    animator.setTrigger("Jump");

    EXPECT_EQ(clock.now(), before);
    EXPECT_TRUE(hasLogged("no state \"Wobble\""));
    EXPECT_TRUE(hasLogged("no trigger \"Jump\""));
    EXPECT_EQ(animator.state().name, "Gone");
}

TEST_F(AnimatorTest, AGraphBlendsItsClipsAndTellsTheNeighbours)
{
    Animator &animator = loadAnimator(R"(
        graph: ({ start: "Rest", fade: 0.4, states: {
            Rest: { on: { Next: "Away" }, behaviours: { AutoTrigger: { timeToTrigger: 0.95, triggerName: "Next" } } },
            Away: { behaviours: { EnterTransitionCompletedEvent: {} } } } })
        Clip { name: "Rest"; Track { property: "x"; to: 0 } }
        Clip { name: "Away"; length: 1; events: [[0.1, "play_se", "bark"]]; Track { property: "x"; to: 100 } })");
    const Listener *listener = world().add<Listener>(item("panel"));

    // The timer passes 0.95 at the tenth step. Two more steps make 0.2 of the 0.4 s fade, so x is
    // half of 100.
    step(12, 0.1);
    EXPECT_TRUE(animator.isInTransition());
    EXPECT_NEAR(item("panel")->x(), 50, 1e-3);
    advance(2);
    // The event at 0.1 s falls within the fade, so "bark" comes before the arrival in Away.
    EXPECT_EQ(listener->heard, QStringList({"bark", "Away"}));
}

#include "animator_test.moc"
