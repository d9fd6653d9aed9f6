#include "benchmarks/benchmark.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"
#include "standin/cloud_thread.h"

#include <QTemporaryDir>

#include <ctime>

namespace {

// The main thread's own time: the network and the cloud have theirs, and may push it off a busy core.
double millisecondsOf(const std::function<void()> &work)
{
    timespec before, after;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &before);
    work();
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &after);
    return double(after.tv_sec - before.tv_sec) * 1e3 + double(after.tv_nsec - before.tv_nsec) / 1e6;
}

} // namespace

BENCHMARK(queue)
{
    const QTemporaryDir folder;
    const standin::CloudThread cloud(folder.filePath("cloud.json"));
    ApiProc last;
    double spent = millisecondsOf([&] {
        for (int i = 0; i < 1000; ++i)
            last = quorAPIController::Instance().Request(QuorAPIRequest_GetEulaLatest());
    });

    int frames = 0;
    for (; !last->IsDone(); ++frames) {
        spent += millisecondsOf([&] { bench.step(); });
        QThread::msleep(2); // The rest of the frame, in which the cloud answers.
    }
    bench.report("1,000 requests, from queueing to answer, a frame", spent / frames, 0.1, "ms");
    bench.require(last->IsSuccess(), "the last of them succeeds");
}
