/*
 * Takes messages and wishes for one robot and lets it react after a delay. receive looks a message
 * up in a table, checks its attributes and starts its script; the desire methods do the same for
 * settings, mode, contents and extensions. Reactions pass through play, which runs steps one delay
 * apart and drops the rest once a step declines or the robot doesn't answer. The state lies in the
 * cloud's data, where report stamps the records that have changed.
 */
#include "standin/robot/scripted_robot.h"

#include "standin/cloud.h"
#include "standin/host/graphql_service.h"
#include "standin/host/request_shape.h"

namespace standin {

// One row of the table: where a message arrives, which attributes it has to carry and what it sets
// off.
struct ScriptedRobot::Message {
    QString path; // below "/zr"
    QString attributes = {};
    // None for a message that the robot takes without a visible reaction.
    std::function<void(const ScriptedRobot &, const Object &)> script = {};
};

const QList<ScriptedRobot::Message> &ScriptedRobot::messages()
{
    using Robot = ScriptedRobot;
    // Built at the first call and kept, so the iterator that receive holds stays valid.
    static const QList<Message> table{
        {"/system/information/outdated", "",
         [](const Robot &robot, const Object &) { robot.later([](const Robot &later) { later.report("status"); }); }},
        {"/system/setting/initialization", "", [](const Robot &robot, const Object &) { robot.initialize(); }},
        {"/system/setting/usersetup", "status:start|cancel|complete", &Robot::followSetUp},
        {"/system/wireless/scan", "", &Robot::scan},
        {"/system/wireless/connect", "ssid psk? enc:psk|none tp ip? nw? gw? dns1? dns2?", &Robot::connectTo},
        {"/system/wireless/startWPS", "startWPS:object", &Robot::startWps},
        {"/system/wireless/cancelWPS", "", &Robot::cancelWps},
        {"/system/wireless/remove", "ssid", &Robot::forget},
        {"/system/firmware/checkupdate", "", &Robot::checkForUpdate},
        {"/system/firmware/download", "", &Robot::download},
        {"/system/firmware/update", "", &Robot::update},
        {"/application/package/nominated", "appId behaviorId", &Robot::runBehavior},
        {"/brain/memory/start", "", &Robot::publishBrain},
        {"/brain/norvale/action", "trigger:put_feed", &Robot::goToDish},
        {"/brain/device_understanding/request", "action:refresh_robot_encounter", &Robot::reportEncounters},
        {"/brain/person/start", "timeout:int", &Robot::startMeeting},
        {"/brain/person/stop", "", &Robot::stopMeeting},
        {"/brain/map/start", "timeout:int", &Robot::uploadMap},
        {"/brain/map/reset_map_mission", "", &Robot::forgetMap},
        {"/brain/map/prepare_rotate", "", &Robot::prepareRotation},
        {"/system/setting/face_registration", "name pronunciation dateOfBirth?", &Robot::learnFace},
        {"/system/setting/update_face_registration", "name pronunciation dateOfBirth?"},
        {"/system/setting/map_create", "", &Robot::explore},
        {"/system/setting/map_lock", "action:maplock|mapunlock", &Robot::lockMap},
        {"/system/mission/cancel", "mission_id", &Robot::cancelMission},
        {"/system/patrol_on_demand/execute", "action:start|stop timeout:int", &Robot::switchRemoteMode},
        {"/system/patrol_on_demand/request", "node_name params:object", &Robot::followRemoteOrder},
    };
    return table;
}

// Copies share the same cloud through the pointer, so steps can capture the robot by value. The
// cloud has to outlive them.
ScriptedRobot::ScriptedRobot(Cloud &cloud, const QString &cdid)
    : m_cloud(&cloud), m_cdid(cdid), m_data(cloud.data("robots")[cdid])
{}

Object ScriptedRobot::systemStatus() const
{
    // Name and gender are kept with the settings, so a change there changes the status as well;
    // desireSetting reports both for that reason.
    return merged(data("status").object(),
                  {{"name", data("setting/general/name").value()}, {"gender", data("setting/general/gender").value()}});
}

Object ScriptedRobot::shadow() const
{
    const Object state{{"online", data("online").flag()}, {"custom", Object{{"mode", data("mode").text()}}}};
    return {{"deviceId", m_cdid},
            {"state", state},
            {"timestamp", qint64(data("updatedAt/shadow").number())},
            {"version", data("shadowVersion").integer()}};
}

// Returns what is wrong with the message, or nothing once it is accepted. Acceptance doesn't mean
// that the robot obeys: it may be offline, silent or stubborn when the step comes.
std::optional<QString> ScriptedRobot::receive(const QString &path, const QString &attributes) const
{
    const auto message = std::ranges::find(messages(), path, [](const Message &known) { return "/zr" + known.path; });
    if (message == messages().end())
        return "the robot knows no such \"msg\"";
    // No text at all counts as an empty object, so messages without attributes pass the same
    // check.
    const QJsonValue values = attributes.isEmpty() ? Object() : fromText(attributes.toUtf8());
    if (const auto wrong = difference(values, message->attributes))
        return "\"attr\" " + *wrong;
    if (message->script)
        message->script(*this, values.toObject());
    return std::nullopt;
}

void ScriptedRobot::desireSetting(const Object &desired) const
{
    // Makes a step out of a set of changes; an empty set reports the settings as they were.
    const auto take = [](const Object &changes) {
        return [changes](const ScriptedRobot &robot) {
            // Taken before the merge, to see whether the name or the gender changes with it.
            const Object statusBefore = robot.systemStatus();
            if (!robot.isStubborn())
                robot.data("setting").merge(changes);
            // A stubborn robot reports too, but with its old settings.
            robot.report("setting");
            if (robot.systemStatus() != statusBefore)
                robot.report("status");
            return true;
        };
    };
    // A hesitating robot first confirms the old settings and takes the new ones a step later.
    play(data("hesitates").flag() ? QList<Step>{take({}), take(desired)} : QList<Step>{take(desired)});
}

void ScriptedRobot::desireMode(const QString &mode, const Data &execution) const
{
    // Set before the delay. If the robot doesn't answer, the step is dropped and the execution
    // stays in progress.
    execution["status"].set("IN_PROGRESS");
    later([mode, execution](const ScriptedRobot &robot) {
        if (robot.isStubborn())
            return execution["status"].set("FAILED");
        robot.data("mode").set(mode);
        // Raised before the report, so a new mode comes with a new version.
        robot.data("shadowVersion").add(1);
        robot.report("shadow");
        execution.merge({{"status", "SUCCEEDED"}, {"result", Object{{"currentMode", robot.data("mode").text()}}}});
    });
}

void ScriptedRobot::desireContent(const QString &cmid, bool installed) const
{
    const Data content = data("contents")[cmid];
    // Replaces the whole record, so an error from an earlier attempt doesn't linger.
    const auto become = [content, cloud = m_cloud](const QString &status, const QString &error = {}) {
        content.set(Object{{"status", status}, {"error", error}, {"updatedAt", cloud->clock().stamp()}});
    };
    become(installed ? "INSTALLING" : "UNINSTALLING");
    later([=](const ScriptedRobot &robot) {
        const QString error = robot.data("installError").text();
        // "installError" makes an installation fail even for a willing robot. If it fails from
        // stubbornness alone, the error text is empty.
        if (installed && (robot.isStubborn() || !error.isEmpty()))
            become("ERROR_INSTALL", error);
        else if (installed)
            become("INSTALLED");
        else if (robot.isStubborn())
            become("ERROR_UNINSTALL");
        else
            content.remove();
    });
}

void ScriptedRobot::desireExtension(const QString &cmid, const Object &extension) const
{
    later([cmid, extension](const ScriptedRobot &robot) {
        const Data record = robot.data("extensions")[cmid];
        if (!robot.isStubborn())
            record["extension"].set(extension);
        // Renewed even if a stubborn robot has kept its old extension.
        record["updatedAt"].set(robot.m_cloud->clock().stamp());
    });
}

void ScriptedRobot::initialize() const
{
    // Returns true so that a step can end with it.
    const auto become = [](const ScriptedRobot &robot, const QString &status) {
        robot.data("initialization").set(Object{{"status", status}, {"updatedAt", robot.m_cloud->clock().stamp()}});
        return true;
    };
    const auto wipe = [become](const ScriptedRobot &robot) {
        // On failure nothing has been wiped yet.
        if (robot.isStubborn())
            return become(robot, "failure");
        for (const char *memory :
             {"brain", "contents", "extensions", "photos", "friends", "mobileData", "patrol", "dish"})
            robot.data(memory).remove();
        // One use is found and removed per turn, until none names this robot.
        while (const auto wornOrServed = robot.m_cloud->data("owner/uses").find("cdid", robot.m_cdid))
            wornOrServed->remove();
        // Merged over what is left: a record neither removed above nor named in "factoryState"
        // survives the reset.
        robot.data().merge(robot.m_cloud->data("factoryState").object());
        robot.report("setting");
        robot.report("status");
        return become(robot, "success");
    };
    // "processing" shows for one delay before the wipe begins.
    play({[become](const ScriptedRobot &robot) { return become(robot, "processing"); }, wipe});
}

// Runs the first step after one delay and queues the rest only if it returns true. With a delay of
// 2 seconds, three steps run at 2, 4 and 6. A false, or a robot that doesn't answer, drops the
// remaining steps for good; they aren't resumed when it comes back.
void ScriptedRobot::play(QList<Step> steps) const
{
    if (steps.isEmpty())
        return;
    m_cloud->clock().after(m_cloud->switches.robotDelay, [robot = *this, steps] {
        // Asked when the step is due, not when it is queued, so going offline in between counts.
        const bool answers = robot.data("online").flag() && robot.m_cloud->switches.robotTemper != Temper::Silent;
        if (answers && steps.first()(robot))
            robot.play(steps.mid(1));
    });
}

// A single step whose result doesn't matter, as nothing follows it.
void ScriptedRobot::later(std::function<void(const ScriptedRobot &)> action) const
{
    play({[action](const ScriptedRobot &robot) {
        action(robot);
        return true;
    }});
}

bool ScriptedRobot::isStubborn() const
{
    // A stubborn robot still answers and reports, so each script has to ask this itself before it
    // changes anything.
    return m_cloud->switches.robotTemper == Temper::Stubborn;
}

void ScriptedRobot::report(const QString &record) const
{
    // Stamps the record's time only; its content has to be changed beforehand.
    data("updatedAt")[record].set(m_cloud->clock().stamp());
}

void ScriptedRobot::reportStatus(const Object &changes) const
{
    // Empty changes are allowed and just renew the time.
    data("status").merge(changes);
    report("status");
}

void ScriptedRobot::publishBrain(const Object &) const
{
    later([](const ScriptedRobot &robot) {
        // "mind" is what the robot is doing, "brain" the copy of it that was last published.
        robot.data("brain").set(robot.data("mind").value());
        robot.report("brain");
    });
}

void ScriptedRobot::followSetUp(const Object &attributes) const
{
    // "start" and "cancel" are valid messages without any effect here.
    if (attributes["status"] != "complete")
        return;
    later([](const ScriptedRobot &robot) {
        const QString birthday = isoTime(robot.m_cloud->clock().now());
        // Worked out before the report sets the flag. A second "complete" therefore neither moves
        // the birthday nor looks around the home again.
        const bool isBorn = !robot.isStubborn() && !robot.data("status/userSetupCompleted").flag();
        robot.reportStatus(isBorn ? Object{{"userSetupCompleted", true}, {"dateOfBirth", birthday}} : Object());
        // Goes straight to the clock and not through play, so it happens even if the robot is
        // offline by then.
        if (isBorn)
            robot.m_cloud->clock().after(60, [robot] { robot.lookAroundNewHome(); });
    });
}

void ScriptedRobot::runBehavior(const Object &attributes) const
{
    later([attributes](const ScriptedRobot &robot) {
        // Changes only "mind"; "brain" follows with the first page of a book or when publishBrain
        // is asked for.
        robot.data("mind/behavior").merge({{"app_id", attributes["appId"]}, {"behavior_id", attributes["behaviorId"]}});
        robot.readAloud(attributes["appId"].toString(), attributes["behaviorId"].toString());
    });
}

void ScriptedRobot::reportEncounters(const Object &) const
{
    later([](const ScriptedRobot &robot) {
        // A robot met before gets a new time in place of the old one.
        for (const Data &nearby : robot.data("nearby").children())
            robot.data("encounters")[nearby.text()].set(robot.m_cloud->clock().now());
        robot.report("encounters");
        // The encounters are stored and reported by now; only the event to subscribers is left
        // out.
        if (robot.data("sendsNoEncounterEvent").flag())
            return;
        const Object encounter{{"robots", robot.data("nearby").list()}};
        publish(*robot.m_cloud, "subscribeToRefreshRobotEncounter", robot.m_cdid,
                {{"cdid", robot.m_cdid}, {"operation", "REPORT"}, {"encounter", encounter}});
    });
}

} // namespace standin
