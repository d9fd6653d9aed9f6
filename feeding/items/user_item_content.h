#pragma once

#include "server/graphql/friend_records.h"
#include "server/shop/shop_answers.h"
#include "shop/catalogue/feed_icons.h"

#include <QtQml/qqmlregistration.h>

// One of the owner's items as a list shows it; ItemTile.qml draws it. Its icon is only read once it comes into view.
class UserItemContent {
    Q_GADGET
    QML_ANONYMOUS
    Q_PROPERTY(QString itemId READ itemId CONSTANT)
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(int num READ num CONSTANT)
    Q_PROPERTY(QImage icon READ icon CONSTANT)
    Q_PROPERTY(int liking READ liking CONSTANT)
    Q_PROPERTY(int friendLiking READ friendLiking CONSTANT)
    Q_PROPERTY(bool isOwn READ IsOwn CONSTANT)
    Q_PROPERTY(bool isEnablePurchase READ IsEnablePurchase CONSTANT)

public:
    using CoreProduct = quorAPIResponse_PurchaseGetItemProducts::Product;

    // An offer: so many of a product.
    struct Product {
        std::optional<CoreProduct> product;
        int buyNum = 0;

        bool IsValid() const { return product && product->IsValidProduct() && buyNum > 0; }
        static std::optional<CoreProduct> ToCoreProduct(const std::optional<AppSync::Friend::UserItemProduct> &product);
        static std::optional<AppSync::Friend::UserItemProduct> ToAppSyncFriendProduct(const CoreProduct &product);
    };

    AppSync::Friend::UserItem data;
    FeedUtility::BaseData baseData;
    int needNum = 1; // The portions that one meal takes.

    QString itemId() const { return data.itemId; }
    QString name() const { return data.name; }
    int num() const { return data.num; }
    QImage icon() const { return FeedUtility::GetItemIcon(baseData, true); }
    // 0, or 1 for liked and 2 for loved.
    int liking() const;
    int friendLiking() const;

    Product offer() const { return {Product::ToCoreProduct(data.itemProduct), 1}; }
    bool IsOwn() const { return data.num >= needNum; }
    bool IsEnablePurchase() const { return !IsOwn() && isOnSale(); }
    bool isOnSale() const { return data.itemProduct && !data.itemProduct->id.isEmpty(); }
};
