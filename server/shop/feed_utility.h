#pragma once

#include <QString>

// How gifts and rewards are named.
namespace FeedUtility {

QString GetItemNameRemovedNewLine(QString itemName);
// "Coins x 5". Japanese counts coins with a word of their own.
QString GetItemNameWithNumText(const QString &itemName, int num, int rewardType);

} // namespace FeedUtility
