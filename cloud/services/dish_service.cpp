#include "cloud/cloud.h"
#include "cloud/host/graphql_service.h"
#include "cloud/services/cloud_services.h"
#include "cloud/services/owner_items.h"

namespace standin {
namespace {

// The app drops a record that isn't newer than its last, so even an unchanged dish gets a new time.
QJsonValue refresh(const Call &call)
{
    call.robot().at("updatedAt/dish").set(call.stamp());
    return call.cloud.robot(call.id("cdid")).dish();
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
