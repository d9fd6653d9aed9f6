#pragma once

#include "engine/animation/animation_clip.h"
#include "robot3d/body/puppy_pose.h"

#include <QJsonObject>

// A clip for the puppy, read from a pose file. README.md in this folder describes those files.
class Motion : public AnimationClip {
public:
    // The resource "poses/<name>", read once. None when there is no such file.
    static std::shared_ptr<const Motion> named(const QString &name);
    static QStringList allNames();
    // Faults are logged and left out.
    static std::shared_ptr<const Motion> fromJson(const QString &name, const QJsonObject &json);
    // For a pose file from outside. None when its numbers are absurd, or an event isn't one of the robot's clip events.
    static std::shared_ptr<const Motion> fromPackage(const QString &name, const QJsonObject &json);

    PuppyPose poseAt(double time) const;

private:
    // What one number of a track moves: a single channel, both sides at once, or all that a posture has.
    using Effect = std::vector<std::pair<int, float>>;

    struct Key {
        float time;
        float value;
        float slope = 0;
    };

    struct Curve {
        Effect effect;
        std::vector<Key> keys;
    };

    // A stretch of time that fades in and out, unless it is all of a loop.
    struct Span {
        float from = 0;
        float until = 0;
        float fade = 0;

        float weightAt(float time) const;
    };

    struct Wave {
        Effect effect;
        Span span;
        float hertz;
        float phase;
        bool isUpperHalf;
    };

    struct Part {
        std::shared_ptr<const Motion> motion;
        Span span;
        float speed;
        float weight;
        bool isMirrored;
    };

    class Reader;

    void addTo(PuppyPose &pose, float time, float weight) const;

    std::vector<Curve> m_curves;
    std::vector<Wave> m_waves;
    std::vector<Part> m_parts;
};
