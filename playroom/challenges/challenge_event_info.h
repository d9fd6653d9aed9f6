#pragma once

#include "core/json/json_record.h"

#include <QDateTime>

namespace ChallengeEvent {

// A page of a campaign, for each region and language.
template <class Site> struct SiteInfo {
    struct Languages {
        std::optional<Site> ja, en;
        JSON_RECORD(ja, en)
    };

    std::optional<Languages> J1, U8;
    JSON_RECORD(J1, U8)
};

struct EventSite {
    QString uri, linkText, imageUri;
    JSON_RECORD(Json::named("linkUri", uri), linkText, imageUri)
};

struct EventTosSite {
    QString uri, uriWithoutHeaderFooter, linkText;
    JSON_RECORD(uri, Json::named("uri_without_header_footer", uriWithoutHeaderFooter), linkText)
};

// One campaign of the maker's.
struct ChallengeEventInfo {
    // All of the file; none when it, or any campaign in it, lacks something.
    static std::optional<QList<ChallengeEventInfo>> readAll(const QString &text, QString *error);

    bool IsOpen() const;
    bool IsTargetRegion() const;
    // One to which photos are sent.
    bool IsCIEvent() const { return !photoTags.isEmpty(); }
    QString GetJoinTropyId() const { return joinTrophies.value(0); }
    // For the owner's region, in the app's language or else in the other.
    std::optional<EventSite> GetEventSite() const;
    std::optional<EventTosSite> GetTosSite() const;

    QString eventId;
    QStringList targetRegions;
    // Invalid where the file's text can't be read.
    QDateTime startAt, endAt;
    SiteInfo<EventSite> campaignSite;
    SiteInfo<EventTosSite> tosSite;
    QStringList joinTrophies, achievementTrophies, photoTags;
};

} // namespace ChallengeEvent
