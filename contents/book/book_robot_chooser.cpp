/*
 * Settles which robot reads the book. chooseReader gathers the robots that are set up, waits for a
 * choice if there are several, and has CheckRobotAvailable judge the chosen one. On success that
 * robot becomes the current one, which the book screen then uses. Otherwise the pending link is
 * cleared and the screen is left, either for home or for the robot's update.
 */
#include "contents/book/book_robot_chooser.h"

#include "core/state/global_params.h"
#include "core/state/robot_messages.h"
#include "core/texts/text_manager.h"
#include "owner/links/deep_link_manager.h"
#include "owner/robots/robot_firmware_version.h"
#include "owner/session/session_helpers.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/sound/sound_manager.h"

using Chooser = quor_1076_robot_select_popup_controller;

void Chooser::start()
{
    BackKeyManager::BackKeySetActionAutoRepush(MainMenuId, [this] { GoToHomeScene(); });
}

void Chooser::GoToHomeScene()
{
    DeepLinkManager::Instance().Clear();
    Util::Utility::GoToHomeOrGuidanceScene();
    Util::Utility::Play_SE(SE::Yes);
}

Task<bool> Chooser::chooseReader()
{
    const QList<RobotInfo> candidates = DeepLinkManager::GetSetupCompletedRobotInfoList();
    // After the notice the code runs on: with no candidates the loop is skipped and the way home
    // at the end is taken.
    if (candidates.isEmpty()) {
        const QString notice = textOf(eStringID::QUOR_STR_ERR_PICTURE_BOOK_NO_OZLE);
        co_await SimplePopupNormalManager::Instance().Tell({.descCenter = notice});
    }
    list->show(candidates);
    isShown = candidates.size() > 1;

    while (!candidates.isEmpty()) {
        // Reset in each round, or the robot just refused would be taken again without a click. A
        // single candidate is chosen at once, by index 0.
        m_selectedIdx = isShown ? -1 : 0;
        co_await until([this] { return m_selectedIdx >= 0; });
        const QString cdid = candidates[m_selectedIdx].cdid;
        const Fitness fitness = co_await CheckRobotAvailable(cdid);
        // The update popup's callback has already cleared the link and set the robot, so going
        // home here would get in its way.
        if (fitness == Fitness::GoesToUpdate)
            co_return false;
        if (fitness == Fitness::Available) {
            app().setCdid(cdid);
            isShown = false;
            co_return true;
        }
        // A lone robot that is refused leaves nothing to choose. With several, the list stays open
        // for another try.
        if (!isShown)
            break;
    }
    DeepLinkManager::Instance().Clear();
    Util::Utility::GoToScene(Screens::Home);
    co_return false;
}

Task<Chooser::Fitness> Chooser::CheckRobotAvailable(QString cdid)
{
    const RobotInfo robot = app().FindRobotInfo(cdid).value_or(RobotInfo());
    if (const auto hindrance = Util::Utility::GetErrNotNormalModeMessage(robot)) {
        co_await SimplePopupNormalManager::Instance().Tell({.descCenter = *hindrance});
        co_return Fitness::Unavailable;
    }
    using namespace RobotFirmwareVersion;
    // Three outcomes: Yes lets the robot read, No leads to the update guidance below, and anything
    // else counts as unavailable.
    const Support support = co_await CheckAvailableFirmwareVersion(cdid, eAvailableType::Book, true);
    if (support != Support::No)
        co_return support == Support::Yes ? Fitness::Available : Fitness::Unavailable;

    // Shared with the callback, which reports its result through it. If the popup is closed
    // without the callback having run, the robot stays unavailable.
    const auto fitness = std::make_shared<Fitness>(Fitness::Unavailable);
    GuidanceSystemUpdateManager::Instance().Show(Screens::Home, {}, [=] {
        DeepLinkManager::Instance().Clear();
        app().setCdid(cdid);
        *fitness = Fitness::GoesToUpdate;
    });
    co_await GuidanceSystemUpdateManager::Instance().WaitUntilClosed();
    co_return *fitness;
}

#include "moc_book_robot_chooser.cpp"
