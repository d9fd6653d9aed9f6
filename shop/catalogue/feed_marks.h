#pragma once

#include "server/shop/present_box.h"

#include <QDateTime>

// What the phone remembers about feeding: the latest time it has seen, the hints shown, the presents looked at.
namespace FeedUtility {

QDateTime GetLocalDateTime();
// In local time. It never moves back, so setting the phone's clock back reopens no period.
QDateTime UpdateLatestAccessTime();
// A period that can't be read is neither open nor over.
bool IsEnableLimitedData(const QString &startAt, const QString &endAt);
bool IsExpiredLimitedData(const QString &startAt, const QString &endAt);

// Until the first meal has been finished.
bool IsTutorial();
void finishTutorial();
bool IsPresentTutorialTextAlreadyDisp();
void SetPresentTutorialTextAlreadyDisp(bool isShown);

QStringList GetPresentReadIds();
void SetPresentReadIds(const QStringList &ids);
// Presents that are no longer listed drop out.
void UpdatePresentReadIds(const PresentBox::Presents &response);
bool IsExistNewPresent(const PresentBox::Presents &response);

} // namespace FeedUtility
