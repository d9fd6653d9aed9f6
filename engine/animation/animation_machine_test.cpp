/*
 * Checks the machine from outside: graphs are read from JSON, run() steps them at ten frames a
 * second, and the notices of one kind are joined into a string, so that a whole course of events
 * is compared at once. All tests but the first share the graph in dog, whose first layer fades
 * over 0.4 s and whose second softens play() over 0.2 s. The first advance() also reports the
 * start states, so several tests run a little before they act.
 */
#include "engine/animation/animation_machine.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <gtest/gtest.h>

namespace {

using Notice = AnimationMachine::Notice;

AnimationClipPtr makeClip(const QString &name, double length, bool loop, std::vector<AnimationEvent> events = {})
{
    auto clip = std::make_shared<AnimationClip>();
    clip->name = name;
    clip->length = length;
    clip->loop = loop;
    clip->events = std::move(events);
    return clip;
}

// Clips last a second; those named in small letters loop.
AnimationClipPtr clipNamed(const QString &name)
{
    if (name == "chew")
        return makeClip(name, 1, true, {{0, "open", {}}, {0.5, "bite", 7}});
    // "run" is shorter than "walk", so that a blend of the two has a length of its own to check.
    return makeClip(name, name == "run" ? 0.5 : 1, name.front().isLower());
}

// The machine can't be copied, so it is built right in the return value.
AnimationMachine machineOf(const char *json)
{
    return {AnimationGraph::fromJson(QJsonDocument::fromJson(json).object()), clipNamed};
}

// Steps at 10 frames a second, and returns the states (or events) of one kind of notice.
QString run(AnimationMachine &machine, double seconds, Notice::Kind kind = Notice::Entered)
{
    QStringList names;
    for (int frame = 0; frame < qRound(seconds * 10); ++frame) {
        for (const Notice &notice : machine.advance(0.1)) {
            if (notice.kind == kind)
                names.append(kind == Notice::Event ? notice.event.name : notice.state.name);
        }
    }
    return names.join(' ');
}

// The lone strings under "ignores" and "tags" also cover lists given as a single name. The fade of
// 0 on the way to "sleep" overrides the layer's 0.4.
constexpr const char *dog = R"({
    "parameters": { "Speed": 0, "Tired": false },
    "layers": [
        { "start": "idle", "fade": 0.4,
          "states": {
              "idle": { "on": { "Go": "moving", "Wave": "Wave", "Free": "Free" }, "ignores": "Stop" },
              "moving": { "blend": "Speed", "clips": { "walk": 0.2, "run": 0.8 }, "tags": "Busy" },
              "Wave": { "speed": 2, "next": "idle" },
              "Free": { "clip": "idle", "slot": "Spare" },
              "chew": { "tags": "Busy" },
              "sleep": {} },
          "transitions": [
              { "from": "#Busy", "to": "idle", "trigger": "Stop" },
              { "from": "*", "to": "sleep", "if": { "Tired": true }, "below": { "Speed": 0.1 }, "fade": 0 } ] },
        { "start": "blink", "soften": 0.2, "states": { "blink": {}, "wink": {} } } ] })";

} // namespace

TEST(AnimationMachine, TenTriggersOfOneFrameAreUsedUpOneAfterAnother)
{
    QJsonObject states{{"idle", QJsonObject{{"on", QJsonObject{{"Special1", "S1"}}}}}};
    QJsonArray transitions;
    for (int n = 1; n <= 10; ++n) {
        const QString name = QString("S%1").arg(n);
        // At the end of each state both "next" and the waiting trigger are open, so the expected
        // order also shows that triggers go first.
        states.insert(name, QJsonObject{{"next", "idle"}});
        if (n > 1) {
            transitions.append(QJsonObject{{"from", QString("S%1").arg(n - 1)},
                                           {"to", name},
                                           {"trigger", QString("Special%1").arg(n)},
                                           {"exitTime", 1}});
        }
    }
    const QJsonObject graph{{"start", "idle"}, {"fade", 0.2}, {"states", states}, {"transitions", transitions}};
    AnimationMachine machine(AnimationGraph::fromJson(graph), clipNamed);

    for (int n = 1; n <= 10; ++n)
        machine.setTrigger(QString("Special%1").arg(n));
    // Each state holds for its clip of 1 s, so S10 is entered in frame 91 of these 95. It then has
    // no trigger left to follow, and "next" leads back to idle.
    EXPECT_EQ(run(machine, 9.5), "idle S1 S2 S3 S4 S5 S6 S7 S8 S9 S10");
    EXPECT_EQ(run(machine, 5), "idle");

    // Special2 was used up in the first round, so this time S1 goes straight back.
    machine.setTrigger("Special1");
    EXPECT_EQ(run(machine, 5), "S1 idle");
}

// A trigger the current state has no use for waits: "Go" outlasts "Wave" and acts once idle is
// current again. Setting "Wave" twice queues it once.
TEST(AnimationMachine, TriggersActInTheOrderInWhichTheyWereSet)
{
    const struct {
        QStringList triggers;
        QString entered;
    } cases[] = {
        {{"Go", "Stop"}, "moving idle"},
        {{"Stop", "Go"}, "moving"}, // the idle state swallows "Stop"
        {{"Wave", "Go"}, "Wave idle moving"},
        {{"Wave", "Wave"}, "Wave idle"},
    };
    for (const auto &[triggers, entered] : cases) {
        auto machine = machineOf(dog);
        // Takes out the entries of idle and blink, which would otherwise stand first in the
        // result.
        run(machine, 0.1);
        for (const QString &trigger : triggers)
            machine.setTrigger(trigger);
        EXPECT_EQ(run(machine, 4), entered);
    }
}

