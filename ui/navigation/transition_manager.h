#pragma once

#include "engine/scene/component.h"
#include "ui/navigation/screens.h"

// The way in and out of a scene. Every change of screen is asked for here, and reaches the router once the out
// transition is over: within two frames, except for the few pages that fade.
class transitionManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TransitionManager)
    // How much of the scene the fade plane covers, from 0 to 1.
    VIEW_STATE(qreal, fade, 0)

public:
    static constexpr auto Scene_Name_Home = "1004_home";

    // The last request and the one before it. They outlive the scene.
    static int goToScene_number();
    static int preScene_number();
    // A change of screen has been asked for and is under way. A further request would take its place.
    static bool isLeaving();
    // Until the router has served the change that is under way, only a request for the logo can take its place.
    // The logo is always insisted on: a flow that shows an error and then leaves must not cancel the popup's restart.
    static void insist();
    // Where a screen parks its own name for a later one to read.
    static QString &OldSceneName();

    void GoToScene(int destinyScene) { request(destinyScene, false); }
    // Loads the home screen anew even when it is the current one.
    void GoToSceneForce(int destinyScene) { request(destinyScene, true); }
    // The in transition. A screen that turns its own pages calls it for each.
    void Scene_Start();

    // For the screen to poll and to clear.
    bool sceneStartTransition_Finished = false;

protected:
    void awake() override;

private:
    enum class Kind { None, Effect, Fade };

    void request(int screen, bool force);
    bool isInsisting() const { return m_insists && m_leaving.isRunning(); }
    Kind outKindFor(int screen) const;
    Task<> leave(Kind kind);
    Task<> playEffect();
    Task<> fadeIn();
    Task<> fadeTo(qreal end);
    void finishEntering();
    void changeScreen();

    TaskHandle m_entering, m_leaving;
    Kind m_outKind = Kind::None;
    QPointer<QObject> m_effect;
    bool m_insists = false;
    quint64 m_firstFrame = 0;
};

namespace Util::Utility {

// Does nothing in a scene without a transition manager.
void GoToScene(int sceneId, bool force = false);

} // namespace Util::Utility
