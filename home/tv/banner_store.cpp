/*
 * Keeps the banner files and the TV's settings in the preferences, and decides which copy of a
 * file counts. A BannerFeed parses the queued texts and compares their updated_at; apply() puts
 * the newest in use, stores its raw text for the next start and empties the queue. hasNewsSince()
 * reads the same queue without changing it, so it has to be asked before apply().
 */
#include "home/tv/banner_store.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace {

constexpr auto readKey = "BannerContentsRead";
constexpr auto offTimeKey = "BannerContentsModeOffTime";
constexpr auto videoKey = "BannerVideoStatus";

struct ReadMarks {
    QList<BannerStore::ReadMark> read;
    JSON_RECORD(read)
};

struct HeldBackVideos {
    QStringList idList;
    JSON_RECORD(idList)
};

// Stands in for a missing time, so that real times come out later.
QDateTime earliestTime()
{
    return QDate(1, 1, 1).startOfDay(Qt::UTC);
}

QDateTime updateTime(const BannerFile &file)
{
    const QDateTime time = QDateTime::fromString(file.updated_at, Qt::ISODateWithMs);
    // A file without a readable time counts as the oldest, but can still be shown when nothing is
    // in use.
    return time.isValid() ? time : earliestTime();
}

} // namespace

QString BannerFeed::storedText() const
{
    return PlayerPref_Manager::GetString(m_storageKey);
}

QList<BannerEntry> BannerFeed::entries() const
{
    return m_inUse ? m_inUse->information : QList<BannerEntry>();
}

void BannerFeed::queue(const QString &dataRaw, bool isLocal)
{
    if (dataRaw.isEmpty())
        return;
    QString error;
    // A text that can't be parsed is dropped here, so the waiting copies are all readable.
    if (const auto file = Json::read<BannerFile>(dataRaw, &error))
        m_pending.append({isLocal, dataRaw, *file});
    else
        Log::warning("[Warning]BannerController.GetLatestNeedRequestData JsonParseException : " + error);
}

// While nothing is on display, the later of two equally new copies counts: the server's, over the stored one.
const BannerFeed::RequestDataRaw *BannerFeed::GetLatestNeedRequestData() const
{
    const RequestDataRaw *latest = nullptr;
    for (const RequestDataRaw &copy : m_pending) {
        const QDateTime time = updateTime(copy.file);
        // Against a copy in use, only a strictly newer one wins: with 10:00 on display, another
        // from 10:00 changes nothing, and of 11:00 and 12:00 the latter is taken. This spares the
        // list a rebuild when the same file is fetched again.
        if (m_inUse ? time > updateTime(latest ? latest->file : *m_inUse) : !latest || time >= updateTime(latest->file))
            latest = &copy;
    }
    return latest;
}

bool BannerFeed::apply()
{
    const RequestDataRaw *latest = GetLatestNeedRequestData();
    const bool isNewer = latest;
    if (isNewer) {
        m_inUse = latest->file;
        PlayerPref_Manager::SetString(m_storageKey, latest->dataRaw);
        PlayerPref_Manager::Save();
    }
    // Clears the older copies as well. The pointer leads into this list, so it must not be used
    // from here on.
    m_pending.clear();
    return isNewer;
}

bool BannerFeed::hasNewsSince(const QDateTime &offTime) const
{
    const RequestDataRaw *latest = GetLatestNeedRequestData();
    // Every visit fetches the file again. The one that the owner has seen must not switch the TV back on.
    if (latest && !latest->isLocal && latest->dataRaw != storedText())
        return true;

    const QDateTime now = world().clock().local();
    // Looks at the file that would be on display after the next apply().
    for (const BannerEntry &entry : latest ? latest->file.information : entries()) {
        const auto period = BannerPeriod::of(entry.open_period);
        if (!period)
            Log::warning("[Warning]BannerController.IsNeedStartBannerContentsMode DateTimeParseException : "
                         + entry.id);
        else if (period->open > offTime && period->open <= now && (!period->close || period->close > now))
            return true;
    }
    return false;
}

QList<BannerStore::ReadMark> BannerStore::readMarks()
{
    return PlayerPref_Manager::GetObjectAsJson<ReadMarks>(readKey).read;
}

void BannerStore::saveReadMarks(const QList<ReadMark> &marks)
{
    PlayerPref_Manager::SetObjectAsJson(readKey, ReadMarks{marks});
    PlayerPref_Manager::Save();
}

QDateTime BannerStore::offTime()
{
    const QDateTime time = PlayerPref_Manager::GetTime(offTimeKey);
    return time.isValid() ? time.toLocalTime() : earliestTime();
}

void BannerStore::saveOffTime()
{
    PlayerPref_Manager::SetTime(offTimeKey, world().clock().utc());
    PlayerPref_Manager::Save();
}

int BannerStore::videoStatus()
{
    return PlayerPref_Manager::GetInt(videoKey, Always);
}

void BannerStore::saveVideoStatus(int status)
{
    // Always is the default elsewhere, so -1 is used here to tell an unset value from a stored
    // one; a first choice of Always is therefore written too.
    if (PlayerPref_Manager::GetInt(videoKey, -1) == status)
        return;
    PlayerPref_Manager::SetInt(videoKey, status);
    PlayerPref_Manager::Save();
}

bool BannerStore::areVideosAllowed()
{
    const int status = videoStatus();
    // On other networks OnWifiOnly works like Never, and so does an unknown number.
    return status == Always || (status == OnWifiOnly && phone().network() == Phone::Network::Wifi);
}

bool BannerStore::isVideoHeldBack(const QString &bannerId)
{
    return PlayerPref_Manager::GetObjectAsJson<HeldBackVideos>("BannerContentsNowDownload").idList.contains(bannerId);
}
