/*
 * Fetches what the history needs from the friend service: months of meals, and the photos of the
 * friends in them. HistoryDataLoader takes a finished month from its cache or downloads it, and
 * filters and sorts a copy for the caller. HistoryImageLoader lets callers who want the same photo
 * share one query, and limits how many run at once. These are coroutines that go on after their
 * caller has returned, so they take their arguments by value, and a loader must outlive the tasks
 * that use its members.
 */
#include "friends/history/history_loaders.h"

#include "core/files/image_utility.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/tasks/answer.h"
#include "server/graphql/friend_requests.h"
#include "server/queue/api_controller.h"

#include <QScopeGuard>

namespace RiRode::History {
namespace {

// Wording the records of a long month takes time, so Download waits for a new frame before records
// 0, 200, 400 and so on.
constexpr int recordsPerFrame = 200;

QDate firstDayOf(QDate month)
{
    return {month.year(), month.month(), 1};
}

// A failure with one of these two codes counts as an answer: without a body it gives an empty
// month, not an error.
bool isRefusal(const Util::APIUtility::FriendError &response)
{
    return response && response->result == "FAILURE" && response->errorCode != "404"
           && response->errorCode != "ZRC-E040400";
}

} // namespace

Task<HistoryDataLoader::Result> HistoryDataLoader::GetMonthHistoryData(QDate month, History::SubCategoryFilter filter,
                                                                       History::SortOrder sortOrder, QString friendId,
                                                                       HistoryNames names)
{
    const QDate first = firstDayOf(month);
    // Decided before the download: a month that ends while the request is under way may lack its
    // last meals, and is not kept.
    const bool isOver = first < firstDayOf(world().clock().local().date());
    Result result{_monthHistoryData.value(first)};
    // An empty list means the same as no entry, so an empty or failed month is asked for again
    // next time.
    if (result.records.isEmpty())
        result = co_await Download(first, names);
    // Stored before the filter below, so that another filter or friend can be served from the same
    // download.
    if (isOver)
        _monthHistoryData.insert(first, result.records);

    result.records.removeIf([&](const HistoryData &record) {
        return !History::passes(record.SubCategory, filter)
               || (!friendId.isEmpty() && record.Images.value(0).TransitionId != friendId);
    });
    // Negating the time, instead of reversing the list, leaves records of the same second in the
    // order they arrived in, whichever way is asked for.
    std::ranges::stable_sort(result.records, {}, [=](const HistoryData &record) {
        const qint64 time = record.CreateAt.toSecsSinceEpoch();
        return sortOrder == History::SortOrder::AscendingOrder ? time : -time;
    });
    co_return result;
}

Task<HistoryDataLoader::Result> HistoryDataLoader::Download(QDate first, HistoryNames names)
{
    const double start = double(first.startOfDay().toSecsSinceEpoch());
    const double end = double(first.addMonths(1).startOfDay().toSecsSinceEpoch() - 1);
    const ApiProc proc = co_await send(quorAPIRequest_AppSyncFriendQueryRobotLifelog(
        app().cdid(), start, end, QStringList{"FEEDING"}, quor00_TextManager::IsSystemLaungageToJp() ? "JA" : "EN"));
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    if (!answer || !answer->isAccepted())
        co_return {.failed = proc};
    const auto lifelog = answer->data->robotLifelog.value_or(AppSync::Friend::RobotLifelogResponse());
    if (isRefusal(lifelog.response))
        co_return {.failed = proc, .error = lifelog.response};

    Result result;
    int count = 0;
    for (const auto &record : lifelog.body.value_or(QList<AppSync::Friend::Lifelog>())) {
        if (count++ % recordsPerFrame == 0)
            co_await nextFrame();
        // Times can have fractions. `end` is the last whole second of the month, so half a second
        // after it still belongs, and a full second after it does not.
        if (record.createdAt >= start && record.createdAt < end + 1)
            result.records.append(HistoryData::from(record, names));
    }
    co_return result;
}

#if MIVO_DEVELOPER
MonthHistoryData HistoryDataLoader::MakeDummyData(QDate month)
{
    MonthHistoryData records;
    // Hour 5 of any day becomes "Sample 0" of the kind TogetherFrom. The kinds stop at DeviceUse,
    // so there are no drinks.
    for (QDate day = firstDayOf(month); day.month() == month.month(); day = day.addDays(1)) {
        for (int hour = 0; hour < 24; ++hour) {
            const QDateTime time(day, {hour, 0});
            records.append({QString("Sample %1").arg(hour % 5), History::SubCategory(hour % 4), time, time, {}});
        }
    }
    return records;
}

void HistoryDataLoader::DumpDummyData(const MonthHistoryData &month)
{
    QString text;
    QDate day;
    for (const HistoryData &record : month) {
        if (std::exchange(day, record.CreateAt.date()) != day)
            text += day.toString("-------- yyyy/M/d --------\n");
        text += QString("%1 : %2 : %3\n").arg(record.Time(), enumName(record.SubCategory), record.Message);
    }
    Log::debug(text);
}
#endif

// A friend who is gone has no id to be known by, and needs no cache.
FriendIcon HistoryImageLoader::loaded(const HistoryImage &image) const
{
    return image.InvalidUser() ? FriendIconManager::GetDefaultIcon(image.BodyColor)
                               : _friendTextures.value(image.Key());
}

Task<FriendIcon> HistoryImageLoader::GetImage(HistoryImage image)
{
    const QString key = image.Key();
    if (image.InvalidUser() || _friendTextures.contains(key)) {
        // Waits for the call that is already loading this photo. If that one fails, its key
        // disappears, and the waiting calls return none as well.
        co_await until([&] { return image.InvalidUser() || !_friendTextures.contains(key) || loaded(image); });
        co_return loaded(image);
    }
    // The empty entry marks the photo as under way. It must be there before the first wait, or a
    // second call would start its own query.
    _friendTextures.insert(key, {});
    // Takes the mark away however the task ends without a picture; left in place, it would keep
    // later calls waiting for good.
    const auto forgetFailure = qScopeGuard([&] {
        if (!loaded(image))
            _friendTextures.remove(key);
    });
    const FriendIcon picture = co_await query(image);
    _friendTextures.insert(key, picture);
    co_return picture;
}

Task<FriendIcon> HistoryImageLoader::query(HistoryImage image)
{
    co_await until([this] { return m_queries < ParallelDownloadMax; });
    // Nothing may wait between the check and this line, or more tasks could pass than there are
    // places.
    ++m_queries;
    const auto done = qScopeGuard([this] { --m_queries; });
    const ApiProc proc = co_await send(
        quorAPIRequest_AppSyncFriendQueryRobotFriendProfilePhoto(app().cdid(), image.ImageId, "latest", ImageSize));
    const auto answer = proc->read<AppSync::Friend::QueryResponse>();
    const auto photo = answer && answer->data ? answer->data->robotFriendProfilePhoto : std::nullopt;
    if (!photo)
        co_return FriendIcon();
    // A refusal gives the default picture, while no photo in the answer gives none, so that
    // GetImage can try again later.
    if (photo->response && photo->response->result == "FAILURE")
        co_return FriendIconManager::GetDefaultIcon(image.BodyColor);
    co_return {.image = co_await onWorker([text = photo->body] { return Util::Utility::MakeSpriteFromBase64(text); })};
}

} // namespace RiRode::History
