/*
 * Serves what a robot has reported about itself and takes in what its owner wants of it. Status,
 * settings, network scan and brain are answered through reported, which adds the time of the
 * report and gives 404 when there is none. Wishes for settings and initialization are passed to
 * the robot object, while backup choices and shown popups are written directly to the stored data.
 * The two route functions at the end connect these handlers to their paths.
 */
#include "standin/cloud.h"
#include "standin/host/request_shape.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

// What the robot last reported of a record, or 404 while it never has.
Response reported(const Call &call, const QString &record, const QString &member, const QJsonValue &value)
{
    // The time alone decides whether the record counts as reported. Callers work out the value
    // beforehand, even when the answer turns out to be 404.
    const Data updatedAt = call.robot()["updatedAt"][record];
    if (!updatedAt.exists())
        return Response::failure(404);
    return Object{{"cdid", call.id("cdid")}, {"updatedAt", updatedAt.value()}, {member, value}};
}

Response readStatus(const Call &call)
{
    return reported(call, "status", "systemStatus", call.cloud.robot(call.id("cdid")).systemStatus());
}

Response readSetting(const Call &call)
{
    return reported(call, "setting", "systemSetting", call.robot()["setting"].value());
}

Response desireSetting(const Call &call)
{
    // The keys are the groups a body may contain, and the values describe the members of each
    // group.
    const QMap<QString, QString> groups{
        {"general", "name? namePronunciation? gender? volume?:object timezoneOffsetFromUTC? cognitiveLanguage?"},
        {"firmware", "autoUpdateEnabled?:bool"},
        {"camera", "shootEnabled?:bool autoShootEnabled?:bool shutterSoundEnabled?:bool"},
        {"eyes", "appId? skinId?"},
        {"sound", "appId? skinId?"},
        {"autoBootup", "bootupAfterRecharge?:bool"},
        {"regionalSetting", "timezone?"},
        {"cooperation", "enabled?:bool"},
        {"interactionSettings", "biteArbitraryObjectsEnabled?:bool"},
    };
    // The joining text goes between the keys and once more after the last, so keys a and b become
    // "a?:object b?:object".
    if (const auto wrong = difference(call.json, groups.keys().join("?:object ") + "?:object"))
        return Response::refusal("the body " + *wrong);
    // Unknown groups have been refused by now, so each lookup finds its description. The robot
    // gets nothing until every group has passed, so one bad group leaves all settings untouched.
    for (const QString &group : call.json.toObject().keys()) {
        if (const auto wrong = difference(call[group], groups[group]))
            return Response::refusal('"' + group + "\" " + *wrong);
    }
    call.cloud.robot(call.id("cdid")).desireSetting(call.json.toObject());
    return Object();
}

Response readScan(const Call &call)
{
    List networks;
    for (const Data &network : call.robot()["networks"].children()) {
        // The signal strength goes out as text, and of a stored psk only its existence is told.
        networks.append(Object{{"ssid", network["ssid"].text()},
                               {"rssi", QString::number(network["rssi"].integer())},
                               {"known", network["known"].flag()},
                               {"inactive", network["inactive"].flag()},
                               {"encryption", List{network["psk"].exists() ? "psk" : "none"}}});
    }
    return reported(call, "scan", "ssidScanResult", networks);
}

// While it films, the robot has something else before its eyes every ten seconds.
Object impressionsOf(const Call &call)
{
    const Data stream = call.robot()["stream"];
    const List impressions = call.data("impressions").list();
    // Besides a robot that isn't filming, this catches an empty list, by whose size the turn is
    // divided below.
    if (!stream.at("asked/brain").flag() || stream["isStopped"].flag() || impressions.isEmpty())
        return {};
    // After 47 seconds the turn is 4, which among 3 impressions picks index 1. A start time ahead
    // of the clock counts as 0, since a negative turn would give a negative index.
    const int turn = int(std::max(0.0, call.now() - stream["startedAt"].number()) / 10);
    return impressions[turn % impressions.size()].toObject();
}

Response readBrain(const Call &call)
{
    const Data brain = call.robot()["brain"];
    // The memory is JSON packed as text inside the reply. Impressions are merged last, so they
    // take the place of brain fields with the same name.
    return brain.exists() ? reported(call, "brain", "brain",
                                     Object{{"memory", toText(merged(brain.object(), impressionsOf(call)))}})
                          : Response::failure(404);
}

