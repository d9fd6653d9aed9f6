/*
 * Takes the link or push news the app was opened with, keeps it as a pending target and later
 * names the screen that serves it. At boot and on each return to the foreground the launch data is
 * read and cleared, and registerLink weighs the link against what is already pending. News comes
 * in through ReceiveNews instead. GetSceneIdAndClearIfNeed turns the target into a screen id and
 * leaves it in place when that screen has to read it.
 */
#include "owner/links/deep_link_manager.h"

#include "core/json/json.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "engine/support/config.h"
#include "owner/links/launch_intent.h"
#include "owner/push/fcm_controller.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/status_pollers.h"
#include "server/behaviours/shared_behavior_util.h"
#include "server/queue/api_const.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"

#include <QRegularExpression>

namespace {

const QRegularExpression accountLink("/account_link.html");
const QRegularExpression homeSecurityLink("/#brovan/");
const QRegularExpression bookLink("/#/book/(?<id>.*)");

// Any app or page can send a link, and the owner would take what opens for the maker's own.
bool isOnAccountHost(const QUrl &link)
{
    using namespace quorAPIConst;
    QStringList hosts = Config::texts("links.accountLinkHosts");
    for (const Server server : {QUOR_AUTH_SERVER, QUOR_AUTH_YUX_SERVER, QUOR_SERVIC_LINK_YUX_SERVER})
        hosts.append(QUrl(addressOf(server)).host());
    // The whole host has to equal a listed one, apart from case: with id.example listed,
    // id.example.evil.example doesn't match. A user name in front of the host rules the link out
    // too.
    return link.isValid() && link.scheme() == "https" && !link.host().isEmpty() && link.userInfo().isEmpty()
           && hosts.contains(link.host(), Qt::CaseInsensitive);
}

} // namespace

void DeepLinkManager::RegisterOnBootup()
{
    // The screen id is dropped at boot, while the target itself stays pending in the members.
    int ignored = 0;
    GetAndClearDeepLink("Bootup", ignored);
}

void DeepLinkManager::suspended(bool inBackground)
{
    if (inBackground)
        return;
    int linkScreen = 0;
    // A link can be handled without a screen to go to, such as an account page sent to the
    // browser. Then there is neither a jump nor a returnedToHome.
    const bool followsLink = RegisterOnPause(linkScreen);
    if (linkScreen != 0)
        Util::Utility::GoToScene(linkScreen);
    else if (!followsLink && world().sceneName() == "1004_home")
        emit returnedToHome();
}

bool DeepLinkManager::GetAndClearDeepLink(const QString &mode, int &sceneId)
{
    // The extras must be read before ClearDeepLinkUrl, which forgets them together with the link.
    if (const auto extras = Util::Utility::GetAndroidExtras(); extras && phone().launch().isFromPushChannel)
        FCMController::Instance().OnPushNotificationReceived(true, *extras);
    _deepLinkUrl = Util::Utility::GetDeepLinkUrl();
    Util::Utility::ClearDeepLinkUrl();

    const Outcome outcome = registerLink(_deepLinkUrl);
    if (outcome == Outcome::NewTarget)
        Log::debug("DeepLink: " + mode + ": a new target");
    // Before the logo has been passed the id stays 0, as the running boot flow needs no restart;
    // the result is still true.
    sceneId = outcome == Outcome::NewTarget && IsInAfterLogoScene() ? Screens::BootLogo : 0;
    return outcome != Outcome::Nothing;
}

