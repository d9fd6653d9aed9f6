/*
 * Decides whether a limited period is open or over, and keeps the small marks that the shop
 * screens leave in the player prefs. A period's end is held against the latest time seen so far,
 * stored under its own key, while its start is held against the clock. For presents,
 * IsExistNewPresent() has to be asked before UpdatePresentReadIds(), which marks all that the
 * response holds as read.
 */
#include "shop/catalogue/feed_marks.h"

#include "core/prefs/player_pref_manager.h"
#include "core/time/date_utility.h"
#include "core/time/limited_time_event_utility.h"

namespace FeedUtility {
namespace {

constexpr auto lastAccessKey = "FeedLimitedOpenLastAccessTime";
constexpr auto readPresentsKey = "FeedReadPresentIds";
constexpr auto tutorialKey = "FeedTutorialOnce";
constexpr auto presentHintKey = "FeedPresentTutorialTextOnce";

QStringList idsOf(const quorAPIResponse_PurchaseGetUsersPresents &response)
{
    QStringList ids;
    for (const auto &present : response.presents)
        ids.append(present.presentId);
    return ids;
}

} // namespace

QDateTime GetLocalDateTime()
{
    return Util::DateUtility::GetLocalDateTime();
}

QDateTime UpdateLatestAccessTime()
{
    return LimitedTimeEvent::LimitedTimeEventUtility::UpdateLatestAccessTime(GetLocalDateTime(), lastAccessKey);
}

bool IsEnableLimitedData(const QString &startAt, const QString &endAt)
{
    const auto start = Util::DateUtility::Parse(startAt), end = Util::DateUtility::Parse(endAt);
    // Once June has been seen, a period that ended in May stays shut even with the clock set back
    // to May. Unreadable dates give false before the time is stored.
    return start && end && UpdateLatestAccessTime() <= *end && *start <= GetLocalDateTime();
}

bool IsExpiredLimitedData(const QString &startAt, const QString &endAt)
{
    const auto end = Util::DateUtility::Parse(endAt);
    return Util::DateUtility::Parse(startAt) && end && *end < GetLocalDateTime();
}

bool IsTutorial()
{
    return !PlayerPref_Manager::GetBool(tutorialKey);
}

void finishTutorial()
{
    PlayerPref_Manager::SetBool(tutorialKey, true);
    PlayerPref_Manager::Save();
}

bool IsPresentTutorialTextAlreadyDisp()
{
    return PlayerPref_Manager::GetBool(presentHintKey);
}

void SetPresentTutorialTextAlreadyDisp(bool isShown)
{
    PlayerPref_Manager::SetBool(presentHintKey, isShown);
    PlayerPref_Manager::Save();
}

QStringList GetPresentReadIds()
{
    return PlayerPref_Manager::GetObjectAsJson<QStringList>(readPresentsKey);
}

void SetPresentReadIds(const QStringList &ids)
{
    PlayerPref_Manager::SetObjectAsJson(readPresentsKey, ids);
    PlayerPref_Manager::Save();
}

void UpdatePresentReadIds(const PresentBox::Presents &response)
{
    // The new ids replace the stored ones, so those of presents no longer in the response are
    // dropped. Without a response the old ids stay.
    if (response)
        SetPresentReadIds(idsOf(*response));
}

bool IsExistNewPresent(const PresentBox::Presents &response)
{
    const QStringList read = GetPresentReadIds();
    return response && std::ranges::any_of(idsOf(*response), [&](const QString &id) { return !read.contains(id); });
}

} // namespace FeedUtility
