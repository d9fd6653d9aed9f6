#include "engine/qr/qr_code.h"
#include "engine/support/config.h"
#include "standin/cloud.h"
#include "standin/services/cloud_pictures.h"
#include "standin/services/cloud_services.h"
#include "standin/services/friendships.h"
#include "standin/services/owner_items.h"

#include <QFile>
#include <QImage>

namespace standin {
namespace {

// The order has to match the values of Temper, because readSwitches uses the enum as an index here
// and setSwitches turns an index back into the enum. The body shape of PATCH /switches is joined
// from this list too.
const QStringList tempers{"obedient", "stubborn", "silent"};

// Also the answer of setSwitches and clearSwitches, so that a caller sees the state after the
// change.
Response readSwitches(const Call &call)
{
    const Switches &switches = call.cloud.switches;
    return Object{{"shopMaintenance", switches.shopMaintenance},
                  {"signInMaintenance", switches.signInMaintenance},
                  {"digFindsNothing", switches.digFindsNothing},
                  {"robotTemper", tempers[int(switches.robotTemper)]},
                  {"robotDelay", switches.robotDelay}};
}

// Members that the body leaves out change nothing. "status", "drop" and "delay" share one "match"
// and one "times", so a single call can set several of them for the same requests. With status 503
// and times 2, for example, fail gets the pattern, 503 and 2.
Response setSwitches(const Call &call)
{
    Switches &switches = call.cloud.switches;
    const QString pattern = call["match"].toString();
    const int times = call["times"].toInt(Switches::always);
    // Tests for a number first, as toInt would turn a missing status into 0.
    if (call["status"].isDouble())
        switches.fail(pattern, call["status"].toInt(), times);
    if (call["drop"].toBool())
        switches.drop(pattern, times);
    if (call["delay"].isDouble())
        switches.delay(pattern, call["delay"].toDouble(), times);
    // indexOf gives -1 for a word outside the list, which is no Temper. The body shape of the
    // route names just the words of that list.
    if (call["robotTemper"].isString())
        switches.robotTemper = Temper(tempers.indexOf(call["robotTemper"].toString()));
    // Both words get here: "token" expires the Id tokens alone, while "session" also passes the
    // next test and expires the Refresh tokens.
    if (call["expire"].isString())
        call.cloud.tokens().expire(Tokens::Id);
    if (call["expire"] == "session")
        call.cloud.tokens().expire(Tokens::Refresh);
    // From here on the present value is the default of the conversion, so a member that is missing
    // or of another type leaves its switch as it was.
    switches.robotDelay = call["robotDelay"].toDouble(switches.robotDelay);
    switches.leavesOutEmpties = call["leavesOutEmpties"].toBool(switches.leavesOutEmpties);
    switches.shopMaintenance = call["shopMaintenance"].toBool(switches.shopMaintenance);
    switches.dnsSilent = call["dnsSilent"].toBool(switches.dnsSilent);
    switches.signInMaintenance = call["signInMaintenance"].toBool(switches.signInMaintenance);
    switches.digFindsNothing = call["digFindsNothing"].toBool(switches.digFindsNothing);
    return readSwitches(call);
}

Response clearSwitches(const Call &call)
{
    call.cloud.switches.clear();
    return readSwitches(call);
}

Response callToEat(const Call &call)
{
    return feedByVoice(call.cloud, call.id("cdid")) ? Response(Object()) : Response::failure(409);
}

// Goes through the neighbours in the order of the data and gives the first that is no friend of
// the robot, has a code to show and isn't official. Empty if there is none, so callers must test
// before they use it.
std::optional<Data> firstStrangerTo(const Call &call, const Data &robot)
{
    for (const Data &neighbour : call.data("neighbours").children()) {
        if (!robot["friends"][neighbour.key()].exists() && neighbour["qrKey"].exists()
            && !neighbour["isOfficial"].flag())
            return neighbour;
    }
    return std::nullopt;
}

Response drawFriendCode(const Call &call)
{
    const Data neighbour = call.data("neighbours")[call.id("neighbour")];
    if (!neighbour.exists())
        return Response::failure(404);
    return {encoded(QrCode::write(friendCodeOf(neighbour)), "png"), "image/png"};
}

// Any text, or the code of a neighbour whom a robot doesn't know yet.
Response showToPhone(const Call &call)
{
    const auto stranger = firstStrangerTo(call, call.data("robots")[call["strangerTo"].toString()]);
    // A text wins over a stranger, so the lack of a stranger matters only without a text. Past
    // this test, stranger holds a value whenever the next line falls back on it.
    if (!call["text"].isString() && !stranger)
        return Response::failure(409);
    Config::set("camera.heldUpCode", call["text"].isString() ? call["text"].toString() : friendCodeOf(*stranger));
    return Object();
}

// Plays the other side of a scan: a stranger reads the code of the owner's robot. Without a
// stranger or without a code on the robot there is no scan to play, and neither the present nor
// the friendship comes about.
Response scanOwnCode(const Call &call)
{
    const Data robot = call.data("robots")[call.id("cdid")];
    const auto stranger = firstStrangerTo(call, robot);
    if (!stranger || !robot["qrKey"].exists())
        return Response::failure(409);
    sendPresent(call, call.data("friendshipPresent").object());
    beginFriendship(call.cloud, robot, stranger->key());
    return Object{{"scannedBy", stranger->key()}};
}

Response tapLink(const Call &call)
{
    Config::set("standIn.tappedLink", call["link"]);
    return Object();
}

Response sendOnPatrol(const Call &call)
{
    return call.cloud.robot(call.id("cdid")).setOffOnPatrol() ? Response(Object()) : Response::failure(409);
}

Response readData(const Call &call)
{
    return Object{{"value", call.data(call.id("path")).value()}};
}

Response changeData(const Call &call)
{
    // The "*" in the route leaves the members open, so the handler itself makes sure that there is
    // an object to merge.
    if (!call.json.isObject())
        return Response::refusal("the body is not a JSON object");
    call.data(call.id("path")).merge(call.json.toObject());
    return readData(call);
}

Response push(const Call &call)
{
    // Without "opened" the push counts as opened.
    const bool opened = call["opened"].toBool(true);
    return Object{{"reached", sendPush(call.cloud, call["topic"].toString(), call["data"].toObject(), opened)}};
}

Response showToRobot(const Call &call)
{
    // showPhoneTo may be unset, so it is tested before the call below. That case gets the same 404
    // as an unknown robot.
    if (!call.cloud.showPhoneTo || !call.data("robots")[call.id("cdid")].exists())
        return Response::failure(404);
    call.cloud.showPhoneTo(call.id("cdid"));
    return Object();
}

Response drawProductKey(const Call &call)
{
    return {encoded(QrCode::write(call.id("key")), "png"), "image/png"};
}

Response listRequests(const Call &call)
{
    List lines;
    for (const Request &request : call.cloud.requests())
        lines.append(QString::number(request.status) + ' ' + request.summary());
    return lines;
}

Response listUsageEvents(const Call &)
{
    QFile journal(Config::text("standIn.usageEventsFile"));
    // A journal that doesn't exist yet is no error but an empty list.
    if (!journal.exists() || !journal.open(QIODevice::ReadOnly))
        return List();
    // The line break after the last event would otherwise add an empty entry.
    return List::fromStringList(QString(journal.readAll()).split('\n', Qt::SkipEmptyParts));
}

} // namespace

// What changes something is a PUT, PATCH or DELETE, which no other site's page can make a browser send here.
Routes controlRoutes()
{
    // In a body shape, "?" marks a member that may be missing, ":" goes before its type and "|"
    // parts the words to choose from. A handler that reads a new member needs it in the shape here
    // as well.
    return {
        {"GET ", [](const Call &) { return page("control"); }, "*", "", Access::Anyone},
        {"GET /switches", readSwitches, "", "", Access::Anyone},
        {"PATCH /switches", setSwitches, "",
         "match? times?:int status?:int drop?:bool delay?:number expire?:token|session leavesOutEmpties?:bool "
         "shopMaintenance?:bool signInMaintenance?:bool digFindsNothing?:bool dnsSilent?:bool robotDelay?:number "
         "robotTemper?:"
             + tempers.join('|'),
         Access::Anyone},
        {"DELETE /switches", clearSwitches, "", "", Access::Anyone},
        {"GET /data/{path...}", readData, "", "", Access::Anyone},
        {"PATCH /data/{path...}", changeData, "", "*", Access::Anyone},
        {"PUT /voiceFeed/{cdid}", callToEat, "", "*", Access::Anyone},
        {"PUT /camera/{cdid}", showToRobot, "", "*", Access::Anyone},
        {"PUT /phoneCamera", showToPhone, "", "text? strangerTo?", Access::Anyone},
        {"PUT /link", tapLink, "", "link", Access::Anyone},
        {"GET /productKey/{key}", drawProductKey, "", "", Access::Anyone},
        {"GET /friendCode/{neighbour}", drawFriendCode, "", "", Access::Anyone},
        {"PUT /codeScan/{cdid}", scanOwnCode, "", "*", Access::Anyone},
        {"PUT /patrol/{cdid}", sendOnPatrol, "", "*", Access::Anyone},
        {"PUT /push", push, "", "topic? data:object opened?:bool", Access::Anyone},
        {"GET /requests", listRequests, "", "", Access::Anyone},
        {"GET /usage", listUsageEvents, "", "", Access::Anyone},
    };
}

} // namespace standin
