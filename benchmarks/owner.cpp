/*
 * Plays a signed-in owner for the benchmarks, and keeps the app, its cloud and the bench's clock
 * in step. The constructor fills the cloud and the saved sign-in, then signs in; after that enter,
 * leave and wait move the app on. These all go through step(), which settles outside work before
 * it lets app time pass. reportRest is the exception: there the app runs in real time by itself.
 */
#include "benchmarks/owner.h"

#include "app/frame_beat.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/tasks/outside_work.h"
#include "owner/signin/sign_in.h"

#include <QDeadlineTimer>

Owner::Owner(Bench &bench) : m_bench(bench)
{
    // The cloud's clock must start at the bench's time, because step() later adds just the same
    // deltas to both.
    cloud.clock().setNow(double(bench.clock.utc().toSecsSinceEpoch()));
    cloud.load(Cloud::allDataSets());
    PlayerPref_Manager::SetString("SIGNIN", cloud.tokens().credentials(Cloud::ownerId)["refresh_token"].toString());
    PlayerPref_Manager::SetString("SIGNIN_SSID", "session-0");
    signIn();
}

void Owner::relaunch()
{
    // The saved sign-in is not written again, so signing in relies on the preferences that outlast
    // the restart.
    m_bench.restartApp();
    signIn();
}

void Owner::signIn()
{
    leave();
    auto *signIn = world().add<RiRode::SignIn>(world().persistentRoot());
    const TaskHandle signingIn = signIn->run([=]() -> Task<> {
        co_await RiRode::SignIn::CheckRefreshToken();
        co_await signIn->SignInCoroutine({});
    });
    secondsUntil([&] { return !signingIn.isRunning(); });
}

void Owner::enter(const QString &scene)
{
    world().loadScene(scene);
    // A change of scene takes two frames.
    step();
    step();
}

void Owner::leave()
{
    enter("AppScene");
}

void Owner::step()
{
    // Five seconds of real time, not app time. After them the outside work still pending is given
    // up, so that the loop can end.
    const QDeadlineTimer patience(5000);
    do {
        QCoreApplication::processEvents();
        if (patience.hasExpired())
            OutsideWork::giveUp();
    } while (OutsideWork::isPending());
    // processEvents() leaves objects given to deleteLater() alone when no event loop runs, so they
    // would pile up without this.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    m_bench.step();
    cloud.clock().advance(m_bench.clock.delta());
}

double Owner::secondsUntil(const std::function<bool()> &condition)
{
    const double began = m_bench.clock.now();
    // The condition is tested before the first step, so the result is 0 if it already holds. App
    // time passes only in step().
    while (!condition() && m_bench.clock.now() < began + 60)
        step();
    m_bench.require(condition(), "a wait in " + world().sceneName() + " ends");
    return m_bench.clock.now() - began;
}

void Owner::wait(double seconds)
{
    // Goes through the same limit, so a wait of more than 60 s would fail.
    secondsUntil([this, end = m_bench.clock.now() + seconds] { return m_bench.clock.now() >= end; });
}

void Owner::reportRest(const QString &screen, double mostCores)
{
    m_bench.window.show();
    const FrameBeat beat(m_bench.window, world());
    int pictures = 0;
    const QObject counter;
    // The counter is declared after pictures and destroyed before it, so the connection never
    // outlives the number.
    QObject::connect(&m_bench.window, &QQuickWindow::frameSwapped, &counter, [&] { ++pictures; });
    const auto live = [](double seconds) {
        QEventLoop life;
        QTimer::singleShot(int(seconds * 1000), &life, &QEventLoop::quit);
        life.exec();
    };
    live(2); // Until all shaders and textures are made.

    constexpr double duration = 8;
    const quint64 firstBeat = world().clock().frame();
    const std::clock_t start = std::clock(); // Of all threads.
    // Set back after the warm-up, so that pictures, beats and processor time cover the same 8 s.
    pictures = 0;
    live(duration);
    // Four seconds of processor time in these 8 make 0.5 cores. Several busy threads can bring it
    // above 1.
    const double processor = double(std::clock() - start) / CLOCKS_PER_SEC / duration;
    const double beats = double(world().clock().frame() - firstBeat);
    // More than 200 pictures in 8 s, so that a window that is hardly drawn does not pass as a
    // cheap one.
    m_bench.require(pictures > 25 * duration, screen + " is drawn");
    m_bench.report(screen + QString(" at rest (%1 beats a second): pictures a beat").arg(beats / duration, 0, 'f', 0),
                   pictures / beats, 1.01, "pictures");
    m_bench.report("Its processor", processor, mostCores, "cores");
}
