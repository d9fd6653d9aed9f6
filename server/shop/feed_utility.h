#pragma once

#include <QString>

// How items, gifts and rewards are named. The look-ups that need the catalogue are in shop/catalogue.
namespace FeedUtility {

QString GetItemNameRemovedNewLine(QString itemName);
QString GetProductNameRemovedNewLine(QString productName);
// For a name inside a sentence: English needs a blank where the line broke.
QString nameInOneLine(const QString &name);
// "Coins x 5". Japanese counts coins with a word of their own.
QString GetItemNameWithNumText(const QString &itemName, int num, int rewardType);

} // namespace FeedUtility
