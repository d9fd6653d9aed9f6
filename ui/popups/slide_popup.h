#pragma once

#include "engine/animation/animator.h"

// Slides a SlidePopup in and out, with input blocked meanwhile.
class SlidePopup_Manager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animController)

public:
    TaskHandle Show() { return isActive() ? run(AnimationPlay(true)) : TaskHandle(); }
    TaskHandle Hide() { return isActive() ? run(AnimationPlay(false)) : TaskHandle(); }
    // Deactivates the panel; its screen must activate it before the next Show().
    void HideImmediately();
    bool isAnimation() const { return m_isAnimating; }

private:
    Task<> AnimationPlay(bool open);

    bool m_isAnimating = false;
};
