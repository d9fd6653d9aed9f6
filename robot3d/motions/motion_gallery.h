#pragma once

#include "robot3d/motions/puppy_animator.h"

// A developer's screen that plays every pose file, again and again.
class MotionGallery : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PuppyAnimator, animator)
    VIEW_STATE(QStringList, names, {})
    VIEW_STATE(int, index, 0)

public:
    // Counts round at both ends.
    Q_INVOKABLE void choose(int wanted);

protected:
    void start() override;
    void update() override;

private:
    void moveAsInTheRoom();
};
