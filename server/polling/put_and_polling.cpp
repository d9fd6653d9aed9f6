/*
 * Makes a write and waits until the record's update time differs from the one read before it.
 * Request() runs the steps and files each result under its phase; writing() and reading() wrap
 * ordinary requests as such steps. A step reports failure through its error, which ends the run at
 * once.
 */
#include "server/polling/put_and_polling.h"

#include "server/queue/api_controller.h"

namespace Util::APIUtility::PutAndPolling {
namespace {

constexpr double pause = 1;

QString updateTimeOf(const quorAPIProc &proc)
{
    const Json::Value time = proc.read<Json::Value>().value_or(Json::Value())["updatedAt"];
    // The shortest exact form keeps close times apart; the usual six digits would make 1700000001
    // and 1700000002 the same text.
    return time.isNumber() ? QString::number(time.toDouble(), 'g', QLocale::FloatingPointShortest) : time.toString();
}

} // namespace

Task<Outcome> Request(double timeoutSec, PutAPI putAPI, GetAPI getAPI)
{
    Table table;
    const Step before = co_await getAPI(table);
    table[PROC_PHASE::GET_BEFORE_PUT] = before.result;
    if (before.error)
        co_return {table, ERROR_PHASE::GET_BEFORE_PUT, before.error};

    const Step write = co_await putAPI(table);
    table[PROC_PHASE::PUT] = write.result;
    if (write.error)
        co_return {table, ERROR_PHASE::PUT, write.error};

    const double deadline = world().clock().now() + timeoutSec;
    // The limit is checked last, so even a limit of 0 gets one pause and one read.
    do {
        co_await seconds(pause);
        const Step after = co_await getAPI(table);
        table[PROC_PHASE::GET_AFTER_PUT] = after.result;
        if (after.error)
            co_return {table, ERROR_PHASE::GET_AFTER_PUT, after.error};
        // Only the time counts, not the value. After a first read with 404 the old time is empty,
        // so the first record with a time is a change.
        if (after.updatedAt != before.updatedAt)
            co_return {table, ERROR_PHASE::SUCCESS};
    } while (world().clock().now() <= deadline);
    co_return {table, ERROR_PHASE::POLLING};
}

PutAPI writing(AnyRequest request)
{
    return [request](const Table &) -> Task<Step> {
        const ApiProc proc = co_await send(request);
        co_return proc->IsSuccess() ? Step{.result = proc} : Step{.error = proc};
    };
}

GetAPI reading(AnyRequest request, std::function<std::any(const quorAPIProc &)> resultOf)
{
    return [request, resultOf](const Table &) -> Task<Step> {
        const ApiProc proc = co_await send(request);
        // Neither an error nor a time: polling goes on while the record is missing.
        if (proc->status() == 404)
            co_return {};
        // An answer that can't be read must not pass for a change.
        const std::any result = resultOf(*proc);
        co_return result.has_value() ? Step{updateTimeOf(*proc), result} : Step{.error = proc};
    };
}

} // namespace Util::APIUtility::PutAndPolling
