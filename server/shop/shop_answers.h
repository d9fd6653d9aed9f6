/*
 * Declares the records into which the shop's JSON answers are read. They extend
 * quorAPIResponse_PurchaseBase, whose status block tells success from failure, or are mere aliases
 * of it. Members bear the names of the JSON keys and are listed in the macro at the end of their
 * record. An optional member shows that the shop left it out, while a plain one has just its
 * default. Answers that also report errors elsewhere override GetChildErrorInfos, from which
 * PurchaseStaticMessageManager takes the codes for its popups.
 */
#pragma once

#include "server/graphql/friend_records.h"
#include "server/shop/shop_status.h"

// What the shop server answers. Time stamps are seconds, which single precision would miss by up to a minute.

// Paid and free coins.
struct ShopBalance {
    // Either amount may be missing, which is not the same as having 0 coins.
    std::optional<int> currency;
    std::optional<int> freeCurrency;
    JSON_RECORD(currency, freeCurrency)
};

// How one item of a purchase, or one of several presents, fared.
struct ShopPartStatus {
    struct Item {
        QString id;
        QString name;
        JSON_RECORD(id, name)
    };

    // errorsOf turns a missing code into 0, and such a part gets no popup, even if it has a
    // message code.
    std::optional<int> code;
    // Spelled differently from the messageCode of the status blocks; errorsOf brings the two
    // together.
    QString msg_code;
    std::optional<Item> item;
    JSON_RECORD(code, msg_code, item)
};

// Coins

struct quorAPIResponse_PurchaseGetCurrencyProducts : quorAPIResponse_PurchaseBase {
    struct Product {
        QString productId;
        QString name;
        QString detail;
        std::optional<int> price;
        std::optional<int> point;
        std::optional<int> freePoint;
        JSON_RECORD(productId, name, detail, price, point, freePoint)
    };

    // Optional, so that an answer without the list can be told from one with an empty list.
    std::optional<QList<Product>> products;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, products)
};

// Can hold a second status beside the block of the base. GetChildErrorInfos makes it the only
// child error, and if it asks for a popup, its code is shown instead of the one in statusInfo.
struct quorAPIResponse_PurchaseGetUsersChargeAvailabled : quorAPIResponse_PurchaseBase {
    struct Status {
        std::optional<int> code;
        QString messageCode;
        JSON_RECORD(code, messageCode)
    };

    // A number and not a bool, like the other flags here. Missing is a third state beside 0 and 1.
    std::optional<int> canCharge;
    std::optional<Status> status;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, canCharge, status)

    QList<ChildErrorInfo> GetChildErrorInfos() const override;
};

struct quorAPIResponse_PurchaseGetUsersCurrency : quorAPIResponse_PurchaseBase {
    using Currency = ShopBalance;
    struct FreeCurrencyInfo {
        std::optional<int> freeCurrency;
        QString expireYmd;
        JSON_RECORD(freeCurrency, expireYmd)
    };

    // fromAnswer tests for this object as a whole and not for the two amounts in it, so readers
    // still have to check each amount.
    std::optional<Currency> currency;
    QList<FreeCurrencyInfo> freeCurrencyInfo;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, currency, freeCurrencyInfo)

    // A success without the coins is none. It would leave the owner without any.
    static std::optional<quorAPIResponse_PurchaseGetUsersCurrency> fromAnswer(const QByteArray &answer);
};

// The receipt answers carry the balance in the same shape as
// quorAPIResponse_PurchaseGetUsersCurrency, but nothing here insists on it: a success may come
// without `currency`.
struct quorAPIResponse_PurchasePostUsersAndroidReceipt : quorAPIResponse_PurchaseBase {
    using Currency = ShopBalance;
    struct TransactionIdNow {
        QString orderId;
        JSON_RECORD(orderId)
    };

    QString cuid;
    std::optional<Currency> currency;
    QList<TransactionIdNow> nowCheckedIds;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, cuid, currency, nowCheckedIds)
};

