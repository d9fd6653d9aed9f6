/*
 * Tests the arithmetic of a flick by itself, then the taking, throwing and playing in the running
 * room. The Toys fixture enters the room, acts on it by taps, keys, drags or throwToy, and lets
 * time pass with advance, step or waitFor before it looks at the components. Thrown copies are
 * found by name, the kind with a number from 0, such as Dice1. The end of a play is often
 * recognised by the toy buttons being enabled again.
 */
#include "engine3d/ways/nav_surface.h"
#include "playroom/scene/testing/play_room_fixture.h"
#include "playroom/toys/item_shoot.h"
#include "playroom/toys/toy_kinds.h"

namespace {

TEST(Flick, BecomesSpeedAndDrift)
{
    // On a screen 2880 high.
    const std::tuple<QPointF, float, float> throws[] = {
        {{100, 800}, 2, 0.25f}, {{0, 20}, 1.5f, 0}, {{0, 9000}, 3.5f, 0}, {{-3000, 800}, 2, -0.4f}};
    // The expected values show that this screen halves a flick. 800 counts as 400 and gives 400 *
    // 0.005 = 2, and 100 aside gives 0.25. 20 counts as 10, just enough, and is raised to 1.5,
    // while 9000 is cut to 3.5. -3000 aside is held to a fifth of 2, so -0.4.
    for (const auto &[flick, forward, right] : throws) {
        const auto thrown = ItemShootGesture::throwOf(flick, 2880).value();
        EXPECT_FLOAT_EQ(thrown.forward, forward);
        EXPECT_FLOAT_EQ(thrown.right, right);
    }
    // 18 counts as 9, just under the least of 10, however far it goes sideways; the other flick
    // goes down.
    for (const QPointF flick : {QPointF(900, 18), QPointF(0, -800)})
        EXPECT_FALSE(ItemShootGesture::throwOf(flick, 2880));
}

class Toys : public PlayRoomTest {
public:
    using Mode = OZLEAnimationMode;

    Toys() { enter(); }

    static ItemShootButtonManager &buttons() { return *world().findByType<ItemShootButtonManager>(); }
    static QString clip() { return SceneTree::get<Animator>(robot().object())->state().name; }
    // Searches from the root, so a toy that is held before the camera counts as well.
    static QStringList toysInRoom()
    {
        QStringList names;
        for (const auto *toy : SceneTree::all<Item::PlayableItem>(world().root()))
            names.append(toy->object()->objectName());
        return names;
    }

