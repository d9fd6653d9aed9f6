#include "benchmarks/benchmark.h"
#include "cloud/cloud.h"
#include "core/prefs/player_pref_manager.h"
#include "core/signin/sign_in.h"
#include "core/state/global_params.h"
#include "engine/tasks/outside_work.h"
#include "home/robot/dances/tavlin_data_manager.h"
#include "home/scene/home_scene.h"
#include "server/legacy/api_helper.h"

namespace {

// A signed-in owner whose cloud runs on the bench's clock, and who has had today's stamp.
class Owner {
public:
    explicit Owner(Bench &bench) : m_bench(bench)
    {
        cloud.clock().setNow(double(bench.clock.utc().toSecsSinceEpoch()));
        cloud.load(Cloud::allDataSets());
        PlayerPref_Manager::SetString("SIGNIN", cloud.tokens().credentials(Cloud::ownerId)["refresh_token"].toString());
        PlayerPref_Manager::SetString("SIGNIN_SSID", "session-0");
        auto *signIn = world().add<RiRode::SignIn>(world().persistentRoot());
        const TaskHandle signingIn = signIn->run([=]() -> Task<> {
            co_await RiRode::SignIn::CheckRefreshToken();
            co_await signIn->SignInCoroutine({});
        });
        secondsUntil([&] { return !signingIn.isRunning(); });

        enterHome();
        secondsUntil([] { return world().findByType<LoginBonusPopupController>()->IsOpen(); });
    }

    void enterHome()
    {
        world().loadScene("1004_home");
        step();
        step();
    }

    void step()
    {
        do
            QCoreApplication::processEvents();
        while (OutsideWork::isPending());
        m_bench.step();
        cloud.clock().advance(m_bench.clock.delta());
    }

    // App time, and a minute at most.
    double secondsUntil(const std::function<bool()> &condition)
    {
        const double began = m_bench.clock.now();
        while (!condition() && m_bench.clock.now() < began + 60)
            step();
        return m_bench.clock.now() - began;
    }

    Cloud cloud;

private:
    Bench &m_bench;
};

// The robot's settings, the list of packages and the dances each wait for the one before.
Task<> longestChain(TavlinDataManager *dances)
{
    co_await APIHelper::GetRobotsSystemSetting(Cloud::robotId);
    co_await dances->LoadMaster();
    co_await dances->LoadTavlinDataAssetAll();
}

} // namespace

BENCHMARK(homeStart)
{
    Owner owner(bench);
    owner.cloud.switches.delay("", 0.1);
    const auto leaveHome = [&] {
        world().loadScene("elsewhere", "PlaceholderScene", {{"screen", 1010}});
        owner.secondsUntil([&, end = bench.clock.now() + 2] { return bench.clock.now() > end; });
    };

    leaveHome();
    auto *dances = world().add<TavlinDataManager>(world().sceneRoot());
    const TaskHandle chain = dances->run(longestChain(dances));
    const double alone = owner.secondsUntil([&] { return !chain.isRunning(); });

    leaveHome();
    owner.enterHome();
    const auto *manager = world().findByType<quor_1004_home_SceneManager>();
    const double start = owner.secondsUntil([&] { return !manager->isBusy(); });
    bench.report(
        QString("Home's start (%1 s) with answers 100 ms late, against its longest chain").arg(start, 0, 'f', 2),
        start / alone, 1.3, "times");
    leaveHome();
}

BENCHMARK(homeView)
{
    Owner owner(bench);
    owner.enterHome();
    const auto *tv = world().findByType<HomeModeManager>();
    owner.secondsUntil([&] { return tv->showsTvOnButton && world().find("red_collar"); });
    bench.report("Home with a dressed robot and the TV on: its logic, a frame", bench.time([&] { bench.step(); }, 121),
                 1, "ms");

    bench.window.show();
    QCoreApplication::processEvents();
    const auto draw = [&] {
        bench.step();
        bench.window.grabWindow();
    };
    bench.report("The same, drawn at 405 x 720", bench.time(draw), 40, "ms");
}