// Differs from the Android answer in its ids: the transactions come in three lists, and those in
// nowCheckedIds also name their product.
struct quorAPIResponse_PurchasePostUsersIOSReceipt : quorAPIResponse_PurchaseBase {
    using Currency = ShopBalance;
    struct TransactionId {
        QString transaction_id;
        JSON_RECORD(transaction_id)
    };
    struct TransactionIdNow {
        QString transaction_id;
        QString product_id;
        JSON_RECORD(transaction_id, product_id)
    };

    QString cuid;
    std::optional<Currency> currency;
    QList<TransactionId> notMatchTransactionIds;
    QList<TransactionId> checkedTransactionIds;
    QList<TransactionIdNow> nowCheckedIds;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, cuid, currency, notMatchTransactionIds, checkedTransactionIds,
                        nowCheckedIds)
};

// Items

struct quorAPIResponse_PurchaseGetItemProducts : quorAPIResponse_PurchaseBase {
    // Uses plain members, so a missing number can't be told from 0. IsValidProduct looks at the id
    // alone and says nothing about the price or the type.
    struct Product {
        QString id;
        int type = 0;
        int category = 0;
        QString name;
        QString detail;
        // Kept as a bare number. Cast to PurchaseFeedDefine::PriceType, 0 is Both, 1 is Currency
        // and 2 is CurrencyFree, so the default reads as Both and not as Unknown, which is -1.
        int priceType = 0;
        int price = 0;
        JSON_RECORD(id, type, category, name, detail, priceType, price)

        bool IsValidProduct() const { return !id.isEmpty(); }
    };

    QList<Product> products;
    QString transactionId;
    // Must stay a double. Near 1.7 billion seconds, neighbouring floats lie 128 apart, so rounding
    // to one could shift the time by up to 64 seconds.
    std::optional<double> timestamp;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, products, transactionId, timestamp)
};

// Tells how each item fared, apart from the status of the whole. GetChildErrorInfos hands over the
// entries of itemStatus, and their codes go before the one in statusInfo.
struct quorAPIResponse_PurchasePostUsersItemProductId : quorAPIResponse_PurchaseBase {
    using ItemStatus = ShopPartStatus;
    using User = ShopBalance;
    struct Bought {
        QString itemProductId;
        std::optional<int> num;
        JSON_RECORD(itemProductId, num)
    };

    QList<ItemStatus> itemStatus;
    QString transactionId;
    std::optional<double> timestamp;
    // The balance comes under the key `user` here and not under `currency`.
    std::optional<User> user;
    QList<Bought> bought;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, itemStatus, transactionId, timestamp, user, bought)

    QList<ChildErrorInfo> GetChildErrorInfos() const override;
};

struct quorAPIResponse_PurchaseGetUsersItems : quorAPIResponse_PurchaseBase {
    struct Item {
        QString itemId;
        std::optional<int> num;
        QString name;
        QString detail;
        // This and the next two hold the numbers of ItemKind, ItemType and ItemSubType in
        // PurchaseFeedDefine: 1, 1002 and 2 mean a premium snack. A missing number is empty and
        // not Unknown, so it has to be mapped before a comparison.
        std::optional<int> itemKind;
        std::optional<int> itemType;
        std::optional<int> itemSubType;
        // The same record as in the product list, so price and priceType are at hand without a
        // search there. It may be missing and has to be tested first.
        std::optional<quorAPIResponse_PurchaseGetItemProducts::Product> itemProduct;
        QString preferLevel;
        std::optional<int> obtained;
        std::optional<int> obtainable;
        std::optional<int> isFreeConsumable;
        std::optional<int> isNew;
        JSON_RECORD(itemId, num, name, detail, itemKind, itemType, itemSubType, itemProduct, preferLevel, obtained,
                    obtainable, isFreeConsumable, isNew)
    };

    QList<Item> itemList;
    // Two transaction ids, where the answers for buying and for using an item have a single
    // transactionId.
    QString itemPurchasesTransactionId;
    QString itemsTransactionId;
    // Not optional, unlike the other time stamps here: 0 stands for a missing time.
    double timestamp = 0;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, itemList, itemPurchasesTransactionId, itemsTransactionId,
                        timestamp)
};

