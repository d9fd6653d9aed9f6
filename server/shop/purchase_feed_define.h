#pragma once

// The numbers by which the shop knows its items. In a filter, Unknown means any.
namespace PurchaseFeedDefine {

enum class ItemProductType { Unknown = -1, Food = 1001, Accessory = 2001 };
enum class ItemKind { Unknown = -1, Food = 1, Accessory = 2 };
enum class ItemType { Unknown = -1, Feed = 1001, Snack, Drink, Combi, Collar = 2001, Headgear, Clothes };
enum class PresentType { Unknown = -1, Coin = 1, Item = 2 };
enum class RewardType { Unknown = -1, Coin = 1, Item = 2 };
enum class PriceType { Unknown = -1, Both, Currency, CurrencyFree };

} // namespace PurchaseFeedDefine
