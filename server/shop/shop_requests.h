/*
 * Declares the shop's HTTP requests, each paired with the record that its answer is read into, or
 * with void where there is none. Requests that need several constructors, nested types or computed
 * queries are structs, and the plain ones are complete in their SHOP_REQUEST. Buying an item joins
 * several of them: the balances come from the currency request, the transaction id and timestamp
 * from the product list. Using an item takes its id and timestamp from the list of owned items in
 * the same way.
 */
#pragma once

#include "server/shop/charge_settings.h"
#include "server/shop/purchase_feed_define.h"
#include "server/shop/shop_answers.h"
#include "server/shop/shop_request.h"

// `currency` and `freeCurrency` are the balances that the app last received. `transactionId` and `timestamp` are those
// of the latest list, or of the latest answer that brought a new pair.

// Answers 200 during maintenance and 500 otherwise.
SHOP_REQUEST(quorAPIRequest_PurchaseGetMaintenanceInfo, quorAPIResponse_PurchaseGetMaintenanceInfo, (),
             Get("/maintenanceInfo"));

// Coins

SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersCurrency, quorAPIResponse_PurchaseGetUsersCurrency, (QString cuid),
             Get("/users/{cuid}/currency", {cuid}));

// The packs of coins are asked for without a user. The productId of an entry is what the charge
// check and the receipts below expect.
SHOP_REQUEST(quorAPIRequest_PurchaseGetCurrencyProducts, quorAPIResponse_PurchaseGetCurrencyProducts, (),
             Get("/currencyProducts").query("osType", "ANDROID").query("language", GetLanguageStr()));

SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersChargeAvailabled, quorAPIResponse_PurchaseGetUsersChargeAvailabled,
             (QString cuid, QString productId),
             Get("/users/{cuid}/charge/availabled", {cuid}).query("osType", "ANDROID").query("productId", productId));

// A purchase as the phone's store describes it.
struct StoreReceipt {
    // The member names are also the JSON keys, capitals included, so renaming one stops it from
    // being read.
    QString Store, TransactionID, Payload;
    JSON_RECORD(Store, TransactionID, Payload)
};

struct quorAPIRequest_PurchasePostUsersAndroidReceipt : quorAPIRequest_PurchaseBase {
    using ResponseBody = quorAPIResponse_PurchasePostUsersAndroidReceipt;
    using Receipt = StoreReceipt;
    // The content of StoreReceipt::Payload, which is itself JSON kept in a string. `json` is the
    // signed purchase text and is not parsed further.
    struct Payload {
        QString json, signature;
        JSON_RECORD(json, signature)
    };

    quorAPIRequest_PurchasePostUsersAndroidReceipt(QString cuid, QString productId, QString receipts, QString signature,
                                                   QString currencyCode);
    // From the store's own text; nothing when that is no receipt.
    static std::optional<quorAPIRequest_PurchasePostUsersAndroidReceipt>
    fromStoreReceipt(const QString &cuid, const QString &productId, const QString &text, const QString &currencyCode);
};

// Unlike the Android request it has no signature and no helper that opens the store's text, so the
// caller passes the receipt just as it is to be sent.
struct quorAPIRequest_PurchasePostUsersIOSReceipt : quorAPIRequest_PurchaseBase {
    using ResponseBody = quorAPIResponse_PurchasePostUsersIOSReceipt;
    using Receipt = StoreReceipt;

    quorAPIRequest_PurchasePostUsersIOSReceipt(QString cuid, QString productId, QString receipt, QString currencyCode);
};

// Items

struct quorAPIRequest_PurchaseGetItemProducts : quorAPIRequest_PurchaseBase {
    using ResponseBody = quorAPIResponse_PurchaseGetItemProducts;
    // The names are sent as they are spelled here, so daily_rank gives sort=daily_rank, and
    // renaming one changes the address. The same goes for the two enums below. `{}` picks the
    // first of each: priority, asc and all.
    enum class SORT { priority, start_time, daily_rank, weekly_rank, monthly_rank };
    enum class ORDER { asc, desc };
    enum class FILTER_TYPE { all, within_possession_limit };

    quorAPIRequest_PurchaseGetItemProducts(QString cuid, const QList<PurchaseFeedDefine::ItemProductType> &types,
                                           SORT sort, ORDER order, FILTER_TYPE filterType);
};

// The balances are those from before the purchase, so after a success take them anew for the next
// one. The timestamp is a double that may have a fraction, and the cast cuts it to whole seconds:
// 1779246037.9 is sent as 1779246037.
SHOP_REQUEST(quorAPIRequest_PurchasePostUsersItemProductId, quorAPIResponse_PurchasePostUsersItemProductId,
             (QString cuid, QString itemProductId, int num, int currency, int freeCurrency, int isForce,
              QString transactionId, double timestamp),
             Post("/users/{cuid}/itemProducts/{itemProductId}", {cuid, itemProductId})
                 .body(Json::write(Json::Object{{"num", num},
                                                {"currency", currency},
                                                {"freeCurrency", freeCurrency},
                                                {"isForce", isForce},
                                                {"transactionId", transactionId},
                                                {"timestamp", qint64(timestamp)},
                                                {"language", GetLanguageStr()}})));

// Two ways to ask the same address, told apart by the third argument: a number leads to the
// filters by type and kind, a string to a single item.
struct quorAPIRequest_PurchaseGetUsersItems : quorAPIRequest_PurchaseBase {
    using ResponseBody = quorAPIResponse_PurchaseGetUsersItems;

    quorAPIRequest_PurchaseGetUsersItems(QString cuid, QString cdid, int isGetAll,
                                         PurchaseFeedDefine::ItemType itemType, PurchaseFeedDefine::ItemKind itemKind);
    quorAPIRequest_PurchaseGetUsersItems(QString cuid, QString cdid, QString itemId);
};

