/*
 * Takes requests for a change of screen, plays the out transition and then has the router load the
 * screen asked for last. The request is kept in shared state, because the manager belongs to a
 * scene while the next scene's manager must know what was asked for: from awake() it picks its in
 * transition by that number. One task covers the scene on the way out and another uncovers it on
 * the way in, and both write the same fade value, so one is stopped before the other starts.
 */
#include "ui/navigation/transition_manager.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/animation/animator.h"
#include "engine/support/log.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/screen/input_block.h"
#include "ui/web/web_view.h"

namespace {

// The time for a whole ramp, whatever value it starts from.
constexpr double fadeSeconds = 0.3;
// The scene stays covered this long before the ramp begins, so a fade-in takes 0.7 seconds in all.
constexpr double fadeInDelay = 0.4;
constexpr int fadingScreens[] = {Screens::WifiMenu,
                                 Screens::WifiSpare6,
                                 Screens::WifiNetworkList,
                                 Screens::WifiPassword,
                                 Screens::WifiNameAndPassword,
                                 Screens::WifiQrHelp,
                                 Screens::WifiWpsHandOver,
                                 Screens::FirstSetupWifi,
                                 Screens::FirstSetupLanguage,
                                 Screens::FirstSetupName,
                                 Screens::FirstSetupVolume,
                                 Screens::FirstSetupCamera,
                                 Screens::FirstSetupWifiOrHome,
                                 Screens::FirstSetupTimeZone,
                                 Screens::FirstSetupSpare,
                                 Screens::FirstSetupWifiConnected};

struct ScreenChange {
    int screen = 0;
    // The request before, even if a newer one took its place before the router served it.
    int screenBefore = 0;
    bool force = false;
    // Set by the scene that shows the guard and cleared by whichever manager finishes entering,
    // which may be the next scene's.
    bool raisedTouchGuard = false;
    QString oldSceneName;
};

bool fades(int screen)
{
    return std::find(std::begin(fadingScreens), std::end(fadingScreens), screen) != std::end(fadingScreens);
}

bool isBootScene()
{
    return world().sceneName() == "1000_bootup" || world().sceneName() == "1001_101_boot_logo";
}

} // namespace

int transitionManager::goToScene_number()
{
    return shared<ScreenChange>().screen;
}

int transitionManager::preScene_number()
{
    return shared<ScreenChange>().screenBefore;
}

bool transitionManager::isLeaving()
{
    const auto *transitions = world().find<transitionManager>("TransitionManager");
    return transitions && transitions->m_leaving.isRunning();
}

// Lasts until the next accepted request, but counts only while a change is under way.
void transitionManager::insist()
{
    if (auto *transitions = world().find<transitionManager>("TransitionManager"))
        transitions->m_insists = true;
}

QString &transitionManager::OldSceneName()
{
    return shared<ScreenChange>().oldSceneName;
}

// The first frame is the one after this call: awake in frame 10 makes it 11.
void transitionManager::awake()
{
    m_firstFrame = world().clock().frame() + 1;
    Scene_Start(); // Not in start(): the scene is drawn once before that.
}

void transitionManager::Scene_Start()
{
    m_entering.stop();
    if (!isInsisting())
        m_leaving.stop();
    sceneStartTransition_Finished = false;
    if (m_effect)
        world().destroy(m_effect);
    if (fades(goToScene_number()) && !isBootScene())
        m_entering = run(fadeIn());
    else
        finishEntering();
}

Task<> transitionManager::fadeIn()
{
    fade = 1;
    co_await seconds(fadeInDelay);
    co_await fadeTo(0);
    finishEntering();
}

// The exchange hides the guard only if playEffect() raised it, and only once.
void transitionManager::finishEntering()
{
    fade = 0;
    if (std::exchange(shared<ScreenChange>().raisedTouchGuard, false))
        TouchGardManager::HideTouchGard();
    sceneStartTransition_Finished = true;
}

