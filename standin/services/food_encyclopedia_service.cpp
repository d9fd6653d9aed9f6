/*
 * Builds the encyclopedia of foods from three sources: the shop's items, the owner's stock of them
 * and the meals eaten. foodEntry joins these for one item; the list takes a few members of each
 * entry, while the single food gets the whole entry in one language.
 */
#include "standin/cloud.h"
#include "standin/services/cloud_services.h"
#include "standin/services/meal_diary.h"
#include "standin/services/owner_items.h"

namespace standin {
namespace {

// Time 0 stands for "never" and gives an empty text instead of a date in 1970.
QString withOffset(double time)
{
    constexpr int japan = 9 * 3600;
    return time > 0 ? QDateTime::fromSecsSinceEpoch(qint64(time), Qt::OffsetFromUTC, japan).toString(Qt::ISODate) : "";
}

Object foodEntry(const Call &call, const Data &item, const QList<Object> &meals)
{
    // Keeps the order of the meals. The code below takes the first as the earliest and the last as
    // the latest, so mealsOf has to give them by time.
    QList<double> eatenAt;
    for (const Object &meal : meals) {
        if (meal["itemId"] == item.key())
            eatenAt.append(meal["eatenAt"].toDouble());
    }
    const Data owned = call.owner()["items"][item.key()];
    // A food that was eaten counts as obtained even if the owner has no record of it.
    const bool hasObtained = owned.exists() || !eatenAt.isEmpty();
    const qsizetype count = eatenAt.size();
    List places;
    if (hasObtained && item["price"].exists())
        places.append(Object{{"en", "Department store"}, {"ja", "デパート"}});
    // What has no price can only be a gift. For a priced item, more meals than the stock ever held
    // point to gifts as well: with a total of 2 and 3 meals, both places are listed.
    if (hasObtained && (!item["price"].exists() || count > owned["total"].integer()))
        places.append(Object{{"en", "Gift"}, {"ja", "プレゼント"}});
    // Falls back on the first meal, and on 0 if there was none.
    const double first = owned["firstAt"].value().toDouble(eatenAt.value(0));
    // The level adds up the thresholds reached, so 12 meals give 2 and 40 give 3. The total is
    // never below what was eaten plus what is left: a recorded total of 2 with 3 meals and 1 in
    // stock gives 4. Without meals, value(count - 1) asks for index -1 and gets 0, which becomes
    // an empty date.
    return {{"itemId", item.key()},
            {"hasObtained", hasObtained},
            {"eatenLevel", (count >= 3) + (count >= 10) + (count >= 40)},
            {"itemName", item["name"].value()},
            {"itemDescription", item["detail"].value()},
            {"itemKind", item["itemKind"].value()},
            {"itemType", item["itemType"].value()},
            {"itemSubType", item["itemSubType"].value()},
            {"eatenCount", count},
            {"eatenFirst", withOffset(eatenAt.value(0))},
            {"eatenLatest", withOffset(eatenAt.value(count - 1))},
            {"obtainedCurrent", owned["num"].integer()},
            {"obtainedTotal", std::max<qsizetype>(owned["total"].integer(), count + owned["num"].integer())},
            {"obtainedFirst", withOffset(count ? std::min(first, eatenAt.first()) : first)},
            {"obtainedLatest", withOffset(owned["latestAt"].value().toDouble(first))},
            {"obtainedPlaces", places}};
}

Response listFoods(const Call &call)
{
    // Read once for the whole list and not again for each item.
    const QList<Object> meals = mealsOf(call);
    List foods;
    for (const Data &item : call.data("shop/items").children()) {
        const Object entry = foodEntry(call, item, meals);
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
                  {"foodDetail", inLanguage(foodEntry(call, item, mealsOf(call)), language)}};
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
