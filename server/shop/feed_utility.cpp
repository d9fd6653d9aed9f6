/*
 * Turns item and product names into one line and joins a name with a number.
 */
#include "server/shop/feed_utility.h"

#include "core/names/text_utility.h"
#include "core/texts/text_manager.h"
#include "server/shop/purchase_feed_define.h"

QString FeedUtility::GetItemNameRemovedNewLine(QString itemName)
{
    return itemName.remove('\n');
}

QString FeedUtility::GetProductNameRemovedNewLine(QString productName)
{
    return productName.remove('\n');
}

QString FeedUtility::nameInOneLine(const QString &name)
{
    // The flag is true for each language but Japanese, so the others get the blank.
    return Util::Utility::RemoveNewLineFromText(name, !quor00_TextManager::IsSystemLaungageToJp());
}

QString FeedUtility::GetItemNameWithNumText(const QString &itemName, int num, int rewardType)
{
    const bool isCoin = rewardType == int(PurchaseFeedDefine::RewardType::Coin);
    // The number goes in before the name, so a "[NUMBER]" within an item's name would stay as it
    // is.
    return textOf(isCoin ? eStringID::REPL_ITEM_COIN : eStringID::REPL_ITEM_DEFAULT)
        .replace("[NUMBER]", QString::number(num))
        .replace("[ITEM_NAME]", itemName);
}
