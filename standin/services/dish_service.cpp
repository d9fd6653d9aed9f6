#include "standin/cloud.h"
#include "standin/host/graphql_service.h"
#include "standin/services/cloud_services.h"
#include "standin/services/owner_items.h"

namespace standin {
namespace {

// An unchanged dish repeats its last record. With "dishNewsFirst" each refresh counts as a change, which is published
// before it is answered.
QJsonValue refresh(const Call &call)
{
    const ScriptedRobot robot = call.cloud.robot(call.id("cdid"));
    const bool isNewsFirst = robot.data("dishNewsFirst").flag();
    if (isNewsFirst || !robot.data("updatedAt/dish").exists())
        robot.data("updatedAt/dish").set(call.stamp());
    if (isNewsFirst)
        publish(call.cloud, "updatedDishData", call.id("cdid"), robot.dish());
    return robot.dish();
}

QJsonValue cancel(const Call &call)
{
    const bool isTakenBack = cancelUse(call.cloud, call["purchaseId"].toString());
    const Object tooLate{{"response", Object{{"result", "FAILURE"}, {"reason", "The food can't be taken back."}}}};
    return merged(refresh(call).toObject(), isTakenBack ? Object() : tooLate);
}

} // namespace

Routes dishRoutes()
{
    return graphQl({
        {"mutation refreshDishData", "cdid: ID, dishNum: Int", refresh},
        {"mutation cancelFeed", "cdid: ID!, dishNum: Int, purchaseId: ID!, cuid: ID!", cancel},
        {"subscription updatedDishData", "cdid: ID!"},
    });
}

} // namespace standin
