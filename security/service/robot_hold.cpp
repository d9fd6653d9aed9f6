/*
 * Pairs a request that begins something on the robot with the one that ends it. A RobotHold shares
 * its State with the RobotHolds service, which sends the beginning and, once the hold is let go,
 * repeats the end until it is heard or no longer needed. A new hold with the same end request
 * first waits for a try by those let go before it, then takes over any end still owed, so that a
 * late end can't stop what the new one began. The coroutines signal each other through the flags
 * in State and keep it alive themselves.
 */
#include "security/service/robot_hold.h"

#include "server/device/remote_control_messages.h"

#include <limits>

struct RobotHold::State {
    // The factories below fill the first four members by position, so their order counts.
    AnyRequest begin, end;
    double lasts = std::numeric_limits<double>::infinity(); // Then the robot ends it by itself.
    bool outlastsWindow = false;

    ApiProc beginning = {}, ending = {}; // The latest of each.
    bool isLetGo = false, isOver = false;
    bool isHurried = false; // The next one of its kind waits for the end.
    bool isOwed = false;    // The last one of its kind has left its end to this one.
};

namespace {

// A refusal began nothing, and what would end it might end what somebody else has begun.
bool mayHaveBegun(const quorAPIProc &beginning)
{
    const bool wasSent = beginning.IAPI().GetContext().RequestStartTime > 0;
    // Doubt counts as begun: after a timeout, a missing status or a 502 to 504 the robot may still
    // have got the request. A 404 or a 500 counts as a refusal.
    const qint64 status = beginning.status();
    return wasSent
           && (beginning.IsSuccess() || beginning.IsTimeout() || status == 0 || status == 200
               || (status >= 502 && status <= 504));
}

// Here doubt means trying again: a 503 or a 429 is repeated, while a 404 is a definite answer and
// ends the tries.
bool wasHeard(const quorAPIProc &ending)
{
    constexpr int tooManyRequests = 429;
    if (ending.IsSuccess())
        return true;
    const qint64 status = ending.status();
    return !ending.IsCancel() && !ending.IsNetworkError() && !ending.IsTimeout() && status != 0
           && status != tooManyRequests && status < 500;
}

} // namespace

class RobotHolds : public Service<RobotHolds> {
public:
    using State = std::shared_ptr<RobotHold::State>;

    void add(const State &state)
    {
        m_states.append(state);
        run(begin(state));
    }
    void letGo(const State &state)
    {
        // The holder and the move to the background may both let go, but the end must run once.
        if (!std::exchange(state->isLetGo, true))
            run(end(state));
    }
    bool isAny() const
    {
        return std::ranges::any_of(m_states, [](const State &state) { return state->beginning && !state->isOver; });
    }

protected:
    void suspended(bool inBackground) override
    {
        m_isInBackground = inBackground;
        // Goes through a copy, because letting go can take states out of m_states.
        for (const auto states = m_states; const State &state : states) {
            if (inBackground && !state->outlastsWindow)
                letGo(state);
        }
    }

private:
    Task<> begin(State state)
    {
        QList<State> earlier;
        for (const State &other : std::as_const(m_states)) {
            if (other->isLetGo && other->end->isSameAs(*state->end)) {
                other->isHurried = true;
                earlier.append(other);
            }
        }
        const auto hasTried = [](const State &other) {
            // sendUntilHeard clears isHurried just before it sets a new ending. Once the flag is
            // down, ending is therefore set and belongs to a try made after this hold asked for
            // it.
            return other->isOver || (!other->isHurried && other->ending->IsDone());
        };
        co_await until(
            [=, this] { return state->isLetGo || (!m_isInBackground && std::ranges::all_of(earlier, hasTried)); });
        if (state->isLetGo)
            co_return;
        // An earlier hold not yet over stops repeating its end. This one then owes that end, even
        // if its own beginning is refused.
        for (const State &other : earlier)
            state->isOwed |= !std::exchange(other->isOver, true);
        state->beginning = quorAPIController::Instance().Request(state->begin);
    }