Handler listOf(const QString &member)
{
    // The name is captured by value because the handler is kept in the routes and runs long after
    // this function has returned.
    return [member](const Call &call) {
        return Object{{"cdid", call.id("cdid")}, {member, call.robot()[member].list()}};
    };
}

Response readBackup(const Call &call)
{
    // These answers hold until a backup record exists; its own fields then replace them.
    const Object untouched{{"cdid", call.id("cdid")}, {"enableBackupBioInfo", false}, {"canUpdateBackupBioInfo", true}};
    return merged(untouched, call.robot()["backup"].object());
}

Response writeBackup(const Call &call)
{
    constexpr double deletionSeconds = 30 * 24 * 3600;
    const Data robot = call.robot();
    const double disabledAt = robot.at("backup/lastDisabledAt").number();
    // This check and the next apply to switching off as well as on.
    if (robot.at("status/firmwareVersion").text().toDouble() < 5.5)
        return Response::failure(409, "ZRC-E040906", "The robot's firmware is too old.");
    if (robot.at("patrol/missions").find("state", "ONGOING"))
        return Response::failure(409, "ZRC-E040905", "The robot is patrolling.");
    // Only switching on has to wait, for 30 days or 2592000 seconds: after switching off at 1000
    // it is possible again from 2593000. A time of 0 means that it was never switched off.
    if (call["enableBackupBioInfo"].toBool() && disabledAt > 0 && call.now() < disabledAt + deletionSeconds)
        return Response::failure(409, "ZRC-E040904", "The backup is still being deleted.");

    // Merging keeps lastDisabledAt, on which the waiting time above depends.
    call.robot()["backup"].merge({{"enableBackupBioInfo", call["enableBackupBioInfo"]}, {"updatedAt", call.stamp()}});
    // Every request to switch off starts the waiting time anew, even when the backup was off
    // already.
    if (!call["enableBackupBioInfo"].toBool())
        call.robot().at("backup/lastDisabledAt").set(call.now());
    return readBackup(call);
}

Response listPopups(const Call &call)
{
    List popups;
    // Only popups that were shown have an entry, so the reply can state that for each of them. The
    // entry's value is the time.
    for (const Data &shown : call.robot()["shownPopups"].children()) {
        popups.append(Object{{"cdid", call.id("cdid")},
                             {"popupId", shown.key()},
                             {"hasPopupDisplayed", true},
                             {"updatedAt", shown.value()}});
    }
    return popups;
}

Response notePopup(const Call &call)
{
    // Filed by the popup's id, so showing it again renews the time and adds no second entry.
    call.robot()["shownPopups"][call["popupInfo"].toString()].set(call.stamp());
    return Object();
}

Response initialize(const Call &call)
{
    call.cloud.robot(call.id("cdid")).initialize();
    return Object();
}

Response readInitialization(const Call &call)
{
    return recordOr404(call.robot()["initialization"], {{"cdid", call.id("cdid")}});
}

} // namespace

Routes robotRoutes()
{
    // The settings route accepts any body at this point, because desireSetting does the checking
    // group by group.
    return {
        {"GET /robots/{cdid}/systemStatus", readStatus},
        {"GET /robots/{cdid}/systemSetting", readSetting},
        {"PUT /robots/{cdid}/systemSetting/desired", desireSetting, "", "*"},
        {"GET /robots/{cdid}/systemSetting/ssidScanResult", readScan},
        {"GET /robots/{cdid}/brain", readBrain},
        {"GET /robots/{cdid}/trophies", listOf("trophies")},
        {"GET /robots/{cdid}/healthAlerts", listOf("alerts"), "", "", Access::OwnerAndKey},
        {"GET /robots/{cdid}/messages", listOf("messages"), "cuid?"},
        {"GET /robots/{cdid}/backupBioInfo", readBackup},
        {"PUT /robots/{cdid}/backupBioInfo", writeBackup, "", "enableBackupBioInfo:bool"},
        {"GET /robots/{cdid}/popupHistories", listPopups},
        {"POST /robots/{cdid}/popupHistories", notePopup, "", "popupInfo"},
    };
}

Routes initializationRoutes()
{
    return {
        {"PUT /robots/{cdid}/initialize", initialize, "", "mode?"},
        {"GET /robots/{cdid}/initialize/status", readInitialization},
    };
}

} // namespace standin
