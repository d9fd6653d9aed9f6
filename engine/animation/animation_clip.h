#pragma once

#include <QString>
#include <QVariant>
#include <memory>
#include <vector>

struct AnimationEvent {
    double time = 0;
    QString name;
    QVariant argument;
};

// All that the state machine knows of a clip. What a clip moves is up to the class derived from it.
struct AnimationClip {
    virtual ~AnimationClip() = default;

    QString name;
    double length = 0; // seconds
    bool loop = false;
    std::vector<AnimationEvent> events; // in order of time
};

using AnimationClipPtr = std::shared_ptr<const AnimationClip>;

// One moment of one clip, and its share in what a layer shows. A layer's weights add up to 1.
struct ClipSample {
    AnimationClipPtr clip;
    double time = 0;
    double weight = 1;

    bool operator==(const ClipSample &) const = default;
};
