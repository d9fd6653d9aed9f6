#pragma once

#include "server/graphql/friend_records.h"

#include <QDateTime>

// The robot's meals, as the life-log of the friend service keeps them.
namespace RiRode::History {

namespace History {

enum class SubCategory { UserUse, TogetherFrom, TogetherTo, DeviceUse, DeviceUseDrinking, Unknown };
enum class SortOrder { AscendingOrder, DescendingOrder };
enum class ImageType { FriendProfile, Unknown };
enum class SubCategoryFilter { All, Friend, Food, FoodEasy, OnlyMe };

SubCategory NameToSubCategories(const QString &name);
QString SubCategoryToNames(SubCategory subCategory);
bool passes(SubCategory subCategory, SubCategoryFilter filter);

} // namespace History

// A friend who came along.
struct HistoryImage {
    History::ImageType Type = History::ImageType::Unknown;
    QString ImageId;      // Whose photo is shown.
    QString TransitionId; // Whose profile a tap opens.
    QString TransitionName;
    QString BodyColor;

    const QString &Key() const { return ImageId; }
    bool InvalidUser() const { return TransitionId.isEmpty(); }
};

// What only the feeding data can name. Either may be missing, and its part of a sentence then stays empty.
struct HistoryNames {
    std::function<QString(const QString &cardId)> getCardMessage;
    std::function<QString(const QString &feedOpt)> getVariableFoodName;
};

struct HistoryData {
    static HistoryData from(const AppSync::Friend::Lifelog &record, const HistoryNames &names);

    QString Time() const { return CreateAt.time().toString("HH:mm"); }

    QString Message;
    History::SubCategory SubCategory = History::SubCategory::Unknown;
    QDateTime CreateAt, UpdateAt; // In the phone's time zone.
    QList<HistoryImage> Images;
};

using MonthHistoryData = QList<HistoryData>;

} // namespace RiRode::History
