#include "owner/robots/polling_api_proc.h"

#include "engine/scene/world.h"

PollingAPIProc::PollingAPIProc(Component &host, double intervalSeconds, std::function<ApiProc()> startRequest,
                               OnResponse onResponse)
    : m_host(&host),
      m_intervalSeconds(intervalSeconds),
      m_startRequest(std::move(startRequest)),
      m_onResponse(std::move(onResponse))
{}

void PollingAPIProc::Start()
{
    if (m_host && !IsPlaying())
        m_loop = m_host->run(loop());
}

void PollingAPIProc::Pause()
{
    m_loop.stop();
    if (const ApiProc request = std::exchange(m_inFlight, nullptr))
        request->Cancel();
}

void PollingAPIProc::Stop()
{
    Pause();
    m_responses = 0;
    m_lastFinishedTime.reset();
}

Task<ApiProc> PollingAPIProc::StartCoroutine()
{
    Stop();
    Start();
    co_await until([this] { return m_responses > 0 || !IsPlaying(); });
    co_return m_responses > 0 ? m_lastFinished : nullptr;
}

Task<> PollingAPIProc::loop()
{
    const Clock &clock = world().clock();
    for (;; co_await nextFrame()) {
        if (m_lastFinishedTime && clock.real() - *m_lastFinishedTime < m_intervalSeconds)
            continue;
        const ApiProc request = m_inFlight = m_startRequest();
        co_await request->WaitUntilDone();
        m_lastFinishedTime = clock.real();
        m_lastFinished = std::exchange(m_inFlight, nullptr);
        if (m_onResponse)
            co_await m_onResponse(request);
        ++m_responses;
    }
}
