/*
 * Reads the campaign file into ChallengeEventInfo records and answers whether a campaign is open
 * and which page belongs to it. The raw structs follow the JSON, and readAll checks their optional
 * parts once, so the public type can hold plain values. Both page getters go through GetSite,
 * which chooses by region first and then by language.
 */
#include "playroom/challenges/challenge_event_info.h"

#include "core/json/json.h"
#include "core/region/user_region.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"
#include "playroom/challenges/challenge_event_master.h"

namespace ChallengeEvent {
namespace {

struct ChallengeEventRawData {
    struct Timeline {
        QString startAt, endAt;
        JSON_RECORD(startAt, endAt)
    };

    QString eventId;
    // These four are optional so that an absent part can be told from an empty one; readAll
    // refuses the file if one is absent.
    std::optional<SiteInfo<EventSite>> campaignSiteUri;
    std::optional<SiteInfo<EventTosSite>> tos;
    std::optional<Timeline> eventTimeline;
    std::optional<QStringList> photoTags;
    QStringList targetRegions, participationBadgeIds, achievementTrophyIds;
    JSON_RECORD(eventId, campaignSiteUri, tos, eventTimeline, photoTags, targetRegions, participationBadgeIds,
                achievementTrophyIds)
};

struct ChallengeEventMasterRawData {
    std::optional<QList<ChallengeEventRawData>> events;
    JSON_RECORD(events)
};

QDateTime timeOf(const QString &text, const QString &name)
{
    const auto time = Util::DateUtility::Parse(text);
    if (!time)
        Log::debug(QString("[ChallengeEventInfo] ParseError eventTimeline.%1 : %2").arg(name, text));
    // Unreadable text gives an invalid time, which IsOpen takes as already begun for a start but
    // as closed for an end.
    return time.value_or(QDateTime());
}

template <class Site> std::optional<Site> GetSite(const SiteInfo<Site> &sites, const QString &kind)
{
    const QString region = UserRegion::GetCurrRegionForApiParam();
    // US takes U8, and every other region takes J1.
    const auto &languages = UserRegion::GetCurrRegion() == UserRegion::US ? sites.U8 : sites.J1;
    if (!languages) {
        Log::debug(QString("[%1:Error] Not found siteInfo suitable region. region:%2").arg(kind, region));
        return std::nullopt;
    }
    if (const auto &site = quor00_TextManager::IsSystemLaungageToJp() ? languages->ja : languages->en)
        return site;
    Log::debug(QString("[%1:Error] Not found siteInfo suitable language. region:%2,language:%3")
                   .arg(kind, region, enumName(quor00_TextManager::GetSystemLanguage())));
    // The wanted language is empty here, so this gives the page in the other one, or none when
    // both are absent.
    return languages->ja ? languages->ja : languages->en;
}

} // namespace

std::optional<QList<ChallengeEventInfo>> ChallengeEventInfo::readAll(const QString &text, QString *error)
{
    const auto file = Json::read<ChallengeEventMasterRawData>(text, error);
    if (!file || !file->events)
        return std::nullopt;
    QList<ChallengeEventInfo> all;
    for (const ChallengeEventRawData &raw : *file->events) {
        // One incomplete campaign rejects the whole list. The error is written without a check, so
        // the caller must pass a valid pointer.
        if (!raw.campaignSiteUri || !raw.tos || !raw.eventTimeline || !raw.photoTags) {
            *error = "A part is missing in " + raw.eventId;
            return std::nullopt;
        }
        all.append({raw.eventId, raw.targetRegions, timeOf(raw.eventTimeline->startAt, "startAt"),
                    timeOf(raw.eventTimeline->endAt, "endAt"), *raw.campaignSiteUri, *raw.tos,
                    raw.participationBadgeIds, raw.achievementTrophyIds, *raw.photoTags});
    }
    return all;
}

bool ChallengeEventInfo::IsOpen() const
{
    const QDateTime now = ChallengeEventMaster::GetNowDateTime();
    // Both ends are exclusive: from 10:00 to 12:00, a campaign is still closed at exactly 10:00,
    // open at 11:59 and closed again at 12:00.
    return (!startAt.isValid() || startAt < now) && endAt.isValid() && now < endAt && IsTargetRegion();
}

bool ChallengeEventInfo::IsTargetRegion() const
{
    // An empty list contains no region, so a campaign that names none is open nowhere.
    return targetRegions.contains(UserRegion::GetCurrRegionForApiParam());
}

std::optional<EventSite> ChallengeEventInfo::GetEventSite() const
{
    return GetSite(campaignSite, "EventSiteInfo");
}

std::optional<EventTosSite> ChallengeEventInfo::GetTosSite() const
{
    return GetSite(tosSite, "EventTosSiteInfo");
}

} // namespace ChallengeEvent
