#include "app/screen_walk.h"

#include "core/prefs/player_pref_manager.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/support/config.h"
#include "engine/support/log.h"
#include "engine/support/process.h"
#include "owner/links/deep_link_manager.h"
#include "owner/signin/sign_in.h"
#include "server/packages/asset_bundle_utility.h"
#include "standin/cloud.h"
#include "ui/errors/error_popup.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"

#include <QQuickWindow>

#include <atomic>

namespace {

// Qt's message handler can reach nothing but a static.
std::atomic<int> faults = 0;

void countQtWarnings()
{
    // Being static, it can be used by a lambda without captures, and a second call doesn't install
    // the handler on top of itself.
    static const QtMessageHandler usualHandler =
        qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &message) {
            const bool isFault = type != QtDebugMsg && type != QtInfoMsg && !isMachineNoise(message);
            faults += isFault;
            usualHandler(type, context, isFault ? "FAULT: " + message : message);
        });
}

// Writes the region, the flags and the refresh token into the preferences before signIn checks the
// token.
void rememberStandInOwner()
{
    using Prefs = PlayerPref_Manager;
    standin::Tokens tokens(Config::text("credentials.QUOR_API_KEY"), Config::text("credentials.accountsClient"));
    Prefs::SetEnum(UserRegion::regionKey, quor00_TextManager::IsSystemLaungageToJp() ? UserRegion::JP : UserRegion::US);
    for (const char *key : {UserRegion::termsKey, "DispAppInstrScene", "DispLoginCheck"})
        Prefs::SetBool(key, true);
    Prefs::SetString("SIGNIN", tokens.credentials(Cloud::ownerId)["refresh_token"].toString());
    Prefs::SetString("SIGNIN_SSID", "session-0");
}

Task<> signIn()
{
    rememberStandInOwner();
    quorAssetBundles::AssetBundleUtility::SetupCacheConfig();
    co_await until(quorAssetBundles::AssetBundleUtility::IsCacheReady);
    co_await RiRode::SignIn::CheckRefreshToken();
    co_await world().add<RiRode::SignIn>(world().sceneRoot())->SignInCoroutine({});
    if (!app().HasAnyRobot())
        co_await RiRode::SignIn::SetupRobotInfoCoroutine();
}

// False when the screen never lets the owner touch it for a second on end.
Task<bool> comeToRest()
{
    // The calm is measured by now(), the patience by real(). If input is last seen blocked at
    // 12.0, the loop ends with the first frame at 13.0 or later, and a block at 12.9 moves that to
    // 13.9. The start counts as blocked, so even a free screen takes a second.
    constexpr double patience = 90, calm = 1;
    const Clock &clock = world().clock();
    double blockedAt = clock.now();
    for (const double end = clock.real() + patience; clock.now() < blockedAt + calm; co_await nextFrame()) {
        if (clock.real() > end)
            co_return false;
        if (UIDisabledManager::Instance().swallowsInput() || transitionManager::isLeaving())
            blockedAt = clock.now();
    }
    co_return true;
}

// A null picture counts as plain too, since it equals its own copy. So a window that isn't exposed
// is reported as showing nothing.
bool isOfOneColour(const QImage &picture)
{
    QImage plain = picture;
    plain.fill(picture.pixel(0, 0));
    return plain == picture;
}

} // namespace

Task<> openSignedIn(int screen)
{
    world().loadScene("between_screens", "AppScene");
    co_await nextFrame();
    co_await nextFrame();
    if (!GlobalParams::IsSignIn() || !app().HasAnyRobot())
        co_await signIn();
    if (screen == Screens::SideMenu || screen == Screens::NewsList) { // They lie over home.
        Util::Utility::GoToScene(Screens::Home);
        // The result isn't looked at. If home stays blocked, the screen is opened all the same
        // once the patience has run out.
        co_await comeToRest();
    }
    if (screen == Screens::SharedTrick) { // A link leads there.
        DeepLinkManager::Instance().SharedBehaviorCdid = "neighbour-1";
        DeepLinkManager::Instance().SharedBehaviorCmid = "peekaboo";
    }
    Util::Utility::GoToScene(screen);
}

// The coroutine goes on after its caller has returned, so it has its own copy of the folder's
// name. The window has to live until the walk ends.
Task<> walkAllScreens(QQuickWindow *window, QString folder)
{
    countQtWarnings();
    co_await until([=] { return window->isExposed(); });
    for (const SceneRoute &route : SceneRoute::all()) {
        Log::info(QString("Walking to %1").arg(route.scene));
        co_await openSignedIn(route.screen);
        if (!co_await comeToRest())
            qWarning("%s keeps input blocked", route.scene);
        if (std::ranges::any_of(SceneTree::all<ErrorPopup_Manager>(world().root()), &ErrorPopup_Manager::IsShowPopup))
            qWarning("%s meets an error", route.scene);
        if (isOfOneColour(photograph(*window, folder, route.scene)))
            qWarning("%s shows nothing", route.scene);
    }
    Log::info(QString("The walk has ended with %1 faults").arg(faults.load()));
    QCoreApplication::exit(faults == 0 ? EXIT_SUCCESS : EXIT_FAILURE);
}

// With an empty folder nothing is saved, but the picture is still returned for the check.
QImage photograph(QQuickWindow &window, const QString &folder, const QString &name)
{
    const QImage picture = window.isExposed() ? window.grabWindow() : QImage();
    if (!picture.isNull() && !folder.isEmpty() && QDir().mkpath(folder))
        picture.save(folder + '/' + name + ".png");
    return picture;
}