TEST(AnimationMachine, TheOldStateIsCurrentUntilTheTransitionIsOver)
{
    auto machine = machineOf(dog);
    run(machine, 0.1);
    machine.setTrigger("Go");

    // Two of the four frames of the fade have passed, and the easing gives 0.5 at the halfway
    // point.
    EXPECT_EQ(run(machine, 0.2, Notice::EntryCompleted), "");
    EXPECT_TRUE(machine.isInTransition(0));
    EXPECT_EQ(machine.state(0).name, "idle");
    ASSERT_EQ(machine.samples(0).size(), 2u);
    EXPECT_NEAR(machine.samples(0)[1].weight, 0.5, 1e-6);

    // The fourth frame ends the fade, and the entry is completed in that same frame. The run of 3
    // s below shows that it isn't reported again.
    EXPECT_EQ(run(machine, 0.2, Notice::EntryCompleted), "moving");
    EXPECT_FALSE(machine.isInTransition(0));
    EXPECT_TRUE(machine.state(0).hasTag("Busy"));
    EXPECT_EQ(run(machine, 3, Notice::EntryCompleted), "");
}

TEST(AnimationMachine, AllConditionsOfATransitionMustHold)
{
    auto machine = machineOf(dog);
    machine.setParameter("Tired", true);
    machine.setParameter("Speed", 0.5);
    // Tired holds but 0.5 is not below 0.1, so only the start states are entered.
    EXPECT_EQ(run(machine, 1), "idle blink");
    machine.setParameter("Speed", 0);
    // Entered once in 3 s although its conditions go on holding, because "*" leaves out the
    // target.
    EXPECT_EQ(run(machine, 3), "sleep");
}

TEST(AnimationMachine, BlendedClipsKeepStep)
{
    auto machine = machineOf(dog);
    machine.setParameter("Speed", 0.65);
    machine.play("moving");
    run(machine, 0.5);

    // At 0.65 "run" weighs 0.75, so the blend lasts 0.25 * 1 + 0.75 * 0.5 = 0.625 s. Half a second
    // is 0.8 of that, which is 0.8 s into "walk" and 0.4 s into "run".
    const auto samples = machine.samples(0);
    ASSERT_EQ(samples.size(), 2u);
    EXPECT_NEAR(samples[1].weight, 0.75, 1e-6);
    EXPECT_NEAR(samples[0].time, 0.8, 1e-6); // of a blended length of 0.625 s
    EXPECT_NEAR(samples[1].time, 0.4, 1e-6);
    EXPECT_EQ(machine.currentClipName(0), "run");
}

TEST(AnimationMachine, TimeCountsOnThroughLoopsAndEventsComeOnceARound)
{
    auto machine = machineOf(dog);
    machine.play("chew");
    // "open" lies at 0, 1 and 2 and "bite" at 0.5 and 1.5; the one at 0 comes because the first
    // move includes its start.
    EXPECT_EQ(run(machine, 2.3, Notice::Event), "open bite open bite open");
    EXPECT_NEAR(machine.state(0).normalizedTime, 2.3, 1e-6);
    EXPECT_NEAR(machine.samples(0)[0].time, 0.3, 1e-6);

    // One long step from 2.3 to 4.3 must still report each round it crosses, with bites at 2.5 and
    // 3.5.
    const auto notices = machine.advance(2);
    EXPECT_EQ(std::count_if(notices.begin(), notices.end(), [](auto &n) { return n.event.argument == 7; }), 2);
}

TEST(AnimationMachine, PlayFindsTheLayerAndRestartsOnlyWhenGivenATime)
{
    auto machine = machineOf(dog);
    run(machine, 0.3);
    // The first layer has no such state, so the call reaches the second, where blink already plays
    // and keeps its time.
    machine.play("blink");
    EXPECT_NEAR(machine.state(1).normalizedTime, 0.3, 1e-6);

    machine.play("wink", 0.5);
    EXPECT_EQ(machine.state(0).name, "idle");
    EXPECT_EQ(machine.state(1).name, "wink");
    EXPECT_EQ(machine.samples(1).back().clip->name, "blink"); // still lingers
    // These two frames use up the 0.2 s of softening, so only wink is left, at 0.5 + 0.2 of its
    // clip.
    EXPECT_EQ(run(machine, 0.2, Notice::Exited), "blink");
    ASSERT_EQ(machine.samples(1).size(), 1u);
    EXPECT_NEAR(machine.samples(1)[0].time, 0.7, 1e-6);
}

TEST(AnimationMachine, PlayEndsARunningTransition)
{
    auto machine = machineOf(dog);
    machine.setTrigger("Go");
    run(machine, 0.2);
    // Idle is still the current state, so it goes on, and only the half-entered "moving" is left.
    // "Go" was used up when the transition began and doesn't start it again.
    machine.play("idle");
    EXPECT_EQ(run(machine, 1, Notice::Exited), "moving");
    EXPECT_EQ(machine.state(0).name, "idle");
}

TEST(AnimationMachine, AReplacedClipRestartsNothing)
{
    auto machine = machineOf(dog);
    run(machine, 0.3);
    const auto before = machine.samples(0);
    // Idle and Free name the same clip but have separate slots, so what idle shows must stay the
    // same, down to the clip object.
    machine.replaceClip("Spare", makeClip("Dance", 6, false));

    EXPECT_TRUE(machine.samples(0) == before);
    EXPECT_EQ(machine.clipLength("Dance"), 6);
    EXPECT_EQ(machine.clipLength("idle"), 1);
    EXPECT_EQ(machine.clipLength("missing"), 0);
    machine.setTrigger("Free");
    // One second is enough for the fade of 0.4 s to end and make Free the current state.
    run(machine, 1);
    EXPECT_EQ(machine.currentClipName(0), "Dance");
}
