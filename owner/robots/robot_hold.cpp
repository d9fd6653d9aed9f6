/*
 * Begins a state on a robot with one request and keeps sending the request that ends it until that
 * is heard, is given up or has become pointless. The guard, the RobotHolds service and the running
 * coroutines share one State, so the ending goes on after the guard has gone. A new beginning
 * first waits for earlier ends of the same kind, and an end waits for the answer to its own
 * beginning. Map locks are also noted in the preferences, from before the lock is sent until the
 * robot is known to be free.
 */
#include "owner/robots/robot_hold.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "server/device/remote_control_messages.h"
#include "server/queue/api_controller.h"

#include <cmath>
#include <limits>

struct RobotHold::State {
    AnyRequest begin, end;                                  // No beginning: it has begun already.
    double lasts = std::numeric_limits<double>::infinity(); // Then the robot ends it by itself.
    bool outlastsWindow = false;
    QString lockedRobot = {}; // To be remembered until the end has been heard.
    // The end is only sent while this owner is still signed in.
    QString owner = app().cuid();

    ApiProc beginning = {}, ending = {}; // The latest of each.
    int endingsSent = 0;
    bool isLetGo = false, isOver = false;
    bool isHurried = false; // Somebody waits for the end.
    bool isOwed = false;    // The last one of its kind has left its end to this one.
};

namespace {

// A refusal began nothing, and what would end it might end what somebody else has begun.
bool mayHaveBegun(const quorAPIProc &beginning)
{
    const bool wasSent = beginning.IAPI().GetContext().RequestStartTime > 0;
    const qint64 status = beginning.status();
    // A timeout, no status or a gateway error leaves open whether the robot got the message, so
    // these count as begun. A 403 or a 500 doesn't.
    return wasSent
           && (beginning.IsSuccess() || beginning.IsTimeout() || status == 0 || status == 200
               || (status >= 502 && status <= 504));
}

bool wasHeard(const quorAPIProc &ending)
{
    constexpr int lostSession = 401, tooManyRequests = 429;
    if (ending.IsSuccess())
        return true;
    // A plain refusal such as 404 counts as heard and stops the sending. Lost connections,
    // cancels, timeouts, 401, 429 and everything from 500 up are tried again.
    const qint64 status = ending.status();
    return !ending.IsCancel() && !ending.IsNetworkError() && !ending.IsTimeout() && status != 0 && status != lostSession
           && status != tooManyRequests && status < 500;
}

struct StartPairing : QuorAPIRequest_PostDeviceMessage {
    StartPairing(const QString &cdid, const QString &pin)
        : QuorAPIRequest_PostDeviceMessage(cdid, R"({ "startWPS" : { "pin" : ")" + pin + R"(" }})",
                                           "/zr/system/wireless/startWPS")
    {
        m_form.mayComeTwice();
    }
};

AnyRequest cancelPairing(const QString &cdid)
{
    return QuorAPIRequest_PostDeviceMessage(cdid, "", "/zr/system/wireless/cancelWPS");
}

// The robots whose maps this phone has locked, by the owner who was signed in.
struct LockedMaps {
    static constexpr auto key = "LockedMaps";

    static QStringList of(const QString &owner) { return load().value(owner); }
    static void remember(const QString &owner, const QString &cdid, bool isLocked)
    {
        QMap<QString, QStringList> locked = load();
        // Removing first keeps a robot in the list once, however often it is locked.
        locked[owner].removeAll(cdid);
        if (isLocked)
            locked[owner].append(cdid);
        PlayerPref_Manager::SetObjectAsJson(key, locked);
        PlayerPref_Manager::Save();
    }

private:
    static QMap<QString, QStringList> load()
    {
        return PlayerPref_Manager::GetObjectAsJson<QMap<QString, QStringList>>(key);
    }
};

} // namespace

// Keeps each state until its end() has finished, which may be long after its guard has died.
class RobotHolds : public Service<RobotHolds> {
public:
    using State = std::shared_ptr<RobotHold::State>;

    void add(const State &state)
    {
        m_states.append(state);
        // Without a beginning there is no answer to judge by, so the end is owed from the start.
        state->isOwed = !state->begin;
        if (state->begin)
            run(begin(state));
    }
    void letGo(const State &state)
    {
        // A guard's destructor often follows an explicit letGo(); only the first call may start
        // end().
        if (!std::exchange(state->isLetGo, true))
            run(end(state));
    }
    void letAllGo()
    {
        // Loops over a copy, since end() takes its state out of m_states.
        for (const auto states = m_states; const State &state : states) {
            state->isHurried = true;
            letGo(state);
        }
    }
    bool isAny() const
    {
        // A beginning that still waits to be sent doesn't count, unless an earlier end was left to
        // it.
        return std::ranges::any_of(
            m_states, [](const State &state) { return (state->beginning || state->isOwed) && !state->isOver; });
    }

