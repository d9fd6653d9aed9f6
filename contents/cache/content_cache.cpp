/*
 * Fetches the robot's basic data and the contents' details, and keeps the details in memory and in
 * files. The basic data has to come first, because the lists made from it say which details are
 * wanted; then SetupLocalCache() fills the map from files, and RequestAllDetailsCoroutine() asks
 * the server and reports what differs. ContentsDetailMap holds details from both sources, while
 * ContentsDetailServerMap marks those that came from the server in this run and needn't be asked
 * for again.
 */
#include "contents/cache/content_cache.h"

#include "core/files/file_utility.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/content_requests.h"
#include "server/rest/robot_requests.h"

using Cache = quor_1022_installable_read;

namespace {

constexpr double sliceSeconds = 0.008; // Half a frame, so that the loading ring keeps turning.

// Empty for an id that could lead out of the folder.
QString fileOf(const QString &cmid)
{
    // Encoding makes "a/b" into "a%2Fb", which is one name and no path. It leaves dots as they
    // are, so ".." has to be caught by isPlainId().
    const QString name = QUrl::toPercentEncoding(cmid);
    return !name.isEmpty() && isPlainId(name) ? phone().cacheFolder() + "/ContentsDataResponse/" + name : QString();
}

AnyRequest installableContentsOf(const QString &cdid)
{
    return quorAPIRequest_GetRobotsInstallableContents(cdid, get_contents_Data_response::eFilter::Non, true);
}

// Writes to `held` only when the answer can be read, so a failure leaves the old value. Gives null
// on success and the failed handle otherwise. `held` must outlive the task.
template <class Answer> Task<ApiProc> readInto(std::optional<Answer> *held, AnyRequest request)
{
    const ApiProc proc = co_await send(request);
    const auto answer = proc->read<Answer>();
    if (answer)
        *held = answer;
    co_return answer ? nullptr : proc;
}

} // namespace

Task<ApiProc> Cache::RequestBasicDataCoroutine(QString cdid, QString modelNumber)
{
    quorAPIController &queue = quorAPIController::Instance();
    // All four are queued before the wait, so none has to wait for another's answer to be asked
    // for.
    const ApiProc procs[] = {queue.Request(quorAPIRequest_GetRobotsContentList(cdid, true)),
                             queue.Request(installableContentsOf(cdid)),
                             queue.Request(quorAPIRequest_GetRobotsSystemSetting(cdid)),
                             queue.Request(quorAPIRequest_GetContentsPremium(cdid, modelNumber))};
    co_await until([&] { return std::ranges::all_of(procs, &quorAPIProc::IsDone); });

    const auto contentList = procs[0]->read<get_robots_contentList_Data_response>();
    const auto installable = procs[1]->read<get_robots_installableContents_Data_response>();
    const auto setting = procs[2]->read<get_robots_systemSetting_Data_response>();
    const auto premium = procs[3]->read<QStringList>();
    // Nothing has been stored yet, so leaving here keeps the old data whole and never mixes old
    // and new answers. With several failures the first in the order of `procs` is given, not the
    // earliest in time.
    for (const ApiProc &proc : procs) {
        if (!proc->isAnswered())
            co_return proc;
    }
    contentList_response = contentList;
    instalableContents_response = installable;
    systemSetting_response = setting;
    premium_response = *premium;
    // Has to follow the assignments, as it derives its lists from the stored answers.
    UpdateDisplayTarget();
    co_return nullptr;
}

Task<ApiProc> Cache::requestBasicDataOfCurrentRobot()
{
    return RequestBasicDataCoroutine(app().cdid(), app().GetCurrentRobotInfo().modelNumber);
}

Task<ApiProc> Cache::RequestContentListCoroutine(QString cdid)
{
    const ApiProc failed = co_await readInto(&contentList_response, quorAPIRequest_GetRobotsContentList(cdid, true));
    UpdateDisplayTarget();
    co_return failed;
}

Task<ApiProc> Cache::RequestInstalableContentsCoroutine(QString cdid)
{
    const ApiProc failed = co_await readInto(&instalableContents_response, installableContentsOf(cdid));
    UpdateDisplayTarget();
    co_return failed;
}

Task<ApiProc> Cache::RequestSystemSettingCoroutine(QString cdid)
{
    // No display lists to rebuild here: the setting only decides the robot's language.
    return readInto(&systemSetting_response, quorAPIRequest_GetRobotsSystemSetting(cdid));
}

// Drops only the robot's basic data. The details stay, in memory and in files.
void Cache::ClearBasicData()
{
    instalableContents_response.reset();
    contentList_response.reset();
    systemSetting_response.reset();
    premium_response.clear();
    UpdateDisplayTarget();
}

