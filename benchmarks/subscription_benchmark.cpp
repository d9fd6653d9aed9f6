/*
 * Checks that a burst of subscription messages, arriving while the main thread is blocked, is
 * delivered in one quick frame and in order. A first message, "work", makes the listener publish
 * the burst and sleep; the next step is then timed.
 */
#include "benchmarks/benchmark.h"
#include "engine/tasks/outside_work.h"
#include "server/graphql/dish_requests.h"
#include "server/subscriptions/app_sync_manager.h"
#include "standin/cloud.h"

namespace {

constexpr int burstSize = 1000;

struct Listener : QObject {
    // Counts a number just when it is the next one expected. If 5 is lost, the count stays at 5
    // whatever follows, and the report says 995.
    void onMessage(const QString &message)
    {
        if (message == "work")
            work();
        else if (message.toInt() == inOrder)
            ++inOrder;
    }

    std::function<void()> work;
    int inOrder = 0;
};

} // namespace

// The burst arrives while a handler keeps the main thread busy: all of it must be there for the next frame.
BENCHMARK(subscriptions)
{
    Cloud cloud;
    cloud.load({"maker", "owner", "robots"});
    const QJsonObject tokens = cloud.tokens().credentials(Cloud::ownerId);
    // The token has to be in place before the subscription is asked for below.
    shared<quorAPIParam>() = {.tokenType = "Bearer", .idToken = Secret(tokens["id_token"].toString())};
    const auto publish = [&](const QByteArray &message) { cloud.broker().publish("updatedDishData/mivo-1", message); };
    const auto runUntil = [&](const std::function<bool()> &condition) {
        for (const QDeadlineTimer limit(10'000); !condition() && !limit.hasExpired(); QThread::msleep(1)) {
            QCoreApplication::processEvents();
            bench.step();
        }
    };

    Listener listener;
    bool subscribed = false, worked = false;
    listener.work = [&] {
        for (int i = 0; i < burstSize; ++i)
            publish(QByteArray::number(i));
        // Holds the main thread for three seconds, long enough for the other threads to receive
        // the burst.
        QThread::sleep(3);
        worked = true;
    };
    AppSyncManager::Instance().Subscribe(addressOf(quorAPIConst::QUOR_NORVALE_SERVER),
                                         AppSync::Norvale::SubscriptionQuery::UpdatedDishData,
                                         {{"cdid", Cloud::robotId}}, AppSyncManager::QoS::OneOrMulti,
                                         {&listener, &Listener::onMessage}, [&](bool, auto) { subscribed = true; });
    // Publishing "work" before the subscription stands could lose it, and the wait after it would
    // run to its ten-second limit.
    runUntil([&] { return subscribed && !OutsideWork::isPending(); });
    publish("work");
    runUntil([&] { return worked; });

    bench.report("The frame that delivers 1,000 messages", bench.time([&] { bench.step(); }, 1), 2, "ms");
    bench.report("Of those, late or out of order", burstSize - listener.inOrder, 0, "messages");
}