    // Those that still send the same end. They try it once more now.
    QList<State> hurry(const AnyRequest &end) const
    {
        QList<State> ending;
        for (const State &state : m_states) {
            if (state->isLetGo && state->end->isSameAs(*end)) {
                state->isHurried = true;
                ending.append(state);
            }
        }
        return ending;
    }
    static bool haveTried(const QList<State> &ending)
    {
        // sendUntilHeard() clears isHurried and sets `ending` without suspending in between. So
        // for states from hurry(), a cleared flag means that the new try is in `ending`, and done
        // means answered, well or badly.
        return std::ranges::all_of(
            ending, [](const State &state) { return state->isOver || (!state->isHurried && state->ending->IsDone()); });
    }
    // Whether any of them hasn't been heard.
    static bool stop(const QList<State> &ending)
    {
        bool isOwed = false;
        // `|=` doesn't short-circuit, so each state is marked over and its sendUntilHeard() gives
        // up, not just the first one's.
        for (const State &state : ending)
            isOwed |= !std::exchange(state->isOver, true);
        return isOwed;
    }

protected:
    void suspended(bool inBackground) override
    {
        m_isInBackground = inBackground;
        for (const auto states = m_states; const State &state : states) {
            if (inBackground && !state->outlastsWindow)
                letGo(state);
        }
    }

private:
    Task<> begin(State state)
    {
        const QList<State> earlier = hurry(state->end);
        // An old end that arrived after the new beginning would undo it, so the old ones are tried
        // first.
        co_await until([=, this] { return state->isLetGo || (!m_isInBackground && haveTried(earlier)); });
        // The earlier states haven't been stopped yet and go on sending their own ends.
        if (state->isLetGo)
            co_return;
        // The earlier states send nothing from here on. If one of them wasn't heard, this state
        // must send the end even when its own beginning is refused.
        state->isOwed = stop(earlier);
        // Noted before the request goes out: a crash in between leaves a needless unlock, not a
        // forgotten lock.
        if (!state->lockedRobot.isEmpty())
            LockedMaps::remember(state->owner, state->lockedRobot, true);
        state->beginning = quorAPIController::Instance().Request(state->begin);
    }

    Task<> end(State state)
    {
        // Otherwise the end could overtake the beginning, and mayHaveBegun() needs the final
        // status.
        if (state->beginning)
            co_await state->beginning->WaitUntilDone();
        const bool isDue = state->isOwed || (state->beginning && mayHaveBegun(*state->beginning));
        // A refused beginning locked nothing, so the note can go without an unlock. If the
        // beginning was never sent, the note may belong to an earlier state and stays.
        const bool isFree = isDue ? co_await sendUntilHeard(state) : state->beginning != nullptr;
        if (isFree && !state->lockedRobot.isEmpty())
            LockedMaps::remember(state->owner, state->lockedRobot, false);
        state->isOver = true;
        m_states.removeOne(state);
    }