// Here itemId comes before cdid, the reverse of the constructor above, and the compiler can't
// notice two swapped strings. A dishNum of 0 is sent, while an empty userGivenMessageId is left
// out, which gives "itemOpt":{}.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersItemId, quorAPIResponse_PurchasePutUsersItemId,
             (QString cuid, QString itemId, QString cdid, QString transactionId, double timestamp, int dishNum = 0,
              QString userGivenMessageId = {}),
             Put("/users/{cuid}/items/{itemId}", {cuid, itemId})
                 .json({{"cdid", cdid},
                        {"transactionId", transactionId},
                        {"timestamp", qint64(timestamp)},
                        {"dishNum", dishNum},
                        {"itemOpt", Json::Object{{"userGivenMessageId", ifGiven(userGivenMessageId)}}}}));

// There is no answer record, so a caller looks at the success of the finished call.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersItemRead, void, (QString cuid, QString itemId),
             Put("/users/{cuid}/items/{itemId}/read", {cuid, itemId}));

// The items in use: food in the dish, accessories that are worn.
SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersUserItemListPurchase, quorAPIResponse_PurchaseGetUsersUserItemListPurchase,
             (QString cuid, PurchaseFeedDefine::ItemKind itemKind,
              PurchaseFeedDefine::ItemType itemType = PurchaseFeedDefine::ItemType::Unknown, QString purchaseId = {},
              QString togetherCdid = {}),
             Get("/users/{cuid}/userItemList/purchase", {cuid})
                 .queryIf(itemType != PurchaseFeedDefine::ItemType::Unknown, "itemType", int(itemType))
                 .queryIf(itemKind != PurchaseFeedDefine::ItemKind::Unknown, "itemKind", int(itemKind))
                 .queryIfGiven("purchaseId", purchaseId)
                 .queryIfGiven("togetherCdid", togetherCdid));

// purchaseId names one use of an item, not the item. It comes from the answer to that use or from
// the list of items in use.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersUserItemsCancel, quorAPIResponse_PurchasePutUsersUserItemsCancel,
             (QString cuid, QString purchaseId),
             Put("/users/{cuid}/userItems/{purchaseId}/cancel", {cuid, purchaseId}));

// Presents, bonuses and stamps

SHOP_REQUEST(quorAPIRequest_PurchasePostUsersDistributions, quorAPIResponse_PurchasePostUsersDistributions,
             (QString cuid), Post("/users/{cuid}/distributions", {cuid}));

SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersPresents, quorAPIResponse_PurchaseGetUsersPresents, (QString cuid),
             Get("/users/{cuid}/presents", {cuid}).query("language", GetLanguageStr()));

// Receives them all.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersPresent, quorAPIResponse_PurchasePutUsersPresent,
             (QString cuid, int currency, int freeCurrency),
             Put("/users/{cuid}/presents", {cuid}).json(ShopBalance{currency, freeCurrency}));

// The answer carries a new balance. Pass that on to the next request that wants balances, since
// the old one may no longer hold.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersPresentId, quorAPIResponse_PurchasePutUsersPresentId,
             (QString cuid, QString presentId, int currency, int freeCurrency),
             Put("/users/{cuid}/presents/{presentId}", {cuid, presentId}).json(ShopBalance{currency, freeCurrency}));

// Of the requests here only this one and the two that write charge settings are marked
// mayComeTwice(). Buying and using an item are not, so don't copy the mark to them without knowing
// how the shop treats a repeat.
SHOP_REQUEST(quorAPIRequest_PurchasePostUsersLoginBonuses, quorAPIResponse_PurchasePostUsersLoginBonuses,
             (QString cuid, bool runDistributions),
             Post("/users/{cuid}/loginBonuses", {cuid})
                 .json({{"language", GetLanguageStr()}, {"runDistributions", runDistributions}})
                 .mayComeTwice());

SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersStampCards, quorAPIResponse_PurchaseGetUsersStampCards, (QString cuid),
             Get("/users/{cuid}/stampCards", {cuid}).query("language", GetLanguageStr()));

// Settings and history. A write is judged by its HTTP status alone.

SHOP_REQUEST(quorAPIRequest_PurchaseGetUsersChargeSettings, ChargeSettings::UserBody, (QString cuid),
             Get("/users/{cuid}/chargeSettings", {cuid}));

// The body is the whole record of settings, so start from the ones that were read and change
// those.
SHOP_REQUEST(quorAPIRequest_PurchasePutUsersChargeSettings, void,
             (QString cuid, const ChargeSettings::UserBody &settings),
             Put("/users/{cuid}/chargeSettings", {cuid}).json(settings).mayComeTwice());

SHOP_REQUEST(quorAPIRequest_PurchaseGetRobotsChargeSettings, ChargeSettings::RobotBody, (QString cuid, QString cdid),
             Get("/users/{cuid}/robots/{cdid}/chargeSettings", {cuid, cdid}));

// The same holds for a robot: read, complete with Init(), edit, then write back.
SHOP_REQUEST(quorAPIRequest_PurchasePutRobotsChargeSettings, void,
             (QString cuid, QString cdid, const ChargeSettings::RobotBody &settings),
             Put("/users/{cuid}/robots/{cdid}/chargeSettings", {cuid, cdid}).json(settings).mayComeTwice());

SHOP_REQUEST(quorAPIRequest_PurchaseGetRobotsFeedHistories, FeedHistories, (QString cuid, QString cdid, QString type),
             Get("/users/{cuid}/robots/{cdid}/feedHistories", {cuid, cdid})
                 .query("feedMethodType", type)
                 .query("language", GetLanguageStr()));
