#pragma once

#include "friends/history/history_data.h"
#include "friends/icons/friend_icon_manager.h"
#include "server/graphql/friend_errors.h"
#include "server/queue/api_proc.h"

namespace RiRode::History {

// Reads months of the current robot's meals, and keeps those that are over.
class HistoryDataLoader {
public:
    struct Result {
        MonthHistoryData records;
        // Only after a failure: the request, and for one that was answered, the service's reason if it gave any.
        ApiProc failed = {};
        Util::APIUtility::FriendError error = {};
    };

    // `month` is any of its days. With a friend's id, only the meals with that friend.
    Task<Result> GetMonthHistoryData(QDate month, History::SubCategoryFilter filter, History::SortOrder sortOrder,
                                     QString friendId, HistoryNames names);

#if MIVO_DEVELOPER
    // A record for every hour.
    static MonthHistoryData MakeDummyData(QDate month);
    static void DumpDummyData(const MonthHistoryData &month);
#endif

private:
    static Task<Result> Download(QDate first, HistoryNames names);

    QHash<QDate, MonthHistoryData> _monthHistoryData; // By the first day.
};

// The friends' photos, two queries at a time.
class HistoryImageLoader {
public:
    static constexpr int ImageSize = 256;
    static constexpr int ParallelDownloadMax = 2;

    // None when it can't be had; a later call tries again.
    Task<FriendIcon> GetImage(HistoryImage image);
    FriendIcon loaded(const HistoryImage &image) const;

private:
    Task<FriendIcon> query(HistoryImage image);

    QHash<QString, FriendIcon> _friendTextures; // None while it is being loaded.
    int m_queries = 0;
};

} // namespace RiRode::History