struct quorAPIResponse_PurchaseGetUsersUserItemListPurchase : quorAPIResponse_PurchaseBase {
    // The members that ItemInfo shares must keep their names, because infoOf reads them by name
    // from this record and from the friends' one alike.
    struct Item {
        QString cdid;
        QString itemId;
        std::optional<int> itemKind;
        std::optional<int> itemType;
        std::optional<AppSync::Friend::UseUserItemOption> itemOpt;
        QString purchaseId;
        std::optional<int> isCancelable;
        std::optional<int> dishNum;
        std::optional<AppSync::Friend::UseUserItemTogether> together;
        JSON_RECORD(cdid, itemId, itemKind, itemType, itemOpt, purchaseId, isCancelable, dishNum, together)
    };

    QList<Item> itemList;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, itemList)
};

// The answer to the use of an item. Its ItemInfo is also the shape into which FromFriend and
// FromPurchase bring items from elsewhere, so that one piece of code can handle all three.
struct quorAPIResponse_PurchasePutUsersItemId : quorAPIResponse_PurchaseBase {
    struct Item {
        QString itemId;
        std::optional<int> num;
        JSON_RECORD(itemId, num)
    };
    // infoOf fills these members by position. Whoever adds or moves one has to change infoOf as
    // well.
    struct ItemInfo {
        QString purchaseId;
        std::optional<int> isCancelable;
        std::optional<int> itemKind;
        std::optional<int> itemType;
        std::optional<AppSync::Friend::UseUserItemOption> itemOpt;
        std::optional<int> dishNum;
        std::optional<AppSync::Friend::UseUserItemTogether> together;
        JSON_RECORD(purchaseId, isCancelable, itemKind, itemType, itemOpt, dishNum, together)
    };

    QList<Item> itemList;
    std::optional<ItemInfo> itemInfo;
    QString transactionId;
    std::optional<double> timestamp;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, itemList, itemInfo, transactionId, timestamp)

    static ItemInfo FromFriend(const AppSync::Friend::UseUserItem &useUserItem);
    // Leaves out cdid and itemId, for which ItemInfo has no place; a caller that needs them must
    // keep the item.
    static ItemInfo FromPurchase(const quorAPIResponse_PurchaseGetUsersUserItemListPurchase::Item &item);
};

using quorAPIResponse_PurchasePutUsersUserItemsCancel = quorAPIResponse_PurchaseBase;

// Presents, bonuses and stamps

using quorAPIResponse_PurchasePostUsersDistributions = quorAPIResponse_PurchaseBase;

struct quorAPIResponse_PurchaseGetUsersPresents : quorAPIResponse_PurchaseBase {
    struct Present {
        // A number of PurchaseFeedDefine::PresentType: 1 for coins, 2 for an item.
        std::optional<int> type;
        QString presentId;
        QString itemId;
        QString itemName;
        std::optional<int> num;
        QString message;
        QString createDate;
        QString expireDate;
        std::optional<int> isNew;
        JSON_RECORD(type, presentId, itemId, itemName, num, message, createDate, expireDate, isNew)
    };

    std::optional<int> isNew;
    std::optional<int> storagePeriod;
    std::optional<int> presentsMaxNum;
    QList<Present> presents;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, isNew, storagePeriod, presentsMaxNum, presents)

    bool IsPresentExist() const { return !presents.isEmpty(); }
    // Follows the list and not the isNew members: a single present is enough.
    bool IsNewDisp() const { return IsPresentExist(); }
};

// Serves for one present and for several, through the alias below, so a change here touches both.
// Each present has its own status, and GetChildErrorInfos passes these on as it does for a
// purchase.
struct quorAPIResponse_PurchasePutUsersPresent : quorAPIResponse_PurchaseBase {
    using PresentStatus = ShopPartStatus;
    using Currency = ShopBalance;
    struct Present {
        std::optional<int> type;
        QString presentId;
        QString itemId;
        std::optional<int> num;
        JSON_RECORD(type, presentId, itemId, num)
    };

    QList<PresentStatus> presentStatus;
    QList<Present> presents;
    std::optional<Currency> currency;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, presentStatus, presents, currency)

    QList<ChildErrorInfo> GetChildErrorInfos() const override;
};
using quorAPIResponse_PurchasePutUsersPresentId = quorAPIResponse_PurchasePutUsersPresent;