void transitionManager::request(int screen, bool force)
{
    if (isInsisting() && screen != Screens::BootLogo)
        return;
    m_insists = screen == Screens::BootLogo;
    if (auto *webView = world().find<quor_WebView>("webView_Manager"))
        webView->DestroyWebView();

    ScreenChange &change = shared<ScreenChange>();
    // With Home current and RobotPage requested, screenBefore becomes Home and screen RobotPage.
    change.screenBefore = std::exchange(change.screen, screen);
    change.force = force;

    // A transition that is under way serves the new request too; restarted, it might never end.
    const Kind kind = outKindFor(screen);
    // The running task reads the shared request only at its end, so it will load the newer screen.
    // A fade thus goes on for a request that needs none, but a plain two-frame wait is replaced
    // when the new screen fades.
    if (m_leaving.isRunning() && (kind == m_outKind || kind == Kind::None))
        return;
    m_leaving.stop();
    m_outKind = kind;
    m_leaving = run(leave(kind));
}

transitionManager::Kind transitionManager::outKindFor(int screen) const
{
    // Asked for up to the first frame, the Wi-Fi menu gets the effect; later it fades.
    if (screen == Screens::WifiMenu && world().clock().frame() <= m_firstFrame)
        return Kind::Effect;
    return fades(screen) ? Kind::Fade : Kind::None;
}

Task<> transitionManager::leave(Kind kind)
{
    if (kind == Kind::None) {
        co_await frames(2);
    } else {
        m_entering.stop();
        co_await (kind == Kind::Fade ? fadeTo(1) : playEffect());
        co_await nextFrame();
        // Should the router leave this scene in place, it must not stay covered.
        m_entering = run([this]() -> Task<> {
            co_await nextFrame();
            co_await m_leaving;
            Scene_Start();
        });
    }
    m_leaving = {}; // The router may ask for the next change right away.
    changeScreen();
}

// Starts from the current cover, so an interrupted fade does not jump. With frames of 0.12 seconds
// the ramp goes 0.4, 0.8 and then 1, as the min cuts off 1.2, and the fade ends exactly on its
// target.
Task<> transitionManager::fadeTo(qreal end)
{
    const qreal from = fade;
    for (double ramp = 0; ramp < 1;) {
        co_await nextFrame();
        ramp = std::min(1.0, ramp + world().clock().delta() / fadeSeconds);
        fade = std::lerp(from, end, ramp);
    }
}

Task<> transitionManager::playEffect()
{
    shared<ScreenChange>().raisedTouchGuard = true;
    TouchGardManager::ShowTouchGard();
    m_effect = world().spawn("CMN_ScrnTRANS_S_vfx");
    co_await SceneTree::get<Animator>(m_effect)->playAndWait("CMN_ScrnTRANS_S_out");
}

void transitionManager::changeScreen()
{
    auto *router = world().find<appSceneManager>("AppSceneManager");
    if (!router) {
        Log::error("'AppSceneManager' object not found. Add 'AppSceneManager' prefab to the scene and place it under "
                   "the 'system' node.");
        return;
    }
    // A copy, so that the id logged is also the id loaded, even if the shared request changes in
    // between.
    const ScreenChange change = shared<ScreenChange>();
    if (change.screen != Screens::Home) {
        PlayerPref_Manager::DeleteKey("BannerContentsNowDownload");
        PlayerPref_Manager::Save();
    }
    ActionLogController::Instance().LogScreenView(QString::number(change.screen));
    ActionLogController::Instance().LogNetworkType();
    router->LoadScreen(change.screen, change.force);
}

void Util::Utility::GoToScene(int sceneId, bool force)
{
    if (auto *transitions = world().find<transitionManager>("TransitionManager"))
        force ? transitions->GoToSceneForce(sceneId) : transitions->GoToScene(sceneId);
}

#include "moc_transition_manager.cpp"
