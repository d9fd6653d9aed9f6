#include "benchmarks/benchmark.h"
#include "cloud/cloud_thread.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"

#include <QTemporaryDir>

BENCHMARK(queue)
{
    const QTemporaryDir folder;
    const standin::CloudThread cloud(folder.filePath("cloud.json"));
    constexpr int requests = 1000;
    ApiProc last;
    double spent = Bench::time(
        [&] {
            for (int i = 0; i < requests; ++i)
                last = quorAPIController::Instance().Request(QuorAPIRequest_GetEulaLatest());
        },
        1);

    int frames = 0;
    for (; !last->IsDone(); ++frames) {
        spent += Bench::time([&] { bench.step(); }, 1);
        QThread::msleep(2); // The rest of the frame, in which the cloud answers.
    }
    bench.report("1,000 requests, from queueing to answer, a frame", spent / frames, 0.1, "ms");
    bench.report("The last of them failed", !last->IsSuccess(), 0, "times");
}
