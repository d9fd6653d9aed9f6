/*
 * Keeps the owner's stock and carries out what happens to it: giving, listing, using, taking back,
 * feeding by voice and sending presents. The shared state lies under "owner": "items" holds the
 * counts, "uses" the records of use, and "transactions" a counter for each chain. A use must quote
 * the current id of the "use" chain, which useItem then moves on, so a repeated request with the
 * old id is refused. Food also goes to the robot, and its purchaseId ties the record in "uses" to
 * that food when cancelUse takes it back.
 */
#include "standin/services/owner_items.h"

#include "standin/cloud.h"

namespace standin {
namespace {

constexpr int itemUseError = 20201;
constexpr int notOwnItem = 20202;
constexpr int byVoice = 2;

// A taste is stored as the bare ending, so an item without one gives "PreferLevelNeutral". feed
// relies on the prefix to derive the perform pattern.
QString preferLevel(const Data &robot, const QString &itemId)
{
    return "PreferLevel" + robot["tastes"][itemId].value().toString("Neutral");
}

// Writes one target for each cdid asked for, with the guest's looks as they are now. cancelUse
// counts these targets to know how many portions to return, so none may be dropped here.
Object company(Cloud &cloud, const QJsonValue &together)
{
    List targets;
    for (const QJsonValue cdid : together["cdids"].toArray()) {
        const Data guest = cloud.data("neighbours")[cdid.toString()];
        targets.append(Object{{"cdid", cdid},
                              {"name", guest["name"].value()},
                              {"nameEn", guest.at("officialEnglishName/name").value()},
                              {"eyeSkinId", guest["eyeSkinId"].value()},
                              {"modelNumber", guest["modelNumber"].value()},
                              {"bodyColor", guest["bodyColor"].value()},
                              {"accessories", guest["accessories"].list()}});
    }
    return {{"isRemote", together["isRemote"]}, {"targets", targets}};
}

// What the guests to be think of an item.
Object guestTastes(Cloud &cloud, const QJsonValue &together, const QString &itemId)
{
    List targets;
    for (const QJsonValue cdid : together["cdids"].toArray()) {
        const Data guest = cloud.data("neighbours")[cdid.toString()];
        targets.append(Object{{"cdid", cdid}, {"preferLevel", preferLevel(guest, itemId)}});
    }
    return {{"targets", targets}};
}

bool feed(const ScriptedRobot &robot, const Data &item, const Object &use)
{
    // The perform pattern below swaps only the prefix: "PreferLevelNeutral" becomes
    // "PerformPatternAloneNeutral", or "PerformPatternTogetherNeutral" with guests. The
    // replacement works on a copy, because QString::replace changes the string it is called on.
    const QString liking = preferLevel(robot.data(), item.key());
    const bool hasCompany = use.contains("together");
    return robot.putFood({
        {"itemTypeId", item.key()},
        {"itemType", item["itemType"].value()},
        {"itemName", item.at("name/en").value()},
        {"purchaseId", use["purchaseId"]},
        {"cuid", Cloud::ownerId},
        {"eatType", hasCompany ? "EatTypeCaller" : "EatTypeAlone"},
        {"preferLevel", liking},
        {"performPattern",
         QString(liking).replace("PreferLevel", hasCompany ? "PerformPatternTogether" : "PerformPatternAlone")},
        {"feedOpt", use["feedOpt"]},
        {"itemOpt", toText(use["itemOpt"])},
    });
}

// To use what is worn only takes it off.
void putOnOrTakeOff(Cloud &cloud, const Object &use)
{
    // A robot wears at most one item of a type. Another item of that type overwrites the record,
    // the same item removes it, and a type not yet worn is appended after the loop.
    for (const Data &worn : cloud.data("owner/uses").children()) {
        if (worn["cdid"].value() != use["cdid"] || worn["itemType"].value() != use["itemType"])
            continue;
        return worn["itemId"].value() == use["itemId"] ? worn.remove() : worn.set(use);
    }
    cloud.data("owner/uses").append(use);
}

} // namespace

Object productOf(const Data &item)
{
    // Without a "productId" the id comes from the key: "ITEM_7" would be sold as "PRODUCT_7".
    return {{"id", item["productId"].value().toString(item.key().replace("ITEM", "PRODUCT"))},
            {"type", item["itemKind"].integer() == foodKind ? 1001 : 2001},
            {"category", item["itemType"].value()},
            {"name", item["name"].value()},
            {"detail", item["detail"].value()},
            {"priceType", item["priceType"].integer()},
            {"price", item["price"].value()}};
}

void giveItem(Cloud &cloud, const QString &itemId, int count)
{
    const Data owned = cloud.data("owner/items")[itemId];
    // useItem lowers "num" without removing the record, so an item that ran out and is given again
    // keeps its "firstAt".
    if (!owned.exists())
        owned.set(Object{{"isNew", 1}, {"firstAt", cloud.clock().now()}});
    // "num" is what is left and falls with use; "total" is what was ever given, and neither
    // useItem nor cancelUse touches it.
    owned["num"].add(count);
    owned["total"].add(count);
    owned["latestAt"].set(cloud.clock().now());
}

Object ownedItems(Cloud &cloud, const Object &filter, const QString &language)
{
    List items;
    for (const Data &item : cloud.data("shop/items").children()) {
        const Data owned = cloud.data("owner/items")[item.key()];
        Object record = merged(
            item.object(), {{"itemId", item.key()},
                            {"num", owned["num"].integer()},
                            {"isNew", owned["isNew"].integer()},
                            {"obtained", int(owned.exists())},
                            {"obtainable", 1},
                            {"isFreeConsumable", item["isFreeConsumable"].integer()},
                            {"preferLevel", preferLevel(cloud.data("robots")[filter["cdid"].toString()], item.key())},
                            {"itemProduct", item["price"].exists() ? QJsonValue(productOf(item)) : QJsonValue()}});
        if (filter["together"].isObject())
            record.insert("together", guestTastes(cloud, filter["together"], item.key()));
        // A member that the filter lacks lets everything through. The comparison is with the
        // finished record, since "itemId" is added only there.
        const auto fits = [&](const char *member) {
            return !filter.contains(member) || filter[member] == record[member];
        };
        // An item with none left is listed only when "isGetAll" is 1 and the owner has had it
        // before.
        const bool isListed = owned["num"].integer() > 0 || (filter["isGetAll"] == 1 && owned.exists());
        if (isListed && fits("itemId") && fits("itemType") && fits("itemKind"))
            items.append(record);
    }
    return {{"itemList", inLanguage(items, language)},
            {"itemPurchasesTransactionId", transactionId(cloud, "purchase")},
            {"itemsTransactionId", transactionId(cloud, "use")},
            {"timestamp", cloud.clock().now()}};
}

// The id is made from the counter each time: "use" at 3 gives "use-transaction-3". Reading it does
// not move the chain on.
QString transactionId(Cloud &cloud, const QString &chain)
{
    return chain + "-transaction-" + QString::number(cloud.data("owner/transactions")[chain].integer());
}

void endTransaction(Cloud &cloud, const QString &chain)
{
    cloud.data("owner/transactions")[chain].add(1);
}

ItemUse useItem(Cloud &cloud, const QString &itemId, const Object &parameters)
{
    const Data item = cloud.data("shop/items")[itemId];
    const Data stock = cloud.data("owner/items")[itemId]["num"];
    const ScriptedRobot robot = cloud.robot(parameters["cdid"].toString());
    // One portion is for the robot and one for each guest, so two guests need three in stock. A
    // free consumable needs only one, however many eat, and is not used up.
    const int portions = 1 + int(parameters["together"]["cdids"].toArray().size());
    if (stock.integer() < (item["isFreeConsumable"].integer() ? 1 : portions))
        return {notOwnItem, {}};
    // The refusal carries the current id, so the caller can ask again with it.
    if (parameters["transactionId"] != transactionId(cloud, "use"))
        return {itemUseError, {{"transactionId", transactionId(cloud, "use")}, {"timestamp", cloud.clock().now()}}};
    if (!robot.data("owned").flag())
        return {itemUseError, {}};

    Object use{{"cdid", parameters["cdid"]},
               {"purchaseId", cloud.newId("purchase")},
               {"itemId", itemId},
               {"itemKind", item["itemKind"].value()},
               {"itemType", item["itemType"].value()},
               {"isCancelable", 1},
               {"dishNum", 0},
               {"itemOpt", parameters["itemOpt"].toObject()},
               {"feedOpt", parameters["feedOpt"]}};
    if (!parameters["together"]["cdids"].toArray().isEmpty())
        use.insert("together", company(cloud, parameters["together"]));

    // The robot must accept the food before the stock goes down. If it refuses, the stock, the
    // uses and the transaction stay as they were.
    if (item["itemKind"].integer() != foodKind)
        putOnOrTakeOff(cloud, use);
    else if (!feed(robot, item, use))
        return {itemUseError, {}};
    else if (!item["isFreeConsumable"].integer())
        stock.add(-portions);
    // Only food is recorded here; putOnOrTakeOff has already brought the record of an accessory up
    // to date.
    if (item["itemKind"].integer() == foodKind)
        cloud.data("owner/uses").append(use);
    // This comes before the answer is built, so that the answer holds the id for the next use and
    // not the one just spent.
    endTransaction(cloud, "use");
    return {0, merged(use, {{"itemNum", stock.value()},
                            {"transactionId", transactionId(cloud, "use")},
                            {"timestamp", cloud.clock().now()}})};
}

bool cancelUse(Cloud &cloud, const QString &purchaseId)
{
    const auto use = cloud.data("owner/uses").find("purchaseId", purchaseId);
    if (!use)
        return false;
    const QString itemId = (*use)["itemId"].text();
    // Food has to come back from the robot first; if that fails, the record and the stock stay
    // untouched. An accessory needs only its record removed.
    if ((*use)["itemKind"].integer() == foodKind) {
        if (!cloud.robot((*use)["cdid"].text()).takeFoodBack(purchaseId))
            return false;
        // Returns what useItem took: 1 when eaten alone, 3 with two guests. The targets must be
        // counted before the record is removed below.
        if (!cloud.data("shop/items")[itemId]["isFreeConsumable"].integer())
            cloud.data("owner/items")[itemId]["num"].add(1 + int(use->at("together/targets").list().size()));
    }
    use->remove();
    return true;
}

bool feedByVoice(Cloud &cloud, const QString &cdid)
{
    const ScriptedRobot robot = cloud.robot(cdid);
    const Data command = robot.data("chargeSettings/feedCommand");
    // The day for the limit begins at midnight UTC, whatever the robot's own zone.
    const double midnight = double(cloud.clock().today().startOfDay(Qt::UTC).toSecsSinceEpoch());
    const auto today = std::ranges::count_if(robot.data("meals").children(), [&](const Data &meal) {
        return meal["feedMethodType"].integer() == byVoice && meal["eatenAt"].number() >= midnight;
    });
    // With a limit of 2, two voice meals since midnight make the third request fail.
    if (!command["isEnabled"].integer() || today >= command["feedCountLimitOfDay"].integer())
        return false;
    // There is no client here to quote an id, so the current one is passed. Without "together" the
    // meal takes one portion.
    const ItemUse use =
        useItem(cloud, command["cmd1ItemId"].text(), {{"cdid", cdid}, {"transactionId", transactionId(cloud, "use")}});
    if (use.code != 0)
        return false;
    // The result of find is used unchecked because useItem has just appended this record. That
    // holds for food only, so "cmd1ItemId" must name food.
    cloud.data("owner/uses").find("purchaseId", use.record["purchaseId"])->at("feedMethodType").set(byVoice);
    robot.receive("/zr/brain/norvale/action", R"({"trigger": "put_feed"})");
    return true;
}

QString messageCode(int code)
{
    return code == 0 ? QString() : "SHOP-" + QString::number(code);
}

bool isFirstToday(const Call &call, const QString &occasion)
{
    const Data lastDay = call.owner()["lastDay"][occasion];
    // The old day must be read before the new one is written. Asking therefore uses up the answer:
    // a second call for the same occasion on that day gives false.
    const QString before = lastDay.text();
    lastDay.set(call.cloud.clock().today().toString(Qt::ISODate));
    return lastDay.text() != before;
}

void sendPresent(const Call &call, const Object &present)
{
    constexpr double thirtyDays = 30 * 24 * 3600;
    const QJsonValue name = call.data("shop/items")[present["itemId"].toString()]["name"].value();
    call.owner()["presents"].append(
        merged(present, {{"presentId", call.cloud.newId("present")},
                         {"itemName", name.isObject() ? name : call.data("shop/coinName").value()},
                         {"createDate", isoTime(call.now())},
                         {"expireDate", isoTime(call.now() + thirtyDays)},
                         {"isNew", 1}}));
}

} // namespace standin