    Task<> end(State state)
    {
        // Without a beginning, begin is still waiting. It will see isLetGo and send nothing.
        if (state->beginning) {
            co_await state->beginning->WaitUntilDone();
            if (state->isOwed || mayHaveBegun(*state->beginning))
                co_await sendUntilHeard(state);
        }
        state->isOver = true;
        m_states.removeOne(state);
    }

    static Task<> sendUntilHeard(State state)
    {
        constexpr double firstPause = 1, longestPause = 15;
        const Clock &clock = world().clock();
        const double endsByItself = state->beginning->IAPI().GetContext().RequestStartTime + state->lasts;
        // The pauses run 1, 2, 4, 8, then 15 seconds.
        for (double pause = firstPause; !state->isOver; pause = std::min(2 * pause, longestPause)) {
            state->isHurried = false;
            state->ending = quorAPIController::Instance().RequestImm(state->end);
            co_await state->ending->WaitUntilDone();
            const double next = clock.real() + pause;
            // Gives up when the next try would come too late to matter. If the robot ends by
            // itself at 160, a try that fails at 150 with a pause of 15 is the last.
            if (wasHeard(*state->ending) || next > endsByItself)
                co_return;
            co_await until([=, &clock] { return state->isHurried || state->isOver || clock.real() >= next; });
        }
    }

    QList<State> m_states;
    bool m_isInBackground = false;
};

RobotHold::RobotHold(State state) : m_state(std::make_shared<State>(std::move(state)))
{
    RobotHolds::Instance().add(m_state);
}

RobotHold RobotHold::stream(quorAPIRequest_PostRobotsStream start, int seconds)
{
    // Read before start is moved from in the next line.
    const QString cdid = start.Cdid();
    return RobotHold({std::move(start), quorAPIRequest_DeleteRobotsStream(cdid), double(seconds)});
}

RobotHold RobotHold::remoteMode(const QString &cdid)
{
    using Message = quorAPIRequest_DevicesMessagePatrolExecute;
    return RobotHold({Message::Start(cdid), Message::Stop(cdid), Message::longestSeconds});
}

RobotHold RobotHold::lockedMap(const QString &cdid)
{
    return RobotHold({quorAPIRequest_DevicesMessageMapLock(cdid), quorAPIRequest_DevicesMessageMapUnlock(cdid)});
}

RobotHold RobotHold::faceLearning(const QString &cdid)
{
    constexpr int longestSeconds = 3600;
    return RobotHold({quorAPIRequest_DevicesMessageBrainPersonStart(cdid, longestSeconds),
                      quorAPIRequest_DevicesMessageBrainPersonStop(cdid), longestSeconds, true});
}

ApiProc RobotHold::beginning() const
{
    return m_state ? m_state->beginning : nullptr;
}

Task<ApiProc> RobotHold::begun() const
{
    // The state is a parameter, not a capture, so the coroutine's frame owns it and the wait
    // outlives both the lambda and the RobotHold.
    return [](std::shared_ptr<State> state) -> Task<ApiProc> {
        co_await until([&] { return state->isLetGo || (state->beginning && state->beginning->IsDone()); });
        co_return state->isLetGo ? nullptr : state->beginning;
    }(m_state);
}

bool RobotHold::isHeld() const
{
    return m_state && !m_state->isLetGo
           && (!m_state->beginning || !m_state->beginning->IsDone() || m_state->isOwed
               || mayHaveBegun(*m_state->beginning));
}

void RobotHold::letGo()
{
    if (auto *holds = RobotHolds::existing(); holds && m_state)
        holds->letGo(m_state);
}

Task<ApiProc> RobotHold::letGoAndWait()
{
    letGo();
    return [](std::shared_ptr<State> state) -> Task<ApiProc> {
        constexpr double patience = 5; // Once or twice it may go wrong before the owner hears of it.
        const Clock &clock = world().clock();
        // After five seconds a finished try is enough, even a failed one, so the caller can report
        // it while the repeating goes on. The result is null when no end had to be sent.
        co_await until([&, began = clock.real()] {
            const bool isLate = clock.real() - began >= patience;
            return !state || state->isOver || (isLate && state->ending && state->ending->IsDone());
        });
        co_return state ? state->ending : nullptr;
    }(m_state);
}

bool RobotHold::isAny()
{
    const auto *holds = RobotHolds::existing();
    return holds && holds->isAny();
}