Task<> Cache::SetupLocalCache()
{
    double sliceBegan = world().clock().real();
    // The loop runs over its own copy, so the lists may change while it waits for a frame.
    for (const QString &cmid : listedCmids()) {
        // One that has come from the server is newer than its file, if that couldn't be written.
        if (ContentsDetailReadCacheFileMap.contains(cmid) || IsDownloadedDetail(cmid) || fileOf(cmid).isEmpty())
            continue;
        // Marked before reading, so a missing or broken file is tried once in a run. Its content
        // then has no detail, and the server is asked for it first.
        ContentsDetailReadCacheFileMap.insert(cmid);
        const QByteArray text = Util::Utility::ReadFile(fileOf(cmid)).value_or(QByteArray());
        if (auto detail = Json::read<get_contents_Data_response>(text))
            ContentsDetailMap[cmid] = std::make_shared<get_contents_Data_response>(std::move(*detail));
        // Checked after each file that was tried, so a slice is at least one file long. The next
        // slice is timed from after the wait, or it would be over at once.
        if (world().clock().real() - sliceBegan >= sliceSeconds) {
            co_await nextFrame();
            sliceBegan = world().clock().real();
        }
    }
}

Task<bool> Cache::RequestAllDetailsCoroutine(QString cdid, OnUpdate onUpdate)
{
    // Ends the round before, since the handles of all rounds share one list.
    StopAllDetailsApiProc();
    QStringList cmids = listedCmids();
    cmids.removeIf([this](const QString &cmid) { return IsDownloadedDetail(cmid); });
    // Contents with nothing to show yet go first, then those that have a detail from a file. Both
    // groups keep the order of the list.
    std::stable_partition(cmids.begin(), cmids.end(),
                          [this](const QString &cmid) { return !IsContainContentsDetail(cmid); });
    for (const QString &cmid : std::as_const(cmids))
        ContentsDetailApiProcList.append(askForDetail(cdid, cmid, true));

    bool isWhole = true;
    while (!ContentsDetailApiProcList.isEmpty()) {
        co_await nextFrame();
        // Runs over a copy, because the list shrinks here and onUpdate() may empty it by
        // StopAllDetailsApiProc(). Then removeOne() finds nothing and the handle is skipped,
        // without counting as a failure.
        for (const ApiProc &proc : QList(ContentsDetailApiProcList)) {
            if (!proc->IsDone() || !ContentsDetailApiProcList.removeOne(proc))
                continue;
            const Fetched fetched = takeDetail(proc);
            isWhole &= !fetched.failed;
            // `changed` is true only with a detail, so it also guards the access. A detail that
            // doesn't say whether it is hidden is reported.
            if (fetched.changed && fetched.detail->hidden != true)
                onUpdate(fetched.detail);
        }
    }
    co_return isWhole;
}

auto Cache::RequestDetailsCoroutine(QString cdid, QString cmid) -> Task<Fetched>
{
    // This handle isn't put in the list, so StopAllDetailsApiProc() doesn't cancel it.
    const ApiProc proc = askForDetail(cdid, cmid, false);
    co_await proc->WaitUntilDone();
    co_return takeDetail(proc);
}

void Cache::StopAllDetailsApiProc()
{
    // The list is emptied before the first Cancel(), so whatever that sets off finds no old
    // handles in it.
    if (Cache *cache = world().existingService<Cache>())
        std::ranges::for_each(std::exchange(cache->ContentsDetailApiProcList, {}), &quorAPIProc::Cancel);
}

ApiProc Cache::askForDetail(const QString &cdid, const QString &cmid, bool quietly) const
{
    // The flag is set for shared contents received from others. Their list comes from the basic
    // data, which must be there before.
    const quorAPIRequest_GetContentsSearch request(cmid, cdid, applyOwnersExtensionTargetList.contains(cmid));
    return quorAPIController::Instance().Request(request, quietly ? quorAPIController::LOW : quorAPIController::MIDDLE);
}

auto Cache::takeDetail(const ApiProc &proc) -> Fetched
{
    const auto found = proc->read<QList<get_contents_Data_response>>();
    // An unreadable answer gives the handle as failed. An empty list is no failure: handle and
    // detail are both null, and nothing changes in the map.
    if (!found || found->isEmpty())
        return {found ? nullptr : proc};
    const auto detail = std::make_shared<const get_contents_Data_response>(found->first());
    return {nullptr, detail, AddContentsDetail(detail)};
}

bool Cache::AddContentsDetail(const ContentDetail &detail)
{
    if (!detail)
        return false;
    // The new detail is held even when it equals the old one or can't be written to a file.
    const ContentDetail before = std::exchange(ContentsDetailMap[detail->cmid], detail);
    ContentsDetailServerMap.insert(detail->cmid);
    const QByteArray text = Json::write(*detail);
    // Compares the written JSON. When it is equal the file isn't written again.
    if (before && Json::write(*before) == text)
        return false;
    // An id without a file name is passed over without a warning. The result is true all the same,
    // as it tells about the change and not about the file.
    if (const QString file = fileOf(detail->cmid); !file.isEmpty() && !Util::Utility::SaveFile(file, text))
        Log::warning("The detail of " + detail->cmid + " couldn't be kept in a file");
    return true;
}
