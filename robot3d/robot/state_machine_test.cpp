/*
 * Checks the order of calls in the state machine, what the history keeps and how the weighted draw
 * falls. The states write each call into a shared script and may ask for further changes from
 * inside it, so one joined string shows both what was called and what had to wait.
 */
#include "engine/testing/scene_fixture.h"
#include "robot3d/robot/history.h"
#include "robot3d/robot/random_lot_box.h"
#include "robot3d/robot/state_machine.h"

using namespace quor_06_play;

namespace {

enum class Key { Z, S, A, B, Missing };

struct Script {
    QStringList calls;
    // What a call goes on to ask for, once.
    QHash<QString, QList<Key>> asks;
};

struct State : BaseState<State, Key, Script, int> {
    explicit State(Key key) : key(key) {}

    void OnEnter() override { note("+"); }
    void OnUpdate() override { note("~"); }
    void OnExit() override { note("-"); }

    void note(const char *what)
    {
        const QString call = enumName(key) + what;
        Context->calls << call;
        // Taking the entry out makes a call ask only once; otherwise states entered again could
        // ask without end.
        const QList<Key> asked = Context->asks.take(call);
        for (Key next : asked)
            StateMachine->Transit(next, std::make_shared<int>(int(next)));
        // Its place in the list tells whether the changes were done before Transit() came back or
        // were left waiting.
        if (!asked.isEmpty())
            Context->calls << "returns";
    }

    Key key;
};

using Machine = StateMachine<State, Key, Script, int>;

Machine::States statesFor(std::initializer_list<Key> keys)
{
    Machine::States states;
    for (Key key : keys)
        states[key] = std::make_unique<State>(key);
    return states;
}

} // namespace

using Blocks = SceneTest;

TEST_F(Blocks, ChangesAskedForInsideAChangeWaitTheirTurn)
{
    // In the first row A and B wait until S+ has returned, and the last change leaves B and enters
    // it again. In the last row S is left but nothing is entered, so the change to B has no OnExit
    // before it.
    const std::tuple<QString, QList<Key>, QString> cases[]{
        {"S+", {Key::A, Key::B}, "S+ returns S- A+ A- B+ B~ B- B+"},
        {"S-", {Key::A}, "S+ S~ S- returns B+ B- A+"},
        {"S~", {Key::A}, "S+ S~ S- A+ returns A- B+"},
        {"S~", {Key::Missing}, "S+ S~ S- returns B+"},
    };
    for (const auto &[call, asked, expected] : cases) {
        Script script{{}, {{call, asked}}};
        Machine machine(statesFor({Key::S, Key::A, Key::B}), &script);
        // The zero key Z has no state here, so this first update must add no call.
        machine.Update();
        machine.Transit(Key::S);
        machine.Update();
        machine.Transit(Key::B);
        EXPECT_EQ(script.calls.join(' '), expected);
        // States pass an argument and the calls above do not. Only when S- asks for A is a state's
        // change the last one done.
        EXPECT_EQ(bool(machine.TransitionArg), call == "S-");
    }
    EXPECT_TRUE(hasLogged("State not found: Missing"));
}

TEST_F(Blocks, TheStateUnderTheZeroKeyIsCurrentWithoutHavingBeenEntered)
{
    Script script;
    Machine machine(statesFor({Key::Z}), &script);
    machine.Update();
    machine.Transit(Key::Z);
    EXPECT_EQ(script.calls.join(' '), "Z~ Z- Z+");
}

TEST_F(Blocks, AHistoryKeepsTheNewest)
{
    History<int> history(8);
    for (int value = 1; value <= 10; ++value)
        history.Add(value);
    EXPECT_EQ(history.Count(), 8);
    EXPECT_EQ(history.GetNthLatest(0), 10);
    // Of ten values 1 and 2 have fallen out, so the oldest of the eight left is 3.
    EXPECT_EQ(history.GetNthLatest(7), 3);
    history.GetNthLatest(8);
    EXPECT_TRUE(hasLogged("History out of range"));
    history.Clear();
    history.Add(11);
    EXPECT_EQ(history.Count(), 1);
    EXPECT_EQ(history.GetNthLatest(0), 11);
}

TEST_F(Blocks, ALotFallsByWeight)
{
    // The rows cover both sides of a boundary, a chance of 1, a weight of 0 that is passed over
    // and weights that are all 0.
    const std::tuple<float, float, double, char> cases[]{
        {1, 3, 0.24, 'a'}, {1, 3, 0.25, 'b'}, {1, 3, 1, 'a'}, {0, 2, 0, 'b'}, {0, 0, 0.5, 'a'}};
    for (const auto &[first, second, chance, expected] : cases) {
        Chance::script({chance});
        EXPECT_EQ(RandomLotBox<char>({{first, 'a'}, {second, 'b'}}).Lot(), expected)
            << first << ':' << second << " at " << chance;
    }
    RandomLotBox<char>({}).Lot();
    EXPECT_TRUE(hasLogged("No candidates"));
}
