/*
 * Turns life-log records of the robot's meals into the entries that the history shows.
 * HistoryData::from maps a record's category name to a SubCategory, lets that choose the wording
 * of the sentence, and converts the times and the friends' icons. The same category later decides,
 * through passes, under which filters the entry appears. Nothing here keeps state: an entry
 * depends on its record, the two name look-ups, and the language and time zone in force when it is
 * made.
 */
#include "friends/history/history_data.h"

#include "core/texts/text_manager.h"
#include "shop/catalogue/feed_data_manager.h"

namespace RiRode::History {
namespace {

using enum eStringID;
using enum History::SubCategory;

// Must stay in the order of the enum, because SubCategoryToNames uses the value as an index.
// Unknown comes after the last row and has none.
constexpr std::pair<History::SubCategory, const char *> serverNames[] = {
    {UserUse, "USER_USE"},
    {TogetherFrom, "TOGETHER_FROM"},
    {TogetherTo, "TOGETHER_TO"},
    {DeviceUse, "DEVICE_USE"},
    {DeviceUseDrinking, "DEVICE_USE_DRINKING"},
};

struct Sentences {
    eStringID alone, withFriend, atFriends;

    // Every kind but the two shared ones, Unknown included, gets the sentence for a meal alone.
    eStringID of(History::SubCategory kind) const
    {
        return kind == TogetherTo ? atFriends : kind == TogetherFrom ? withFriend : alone;
    }
};

constexpr Sentences withCard{QUOR_STR_VAL_FOOD_RECORD_MSGFOOD_ALONE, QUOR_STR_VAL_FOOD_RECORD_MSGFOOD_WITHFRIEND,
                             QUOR_STR_VAL_FOOD_RECORD_MSGFOOD_FROMFRIEND};
constexpr Sentences withFilling{QUOR_STR_VAL_FOOD_RECORD_RICEBALL_ALONE, QUOR_STR_VAL_FOOD_RECORD_RICEBALL_WITHFRIEND,
                                QUOR_STR_VAL_FOOD_RECORD_RICEBALL_FROMFRIEND};

// A card goes before a filling. A record with neither keeps the service's own message, in which no
// placeholder is replaced.
QString sentenceOf(const AppSync::Friend::Lifelog &record, History::SubCategory kind, const HistoryNames &names)
{
    const auto meal = record.originalData.value_or(AppSync::Friend::LifelogOriginalData());
    const auto ask = [](const auto &lookUp, const QString &key) { return lookUp ? lookUp(key) : QString(); };
    QString sentence;
    if (!meal.userGivenMessageId.isEmpty()) {
        sentence =
            textOf(withCard.of(kind)).replace("[SELECT_MSG]", ask(names.getCardMessage, meal.userGivenMessageId));
    } else if (!OZLEFeedDataManager::GetVariableFoodModelName(meal.feedOpt).isEmpty()) {
        sentence = textOf(withFilling.of(kind)).replace("[FILLING_NAME]", ask(names.getVariableFoodName, meal.feedOpt));
    } else {
        return record.message;
    }
    sentence.replace("[FOOD_NAME]", meal.itemName);
    if (const QString name = meal.targetRobots.value(0); !name.isEmpty()) {
        sentence.replace("[MIVO_NAME]", quor00_TextManager::IsSystemLaungageToJp()
                                            ? quor00_TextManager::GetNoBreakSpaceText(name)
                                            : name);
    }
    return sentence;
}

// With a fixed offset: comparing local times would ask the system for the zone every time.
QDateTime localTime(double unixSeconds)
{
    // Bounds the number before the cast, which is undefined for a double outside the range of
    // qint64. 1e11 seconds reaches past the year 5000.
    constexpr double latest = 1e11;
    const QDateTime local = QDateTime::fromSecsSinceEpoch(qint64(std::clamp(unixSeconds, 0.0, latest)));
    return local.toOffsetFromUtc(local.offsetFromUtc());
}

} // namespace

History::SubCategory History::NameToSubCategories(const QString &name)
{
    const auto found = std::ranges::find_if(serverNames, [&](const auto &row) { return name == row.second; });
    return found == std::end(serverNames) ? Unknown : found->first;
}

QString History::SubCategoryToNames(SubCategory subCategory)
{
    return subCategory == Unknown ? "Unknown" : serverNames[int(subCategory)].second;
}

bool History::passes(SubCategory subCategory, SubCategoryFilter filter)
{
    // Drinking and Unknown records pass under All alone, so with another filter a day has no word
    // about water.
    switch (filter) {
    case SubCategoryFilter::All: return true;
    case SubCategoryFilter::Friend: return subCategory == TogetherFrom || subCategory == TogetherTo;
    case SubCategoryFilter::Food: return subCategory == UserUse;
    case SubCategoryFilter::FoodEasy: return subCategory == DeviceUse;
    case SubCategoryFilter::OnlyMe: return subCategory == UserUse || subCategory == DeviceUse;
    }
    // Reached when a number cast to the enum matches no filter.
    return false;
}

HistoryData HistoryData::from(const AppSync::Friend::Lifelog &record, const HistoryNames &names)
{
    const History::SubCategory kind = History::NameToSubCategories(record.subCategory);
    HistoryData data{
        sentenceOf(record, kind, names), kind, localTime(record.createdAt), localTime(record.updatedAt), {}};
    // The order of the icons matters: the diary shows the first image, and the search for one
    // friend's meals compares that one too.
    for (const auto &icon : record.icons) {
        data.Images.append(
            {icon.kind == "FRIEND_PROFILE" ? History::ImageType::FriendProfile : History::ImageType::Unknown,
             icon.imageId, icon.transitionId, icon.transitionName, icon.imageName});
    }
    return data;
}

} // namespace RiRode::History
