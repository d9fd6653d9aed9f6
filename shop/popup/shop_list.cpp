#include "shop/popup/shop_list.h"

#include "shop/store/iap_store_listener.h"

namespace ShopList {

QList<Row> itemRows(const QList<Shop::ItemProduct> &products, const QStringList &ids, int sortType, ItemType filter)
{
    QMap<int, eStringID> sections;
    for (const Filters &filters : {FilterRec, FilterFashionRec}) {
        for (const auto &[label, type] : filters) {
            if (type != ItemType::Unknown && (filter == ItemType::Unknown || filter == type))
                sections.insert(int(type), label);
        }
    }

    QList<Shop::ItemProduct> listed = products;
    listed.removeIf([&](const Shop::ItemProduct &product) {
        return !sections.contains(product.category) || (!ids.isEmpty() && !ids.contains(product.id));
    });
    const bool isGrouped = ids.isEmpty() && sortType == SORT_TYPE_DEFAULT;
    if (isGrouped)
        std::ranges::stable_sort(listed, {}, &Shop::ItemProduct::category);

    QList<Row> rows;
    for (const Shop::ItemProduct &product : std::as_const(listed)) {
        if (isGrouped && sections.contains(product.category))
            rows.append(sections.take(product.category));
        rows.append(product);
    }
    return rows;
}

QList<Row> packRows(const QList<Shop::CoinPack> &packs, const QStringList &ids)
{
    QList<Row> rows;
    for (const Shop::CoinPack &pack : packs) {
        if ((ids.isEmpty() || ids.contains(pack.productId))
            && !IAPStoreListener::Instance().GetPriceString(pack.productId).isEmpty())
            rows.append(pack);
    }
    if (!rows.isEmpty())
        rows.prepend(eStringID::QUOR_STR_BTN_SHOP_COIN);
    return rows;
}

} // namespace ShopList
