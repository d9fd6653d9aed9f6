/*
 * Sends the device requests to the fixture's cloud and checks what arrives there. The messages are
 * compared as exact text, so the order of the keys, the form of the numbers and the spelling of
 * the paths are all pinned. The other tests follow a difficult name through both layers of JSON,
 * and a change of mode from the post through its execution to the shadow.
 */
#include "server/device/device_requests.h"
#include "server/device/remote_control_messages.h"
#include "server/testing/request_fixture.h"

namespace {

using Device = RequestTest;

TEST_F(Device, TheRobotUnderstandsEveryMessage)
{
    using Setup = quorAPIRequest_DevicesMessageUserSetup;
    using Execute = quorAPIRequest_DevicesMessagePatrolExecute;
    using Motion = quorAPIRequest_DevicesMessagePatrolRequestMotion;
    using Move = quorAPIRequest_DevicesMessagePatrolRequestMove;
    // Wraps the parameters the way PatrolNodeMessage does. Both places are filled by a single
    // arg() call, so a percent sign in the parameters would not be taken for another place.
    const auto node = [](const QString &name, const QString &params) {
        return QString(R"(/zr/system/patrol_on_demand/request {"node_name":"%1","params":{%2}})").arg(name, params);
    };
    // The expected text is the path, a space and the attributes. The first entry ends with the
    // space because the plain request sends its empty text unchanged, while
    // quorAPIRequest_DevicesMessageBrainMemoryStart sends {} with the same path. The long
    // fractions are 0.3 in single precision, widened to double, and a whole double keeps its
    // decimal: -2 is written as -2.0.
    const std::pair<AnyRequest, QString> messages[] = {
        {QuorAPIRequest_PostDeviceMessage(cdid, "", "/zr/brain/memory/start"), "/zr/brain/memory/start "},
        {quorAPIRequest_DeleteSsid(cdid, "Attic"), R"(/zr/system/wireless/remove {"ssid":"Attic"})"},
        {quorAPIRequest_DevicesMessageApplicationPackageNominated(cdid, "a", "b"),
         R"(/zr/application/package/nominated {"appId":"a","behaviorId":"b"})"},
        {quorAPIRequest_DevicesMessageBrainMemoryStart(cdid), "/zr/brain/memory/start {}"},
        {quorAPIRequest_DevicesMessageBrainPersonStart(cdid, 60), R"(/zr/brain/person/start {"timeout":60})"},
        {quorAPIRequest_DevicesMessageBrainPersonStop(cdid), "/zr/brain/person/stop {}"},
        {quorAPIRequest_DevicesMessageFaceRegistration(cdid, "n", "p", ""),
         R"(/zr/system/setting/face_registration {"name":"n","pronunciation":"p"})"},
        {quorAPIRequest_DevicesMessageUpdateFaceRegistration(cdid, "n", "p", "01/02"),
         R"(/zr/system/setting/update_face_registration {"name":"n","pronunciation":"p","dateOfBirth":"01/02"})"},
        {quorAPIRequest_DevicesMessageNorvalePutFeed(cdid), R"(/zr/brain/norvale/action {"trigger":"put_feed"})"},
        {quorAPIRequest_DevicesMessageInfoOutdated(cdid), "/zr/system/information/outdated {}"},
        {quorAPIRequest_DevicesMessageMapCreate(cdid), "/zr/system/setting/map_create {}"},
        {quorAPIRequest_DevicesMessageMapLock(cdid), R"(/zr/system/setting/map_lock {"action":"maplock"})"},
        {quorAPIRequest_DevicesMessageMapUnlock(cdid), R"(/zr/system/setting/map_lock {"action":"mapunlock"})"},
        {quorAPIRequest_DevicesMessageMapStart(cdid, 600), R"(/zr/brain/map/start {"timeout":600})"},
        {quorAPIRequest_DevicesMessageMapReset(cdid), "/zr/brain/map/reset_map_mission {}"},
        {quorAPIRequest_DevicesMessagePrepareRotate(cdid), "/zr/brain/map/prepare_rotate {}"},
        {quorAPIRequest_DevicesMessageMissionCancel(cdid, "m"), R"(/zr/system/mission/cancel {"mission_id":"m"})"},
        {quorAPIRequest_DevicesMessageRefreshRobotEncounter(cdid),
         R"(/zr/brain/device_understanding/request {"action":"refresh_robot_encounter"})"},
        {Setup(cdid, Setup::COMPLETE), R"(/zr/system/setting/usersetup {"status":"complete"})"},
        {Execute::Stop(cdid), R"(/zr/system/patrol_on_demand/execute {"action":"stop","timeout":-1})"},
        {quorAPIRequest_DevicesMessageMoveToMarker(cdid, "m", 1.5, -2),
         node("Explore", R"("duration":600,"map_id":"m","mode":"head_for","dest_x":1.5,"dest_y":-2.0)")},
        {Motion::Bark(cdid),
         node("PlayCategoryMotion",
              R"("category":"bark","mode":"SPACE_UP","loop_count":2,"interrupt_motion":0,"ignore_stop_motion":0)")},
        {Move::MoveBack(cdid),
         node("MoveForward", R"("walk_speed":2,"walk_distance":-0.30000001192092896,"obst_type":"cliff")")},
        {Move::MoveLeft(cdid), node("MoveSideways", R"("walk_speed":2,"walk_distance":0.30000001192092896)")},
        {quorAPIRequest_DevicesMessagePatrolRequestMoveHead::MoveHeadRight(cdid),
         node("MoveHead", R"("azimuth":-60,"elevation":10,"velocity":80)")},
        {quorAPIRequest_DevicesMessagePatrolRequestTurn::TurnRight(cdid),
         node("TurnAround", R"("turn_speed":2,"turn_angle":-30)")},
        {quorAPIRequest_DevicesMessageInitialize(cdid), "/zr/system/setting/initialization {}"},
    };
    for (const auto &[request, expected] : messages) {
        EXPECT_TRUE(exchange(request)->IsSuccess()) << expected;
        // All messages go to the same address, so only the last request there belongs to this
        // round of the loop.
        const QJsonValue body = cloud.requests("POST /devices/v2/devices/mivo-1/message$").last().json;
        EXPECT_EQ(body["msg"].toString() + ' ' + body["attr"].toString(), expected);
    }
    // The name of the owner's network was sent above, but must not turn up in the log.
    EXPECT_FALSE(hasLogged("Attic"));
    // 7 lies outside the list of status texts, where value() gives a null string. It is written as
    // null, and the message is still built.
    EXPECT_EQ(Setup(cdid, Setup::BT(7)).BodyString(),
              R"({"attr":"{\"status\":null}","msg":"/zr/system/setting/usersetup"})");
}

// The attributes are JSON text inside a JSON body, so a name is escaped twice on its way and has
// to be unescaped twice.
TEST_F(Device, ANameSurvivesBeingWrittenTwice)
{
    // Has quotes, characters beyond ASCII and a backslash at the end, which would swallow the
    // closing quote if either layer left it unescaped.
    const QString name = "はな \"花\" \\";
    exchange(quorAPIRequest_DevicesMessageFaceRegistration(cdid, name, "はな", ""));
    const QJsonValue body = cloud.requests().last().json;
    // The body has been parsed once already; this parses the inner text, after which the name must
    // be the same again.
    EXPECT_EQ(QJsonDocument::fromJson(body["attr"].toString().toUtf8())["name"].toString(), name);
}

TEST_F(Device, ChangesTheModeAndReadsItBack)
{
    using Shadow = quorAPIRequest_DeviceShadowState;
    using Execute = quorAPIRequest_PostDeviceCapabilitiesExecute;
    // The answer to the post names only the execution. Whether the mode has changed is not known
    // yet.
    const auto started = exchange(Execute(cdid).SetMode(Shadow::MODE_QUIET))->read<Execute::ResponseBody>();
    ASSERT_TRUE(started);
    // Time has to pass between the post and the question, as an execution that is still running
    // would not count as succeeded.
    advance(2);

    const auto execution = exchange(quorAPIRequest_GetExecutions(started->executionId))->read<CapabilityExecution>();
    EXPECT_TRUE(execution && execution->IsSucceeded());
    const auto shadow = exchange(Shadow(cdid))->read<Shadow::ResponseBody>();
    ASSERT_TRUE(shadow);
    // Compares with the text itself, so that a changed constant is noticed. value() throws if a
    // part is absent, which fails the test instead of reading an empty optional.
    EXPECT_EQ(shadow->state.value().custom.value().mode, "ZURA");
}

} // namespace
