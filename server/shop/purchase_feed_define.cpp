/*
 * Sorts item types into food and accessories, names some of them in the app's language, and finds
 * the server directory of each.
 */
#include "server/shop/purchase_feed_define.h"

#include "core/texts/text_manager.h"

namespace PurchaseFeedDefine {

QString GetItemTypeName(ItemType type)
{
    switch (type) {
    case ItemType::Feed: return textOf(eStringID::QUOR_STR_BTN_SHOP_ITEM);
    case ItemType::Snack: return textOf(eStringID::QUOR_STR_LBL_BAG_SNACK);
    case ItemType::Drink: return textOf(eStringID::QUOR_STR_LBL_BAG_DRINK);
    default: return "";
    }
}

ItemProductType GetItemProductType(ItemType type)
{
    // Both ranges rest on the order of the enum, so a new type has to be placed between the right
    // two ends.
    if (type >= ItemType::Feed && type <= ItemType::Combi)
        return ItemProductType::Food;
    if (type >= ItemType::Collar && type <= ItemType::Clothes)
        return ItemProductType::Accessory;
    return ItemProductType::Unknown;
}

ItemProductType GetItemProductType(ServerDirectory directory)
{
    switch (directory) {
    case ServerDirectory::purchase_divided: return ItemProductType::Food;
    case ServerDirectory::fashions: return ItemProductType::Accessory;
    default: return ItemProductType::Unknown;
    }
}

ServerDirectory GetItemServerDirctory(ItemType type)
{
    // Unknown types share the directory of food. The way back through GetItemProductType()
    // therefore gives Food for them, not Unknown.
    return GetItemProductType(type) == ItemProductType::Accessory ? ServerDirectory::fashions
                                                                  : ServerDirectory::purchase_divided;
}

} // namespace PurchaseFeedDefine
