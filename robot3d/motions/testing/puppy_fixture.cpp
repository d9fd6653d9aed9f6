/*
 * Puts a puppy with a chosen graph into a small scene and gathers what its animator does in three
 * lists: states entered, events of clips, and entries whose transition is complete. A test calls
 * loadPuppy first, since the pointers are null until then.
 */
#include "robot3d/motions/testing/puppy_fixture.h"

namespace {

class EntryListener : public Component, public IAnimationEnterTransitionCompletedHandler {
public:
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &state, int) override
    {
        states->append(state.name);
    }

    // Belongs to the fixture, not to the listener. It must be set before the first entry
    // completes, so loadPuppy does it right as it adds the component.
    QStringList *states = nullptr;
};

} // namespace

void PuppyTest::loadPuppy(const QString &graph)
{
    loadQml(QString(R"(import Mivo.Engine3d
                       import Mivo.Robot3d
                       Item { SceneView { SceneCamera { y: 15; z: -70; eulerRotation.y: 180 }
                                          PuppyModel { objectName: "puppy"; graph: "graphs/%1" } } })")
                .arg(graph));
    animator = &component<PuppyAnimator>("puppy");
    puppy = Transform3D::of(object("puppy"));
    world().add<EntryListener>(object("puppy"))->states = &reported;
    QObject::connect(animator, &Animator::stateEntered, [this](const QString &state) { m_entered.append(state); });
    QObject::connect(animator, &Animator::clipEvent, [this](const QString &name) { events.append(name); });
}

bool PuppyTest::reaches(const QString &state, double limitSeconds)
{
    constexpr double coarseFrame = 0.1;
    for (double waited = 0; waited < limitSeconds; waited += coarseFrame) {
        // Steps before it looks, so triggers set just before the call get a frame to act. The
        // usual limit of 30 seconds makes about 300 steps.
        step(1, coarseFrame);
        if (animator->state().name == state && !animator->isInTransition())
            return true;
    }
    return false;
}

QString PuppyTest::takeEntered()
{
    return std::exchange(m_entered, {}).join(' ');
}
