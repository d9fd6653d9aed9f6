/*
 * Offers the robots that have been set up and goes on to the scene for the chosen one. start()
 * fills the list, a tap goes through confirm(), and both a confirmed choice and a lone robot end
 * up in checkAndGo(), which either enters the scene or explains what is in the way. The deep link
 * is cleared on going home as well as on entering, so it can't take effect a second time.
 */
#include "security/watch_robot/watch_robot_choice.h"

#include "core/state/global_params.h"
#include "core/state/robot_messages.h"
#include "owner/links/deep_link_manager.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/robots/status_pollers.h"
#include "owner/session/session_helpers.h"
#include "security/service/patrol_dialogs.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

using RobotChoice = quor_1066_select_brovan_SM;

void RobotChoice::start()
{
    m_backEntry.emplace(MainMenuId, [this] { GoToHomeScene(); });
    if (GlobalParams::IsSignIn())
        m_candidates = DeepLinkManager::GetSetupCompletedRobotInfoList();
    // Also covers an owner who isn't signed in, as the list was then never filled.
    if (m_candidates.isEmpty())
        return GoToHomeScene();
    list->show(m_candidates);
    if (m_candidates.size() == 1)
        run(checkAndGo(m_candidates.first().cdid));
}

void RobotChoice::GoToHomeScene()
{
    DeepLinkManager::Instance().Clear();
    Util::Utility::GoToHomeOrGuidanceScene();
}

Task<> RobotChoice::confirm(RobotInfo robot)
{
    chosenName = robot.name;
    if (!co_await confirmPopup->Ask(ContentConfirmMenuId))
        co_return;
    {
        // The block ends the guard before checkAndGo(), which may show messages of its own.
        const LoadingGuard loading;
        co_await StatusPollers::StartPollingAndApplyImmediately(); // The list may have stood open for long.
    }
    co_await checkAndGo(robot.cdid);
}

Task<> RobotChoice::checkAndGo(QString cdid)
{
    // Holds its own copy of the id, because the update popup is given it too and may call it
    // later.
    const auto choose = [cdid] {
        DeepLinkManager::Instance().Clear();
        app().setCdid(cdid);
    };
    // Looked up afresh, since polling may have changed the robot or removed it since the list was
    // made.
    const auto robot = app().FindRobotInfo(cdid);
    if (!robot)
        co_return GoToHomeScene();
    if (const auto obstacle = Util::Utility::GetErrBrovanMessage(*robot)) {
        co_await Security::showError(*obstacle);
    } else {
        using namespace RobotFirmwareVersion;
        const Support support = co_await CheckAvailableFirmwareVersion(cdid, eAvailableType::Brovan, true);
        if (support == Support::Yes) {
            choose();
            co_return Util::Utility::GoToScene(DeepLinkManager::BrovanModeSceneId(*robot));
        }
        // An answer that is neither Yes nor No shows nothing here and goes on to the end.
        if (support == Support::No) {
            GuidanceSystemUpdateManager::Instance().Show(Screens::Home, {}, choose);
            co_await GuidanceSystemUpdateManager::Instance().WaitUntilClosed();
        }
    }
    // With a single robot there is nothing else to choose, so the owner goes home, unless the
    // popup has already led elsewhere. With several, the list stays open for another choice.
    if (m_candidates.size() == 1 && !transitionManager::isLeaving())
        GoToHomeScene();
}

#include "moc_watch_robot_choice.cpp"
