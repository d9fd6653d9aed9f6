/*
 * Keeps the campaigns and the trophies that the current robot has won in them, and from these
 * fills the joining button and the trophy stands. UpdateEventMaster must have filled the campaign
 * list before UpdateEventUserInfo runs, because trophies of unknown campaigns are dropped there.
 * The lookups search that list and give the first match or nothing. Icons and trophy models come
 * from a seasonal package named after the campaign's id. Agreement to a campaign's terms is kept
 * apart from all this, in the player preferences.
 */
#include "playroom/challenges/challenge_event_master.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "core/time/server_date_time.h"
#include "playroom/challenges/trophy.h"
#include "playroom/events/room_resources.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/static/static_files.h"
#include "ui/images/bitmap.h"

namespace ChallengeEvent {
namespace {

using Event = ChallengeEventMaster::Event;

constexpr auto MasterDataProxy = "public/mobileapp/mivo_challenge_info/EventInfo.json";
constexpr auto assetBundlePrefix = "challengeevent/";
// PutTrophy fills these in order, so their number is also the most trophies it can show.
const QStringList trophyNodeNames{"trophy_root_01", "trophy_root_02", "trophy_root_03", "trophy_root_04"};

struct TosAgree {
    static constexpr auto key = "ChallengeEventTosAgree";

