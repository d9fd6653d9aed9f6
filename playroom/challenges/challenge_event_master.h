#pragma once

#include "playroom/challenges/challenge_event_info.h"
#include "playroom/events/seasonal_packages.h"

#include <QImage>

namespace ChallengeEvent {

struct TrophyData {
    QString eventId, trophyId;
    double updateAt = 0;
    // The badge of taking part; a trophy for the play room.
    bool isForJoining = false, isForArrangement = false;
};

// The maker's campaigns and what the current robot has won in them. A screen awaits UpdateEventMaster and then
// UpdateEventUserInfo before it asks. Neither shows a popup.
class ChallengeEventMaster {
public:
    using Event = std::optional<ChallengeEventInfo>;

    static ChallengeEventMaster &Instance();
    // The later of the network's time and the phone's.
    static QDateTime GetNowDateTime();

    Task<> UpdateEventMaster();
    Task<> UpdateEventUserInfo();

    bool IsExistOpenEvent() const;
    // The first open one that takes photos, and its tags.
    Event GetTopOpenCIEventInfo() const;
    QStringList GetTopOpenCIEventCITag() const;
    // The first open one in which the robot takes part.
    Event GetJoiningTopEventInfo() const;
    Event GetEventInfoByEventId(const QString &eventId) const;
    Event GetEventInfoByTrophyId(const QString &trophyId) const;
    QString GetEventCampaignSiteURLByEventId(const QString &eventId) const;
    QString GetEventCampaignSiteURLByTrophyId(const QString &trophyId) const;

    // Both put the badge into the button's Bitmap, and hide a button that has none to show. The first uses the badge
    // of the last visit.
    void SetJoiningButtonSpriteDefault(QObject *button) const;
    Task<> SetJoiningButtonSprite(QPointer<QObject> button, ChallengeEventInfo eventInfo);

    bool IsOwnArrengementTrophy() const;
    // On the play room's stands.
    Task<SeasonalPackages::Failures> PutTrophy() const;

    // The owner's consent to a campaign's terms.
    static void SetTosAgree(const QString &eventId, bool isAgree);
    static bool IsTosAgree(const QString &eventId);

private:
    bool putOnStand(const TrophyData &trophy, const QString &standName) const;

    QList<ChallengeEventInfo> m_eventInfoList;
    QList<TrophyData> m_trophyList;
    QImage m_joiningIconCache;
    bool m_isDispHomeJoiningButtonDefault = false;
};

} // namespace ChallengeEvent
