#pragma once

#include "server/static/server_data_utility.h"

// The numbers by which the shop knows its items. In a filter, Unknown means any.
namespace PurchaseFeedDefine {

enum class ItemProductType { Unknown = -1, Food = 1001, Accessory = 2001 };
enum class ItemKind { Unknown = -1, Food = 1, Accessory = 2 };
enum class ItemType { Unknown = -1, Feed = 1001, Snack, Drink, Combi, Collar = 2001, Headgear, Clothes };
enum class ItemSubType { Unknown = -1, Normal = 1, Premium = 2, MessageFood = 11 };
enum class EatType { Alone, TogetherInviting, TogetherInvited };
enum class PresentType { Unknown = -1, Coin = 1, Item = 2 };
enum class RewardType { Unknown = -1, Coin = 1, Item = 2 };
enum class PriceType { Unknown = -1, Both, Currency, CurrencyFree };

// "Meals", "Treats" or "Drinks"; empty for any other type.
QString GetItemTypeName(ItemType type);
ItemProductType GetItemProductType(ItemType type);
ItemProductType GetItemProductType(ServerDirectory directory);
// Where the packages of such items lie.
ServerDirectory GetItemServerDirctory(ItemType type);

} // namespace PurchaseFeedDefine