    // Throws the dice, lays them out in the open, and has the robot go for the stack.
    void beginStack()
    {
        throwToy("Dice");
        advance(0.2, tick);
        for (const auto &[name, x] : {std::pair{"Dice0", -0.3f}, {"Dice1", 0.3f}}) {
            // 0.025 is the height of a dice lying flat. The velocities are cleared below so that
            // both stay where they are put, 0.6 apart.
            Transform3D::of(object(name))->setPose({{x, 0.025f, 0.8f}, Space::euler(90, 20, 0)});
            component<RigidBody>(name).setVelocity({});
            component<RigidBody>(name).setAngularVelocity({});
        }
        // The connection's context object: when it goes at the end of this function, later idle
        // events no longer script the draws.
        QObject untilChosen;
        // The hub's wait is drawn before this; then come the interest that is spent, and the play.
        QObject::connect(EventBroker::Find(), &EventBroker::OnOzleBecomeIdle, &untilChosen, [] {
            // With two dice there are six modes, and 0.4 * 6 = 2.4 falls on the third,
            // Item_Dice_Hold_Stack.
            Chance::script({0.4, 0.4});
        });
        ASSERT_TRUE(waitFor(State::Item_Dice));
        ASSERT_TRUE(waitFor([] { return clip() == "MoveToOtherDice"; }));
    }
};

TEST_F(Toys, AToyIsTakenSwappedAimedAndPutAway)
{
    tap("ItemShootButton_Ball");
    tap("ItemShootButton_Dice"); // Too soon.
    // A slide takes 0.2, so after 0.3 the next tap is accepted.
    advance(0.3, tick);
    EXPECT_EQ(buttons().PreparingItem->ItemType, Item::PlayableItem::Ball);
    tap("ItemShootButton_Bone");
    // A swap is two slides, 0.4 together. One toy left shows that the ball was destroyed.
    advance(0.6, tick);
    EXPECT_EQ(toysInRoom().size(), 1);
    EXPECT_FALSE(robot().Gesture->isEnabled());

    const Pose before = robot().MainCamera->transform()->pose();
    // A level drag has no upward part, so it turns the camera but throws nothing.
    drag({300, 200}, {100, 200});
    EXPECT_GT(Space::angle(before.rotation, robot().MainCamera->transform()->rotation()), 10);
    EXPECT_TRUE(buttons().PreparingItem);

    // Tapping the kind that is held puts it away, which takes one slide.
    tap("ItemShootButton_Bone");
    advance(0.4, tick);
    EXPECT_TRUE(toysInRoom().isEmpty() && robot().Gesture->isEnabled());
    EXPECT_EQ(room().cameraManager->CurrentMode(), CameraMode::Focus);
}

TEST_F(Toys, AToyIsThrownByKeys)
{
    const QQuickItem *button = item("ThrowButton");
    EXPECT_FALSE(button->isVisible());
    item("ItemShootButton_Ball")->forceActiveFocus(Qt::TabFocusReason);
    press(Qt::Key_Return);
    advance(0.4, tick);
    // The limit turns a button that can't be reached by Tab into a failure instead of an endless
    // loop.
    for (int tabs = 0; tabs < 20 && !button->hasActiveFocus(); ++tabs)
        press(Qt::Key_Tab);
    tap("ThrowButton"); // A finger flicks.
    EXPECT_TRUE(buttons().PreparingItem);
    // The same button that ignored a tap throws on a key, and hides as the toy leaves.
    press(Qt::Key_Return);
    EXPECT_FALSE(buttons().PreparingItem || button->isVisible());
    EXPECT_TRUE(waitFor(State::Item_Ball));
    ASSERT_TRUE(waitFor([] { return *buttons().buttonsEnabled; }));
    // No Tab is pressed since the throw, so the focus must already be on a button that takes up a
    // toy.
    press(Qt::Key_Return);
    EXPECT_TRUE(waitFor([=] { return button->isVisible(); }, 1)) << "The next throw begins where he is";
}

TEST_F(Toys, TheRobotPlaysWithEachToyThatIsThrown)
{
    const std::tuple<QString, State, QStringList> throws[] = {{"Ball", State::Item_Ball, {"Ball0"}},
                                                              {"Bone", State::Item_Bone, {"Bone0"}},
                                                              {"Dice", State::Item_Dice, {"Dice0", "Dice1"}}};
    for (const auto &[name, state, inRoom] : throws) {
        SCOPED_TRACE(name.toStdString());
        // Back to one starting place, so that a round doesn't depend on where the last play ended.
        robot().transform()->setPosition({0.3f, 0, -0.3f});
        step(10);
        throwToy(name);
        EXPECT_FALSE(*buttons().buttonsEnabled);
        ASSERT_TRUE(waitFor(state));
        ASSERT_TRUE(waitFor([] { return clip().startsWith("Item_"); }));
        const Transform3D *toy = robot().Attachment->Item->transform();
        // A copy of the position, while `toy` goes on following the toy; the play must move it by
        // more than 0.04.
        const QVector3D lay = toy->position();
        EXPECT_TRUE(waitFor([&] { return toy->position().distanceToPoint(lay) > 0.04f; }, 5)) << clip();
        shot("play_with_" + name);
        ASSERT_TRUE(waitFor([] { return *buttons().buttonsEnabled; }));
        // Just the toys of this throw: those of the round before must be gone.
        EXPECT_EQ(toysInRoom(), inRoom);
    }
    EXPECT_EQ(counts().ball.count, 1);
    EXPECT_GE(counts().bone.count, 1);
}

TEST_F(Toys, TheRobotPlaysBesideTheFanAndNeitherInItNorBehindIt)
{
    const QVector3D fan = positionOf(object("Fan"));
    throwToy("Ball");
    robot().transform()->setPosition(fan - QVector3D(0.03f, 0, 0.27f));
    Transform3D::of(object("Ball0"))->setPosition(fan + QVector3D(0.18f, 0.05f, 0));
    // Without its speed from the throw, the ball stays beside the fan.
    component<RigidBody>("Ball0").setVelocity({});
    world().findByType<FocusModeCameraGestureController>()->baseAngle = {-20, 0}; // It is in the way of this view.
    ASSERT_TRUE(waitFor([] { return clip().contains("Item_Ball_"); }));
    // Passes when the wait runs out, that is, when the robot isn't hidden at any check.
    EXPECT_FALSE(waitFor([] { return !SceneObject::isShownSelf(robot().object()); }, 1));
    shot("play_beside_the_fan");
    ASSERT_TRUE(waitFor([] { return *buttons().buttonsEnabled; }));
    // The robot must end on walkable ground, or within 0.03 of it.
    EXPECT_TRUE(NavSurface::find()->mesh().nearestPoint(robot().transform()->position(), 0.03f));
}

TEST_F(Toys, OneDiceIsStackedOnTheOther)
{
    beginStack();
    shot("play_carrying_dice");
    const auto *carried = qobject_cast<Item::Dice *>(robot().Attachment->Item);
    // The hinge goes at the release, so this is the moment when the dice is let go above the
    // other.
    ASSERT_TRUE(waitFor([&] { return !carried->hasHinge(); }));
    carried->PhysicsBody()->setVelocity({0.5f, 0, 0}); // It may still swing.
    ASSERT_TRUE(waitThrough(State::Item_Dice));
    shot("play_stacked_dice");
    const QVector3D apart = positionOf(object("Dice0")) - positionOf(object("Dice1"));
    // One dice height between the middles. The sign is dropped, as either dice may be the carried
    // one.
    EXPECT_NEAR(std::abs(apart.y()), 0.05, 0.005);
    EXPECT_EQ(counts().bone.count, 1);
}

TEST_F(Toys, AStackThatIsGivenUpLetsGoOfTheDice)
{
    beginStack();
    const auto *carried = qobject_cast<Item::Dice *>(robot().Attachment->Item);
    ASSERT_TRUE(carried->hasHinge());
    // The dice that was to be stacked on is moved far away in the middle of the carrying.
    robot().Item->TargetItemNow()->transform()->setPosition({0, 0.03f, 5});
    ASSERT_TRUE(waitThrough(State::Item_Dice));
    advance(1, tick);
    EXPECT_FALSE(carried->hasHinge());
    // On a face the middle is at 0.025, on an edge at about 0.035, so both ways of lying on the
    // floor pass.
    EXPECT_LT(carried->transform()->position().y(), 0.04);
}

TEST_F(Toys, TheButtonsComeBackFromAToyThatCannotBePlayedWith)
{
    // In turn: a bone out of reach below the floor, a toy of no known kind, a ball that claims to
    // be a dice, and a ball whose animations are all locked.
    const std::pair<QString, std::function<void(Item::PlayableItem &)>> mishaps[] = {
        {"Bone",
         [](auto &toy) {
             toy.transform()->setPosition({0, -1, 5});
         }},
        {"Ball", [](auto &toy) { toy.ItemType = Item::PlayableItem::Unknown; }},
        {"Ball", [](auto &toy) { toy.ItemType = Item::PlayableItem::Dice; }},
        {"Ball",
         [](auto &) {
             // Relies on the ball modes standing together in the enum, from the first named here
             // to the last.
             for (int mode = int(Mode::Item_Ball_Kick); mode <= int(Mode::Item_Ball_SideKick_R); ++mode)
                 robot().Animation->LockAnimation(Mode(mode));
         }},
    };
    for (const auto &[name, mishap] : mishaps) {
        throwToy(name);
        step(2);
        mishap(component<Item::PlayableItem>(name + "0"));
        ASSERT_TRUE(waitFor([] { return *buttons().buttonsEnabled; }));
        // Enabled buttons aren't enough: the robot must also have forgotten the toy, or it could
        // go back to it.
        EXPECT_FALSE(robot().Item->IsTargetItemCandidateListExist());
    }
}

} // namespace
