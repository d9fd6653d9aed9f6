#pragma once

#include <QDateTime>

// The cake that robots share has little robots on it, in any colour but the host's own.
namespace FeedCakeForSharingColor {

// Any other food stays as it is. A seed of 0 is drawn anew and handed back; one seed always gives the same colours.
void TestAndChangeMiniOzleColor(QObject *food, const QDateTime &currentTime, int &cakeRandomSeed);

} // namespace FeedCakeForSharingColor