struct quorAPIResponse_PurchasePostUsersLoginBonuses : quorAPIResponse_PurchaseBase {
    struct Reward {
        std::optional<int> count;
        // A number of PurchaseFeedDefine::RewardType: 1 for coins, 2 for an item.
        std::optional<int> rewardType;
        QString rewardId;
        QString rewardName;
        std::optional<int> rewardNum;
        JSON_RECORD(count, rewardType, rewardId, rewardName, rewardNum)
    };
    struct LoginBonus {
        std::optional<int> isNew;
        std::optional<int> userLoginBonusCount;
        std::optional<int> addedLoginBonusCount;
        std::optional<int> maxLoginBonusCount;
        QString title;
        QString detail;
        QString campaignDetail;
        QString startTime;
        QString endTime;
        QList<Reward> rewards;
        JSON_RECORD(isNew, userLoginBonusCount, addedLoginBonusCount, maxLoginBonusCount, title, detail, campaignDetail,
                    startTime, endTime, rewards)
    };

    // Missing and empty are kept apart here, as with the coin products.
    std::optional<QList<LoginBonus>> loginBonuses;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, loginBonuses)
};

struct quorAPIResponse_PurchaseGetUsersStampCards : quorAPIResponse_PurchaseBase {
    struct StampName {
        QString name;
        std::optional<int> incColor;
        std::optional<int> frameType;
        JSON_RECORD(name, incColor, frameType)
    };
    // `type` is one of the two constants. The name stamp is optional whichever type it is, so test
    // it before use.
    struct StampInfo {
        static constexpr int TYPE_NORMAL = 1;
        static constexpr int TYPE_FRIEND = 2;

        std::optional<int> type;
        std::optional<StampName> nameStamp;
        JSON_RECORD(type, nameStamp)
    };
    // The keys differ from those of the login bonus (`type`, `itemId` and `num` for `rewardType`,
    // `rewardId` and `rewardNum`), so the two rewards can't share a record.
    struct Reward {
        std::optional<int> type;
        QString itemId;
        std::optional<int> num;
        JSON_RECORD(type, itemId, num)
    };
    struct SelectedStampCard {
        std::optional<int> type;
        QString name;
        QString detail;
        std::optional<int> stampPossibleMax;
        std::optional<int> completedNum;
        QList<int> stamps;
        QList<StampInfo> stampInfo;
        JSON_RECORD(type, name, detail, stampPossibleMax, completedNum, stamps, stampInfo)
    };
    // Has the members of SelectedStampCard except completedNum, and adds the rewards and the two
    // `now` lists.
    struct ActiveStamp {
        std::optional<int> type;
        QString name;
        QString detail;
        std::optional<int> stampPossibleMax;
        QList<int> stamps;
        QList<int> nowStamps;
        QList<Reward> completeRewards;
        QList<StampInfo> stampInfo;
        QList<StampInfo> nowStampInfo;
        JSON_RECORD(type, name, detail, stampPossibleMax, stamps, nowStamps, completeRewards, stampInfo, nowStampInfo)
    };
    struct CompleteHistory {
        std::optional<int> type;
        std::optional<int> num;
        JSON_RECORD(type, num)
    };
    struct Campaign {
        std::optional<int> multipleNum;
        QString startDate;
        QString endDate;
        JSON_RECORD(multipleNum, startDate, endDate)
    };

    // The selected card and the campaign may be missing altogether, whereas the lists in between
    // are then just empty.
    std::optional<SelectedStampCard> selectedStampCard;
    QList<ActiveStamp> activeStamps;
    QList<Reward> completeNumberRewards;
    QList<CompleteHistory> completeHistories;
    std::optional<Campaign> campaign;
    JSON_DERIVED_RECORD(quorAPIResponse_PurchaseBase, selectedStampCard, activeStamps, completeNumberRewards,
                        completeHistories, campaign)
};

using quorAPIResponse_PurchaseGetMaintenanceInfo = quorAPIResponse_PurchaseBase;