    QStringList eventIds;
    JSON_RECORD(eventIds)
};

void logError(const QString &what)
{
    Log::debug("[ChallengeEvent:Error] " + what);
}

// `unique` names what only one campaign should have.
template <class Fits> Event firstOf(const QList<ChallengeEventInfo> &events, Fits fits, const QString &unique = {})
{
    // Duplicates are logged but don't fail the lookup. Callers for which several matches are
    // normal leave `unique` empty.
    if (!unique.isEmpty() && std::ranges::count_if(events, fits) > 1)
        Log::debug("[ChallengeEventMaster] " + unique + " is set in 2 more events");
    const auto found = std::ranges::find_if(events, fits);
    return found == events.end() ? Event() : *found;
}

QString siteOf(const Event &event)
{
    // An unknown campaign and one without a page both give an empty string.
    return event ? event->GetEventSite().value_or(EventSite()).uri : QString();
}

void showBadge(QObject *button, const QImage &badge)
{
    // Inactive objects are searched too, because the last line here deactivates a button without a
    // badge, and a later call must still find its image.
    auto *image = SceneTree::first<Bitmap>(button, SceneTree::Inactive::Included);
    if (image)
        image->setImage(badge);
    else
        logError("Target image component is not found.");
    SceneObject::setActive(button, image && !badge.isNull());
}

} // namespace

ChallengeEventMaster &ChallengeEventMaster::Instance()
{
    return shared<ChallengeEventMaster>();
}

QDateTime ChallengeEventMaster::GetNowDateTime()
{
    // The later clock wins, once both are in local time: server 12:00 and device 11:50 give 12:00,
    // while device 12:10 gives 12:10.
    return std::max(ServerDateTime::Instance().ServerTimeUtc().toLocalTime(), Util::DateUtility::GetLocalDateTime());
}

Task<> ChallengeEventMaster::UpdateEventMaster()
{
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(MasterDataProxy);
    // A failed load ends here, before the server time is updated, whereas a failed parse still
    // goes on to that. Either way m_eventInfoList keeps its former content.
    if (!file.text)
        co_return Log::debug("[ChallengeEventMaster:Error] Failed to load master\n");
    QString error;
    if (const auto events = ChallengeEventInfo::readAll(*file.text, &error)) {
        m_eventInfoList = *events;
    } else {
        file.dropCopy();
        Log::debug("[ChallengeEventMaster:Error] Failed to parse master\n" + error);
    }
    co_await ServerDateTime::Instance().UpdateServetDateTime();
}

Task<> ChallengeEventMaster::UpdateEventUserInfo()
{
    // Emptied before the checks, so that without a set-up robot or a readable answer no trophies
    // of an earlier robot remain.
    m_trophyList.clear();
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (robot.cdid.isEmpty() || !robot.userSetupCompleted)
        co_return;
    const ApiProc proc = co_await send(quorAPIRequest_GetRobotsTrophies(robot.cdid));
    const auto answer = proc->read<get_robots_id_trophies_Data_response>();
    if (!answer)
        co_return;

    for (const auto &[trophyId, eventId, updatedAt] : answer->trophies) {
        if (const Event event = GetEventInfoByEventId(eventId)) {
            // The two flags are looked up separately in the campaign's lists, so a trophy may have
            // one, both or neither.
            m_trophyList.append({eventId, trophyId, updatedAt, event->joinTrophies.contains(trophyId),
                                 event->achievementTrophies.contains(trophyId)});
        }
    }
    // Must follow the loop, as it is worked out from the new trophies.
    m_isDispHomeJoiningButtonDefault = GetJoiningTopEventInfo().has_value();
}

bool ChallengeEventMaster::IsExistOpenEvent() const
{
    return std::ranges::any_of(m_eventInfoList, &ChallengeEventInfo::IsOpen);
}

Event ChallengeEventMaster::GetTopOpenCIEventInfo() const
{
    return firstOf(m_eventInfoList, [](const auto &event) { return event.IsOpen() && event.IsCIEvent(); });
}

QStringList ChallengeEventMaster::GetTopOpenCIEventCITag() const
{
    return GetTopOpenCIEventInfo().value_or(ChallengeEventInfo()).photoTags;
}

Event ChallengeEventMaster::GetJoiningTopEventInfo() const
{
    // The order of the trophies in the server's answer decides which campaign comes first, not the
    // order of the campaign file.
    for (const TrophyData &trophy : m_trophyList) {
        if (const Event event = GetEventInfoByEventId(trophy.eventId); trophy.isForJoining && event && event->IsOpen())
            return event;
    }
    return std::nullopt;
}

Event ChallengeEventMaster::GetEventInfoByEventId(const QString &eventId) const
{
    const auto hasId = [&](const ChallengeEventInfo &event) { return event.eventId == eventId; };
    return firstOf(m_eventInfoList, hasId, "eventId:" + eventId);
}

Event ChallengeEventMaster::GetEventInfoByTrophyId(const QString &trophyId) const
{
    const auto awardsIt = [&](const ChallengeEventInfo &event) {
        return event.joinTrophies.contains(trophyId) || event.achievementTrophies.contains(trophyId);
    };
    return firstOf(m_eventInfoList, awardsIt, "trophy:" + trophyId);
}

QString ChallengeEventMaster::GetEventCampaignSiteURLByEventId(const QString &eventId) const
{
    return siteOf(GetEventInfoByEventId(eventId));
}

QString ChallengeEventMaster::GetEventCampaignSiteURLByTrophyId(const QString &trophyId) const
{
    return siteOf(GetEventInfoByTrophyId(trophyId));
}

void ChallengeEventMaster::SetJoiningButtonSpriteDefault(QObject *button) const
{
    // Loads nothing: the flag comes from UpdateEventUserInfo and the icon from an earlier
    // SetJoiningButtonSprite. If either is lacking, the null image makes showBadge hide the
    // button.
    showBadge(button, m_isDispHomeJoiningButtonDefault ? m_joiningIconCache : QImage());
}

// The campaign is taken by value because the coroutine may still be waiting for the package when
// the caller's copy is gone.
Task<> ChallengeEventMaster::SetJoiningButtonSprite(QPointer<QObject> button, ChallengeEventInfo eventInfo)
{
    const QString packageName = assetBundlePrefix + eventInfo.eventId;
    // Cleared before the wait, so neither a failed load nor a call of
    // SetJoiningButtonSpriteDefault meanwhile can show another campaign's icon.
    m_joiningIconCache = {};
    if (SeasonalPackages::areAvailable())
        co_await SeasonalPackages::load({packageName});
    // Asked even when loading was skipped, since the package may be there already.
    if (const auto package = SeasonalPackages::loaded(packageName)) {
        const QString icon = eventInfo.GetJoinTropyId() + "/Icon/home_joining";
        m_joiningIconCache = package->LoadAsset<QImage>(icon).value_or(QImage());
        if (m_joiningIconCache.isNull())
            logError("Asset Name:" + icon + " is not found.");
    }
    showBadge(button, m_joiningIconCache);
}

bool ChallengeEventMaster::IsOwnArrengementTrophy() const
{
    return std::ranges::any_of(m_trophyList, &TrophyData::isForArrangement);
}

Task<SeasonalPackages::Failures> ChallengeEventMaster::PutTrophy() const
{
    if (!IsOwnArrengementTrophy()) {
        Log::debug("[ChallengeEvent] Not own arrengement trophy.");
        co_return {};
    }
    if (!SeasonalPackages::areAvailable()) {
        logError("AssetBundleLoader unavailable.");
        co_return {};
    }

    // Those of one campaign stand together. Whether it is still open doesn't matter.
    QList<TrophyData> won;
    QStringList packages;
    for (const TrophyData &trophy : m_trophyList) {
        const Event event = GetEventInfoByEventId(trophy.eventId);
        if (trophy.isForArrangement && event && event->IsTargetRegion()) {
            won.append(trophy);
            packages.append(assetBundlePrefix + trophy.eventId);
        }
    }
    // Sorts by where a campaign first appears. Trophies of campaigns A, B, A get the keys 0, 1, 0
    // and end as A, A, B, and the stable sort keeps the order within A.
    std::ranges::stable_sort(won, {},
                             [&](const auto &each) { return packages.indexOf(assetBundlePrefix + each.eventId); });
    const auto failures = co_await SeasonalPackages::load(packages);

    qsizetype stand = 0;
    for (const TrophyData &trophy : std::as_const(won)) {
        // The stand advances only after a trophy was placed, so one whose model is missing leaves
        // no gap. With four stands filled, a fifth trophy is only logged.
        if (stand == trophyNodeNames.size())
            Log::debug(QString("[ChallengeEvent:Warning] Attatch node for Trophy is only %1 now.").arg(stand));
        else if (putOnStand(trophy, trophyNodeNames[stand]))
            ++stand;
    }
    co_return failures;
}

bool ChallengeEventMaster::putOnStand(const TrophyData &trophy, const QString &standName) const
{
    namespace Room = quor_06_play::RoomResources;
    // The asset has the trophy's id as both folder and name: "t1" gives "t1/t1".
    const QString asset = trophy.trophyId + '/' + trophy.trophyId;
    QObject *stand = Room::find(standName);
    QObject *copy = stand ? Room::place(Room::thing(asset, assetBundlePrefix + trophy.eventId), stand) : nullptr;
    if (!copy)
        logError((stand ? "Asset Name:" + asset : "Attach node:" + standName) + " is not found.");
    else if (auto *link = SceneTree::first<quor_06_play::Trophy>(copy))
        link->SetCampaignSiteURL(GetEventCampaignSiteURLByTrophyId(trophy.trophyId));
    else
        logError("Trophy:" + trophy.trophyId + " is not set Trophy component.");
    // True as soon as a copy stands there. One without a Trophy component is logged and gets no
    // link, but it still takes up the stand.
    return copy;
}

void ChallengeEventMaster::SetTosAgree(const QString &eventId, bool isAgree)
{
    auto agreed = PlayerPref_Manager::GetObjectAsJson<TosAgree>(TosAgree::key);
    // Agreeing twice leaves one entry, which is why a single removeOne is enough to withdraw.
    if (isAgree)
        (agreed.eventIds += eventId).removeDuplicates();
    else
        agreed.eventIds.removeOne(eventId);
    PlayerPref_Manager::SetObjectAsJson(TosAgree::key, agreed);
    // Saved at once, so the choice doesn't depend on a later save elsewhere.
    PlayerPref_Manager::Save();
}

bool ChallengeEventMaster::IsTosAgree(const QString &eventId)
{
    return PlayerPref_Manager::GetObjectAsJson<TosAgree>(TosAgree::key).eventIds.contains(eventId);
}

} // namespace ChallengeEvent
