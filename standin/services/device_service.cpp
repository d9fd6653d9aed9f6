/*
 * Takes messages and mode changes for robots and reports on their state. A mode change runs over
 * two requests: setMode stores an execution and hands it to the robot, and readExecution looks it
 * up later by the id from the first answer. The routes come in separate tables.
 */
#include "standin/cloud.h"
#include "standin/host/request_shape.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

// In the unit of call.now(). An execution started at 100 still runs at 120 and has timed out at
// any later read.
constexpr double executionTimeout = 20;

Response forwardMessage(const Call &call)
{
    // A robot whose patrol state isn't empty gets no further patrol order. The test comes before
    // receive, so the refused order doesn't reach the robot, while other messages go through.
    const bool isRemoteOrder = call["msg"].toString().startsWith("/zr/system/patrol_on_demand/");
    if (isRemoteOrder && !call.cloud.robot(call.id("cdid")).patrolState().isEmpty())
        return Response::failure(403);
    if (const auto wrong = call.cloud.robot(call.id("cdid")).receive(call["msg"].toString(), call["attr"].toString()))
        return Response::refusal(*wrong);
    return call.json.toObject();
}

Response registerApplication(const Call &call)
{
    return merged(call.json.toObject(), {{"applicationId", call.cloud.newId("application")}});
}

Response readShadow(const Call &call)
{
    return call.cloud.robot(call.id("cdid")).shadow();
}

Response setMode(const Call &call)
{
    // The route only asks for an object, so the mode's name is checked here, before an execution
    // is stored.
    if (const auto wrong = difference(call["arguments"], "ModeName:NORMAL|DEVELOPMENT|BROVAN_HOME_SECURITY|ZURA"))
        return Response::refusal("\"arguments\" " + *wrong);
    const QString id = call.cloud.newId("execution");
    const Data execution = call.data("executions")[id];
    // Set before the robot gets the execution, as readExecution measures the timeout from it.
    execution["startedAt"].set(call.now());
    call.cloud.robot(call.id("cdid")).desireMode(call["arguments"]["ModeName"].toString(), execution);
    return Object{{"executionId", id}};
}

Response readExecution(const Call &call)
{
    const Data execution = call.data("executions")[call.id("id")];
    // No timer runs: the timeout is written at the first read after it is due. An execution with
    // another status keeps it, however old.
    if (execution["status"].text() == "IN_PROGRESS" && call.now() > execution["startedAt"].number() + executionTimeout)
        execution["status"].set("TIMEOUT");
    return recordOr404(execution, {{"executionId", call.id("id")}});
}

Response readSubscriptions(const Call &call)
{
    return Object{{"cdid", call.id("cdid")}, {"subscriptions", call.robot()["subscriptions"].list()}};
}

} // namespace

Routes deviceRoutes()
{
    return {
        {"POST /devices/{cdid}/message", forwardMessage, "", "attr msg", Access::OwnerAndKey},
        {"POST /applications", registerApplication, "", "*", Access::OwnerAndKey},
    };
}

Routes shadowRoutes()
{
    return {{"GET /devices/{cdid}/shadow/state", readShadow, "", "", Access::OwnerAndKey}};
}

Routes capabilityRoutes()
{
    return {
        {"POST /devices/{cdid}/capabilities/set_mode/execute", setMode, "", "arguments:object", Access::OwnerAndKey},
        {"GET /executions/{id}", readExecution, "", "", Access::OwnerAndKey},
    };
}

Routes contractRoutes()
{
    return {{"GET /robots/{cdid}/subscriptions", readSubscriptions}};
}

} // namespace standin
