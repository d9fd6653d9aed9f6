#pragma once

#include "engine/testing/scene_fixture.h"
#include "robot3d/motions/puppy_animator.h"

// A puppy on one of its graphs, alone in a view.
class PuppyTest : public SceneTest {
protected:
    void loadPuppy(const QString &graph);
    // Steps until that state is current and no transition runs.
    [[nodiscard]] bool reaches(const QString &state, double limitSeconds = 30);
    // The states that were entered since the last call.
    QString takeEntered();

    PuppyAnimator *animator = nullptr;
    Transform3D *puppy = nullptr;
    QStringList events;
    QStringList reported; // the states that told of their completed entry

private:
    QStringList m_entered;
};
