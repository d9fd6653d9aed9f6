/*
 * Keeps a UTC time that starts from the world's clock and is moved forward by time servers. A
 * refresh runs the blocking query on a worker thread, whose answer is awaited by a separate task
 * that alone changes the stored time. At most one refresh runs at once, and the previous worker is
 * joined before a new one replaces it.
 */
#include "core/time/server_date_time.h"

#include "engine/support/config.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"

#include <QThread>

namespace {

constexpr std::chrono::seconds patiencePerHost{5};

void note(const QString &text)
{
    Log::debug("[ServerDateTime] " + text);
}

} // namespace

ServerDateTime::ServerDateTime() : serverTimeUtc(world().clock().utc()) {}

ServerDateTime::~ServerDateTime()
{
    ClearThreadAndSocket();
}

Task<> ServerDateTime::UpdateServetDateTime()
{
    if (phone().network() == Phone::Network::None) {
        note("Network NotReachable. Skip update.");
        co_return;
    }
    // This must come before the clearing below, which would otherwise cut off the worker of the
    // running refresh.
    if (m_refresh.isRunning()) {
        note("Already updating. Skip update.");
        co_return;
    }

    ClearThreadAndSocket();
    const Answer<Ntp::Answer> answer;
    // The host list is read here, on the calling thread, and moved into the worker. The
    // OutsideWork is let go only after the answer has been given.
    m_worker.reset(QThread::create([hosts = Config::texts("servers.NTPHosts"), give = answer.giver(),
                                    outside = std::make_unique<OutsideWork>()]() mutable {
        give(Ntp::ask(hosts, patiencePerHost));
        outside.reset();
    }));
    m_worker->start();
    note("update start.");
    // The refresh is a task of its own, held in m_refresh; the caller only waits for it.
    m_refresh = run(WaitForRequest(answer.wait()));
    co_await m_refresh;
}

Task<> ServerDateTime::WaitForRequest(Task<Ntp::Answer> request)
{
    const Ntp::Answer answer = co_await request;
    if (!answer.time) {
        note("update failed.");
        note(answer.errors);
        co_return;
    }
    // An equal or earlier answer ends here, without a log entry.
    if (serverTimeUtc >= *answer.time)
        co_return;
    serverTimeUtc = *answer.time;
    note("update finish. host:" + answer.host);
    note("ServetTime utc:" + serverTimeUtc.toString(Qt::ISODate));
    note("ServetTime local:" + serverTimeUtc.toLocalTime().toString(Qt::ISODate));
    if (!answer.errors.isEmpty())
        note("Warning " + answer.errors);
}

void ServerDateTime::ClearThreadAndSocket()
{
    if (!m_worker)
        return;
    // Interruption is requested before quit() ends the current wait, so the worker finds it set
    // before turning to the next host. wait() then blocks until the thread has ended, since a
    // QThread must not be destroyed while it runs.
    m_worker->requestInterruption();
    m_worker->quit();
    m_worker->wait();
    m_worker.reset();
}
