#pragma once

#include "engine/scene/component.h"
#include "server/queue/api_proc.h"

// Repeats one request for a screen, with a pause from the end of one to the start of the next.
class PollingAPIProc {
public:
    using OnResponse = std::function<Task<>(ApiProc)>;

    // The loop runs on the host and ends with it. The callback judges success itself, and a response counts once that
    // has ended.
    PollingAPIProc(Component &host, double intervalSeconds, std::function<ApiProc()> startRequest,
                   OnResponse onResponse = {});
    ~PollingAPIProc() { Pause(); }
    Q_DISABLE_COPY_MOVE(PollingAPIProc)

    bool IsPlaying() const { return m_loop.isRunning(); }
    int ResponseCnt() const { return m_responses; }

    void Start();
    // Cancels the request in flight. After Pause() the next request keeps to the interval, after Stop() it goes at
    // once.
    void Pause();
    void Stop();
    // Starts afresh and gives the first request once it has ended; none when it was paused before that.
    Task<ApiProc> StartCoroutine();

private:
    Task<> loop();

    QPointer<Component> m_host;
    double m_intervalSeconds;
    std::function<ApiProc()> m_startRequest;
    OnResponse m_onResponse;

    TaskHandle m_loop;
    ApiProc m_inFlight, m_lastFinished;
    std::optional<double> m_lastFinishedTime; // Real time: the owner may set the phone's clock back.
    int m_responses = 0;
};
