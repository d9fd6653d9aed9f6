/*
 * Answers two encyclopedia requests about a robot: the list of foods, and the detail of a single
 * item. Both build on foodEntry, which joins the shop's item with the robot's meals and the
 * owner's stock. Nothing is stored here, so counts, level and dates are worked out again at each
 * request.
 */
#include "cloud/cloud.h"
#include "cloud/services/cloud_services.h"
#include "cloud/services/owner_items.h"

namespace standin {
namespace {

Object foodEntry(const Call &call, const Data &item)
{
    // The first and latest meal are taken by their place in the robot's list, not by comparing
    // times, so the meals have to be stored oldest first.
    QList<double> eatenAt;
    for (const Data &meal : call.robot()["meals"].children()) {
        if (meal["itemId"].text() == item.key())
            eatenAt.append(meal["eatenAt"].number());
    }
    const Data owned = call.owner()["items"][item.key()];
    // Zero or less gives a null string. For a food never eaten, eatenAt.value() yields 0 at both
    // ends, so both dates stay empty.
    const auto date = [](double time) { return time > 0 ? isoTime(time) : QString(); };
    // The level is the number of meals divided by three, rounded up and capped at 3: no meal gives
    // 0, one to three give 1, four give (4 + 2) / 3 = 2, seven or more give 3.
    return {{"itemId", item.key()},
            {"hasObtained", owned.exists()},
            {"eatenLevel", std::min<int>(int(eatenAt.size() + 2) / 3, 3)},
            {"itemName", item["name"].value()},
            {"itemDescription", item["detail"].value()},
            {"itemKind", item["itemKind"].value()},
            {"itemType", item["itemType"].value()},
            {"itemSubType", item["itemSubType"].value()},
            {"eatenCount", eatenAt.size()},
            {"eatenFirst", date(eatenAt.value(0))},
            {"eatenLatest", date(eatenAt.value(eatenAt.size() - 1))},
            {"obtainedCurrent", owned["num"].integer()},
            {"obtainedTotal", owned["total"].integer()},
            {"obtainedFirst", date(owned["firstAt"].number())},
            {"obtainedLatest", date(owned["latestAt"].number())},
            {"obtainedPlaces", List()}};
}

Response listFoods(const Call &call)
{
    List foods;
    // Foods that the owner never obtained are listed too, with hasObtained false.
    for (const Data &item : call.data("shop/items").children()) {
        const Object entry = foodEntry(call, item);
        if (entry["itemKind"] == foodKind)
            foods.append(Object{
                {"itemId", item.key()}, {"hasObtained", entry["hasObtained"]}, {"eatenLevel", entry["eatenLevel"]}});
    }
    return Object{
        {"cuid", Cloud::ownerId}, {"cdid", call.id("cdid")}, {"region", call.parameter("region")}, {"items", foods}};
}

Response readFood(const Call &call)
{
    const Data item = call.data("shop/items")[call.id("itemId")];
    if (!item.exists())
        return Response::failure(404);
    const QString language = call.parameter("language");
    return Object{{"cuid", Cloud::ownerId},
                  {"cdid", call.id("cdid")},
                  {"lang", language},
                  {"foodDetail", inLanguage(foodEntry(call, item), language)}};
}

} // namespace

Routes foodEncyclopediaRoutes()
{
    return {
        {"GET /users/{cuid}/robots/{cdid}/encyclopediaFoods", listFoods, "region:J1|U8"},
        {"GET /users/{cuid}/robots/{cdid}/encyclopediaFoods/{itemId}", readFood, "language:en|ja"},
    };
}

} // namespace standin
