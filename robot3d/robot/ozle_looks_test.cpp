/*
 * Checks how a robot looks: body and eye colours, the eyes' own animation layer, accessories worn
 * in groups, and which group is drawn to be shown. The tests load a room, act on the robot's
 * components and read the result back from materials, animator states, scene nodes or the log.
 * Empty nodes stand in for accessories, so grouping can be tested without models, and scripted
 * chances let the odds be checked right at their boundaries.
 */
#include "core/analytics/action_log_controller.h"
#include "engine/animation/animator.h"
#include "engine/support/chance.h"
#include "robot3d/robot/ozle_appearance.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_color_config.h"
#include "robot3d/robot/ozle_eye.h"
#include "robot3d/testing/robot_fixture.h"

using namespace quor_06_play;
using Group = OZLEAttachment::AccGroup;

namespace {

class Looks : public RobotTest {
protected:
    QColor colorOf(const QString &robot, const QString &part)
    {
        return OZLEAppearance::materialOf(object(robot), part).color();
    }

    // The returned pointer turns null when the node is destroyed, which lets a test see a removal.
    // The 2 cm offset shows whether attaching keeps the local position.
    QPointer<QObject> wear(const QString &nodeName, Group group)
    {
        QObject *thing = world().spawn("EmptyNode");
        Transform3D::of(thing)->setLocalPosition({0, 0.02f, 0});
        robot<OZLEAttachment>().AttachAccessory(nodeName, thing, group);
        return thing;
    }

    // The clock stands on 20 May 2026.
    const QString birthday = "2023-05-20T12:00:00Z";
    const QString otherDay = "2023-08-01T12:00:00Z";
};

} // namespace

TEST_F(Looks, TwoRobotsKeepTheirOwnColours)
{
    loadRoom("x: 11", "OzleRobot { objectName: 'Friend'; x: -11 }");
    const QColor white = colorOf("Mivo", "ozle_body");
    const QColor defaultEyes = colorOf("Mivo", "ozle_eye_L");
    component<OZLEAppearance>("Friend").InitModelMaterial("BLACK");
    component<OZLEAppearance>("Friend").SetEyeColor("blue");
    // Mivo is asked for green eyes, then for a lower-case body colour and an unknown eye colour.
    // In the end it must look as it did at the start, while Friend keeps what it was given.
    robot<OZLEAppearance>().SetEyeColor("green");
    robot<OZLEAppearance>().InitModelMaterial("black");
    robot<OZLEAppearance>().SetEyeColor("unknown");
    lookFrom(-10, 0.9f);
    step();
    shot("two_robots");

    EXPECT_EQ(colorOf("Mivo", "ozle_body"), white);
    EXPECT_EQ(colorOf("Mivo", "ozle_eye_R"), defaultEyes);
    EXPECT_NE(colorOf("Friend", "ozle_body"), white);
    EXPECT_NE(colorOf("Friend", "ozle_eye_R"), defaultEyes);
    EXPECT_FALSE(hasLogged("[SetEyeColor] unknown"));
}

TEST_F(Looks, AnotherCollarTakesThePlaceOfItsOwn)
{
    loadRoom();
    const auto hasOwnCollar = [this] { return object("Mivo")->property("hasOwnCollar").toBool(); };
    wear("headgear_Point001", Group::Fashion);
    // A collar worn in a group that is not on show leaves the robot's own collar on. The own one
    // gives way when the group is displayed and comes back once the other is removed.
    wear("neck_Point001", Group::Fashion);
    EXPECT_TRUE(hasOwnCollar());
    robot<OZLEAttachment>().DispAccessoryByGroup(Group::Fashion);
    EXPECT_FALSE(hasOwnCollar());
    robot<OZLEAttachment>().RemoveAccessory("neck_Point001");
    EXPECT_TRUE(hasOwnCollar());
}

TEST_F(Looks, ListsLeaveOutSpecialColoursAndIconsFallBackToTheDefault)
{
    EXPECT_EQ(OZLEAppearance::GetBodyColors().join(' '), "WHITE BROWN BLACK GRAY");
    const auto &icons = shared<OZLEIconConfig>();
    const OZLEIconData *icon = nullptr;
    EXPECT_TRUE(icons.TryGetIconData("GOLD", icon));
    // A failed lookup still points icon at an entry, the WHITE one, which the next lines read.
    EXPECT_FALSE(icons.TryGetIconData("", icon));
    EXPECT_EQ(icon->bodyColorName, "WHITE");
    EXPECT_TRUE(icons.IsDefaultIcon(icon->iconSprite));
    EXPECT_FALSE(icons.IsDefaultIcon("file:///cache/friend.png"));
}

TEST_F(Looks, EyesPlayOnTheirOwnLayerAndShowACellOfTheirGrid)
{
    loadRoom("eye.gridX: 4; eye.gridY: 2; eye.names: ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h']");
    robot<OZLEEye>().PlayEye("eye_idle_joy");
    EXPECT_EQ(robot<Animator>().state(1).name, "eye_idle_joy");
    robot<OZLEEye>().PlayAutoBlink();
    EXPECT_EQ(robot<Animator>().state(1).name, "eye_auto_blink");

    // In a grid four wide and two high, "f" has index 5: column 1, row 1. The column gives an
    // offset of 1 / 4 = 0.25 and the lower row gives 0. The unknown "z" is logged and leaves that
    // cell showing.
    robot<OZLEEye>().SetEye("f");
    robot<OZLEEye>().SetEye("z");
    EXPECT_TRUE(hasLogged("Not found eye: z"));
    EXPECT_EQ(OZLEAppearance::materialOf(object("Mivo"), "ozle_eye_R").textureOffset("_MainTex"), QVector2D(0.25f, 0));
}

