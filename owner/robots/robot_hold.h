#pragma once

#include "server/queue/api_controller.h"
#include "server/rest/stream_requests.h"

// A state of a robot that the app begins and has to end. It lasts no longer than this guard: whatever has become of the
// screen, and even while the window is minimised or closing, what ends it is sent after the answer to its beginning,
// and again until it has been heard.
class RobotHold {
public:
    static RobotHold stream(quorAPIRequest_PostRobotsStream start, int seconds);
    static RobotHold remoteMode(const QString &cdid);
    // These outlast the app's going to the background: the owner is back in a moment, or busy with the robot or the
    // router.
    static RobotHold lockedMap(const QString &cdid);
    static RobotHold faceLearning(const QString &cdid);
    // The search for a router whose button is pressed, or that is given the PIN.
    static RobotHold pairing(const QString &cdid, const QString &pin);
    // What ends an earlier search goes out once more at most, or it would end the robot's new connection.
    static Task<> stopCancellingPairing(QString cdid);
    // The phone remembers each lock until it has gone: nothing else would undo it after a crash, or a last unlock that
    // got lost. This undoes those of the owner who has just signed in.
    static void unlockMapsLeftBehind();

    RobotHold() = default; // Holds nothing.
    ~RobotHold() { letGo(); }
    RobotHold(RobotHold &&) = default;
    // Let go of the old one first, or its end follows the new one's beginning.
    RobotHold &operator=(RobotHold &&other) noexcept
    {
        std::swap(m_state, other.m_state);
        return *this;
    }

    // The request that begins the state. None before it is sent: it waits for the end of an earlier state of the kind,
    // and for the app to come back from the background.
    ApiProc beginning() const;
    // The same, once it is done. None when it was let go meanwhile: then nobody cares for the answer any more.
    Task<ApiProc> begun() const;
    // Lets go of what it held and begins what `next` makes.
    Task<ApiProc> take(std::function<RobotHold()> next);
    // Until it is let go, unless its beginning was refused.
    bool isHeld() const;

    void letGo();
    // Also waits until the robot's side has heard it, though not for ever. The last answer, or none when nothing had
    // to be sent.
    Task<ApiProc> letGoAndWait();
    // The robot has ended it by itself.
    void forget();
    // Also what was to go on in the next screen. What hasn't been heard yet is sent again at once.
    static void letAllGo();

    // To be awaited before a sign-out, after which nothing can be ended. It gives up after a few seconds.
    static Task<> untilAllAreFree();

    // Whether any robot is held, or hasn't heard yet that it no longer is.
    static bool isAny();

private:
    friend class RobotHolds;
    struct State;

    explicit RobotHold(State state);

    std::shared_ptr<State> m_state;
};
