#pragma once

#include "engine3d/space/transform_3d.h"

// A printed picture that the camera has recognised, and where it lies before the camera.
struct Marker {
    enum class State { None, Limited, Tracking };

    QString name;
    Pose pose;
    State state = State::None;
    bool hasReason = false; // For being limited, such as too little light.
};

// The phone's augmented-reality session: shared<MarkerTracker>(). The desktop has none. A phone's service, or a test
// with a list of poses, sets `session` and adds to `changes`.
struct MarkerTracker {
    enum class Session {
        None,
        Unsupported,
        CheckingAvailability,
        NeedsInstall,
        Installing,
        Ready,
        Initializing,
        Tracking
    };

    struct Changes {
        QList<Marker> added, removed, updated;
    };

    Session session = Session::Unsupported;
    // Oldest first. The view takes one for each frame.
    QList<Changes> changes;
};

// Believes a marker's pose only once it has held still for five frames.
class MarkerFollower {
public:
    enum class Verdict { Lost, Unsteady, Accepted };

    Verdict judge(const Marker &marker);

    // For each axis, the shorter way round.
    static QVector3D SubEuler(QVector3D a, QVector3D b);

private:
    QVector3D arImagePosPrev, arImageRotPrev;
    int m_steadyTracked = 0, m_steadyLimited = 0;
    bool isTrackingOkPrev = false;
};
