#pragma once

#include "server/queue/api_proc.h"

#include <any>

// The robot learns of a change through the cloud and reports back later. So: note when its record was last updated,
// write, and read once a second until that time has changed. What the robot then reports may be another value.
//
//     const auto outcome = co_await PutAndPolling::Request(
//         30, PutAndPolling::writing(quorAPIRequest_PutRobotsSystemSettingDesired(cdid, wish)),
//         PutAndPolling::reading<Setting>(quorAPIRequest_GetRobotsSystemSetting(cdid)));
//     if (const auto reported = outcome.result<Setting>(); outcome.ok() && reported)
//         show(*reported);
namespace Util::APIUtility::PutAndPolling {

enum class PROC_PHASE { GET_BEFORE_PUT, PUT, GET_AFTER_PUT };
// The step that failed; POLLING when the robot stayed silent.
enum class ERROR_PHASE { GET_BEFORE_PUT, PUT, GET_AFTER_PUT, POLLING, SUCCESS };

using Table = QMap<PROC_PHASE, std::any>;

// How one read or write went.
struct Step {
    QString updatedAt; // Of a read; empty for a record that doesn't exist yet.
    std::any result;
    ApiProc error; // The request that failed.
};

// Each gets the results so far.
using GetAPI = std::function<Task<Step>(const Table &)>;
using PutAPI = GetAPI;

struct Outcome {
    Table table;
    ERROR_PHASE phase = ERROR_PHASE::SUCCESS;
    ApiProc error;

    bool ok() const { return phase == ERROR_PHASE::SUCCESS; }
    // What a step gave; by default the last read.
    template <class T> std::optional<T> result(PROC_PHASE step = PROC_PHASE::GET_AFTER_PUT) const
    {
        const std::any held = table.value(step);
        return held.type() == typeid(T) ? std::optional(std::any_cast<T>(held)) : std::nullopt;
    }
};

// Shows nothing. The limit counts from the end of the write and is looked at after each unchanged read.
Task<Outcome> Request(double timeoutSec, PutAPI putAPI, GetAPI getAPI);

// The usual write: its result is the request's handle.
PutAPI writing(AnyRequest request);

// The usual read, of a record with a number "updatedAt". A 404 means that the robot hasn't reported yet.
GetAPI reading(AnyRequest request, std::function<std::any(const quorAPIProc &)> resultOf);
template <class Record> GetAPI reading(AnyRequest request)
{
    return reading(std::move(request), [](const quorAPIProc &proc) {
        const auto record = proc.read<Record>();
        return record ? std::any(*record) : std::any();
    });
}

} // namespace Util::APIUtility::PutAndPolling
