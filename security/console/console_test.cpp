#include "engine/testing/fake_video_player.h"
#include "security/console/console_preview.h"
#include "security/console/pads/console_pads.h"
#include "security/console/remote_console.h"
#include "security/testing/security_fixture.h"

namespace {

class Console : public SecurityTest {
protected:
    Console()
    {
        Prefs::SetBool("EmergencyMessageOnce", true);
        emptyScreens(*this, {Screens::Patrol});
    }

    void drive(bool onMap = false)
    {
        Prefs::SetBool("EmergencyIsInitialMapMode", onMap);
        load("1065_hontai_emergency");
        awaitPicture();
    }
    void awaitPicture()
    {
        for (int waited = 0; waited < 60 && !screen().hasPicture; ++waited)
            step(1, 0.25);
        ASSERT_TRUE(screen().hasPicture);
        settle();
    }
    static quor_1065_hontai_emergency_SM &screen() { return *world().findByType<quor_1065_hontai_emergency_SM>(); }
    static FakeVideoPlayer &player() { return *FakeVideoPlayer::newest(); }
    QString lastOrder() { return cloud.requests("patrol_on_demand/request").last().json["attr"].toString(); }
    void expectRobotFree()
    {
        wait(2);
        EXPECT_TRUE(cloud.robot().data("stream/isStopped").flag());
        EXPECT_FALSE(patrol("isRemoteControlled").flag());
    }
};

TEST_F(Console, EachButtonSendsItsOrderAndTheSmallRobotShowsIt)
{
    const char *orders[] = {
        R"("MoveForward","params":{"walk_speed":2,"walk_distance":0.3)",
        R"("MoveForward","params":{"walk_speed":2,"walk_distance":-0.3)",
        R"("MoveSideways","params":{"walk_speed":2,"walk_distance":0.3)",
        R"("MoveSideways","params":{"walk_speed":2,"walk_distance":-0.3)",
        R"("turn_angle":30)",
        R"("turn_angle":-30)",
        R"("elevation":35)",
        R"("azimuth":60)",
        R"("azimuth":-60)",
        R"("bark")",
        R"("howling")",
        R"("saluteSitBark")",
        R"("whistle")",
    };
    drive();
    shot("console_buttons");
    const ConsolePreview &preview = *world().findByType<ConsolePreview>();
    for (int command = 0; command < int(std::size(orders)); ++command) {
        if (command >= ConsoleCommands::BehaviourBark)
            use("Actions");
        use(QString("Command%1").arg(command));
        EXPECT_TRUE(lastOrder().contains(orders[command])) << lastOrder();
        EXPECT_FALSE(preview.IsStand()) << command;
        if (command == ConsoleCommands::GoFront) {
            wait(2.5);
            EXPECT_TRUE(preview.IsStand());
            EXPECT_NEAR(preview.place->z(), -24, 0.01);
            EXPECT_NEAR(patrol("map/selfPosition/y").number(), 3.05, 0.01);
        }
        if (command == ConsoleCommands::BehaviourSaluteSit)
            shot("console_salute");
    }
    back();
    EXPECT_EQ(world().sceneName(), "1063_hontai_security");
    expectRobotFree();
}

TEST_F(Console, ATapOnTheMapSendsTheRobotThere)
{
    drive(true);
    tapMap(wall);
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_MAP_WALL));
    tapMap(freeFloor);
    EXPECT_TRUE(map().IsTherePointedSemantic(freeFloor));
    shot("console_map");
    world().setInBackground(true);
    world().setInBackground(false);
    expectRobotFree();
    EXPECT_TRUE(item("StartButton")->isVisible());
}

TEST_F(Console, ASlowLineIsOfferedALowerQualityOnce)
{
    drive();
    player().setStalled(true);
    wait(20);
    expectRobotFree();
    ASSERT_TRUE(accept(QUOR_STR_ERR_STREAMING_SEC_NETWORK_DOWN_SLOW));
    awaitPicture();
    EXPECT_EQ(cloud.requests("POST /stream").last().json["quality"], "low");
    EXPECT_TRUE(patrol("isRemoteControlled").flag());

    player().picturesASecond = 3;
    wait(20);
    EXPECT_TRUE(screen().isShowVideo);
    cloud.robot().data("streamState").set(QJsonObject{{"status", "stopped"}, {"reason", "attentionOff"}});
    emit player().failed(1);
    settle();
    expectRobotFree();
    EXPECT_TRUE(accept(QUOR_STR_ERR_STREAMING_SEC_SLEEP));
}

TEST_F(Console, APatrollingRobotIsLeftAlone)
{
    Prefs::DeleteKey("EmergencyMessageOnce");
    patrol("missions/0/state").set("ONGOING");
    open("1065_hontai_emergency");
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_HELP_INTRO));
    ASSERT_TRUE(accept(QUOR_STR_GUD_STREAMING_SEC_HELP_NOTICE_01_JP));
    ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
    EXPECT_EQ(world().sceneName(), "1063_hontai_security");
    EXPECT_EQ(sent("patrol_on_demand") + sent("/stream"), 0);
}

TEST_F(Console, ThePadsTellOrdersByDirection)
{
    open("ConsolePadGallery");
    shot("console_pads");
    const QPoint road = centreOf(item("RoadPad")), swipe = centreOf(item("SwipePad"));
    const std::tuple<QPoint, QPoint, const char *> strokes[] = {
        {road, {0, -20}, "MoveForward"},          {road, {0, -10}, nullptr},
        {road + QPoint(50, 50), {}, nullptr},     {road + QPoint(-60, 5), {}, "Side"},
        {swipe, {-40, -30}, "\"turn_angle\":30"}, {swipe, {5, 5}, nullptr},
    };
    for (const auto &[from, way, order] : strokes) {
        cloud.forgetRequests();
        drag(from, from + way);
        wait(1.25);
        ASSERT_EQ(sent("patrol_on_demand"), order ? 1 : 0) << way.y();
        EXPECT_TRUE(!order || lastOrder().contains(order));
    }
}

TEST_F(Console, ThePartnersLinkAsksWhichRobotAndChecksIt)
{
    emptyScreens(*this, {Screens::RemoteConsole});
    app().SetPatrolling({{Cloud::robotId, true}});
    open("1066_select_brovan");
    shot("console_pick");
    ASSERT_TRUE(accept("Mochi is patrolling"));
    EXPECT_NE(world().sceneName(), "1066_select_brovan");

    app().SetPatrolling({{Cloud::robotId, false}});
    open("1066_select_brovan");
    EXPECT_EQ(world().sceneName(), "1065_hontai_emergency");
}

} // namespace
