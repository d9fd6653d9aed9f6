/*
 * Gives a robot screen its flows: a tap or the back key hands a coroutine to begin(), which holds
 * one at a time in m_flow. Leaving and the firmware gate run this way and end in the virtual
 * GoToScene(), so a subclass can add to a move.
 */
#include "settings/robot/robot_screen.h"

#include "core/state/global_params.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

void RobotScreen::awake()
{
    cdid = app().cdid();
    robotName = app().GetCurrentRobotInfo().name;
    BackKeyManager::BackKeySetActionAutoRepush(m_screen, [this] { OnClickBack(); });
}

void RobotScreen::GoToScene(int screen)
{
    Util::Utility::GoToScene(screen);
}

void RobotScreen::giveUp()
{
    if (!transitionManager::isLeaving())
        GoToScene(backSceneId);
}

void RobotScreen::begin(Task<> flow)
{
    if (!m_flow.isRunning())
        m_flow = run(std::move(flow));
}

void RobotScreen::openGated(Feature feature, int screen)
{
    begin(goIfSupported(feature, screen));
}

Task<> RobotScreen::goIfSupported(Feature feature, int screen)
{
    if (co_await RobotFirmwareVersion::hasFirmwareFor(cdid, feature, m_screen))
        GoToScene(screen);
}

Task<bool> RobotScreen::ask(SimplePopup_Manager *popup, bool backIsYes) const
{
    // The entry lives as long as this coroutine, so back answers the popup just while it is
    // awaited. Its number differs from the screen's own: screen 12 would give 12001.
    const BackEntry back(m_screen * 1000 + 1,
                         [=] { backIsYes ? popup->OnClickYesButton() : popup->OnClickNoButton(); });
    co_return co_await popup->Ask();
}

void RobotScreen::tell(SimplePopup_Manager *popup)
{
    // Bypasses begin(), so a popup can open beside a running flow.
    run([=, this]() -> Task<> { co_await ask(popup); });
}

Task<> RobotScreen::leave(int screen)
{
    if (!hasUnappliedChange() || co_await SimplePopupSquareManager::Instance().AskDiscardChange())
        GoToScene(screen);
}

#include "moc_robot_screen.cpp"