    // False when it was given up, or left to a later state of the kind.
    static Task<bool> sendUntilHeard(State state)
    {
        // The pauses double up to this: 1, 2, 4, 8, 15, 15 seconds for a state with a time limit,
        // and up to ten minutes for one without.
        const double longestPause = std::isinf(state->lasts) ? 600 : 15;
        const Clock &clock = world().clock();
        const double began = state->beginning ? state->beginning->IAPI().GetContext().RequestStartTime : clock.real();
        for (double pause = 1; !state->isOver && app().cuid() == state->owner;
             pause = std::min(2 * pause, longestPause)) {
            // Cleared before sending, so a hurry() that comes during the request cuts the next
            // pause short.
            state->isHurried = false;
            state->ending = quorAPIController::Instance().RequestImm(state->end);
            ++state->endingsSent;
            co_await state->ending->WaitUntilDone();
            // If a later state has taken over meanwhile, the note of the lock is that one's, so
            // this mustn't report the robot as free.
            if (wasHeard(*state->ending))
                co_return !state->isOver;
            const double next = clock.real() + pause;
            // By the next try the robot will have ended the state by itself. Without a limit the
            // sum is infinite and this never applies.
            if (next > began + state->lasts)
                co_return false;
            co_await until([=, &clock] { return state->isHurried || state->isOver || clock.real() >= next; });
        }
        co_return false;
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
    // Read before `start` is moved from in the next line.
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
    // `lasts` stays infinite, so an unheard unlock is repeated until the owner changes or a later
    // hold takes over.
    return RobotHold({.begin = quorAPIRequest_DevicesMessageMapLock(cdid),
                      .end = quorAPIRequest_DevicesMessageMapUnlock(cdid),
                      .outlastsWindow = true,
                      .lockedRobot = cdid});
}

void RobotHold::unlockMapsLeftBehind()
{
    // The list is a copy, so the loop isn't disturbed when an unlock that was heard changes the
    // stored one.
    for (const QString &cdid : LockedMaps::of(app().cuid())) {
        const quorAPIRequest_DevicesMessageMapUnlock unlock(cdid);
        if (RobotHolds::Instance().hurry(unlock).isEmpty()) // Otherwise it is on its way since before a restart.
            RobotHold({.end = unlock, .lockedRobot = cdid}).letGo();
    }
}

RobotHold RobotHold::faceLearning(const QString &cdid)
{
    constexpr int longestSeconds = 3600;
    // The same limit goes to the robot and into `lasts`, so no end is sent after the robot has
    // stopped by itself.
    return RobotHold({quorAPIRequest_DevicesMessageBrainPersonStart(cdid, longestSeconds),
                      quorAPIRequest_DevicesMessageBrainPersonStop(cdid), longestSeconds, true});
}

RobotHold RobotHold::pairing(const QString &cdid, const QString &pin)
{
    constexpr int longestSeconds = 180; // For two minutes, but a slow robot begins up to a minute late.
    return RobotHold({StartPairing(cdid, pin), cancelPairing(cdid), longestSeconds, true});
}

Task<> RobotHold::stopCancellingPairing(QString cdid)
{
    const auto ending = RobotHolds::Instance().hurry(cancelPairing(cdid));
    co_await until([&] { return RobotHolds::haveTried(ending); });
    // Heard or not, nothing more is sent. Unlike in begin(), nobody takes over an unheard end.
    RobotHolds::stop(ending);
}

ApiProc RobotHold::beginning() const
{
    return m_state ? m_state->beginning : nullptr;
}

Task<ApiProc> RobotHold::begun() const
{
    // The state is a parameter and not a capture, so the coroutine's frame keeps it when the guard
    // is moved or destroyed.
    return [](std::shared_ptr<State> state) -> Task<ApiProc> {
        co_await until([&] { return state->isLetGo || (state->beginning && state->beginning->IsDone()); });
        co_return state->isLetGo ? nullptr : state->beginning;
    }(m_state);
}

Task<ApiProc> RobotHold::take(std::function<RobotHold()> next)
{
    // Comes before next(), because hurry() only finds states that have been let go. The swap then
    // leaves the old state to the temporary, whose own letGo() does nothing more.
    letGo();
    *this = next();
    return begun();
}

bool RobotHold::isHeld() const
{
    // Also true while the beginning waits to be sent or answered, and after a refusal if an
    // earlier end is owed.
    return m_state && !m_state->isLetGo
           && (!m_state->beginning || !m_state->beginning->IsDone() || m_state->isOwed
               || mayHaveBegun(*m_state->beginning));
}

void RobotHold::letGo()
{
    // A guard that dies when there is no service does nothing.
    if (auto *holds = RobotHolds::existing(); holds && m_state)
        holds->letGo(m_state);
}

Task<ApiProc> RobotHold::letGoAndWait()
{
    letGo();
    return [](std::shared_ptr<State> state) -> Task<ApiProc> {
        constexpr double patience = 5; // Once or twice it may go wrong before the owner hears of it.
        const Clock &clock = world().clock();
        co_await until([&, began = clock.real()] {
            const bool isLate = clock.real() - began >= patience;
            // With failures that come at once, the end goes out at 0, 1 and 3 seconds, and at 5
            // the third failure is returned. The sending goes on behind it.
            return !state || state->isOver || (isLate && state->endingsSent > 1 && state->ending->IsDone());
        });
        co_return state ? state->ending : nullptr;
    }(m_state);
}

void RobotHold::forget()
{
    if (m_state)
        m_state->isOver = true;
    letGo();
}

void RobotHold::letAllGo()
{
    if (auto *holds = RobotHolds::existing())
        holds->letAllGo();
}

Task<> RobotHold::untilAllAreFree()
{
    constexpr int tries = 3;
    constexpr double pause = 2;
    const Clock &clock = world().clock();
    // Each round cuts the current pauses short for another try; three rounds of two seconds make
    // about six at most.
    for (int round = 0; round < tries && isAny(); ++round) {
        letAllGo();
        co_await until([&, began = clock.real()] { return !isAny() || clock.real() - began >= pause; });
    }
}

bool RobotHold::isAny()
{
    const auto *holds = RobotHolds::existing();
    return holds && holds->isAny();
}
