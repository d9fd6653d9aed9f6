#pragma once

#include <QtGlobal>

// Marks work that takes real time outside the frames (a request on the wire, a worker thread, a loading page)
// for as long as it lives. Tests hold their clock until none is left, so a busy machine never looks like a time-out.
// Any thread may make and drop one.
class OutsideWork {
public:
    OutsideWork();
    ~OutsideWork();
    Q_DISABLE_COPY_MOVE(OutsideWork)

    // Held by the other side while it keeps one piece of work waiting on purpose.
    class Parked {
    public:
        Parked();
        ~Parked();
        Q_DISABLE_COPY_MOVE(Parked)
    };

    static bool isPending();
    // Stops counting the work that exists now.
    static void giveUp();
};