// The kinds stand in the order of their rank: a pending target gives way only to a higher one.
DeepLinkManager::Outcome DeepLinkManager::registerLink(const QString &url)
{
    if (url.contains(accountLink) && isOnAccountHost(QUrl(url))) {
        // An account page outranks the rest: it drops whatever is pending and leaves no target of
        // its own.
        Clear();
        OpenURL_Browser(url);
        return Outcome::Handled;
    }

    // A pending target of higher rank ends the search here and at the two checks like it. The
    // answer is Handled even for an empty link, so a return to the home screen isn't reported
    // while a target waits.
    if (IsBrovanRegistered)
        return Outcome::Handled;
    if (url.contains(homeSecurityLink) && UserRegion::GetCurrRegion() == UserRegion::JP) {
        Clear();
        IsBrovanRegistered = true;
        return Outcome::NewTarget;
    }

    if (IsSharedBehaviorRegistered())
        return Outcome::Handled;
    if (QString cdid, cmid; SharedBehaviorUtil::TryGetValue(url, cdid, cmid)) {
        // Clear has to come before the ids are set, since it empties them as well.
        Clear();
        SharedBehaviorCdid = cdid;
        SharedBehaviorCmid = cmid;
        return Outcome::NewTarget;
    }

    if (IsNewsRegistered())
        return Outcome::Handled;
    // No Clear is needed: the kinds above have been ruled out by now, and an older book is simply
    // overwritten.
    if (const QString id = bookLink.match(url).captured("id"); !id.isEmpty()) {
        BookId = id;
        return Outcome::NewTarget;
    }
    return Outcome::Nothing;
}

void DeepLinkManager::ReceiveNews(const QString &newsString)
{
    // News gives way even to a pending book, and registerLink keeps pending news from a book link,
    // so of these two the first to come stays. Newer news replaces older.
    if (newsString.isEmpty() || hasLinkTarget())
        return;
    const auto news = Json::read<NewsData>(newsString);
    if (!news) {
        Log::debug("DeepLink: News: parse error");
        return;
    }
    News = news;
    if (IsInAfterLogoScene())
        Util::Utility::GoToScene(Screens::BootLogo);
}

int DeepLinkManager::GetSceneIdAndClearIfNeed()
{
    if (app().isTalkBackRunning)
        Clear();
    // News isn't a link target here, so it goes on without waiting for the robot list.
    if (hasLinkTarget() && app().isRobotListUnread) // Home reads it, and asks again.
        return 0;
    if (IsAnyRegistered()) // Who can serve the link depends on what the polls have learnt.
        StatusPollers::ApplyAndStartPollingIfNeeds();
    if (IsBrovanRegistered)
        return homeSecurityScreen();
    if (IsSharedBehaviorRegistered())
        return Screens::SharedTrick;
    if (IsNewsRegistered())
        return Screens::PushedNews;
    return IsBookRegistered() ? Screens::PictureBook : 0;
}

int DeepLinkManager::homeSecurityScreen()
{
    const QList<RobotInfo> robots = GetSetupCompletedRobotInfoList();
    // The chooser also serves a single robot that can't stream now, and the target stays for it.
    // With no robot, or one that is ready, the target has done its work and is cleared.
    if (robots.size() > 1 || (robots.size() == 1 && !CanGoToStreaming(robots.first())))
        return Screens::ChooseWatchRobot;
    Clear();
    return robots.isEmpty() ? 0 : BrovanModeSceneId(robots.first());
}

void DeepLinkManager::Clear()
{
    ClearBrovan();
    ClearSharedBehavior();
    ClearNews();
    ClearBook();
}

QList<RobotInfo> DeepLinkManager::GetSetupCompletedRobotInfoList()
{
    // Signed out, the list is empty, so a pending security link is dropped by homeSecurityScreen
    // and leads to 0.
    if (!GlobalParams::IsSignIn())
        return {};
    QList<RobotInfo> robots = app().RobotInfoList();
    robots.removeIf([](const RobotInfo &robot) { return !robot.userSetupCompleted; });
    return robots;
}

bool DeepLinkManager::CanGoToStreaming(const RobotInfo &ri)
{
    return RobotFirmwareVersion::IsBrovanAvailableRobot(ri.cdid) && !IsForbiddenHontaiStream(ri);
}

int DeepLinkManager::BrovanModeSceneId(const RobotInfo &)
{
    return Screens::RemoteConsole;
}

void DeepLinkManager::OpenURL_Browser(const QString &url)
{
    phone().openInBrowser(QUrl(url));
}

// A logo that is leaving has chosen its screen already.
bool DeepLinkManager::IsInAfterLogoScene()
{
    // The bootup scene counts as before the logo even while it is leaving; the logo scene does so
    // until it starts to leave.
    return world().sceneName() != "1000_bootup"
           && (world().sceneName() != "1001_101_boot_logo" || transitionManager::isLeaving());
}

#include "moc_deep_link_manager.cpp"