TEST_F(Looks, OneGroupIsShownAtATime)
{
    loadRoom();
    auto &attachment = robot<OZLEAttachment>();
    // Chosen before anything is worn, the group also decides about what is attached later: the hat
    // shows at once and the wreath is hidden.
    attachment.DispAccessoryByGroup(Group::Fashion);
    const auto hat = wear("headgear_Point001", Group::Fashion);
    const auto bell = wear("neck_Point001", Group::Fashion);
    const auto wreath = wear("nose_Point001", Group::Seasonality);
    const auto stray = wear("ear", Group::Seasonality);
    EXPECT_TRUE(SceneObject::isActive(hat) && !SceneObject::isActive(wreath) && !world().find("policecap"));
    EXPECT_TRUE(isNear(Transform3D::of(hat)->position(), transform("headgear_Point001").transformPoint({0, 0.02f, 0})));
    EXPECT_TRUE(hasLogged("Invalid ItemAttachNodeName: ear"));
    EXPECT_EQ(SceneTree::parent(wear("neck_Point001", Group::None)), world().sceneRoot());

    attachment.DispAccessoryByGroup(Group::Seasonality);
    EXPECT_TRUE(!SceneObject::isActive(hat) && SceneObject::isActive(wreath) && SceneObject::isActive(stray));

    attachment.RemoveAccessory("neck_Point001");
    attachment.RemoveAccessoryByGroup(Group::Seasonality);
    // Removed nodes are looked for after a frame has passed. The hat is hidden by now but still
    // exists, and stray goes with its group although its node name was refused.
    step();
    EXPECT_TRUE(hat && !bell && !wreath && !stray);
}

TEST_F(Looks, EachModeHasItsAccessory)
{
    loadRoom();
    // The first and last rows share a mode, so patrolling must win over it. The collar worn below
    // must lose to the mode's accessory in each row.
    const std::tuple<RobotInfo, Group, QString> cases[]{
        {{.deviceShadowMode = "DEVELOPMENT", .patrolling = true}, Group::Patrol, "policecap"},
        {{.deviceShadowMode = "BROVAN_HOME_SECURITY"}, Group::Brovan, "policecap"},
        {{.deviceShadowMode = "ZURA"}, Group::Prim, "lead"},
        {{.deviceShadowMode = "DEVELOPMENT"}, Group::Develop, "parabola"},
    };
    wear("neck_Point001", Group::Fashion);
    for (const auto &[info, group, accessory] : cases) {
        selectRobot(info);
        EXPECT_EQ(robot<OZLEAttachment>().DispAccessoryRandom(), group);
        EXPECT_TRUE(world().find(accessory));
        lookFrom(accessory == "lead" ? 75 : 35);
        shot("mode_" + accessory);
    }
}

TEST_F(Looks, TheDrawGoesByModeBirthdayAndWhatThereIsToWear)
{
    struct Case {
        QString mode, born;
        QList<Group> owned;
        // The group below the boundary, and from it on.
        Group low;
        double boundary;
        Group high;
    };
    // With both groups owned, the boundary is 0.5 on an ordinary day but 0.25 on a birthday, so
    // Seasonality then comes three times in four.
    const Case cases[]{
        {"NORMAL", birthday, {}, Group::None, 0.5, Group::None},
        {"NORMAL", birthday, {Group::Fashion}, Group::Fashion, 0.5, Group::Fashion},
        {"NORMAL", otherDay, {Group::Seasonality}, Group::Seasonality, 0.5, Group::Seasonality},
        {"NORMAL", otherDay, {Group::Fashion, Group::Seasonality}, Group::Fashion, 0.5, Group::Seasonality},
        {"NORMAL", birthday, {Group::Fashion, Group::Seasonality}, Group::Fashion, 0.25, Group::Seasonality},
        {"ZURA", otherDay, {Group::Fashion, Group::Seasonality}, Group::Prim, 0.5, Group::Prim},
        {"ZURA", birthday, {}, Group::Prim, 0.5, Group::Seasonality},
    };
    for (const Case &test : cases) {
        // The log controller is one shared instance, so each case logs a screen of its own, named
        // by its index in the table. Its first draw is then a first showing.
        const QString screen = QString::number(&test - cases);
        SCOPED_TRACE(qPrintable(screen));
        loadRoom();
        ActionLogController::Instance().LogScreenView(screen);
        selectRobot({.birthDay = test.born, .deviceShadowMode = test.mode});
        for (Group group : test.owned)
            wear("neck_Point001", group);
        const auto draw = [this](double chance) {
            Chance::script({chance});
            return robot<OZLEAttachment>().DispAccessoryRandom();
        };
        // A screen's first showing of a birthday is left to no chance.
        EXPECT_EQ(draw(0), test.born == birthday ? test.high : test.low);
        // The first draw has used up the birthday's sure showing, so chance decides from here: for
        // a boundary of 0.25, 0.24 gives Fashion and 0.25 gives Seasonality.
        EXPECT_EQ(draw(test.boundary - 0.01), test.low);
        EXPECT_EQ(draw(test.boundary), test.high);
    }
}
