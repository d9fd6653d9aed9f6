#include "standin/cloud.h"
#include "standin/services/cloud_services.h"
#include "standin/services/owner_items.h"

namespace standin {
namespace {

bool canDig(const Call &call)
{
    return call.owner().at("lastDay/dig").text() != call.cloud.clock().today().toString(Qt::ISODate);
}

Response readTreasureSpots(const Call &call)
{
    const int places = std::max(call.parameter("locationNumber").toInt(), 1);
    List spots;
    for (int rarity = 0; rarity < std::min(places, 4) && canDig(call); ++rarity)
        spots.append(
            Object{{"locationId", (call.cloud.clock().today().day() + rarity) % places}, {"locationRarity", rarity}});
    return Object{{"cuid", Cloud::ownerId}, {"canDigdig", canDig(call)}, {"locationInfos", spots}};
}

Response dig(const Call &call)
{
    const List treasures = call.data("shop/treasures").list();
    if (treasures.isEmpty() || call.cloud.switches.digFindsNothing || !isFirstToday(call, "dig"))
        return Object{{"cuid", Cloud::ownerId}, {"justPresented", false}};
    const int maxRarity = int(treasures.size()) - 1;
    const int rarity = std::clamp(call["digdigRarity"].toInt(), 0, maxRarity);
    const Object treasure = treasures[rarity].toObject();
    sendPresent(call, merged(treasure, {{"message", Object{{"en", "Treasure hunt"}, {"ja", "宝探し"}}}}));
    return Object{{"cuid", Cloud::ownerId},
                  {"justPresented", true},
                  {"presentedId", treasure["itemId"].toString("COIN")},
                  {"presentedDesc", toText(treasure["message"])},
                  {"presentedImage", "{cloud}/files/v1/pictures/gift.png"},
                  {"presentedRarity", rarity},
                  {"maxRarity", maxRarity}};
}

Response allowDigging(const Call &call)
{
    if (call["canDigdig"].toBool())
        call.owner().at("lastDay/dig").remove();
    else
        isFirstToday(call, "dig");
    return Object{{"cuid", Cloud::ownerId}, {"canDigdig", canDig(call)}};
}

} // namespace

Routes treasureHuntRoutes()
{
    return {
        {"GET /users/{cuid}/digdig", readTreasureSpots, "locationNumber:int", "", Access::OwnerAndKey},
        {"POST /users/{cuid}/digdig", dig, "", "digdigRarity:int"},
        {"PUT /users/{cuid}/digdig", allowDigging, "", "canDigdig:bool", Access::ServerToken},
    };
}

} // namespace standin
