#pragma once

#include "core/state/global_params.h"
#include "server/queue/api_controller.h"

// Asks for one state of all robots every half hour, and at once when the app comes back. What it learns waits
// until a screen applies it, so that no robot changes under a screen that isn't ready for that.
template <class Self, class Value> class StatusPoller : public Service<Self> {
public:
    static constexpr int IntervalSec = 1800;

    // These two tell whether a poll started.
    bool StartPollingIfNeeds()
    {
        if (!CanStartPolling())
            return false;
        startPoll();
        return true;
    }

    bool ApplyAndStartPollingIfNeeds()
    {
        Apply();
        return StartPollingIfNeeds();
    }

    Task<> StartPollingAndApplyImmediately()
    {
        Stop();
        if (!GlobalParams::IsSignIn())
            co_return;
        startPoll();
        co_await until([this] { return !IsStartNow(); });
        if (m_result)
            Apply();
        else
            ApplyLastAppliedResult();
    }

    void Apply()
    {
        if (!m_result)
            return;
        m_lastAppliedResult = std::exchange(m_result, std::nullopt);
        ApplyLastAppliedResult();
    }

    void ApplyLastAppliedResult()
    {
        if (m_lastAppliedResult)
            write(*m_lastAppliedResult);
    }

    bool CanStartPolling() const
    {
        return GlobalParams::IsSignIn() && !IsStartNow()
               && (!m_lastFinishedTime || world().clock().real() - *m_lastFinishedTime >= IntervalSec);
    }

    bool IsStartNow() const { return m_poll.isRunning(); }
    ApiProc LastApiProc() const { return m_lastApiProc; }

    void Stop()
    {
        m_poll.stop();
        for (const ApiProc &request : std::exchange(m_requests, {}))
            request->Cancel();
    }

    void Clear()
    {
        Stop();
        m_result = m_lastAppliedResult = std::nullopt;
        m_lastApiProc = nullptr;
        m_lastFinishedTime.reset();
    }

protected:
    using Result = QHash<QString, Value>; // By robot id.

    // Gives the result that is pending from then on.
    virtual Task<std::optional<Result>> fetch() = 0;
    virtual void write(const Result &result) = 0;

    const std::optional<Result> &pendingResult() const { return m_result; }

    ApiProc ask(AnyRequest request)
    {
        return m_requests.emplace_back(quorAPIController::Instance().Request(std::move(request)));
    }

    template <class Request> QList<std::pair<QString, ApiProc>> askEachRobot()
    {
        QList<std::pair<QString, ApiProc>> requests;
        for (const RobotInfo &robot : app().RobotInfoList())
            requests.append({robot.cdid, ask(Request(robot.cdid))});
        return requests;
    }

    // For a screen that has learnt one robot's state by itself.
    void SetForce(const QString &cdid, const Value &value)
    {
        if (cdid.isEmpty() || !GlobalParams::IsSignIn())
            return;
        // A poll's answer may be older than what we have just heard, unless that poll itself was refused with the news.
        if (IsStartNow() && !isRefused()) {
            Stop();
            startPoll();
        }
        if (m_result)
            m_result->insert(cdid, value);
        m_lastAppliedResult = m_lastAppliedResult.value_or(Result());
        m_lastAppliedResult->insert(cdid, value);
        ApplyLastAppliedResult();
    }

    void update() override { StartPollingIfNeeds(); }

    void suspended(bool inBackground) override
    {
        if (inBackground || IsStartNow())
            return;
        m_lastFinishedTime.reset();
        StartPollingIfNeeds();
    }

private:
    void startPoll() { m_poll = this->run(poll()); }

    bool isRefused() const
    {
        return std::ranges::any_of(m_requests, [](const ApiProc &request) { return request->status() == 403; });
    }

    Task<> poll()
    {
        m_result = co_await fetch();
        m_lastApiProc = m_requests.value(m_requests.size() - 1);
        m_requests.clear();
        m_lastFinishedTime = world().clock().real();
    }

    TaskHandle m_poll;
    QList<ApiProc> m_requests;
    ApiProc m_lastApiProc;
    std::optional<Result> m_result, m_lastAppliedResult;
    std::optional<double> m_lastFinishedTime;
};
