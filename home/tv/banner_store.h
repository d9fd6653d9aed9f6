#pragma once

#include "server/rest/banner_period.h"
#include "server/rest/banner_requests.h"

using BannerFile = quorAPIRequest_GetRirodeTv::ResponseBody;
using BannerEntry = BannerFile::Information;

// One of the two banner files: the copy on display, and the copies that wait to take its place.
class BannerFeed {
public:
    explicit BannerFeed(QString storageKey) : m_storageKey(std::move(storageKey)) {}

    QString storedText() const;
    QList<BannerEntry> entries() const;

    void queue(const QString &dataRaw, bool isLocal);
    // Puts the newest waiting copy on display and into the store. False when none is newer.
    bool apply();
    // Whether there is something that the owner can't have seen before switching the TV off.
    bool hasNewsSince(const QDateTime &offTime) const;

private:
    struct RequestDataRaw {
        bool isLocal;
        QString dataRaw;
        BannerFile file;
    };

    const RequestDataRaw *GetLatestNeedRequestData() const;

    QString m_storageKey;
    std::optional<BannerFile> m_inUse;
    QList<RequestDataRaw> m_pending;
};

// The rest of what the TV keeps in the settings.
namespace BannerStore {

struct ReadMark {
    QString Id;
    bool IsRead = false;
    JSON_RECORD(Id, IsRead)
};

QList<ReadMark> readMarks();
void saveReadMarks(const QList<ReadMark> &marks);

// The earliest possible time until the TV has been switched off once.
QDateTime offTime();
void saveOffTime();

enum VideoStatus { Always, OnWifiOnly, Never };
int videoStatus();
void saveVideoStatus(int status);
bool areVideosAllowed();
bool isVideoHeldBack(const QString &bannerId);

} // namespace BannerStore
