#include "engine/support/config.h"
#include "standin/cloud.h"
#include "standin/services/cloud_services.h"
#include "standin/services/owner_items.h"

#include <QMessageAuthenticationCode>

namespace standin {
namespace {

enum Code {
    Success = 0,
    Maintenance = 9001,
    NoSuchPack = 10001,
    InvalidReceipt = 10051,
    PendingReceipt = 10052,
    NotEnoughCoins = 11001,
    BalanceMismatch = 11002,
    StaleTransaction = 11004,
    NothingToBuy = 20001,
    NoSuchProduct = 20002,
    AlreadyOwned = 20111,
    ItemUseError = 20201,
    BonusAlreadyGiven = 21001,
    NoSuchPresent = 21102,
    PresentsExpired = 21103,
    SomePresentsExpired = 21104,
};

constexpr int coinPresent = 1;

Response answer(const Call &call, const Object &record, int code = Success)
{
    const QString language = call["language"].toString(call.parameter("language"));
    const Object status{{"isSuccess", int(code == Success)}, {"code", code}, {"messageCode", messageCode(code)}};
    return merged(inLanguage(record, language).toObject(), {{"statusInfo", status}});
}

Object balance(const Call &call)
{
    const Data coins = call.owner()["coins"];
    return {{"currency", coins["currency"].integer()}, {"freeCurrency", coins["freeCurrency"].integer()}};
}

bool quotesBalance(const Call &call)
{
    return call["currency"] == balance(call).value("currency")
           && call["freeCurrency"] == balance(call).value("freeCurrency");
}

Response readMaintenance(const Call &call)
{
    return call.cloud.switches.shopMaintenance ? answer(call, {}, Maintenance) : Response::failure(500);
}

// The oldest third of the free coins runs out first.
Response readCoins(const Call &call)
{
    const int free = balance(call).value("freeCurrency").toInt();
    List lots;
    for (const auto &[coins, months] : {std::pair(free / 3, 1), std::pair(free - free / 3, 6)}) {
        const QDateTime expiry = call.cloud.clock().today().addMonths(months).endOfDay();
        if (coins > 0)
            lots.append(Object{{"freeCurrency", coins}, {"expireYmd", isoTime(double(expiry.toSecsSinceEpoch()))}});
    }
    return answer(call, {{"currency", balance(call)}, {"freeCurrencyInfo", lots}});
}

// In the store, a pack's id begins with the app's.
QString storeIdOf(const Data &pack)
{
    return Config::text("web.applicationId") + '.' + pack["productId"].text();
}

std::optional<Data> findPack(const Call &call, const QString &storeId)
{
    for (const Data &pack : call.data("shop/packs").children()) {
        if (storeIdOf(pack) == storeId)
            return pack;
    }
    return std::nullopt;
}

Response listPacks(const Call &call)
{
    List packs;
    for (const Data &pack : call.data("shop/packs").children())
        packs.append(merged(pack.object(), {{"productId", storeIdOf(pack)}}));
    return answer(call, {{"products", packs}});
}

Response mayBuyPack(const Call &call)
{
    const int code = findPack(call, call.parameter("productId")) ? Success : NoSuchPack;
    const Object status{{"code", code}, {"messageCode", messageCode(code)}};
    return answer(call, {{"canCharge", int(code == Success)}, {"status", status}});
}

// An order is credited once. A repeat is no fault: the app may have ended before it heard the first answer.
Response creditPack(const Call &call)
{
    if (const int refusal = call.data("shop/receiptRefusal").integer())
        return answer(call, {}, refusal);
    const auto pack = findPack(call, call["productId"].toString());
    if (!pack)
        return answer(call, {}, NoSuchPack);

    const QByteArray receipt = QByteArray::fromBase64(call["receipts"].toString(call["receipt"].toString()).toLatin1());
    const QByteArray signature = QMessageAuthenticationCode::hash(receipt, Config::text("store.signingKey").toUtf8(),
                                                                  QCryptographicHash::Sha256);
    const Object purchase = fromText(receipt).toObject();
    if (call["signature"] != QString(signature.toBase64()) || purchase["productId"] != call["productId"])
        return answer(call, {}, InvalidReceipt);
    if (purchase["purchaseState"] != 0)
        return answer(call, {}, PendingReceipt);

    const QJsonValue order = purchase["orderId"];
    List checked;
    if (!call.owner()["orders"].list().contains(order)) {
        call.owner()["orders"].append(order);
        call.owner().at("coins/currency").add((*pack)["point"].integer());
        call.owner().at("coins/freeCurrency").add((*pack)["freePoint"].integer());
        checked.append(Object{{"orderId", order}, {"transaction_id", order}, {"product_id", call["productId"]}});
    }
    return answer(call, {{"cuid", Cloud::ownerId}, {"currency", balance(call)}, {"nowCheckedIds", checked}});
}

bool isAtLimit(const Call &call, const Data &item)
{
    return item["itemKind"].integer() != foodKind && call.owner()["items"][item.key()]["num"].integer() > 0;
}

Response listProducts(const Call &call)
{
    const QStringList types = call.parameter("type").split(',');
    // What a ranking doesn't name comes after it, in the catalogue's order.
    const List ranking = call.data("shop/rankings")[call.parameter("sort")].list();
    QList<Data> items = call.data("shop/items").children();
    std::ranges::stable_sort(items, {}, [&](const Data &item) {
        return std::find(ranking.begin(), ranking.end(), item.key()) - ranking.begin();
    });
    List products;
    for (const Data &item : std::as_const(items)) {
        const bool isOfType =
            types.contains("0") || types.contains(QString::number(productOf(item).value("type").toInt()));
        const bool isLeftOut = call.parameter("filterType") != "all" && isAtLimit(call, item);
        if (item["price"].exists() && isOfType && !isLeftOut)
            products.insert(call.parameter("order") == "desc" ? 0 : products.size(), productOf(item));
    }
    return answer(
        call,
        {{"products", products}, {"transactionId", transactionId(call.cloud, "purchase")}, {"timestamp", call.now()}});
}

Code pay(const Call &call, const Data &item, int count)
{
    enum PriceType { Both, PaidOnly, FreeOnly };
    if (!item["price"].exists())
        return NoSuchProduct;
    if (count < 1)
        return NothingToBuy;
    if (call["transactionId"] != transactionId(call.cloud, "purchase"))
        return StaleTransaction;
    if (!quotesBalance(call))
        return BalanceMismatch;
    if (isAtLimit(call, item))
        return AlreadyOwned;

    const Data coins = call.owner()["coins"];
    const int price = item["price"].integer() * count;
    const int free = item["priceType"].integer() == PaidOnly ? 0 : std::min(price, coins["freeCurrency"].integer());
    if (price - free > (item["priceType"].integer() == FreeOnly ? 0 : coins["currency"].integer()))
        return NotEnoughCoins;
    coins["freeCurrency"].add(-free);
    coins["currency"].add(free - price);
    return Success;
}

Response buyItem(const Call &call)
{
    const QList<Data> items = call.data("shop/items").children();
    const auto sold = std::ranges::find(items, call.id("productId"),
                                        [](const Data &one) { return productOf(one).value("id").toString(); });
    const Data item = sold == items.end() ? Data() : *sold;
    const Code code = pay(call, item, call["num"].toInt());
    List bought;
    if (code == Success) {
        giveItem(call.cloud, item.key(), call["num"].toInt());
        bought.append(Object{{"itemProductId", call.id("productId")}, {"num", call["num"]}});
    }
    endTransaction(call.cloud, "purchase");
    return answer(call,
                  {{"itemStatus", List()},
                   {"bought", bought},
                   {"user", balance(call)},
                   {"transactionId", transactionId(call.cloud, "purchase")},
                   {"timestamp", call.now()}},
                  code);
}

Response listItems(const Call &call)
{
    Object filter;
    for (const auto &[name, text] : call.query.queryItems(QUrl::FullyDecoded))
        filter.insert(name, name == "cdid" || name == "itemId" ? QJsonValue(text) : QJsonValue(text.toInt()));
    return answer(call, ownedItems(call.cloud, filter, call.parameter("language")));
}

Response useOwnedItem(const Call &call)
{
    const ItemUse use = useItem(call.cloud, call.id("itemId"), call.json.toObject());
    if (use.code != Success)
        return answer(call, {}, use.code);
    return answer(call, {{"itemList", List{Object{{"itemId", call.id("itemId")}, {"num", use.record["itemNum"]}}}},
                         {"itemInfo", use.record},
                         {"transactionId", use.record["transactionId"]},
                         {"timestamp", use.record["timestamp"]}});
}

Response markItemSeen(const Call &call)
{
    call.owner()["items"][call.id("itemId")]["isNew"].remove();
    return answer(call, {});
}

Response listUses(const Call &call)
{
    List uses;
    if (call.query.hasQueryItem("togetherCdid")) {
        const Data portion = call.owner()["friendsPortion"];
        if (portion["purchaseId"].text() == call.parameter("purchaseId")
            && portion["cdid"].text() == call.parameter("togetherCdid") && call.now() < portion["until"].number())
            uses.append(portion.value());
        return answer(call, {{"itemList", uses}});
    }
    for (const Data &use : call.owner()["uses"].children()) {
        const auto fits = [&](const char *member) {
            return !call.query.hasQueryItem(member)
                   || call.parameter(member) == use[member].value().toVariant().toString();
        };
        if (fits("itemType") && fits("itemKind") && fits("purchaseId"))
            uses.append(use.value());
    }
    return answer(call, {{"itemList", uses}});
}

Response cancelItemUse(const Call &call)
{
    return answer(call, {}, cancelUse(call.cloud, call.id("purchaseId")) ? Success : ItemUseError);
}

Response distribute(const Call &call)
{
    if (isFirstToday(call, "distribution")) {
        for (const Data &present : call.data("shop/dailyPresents").children())
            sendPresent(call, present.object());
    }
    return answer(call, {});
}

Response listPresents(const Call &call)
{
    const List presents = call.owner()["presents"].list();
    return answer(
        call,
        {{"isNew", int(!presents.isEmpty())}, {"storagePeriod", 30}, {"presentsMaxNum", 100}, {"presents", presents}});
}

Response receivePresents(const Call &call)
{
    if (!quotesBalance(call))
        return answer(call, {{"currency", balance(call)}}, BalanceMismatch);
    List received, left;
    bool hasExpired = false;
    for (const Data &present : call.owner()["presents"].children()) {
        if (call.ids.contains("presentId") && present["presentId"].text() != call.id("presentId")) {
            left.append(present.value());
        } else if (present["expireDate"].exists() && present["expireDate"].text() < isoTime(call.now())) {
            hasExpired = true;
        } else {
            received.append(present.value());
            if (present["type"].integer() == coinPresent)
                call.owner().at("coins/freeCurrency").add(present["num"].integer());
            else
                giveItem(call.cloud, present["itemId"].text(), present["num"].integer());
        }
    }
    call.owner()["presents"].set(left);
    const Code code = received.isEmpty() ? (hasExpired ? PresentsExpired : NoSuchPresent)
                                         : (hasExpired ? SomePresentsExpired : Success);
    return answer(call, {{"presentStatus", List()}, {"presents", received}, {"currency", balance(call)}}, code);
}

Response stampLoginCard(const Call &call)
{
    const Data card = call.data("shop/loginCard");
    if (!card.exists())
        return answer(call, {{"loginBonuses", List()}});
    const Data stamps = call.owner()["loginStamps"];
    const bool isNew = isFirstToday(call, "loginBonus");
    if (isNew) {
        stamps.set(stamps.integer() % card["maxLoginBonusCount"].integer() + 1);
        if (const auto reward = card["rewards"].find("count", stamps.value())) {
            sendPresent(call, {{"type", (*reward)["rewardType"].value()},
                               {"itemId", (*reward)["rewardId"].value()},
                               {"num", (*reward)["rewardNum"].value()},
                               {"message", card["title"].value()}});
        }
        if (call["runDistributions"].toBool())
            distribute(call);
    }
    const Object today{{"isNew", int(isNew)}, {"userLoginBonusCount", stamps.integer()}, {"addedLoginBonusCount", 1}};
    return answer(call, {{"loginBonuses", List{merged(card.object(), today)}}}, isNew ? Success : BonusAlreadyGiven);
}

// A stamp is kept as its type: 1 for a meal alone, 2 for one with a friend.
Object stampMembers(const List &types, const char *stampsName, const char *infoName)
{
    List stamps, infos;
    for (const QJsonValue &type : types) {
        stamps.append(1);
        infos.append(Object{{"type", type}});
    }
    return {{stampsName, stamps}, {infoName, infos}};
}

// The card of meals. Only the first answer after a meal tells of its stamp; a full card pays into the gift box.
Response readStampCards(const Call &call)
{
    const Object card = call.data("shop/mealCard").object();
    const int places = std::max(card["stampPossibleMax"].toInt(), 1);
    List stamps = call.owner()["stamps"].list(), waiting = call.owner()["newStamps"].list(), active;
    while (!waiting.isEmpty()) {
        const Object before = merged(card, stampMembers(stamps, "stamps", "stampInfo"));
        List added;
        for (; !waiting.isEmpty() && stamps.size() < places; waiting.removeFirst()) {
            added.append(waiting.first());
            stamps.append(waiting.first());
        }
        const List rewards = stamps.size() >= places ? card["completeRewards"].toArray() : List();
        active.append(
            merged(merged(before, stampMembers(added, "nowStamps", "nowStampInfo")), {{"completeRewards", rewards}}));
        for (const QJsonValue &reward : rewards)
            sendPresent(call, merged(reward.toObject(), {{"message", card["name"]}}));
        if (stamps.size() >= places) {
            stamps = {};
            call.owner()["fullCards"].add(1);
        }
    }
    call.owner()["stamps"].set(stamps);
    call.owner()["newStamps"].remove();
    const Object selected = merged(merged(card, stampMembers(stamps, "stamps", "stampInfo")),
                                   {{"completedNum", call.owner()["fullCards"].integer()}});
    return answer(call, {{"selectedStampCard", selected},
                         {"activeStamps", active},
                         {"completeNumberRewards", List()},
                         {"completeHistories", List()}});
}

// From here on the answers carry no status block. A PUT replaces the whole record.

Response userChargeSettings(const Call &call)
{
    const Data settings = call.owner()["chargeSettings"];
    if (call["user"].isObject())
        settings.set(call["user"]["settings"]);
    return Object{{"user", Object{{"settings", settings.object()}}}};
}

Response robotChargeSettings(const Call &call)
{
    const Data settings = call.robot()["chargeSettings"];
    if (call["robot"].isObject())
        settings.set(call["robot"]["settings"]);
    return Object{{"robot", Object{{"cdid", call.id("cdid")}, {"settings", settings.object()}}}};
}

Response listFeedings(const Call &call)
{
    const int method = call.parameter("feedMethodType").toInt();
    List histories;
    for (const Data &meal : call.robot()["meals"].children()) {
        if (meal["feedMethodType"].value().toInt(1) == method) {
            histories.prepend(Object{{"historyId", "meal-" + meal.key()},
                                     {"finishedTime", qint64(meal["eatenAt"].number())},
                                     {"itemName", call.data("shop/items")[meal["itemId"].text()]["name"].value()},
                                     {"feedMethodType", method}});
        }
    }
    return Object{{"histories", inLanguage(histories, call.parameter("language"))}};
}

Routes openShop()
{
    const QString language = "language:en|ja ";
    const QString coins = "currency:int freeCurrency:int ";
    return {
        {"GET /currencyProducts", listPacks, language + "osType:ANDROID|IOS"},
        {"GET /users/{cuid}/currency", readCoins},
        {"GET /users/{cuid}/charge/availabled", mayBuyPack, "osType:ANDROID|IOS productId"},
        {"POST /users/{cuid}/androidReceipt", creditPack, "currencyCode", "productId receipts signature"},
        {"POST /users/{cuid}/iosReceipt", creditPack, "currencyCode", "productId receipt"},
        {"GET /users/{cuid}/itemProducts", listProducts,
         language
             + "type sort:priority|start_time|daily_rank|weekly_rank|monthly_rank order:asc|desc "
               "filterType:all|within_possession_limit"},
        {"POST /users/{cuid}/itemProducts/{productId}", buyItem, "",
         language + coins + "num:int isForce:int transactionId timestamp:int"},
        {"GET /users/{cuid}/items", listItems, language + "isGetAll:int itemId? itemType?:int itemKind?:int cdid?"},
        {"PUT /users/{cuid}/items/{itemId}", useOwnedItem, "",
         "cdid transactionId timestamp:int dishNum?:int itemOpt?:object"},
        {"PUT /users/{cuid}/items/{itemId}/read", markItemSeen},
        {"GET /users/{cuid}/userItemList/purchase", listUses, "itemType?:int itemKind?:int purchaseId? togetherCdid?"},
        {"PUT /users/{cuid}/userItems/{purchaseId}/cancel", cancelItemUse},
        {"POST /users/{cuid}/distributions", distribute},
        {"GET /users/{cuid}/presents", listPresents, language},
        {"PUT /users/{cuid}/presents", receivePresents, "", coins},
        {"PUT /users/{cuid}/presents/{presentId}", receivePresents, "", coins},
        {"POST /users/{cuid}/loginBonuses", stampLoginCard, "", language + "runDistributions:bool"},
        {"GET /users/{cuid}/stampCards", readStampCards, language},
        {"GET /users/{cuid}/chargeSettings", userChargeSettings},
        {"PUT /users/{cuid}/chargeSettings", userChargeSettings, "", "user:object"},
        {"GET /users/{cuid}/robots/{cdid}/chargeSettings", robotChargeSettings},
        {"PUT /users/{cuid}/robots/{cdid}/chargeSettings", robotChargeSettings, "", "robot:object"},
        {"GET /users/{cuid}/robots/{cdid}/feedHistories", listFeedings, language + "feedMethodType:int"},
    };
}

} // namespace

Routes shopRoutes()
{
    Routes routes = openShop() + treasureHuntRoutes() + foodEncyclopediaRoutes();
    for (Route &route : routes) {
        route.handler = [open = route.handler](const Call &call) {
            return call.cloud.switches.shopMaintenance ? answer(call, {}, Maintenance) : open(call);
        };
    }
    return routes << Route{"GET /maintenanceInfo", readMaintenance, "", "", Access::Guest};
}

} // namespace standin
