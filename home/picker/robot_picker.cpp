/*
 * Shows the popup in which the owner changes robots, and reports the one that is picked. Opening
 * it fills the rows with names first and then starts a coroutine that adds the personalities as
 * they become known. The back entry lives as long as the popup is open, so hide() also uses it to
 * tell whether there is anything to close.
 */
#include "home/picker/robot_picker.h"

#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "owner/robots/robot_mind.h"
#include "ui/navigation/screens.h"
#include "ui/sound/sound_manager.h"

namespace {

using Row = quor_1032_hontai_scroll_Item;

QList<RobotInfo> robotsToChangeTo()
{
    QList<RobotInfo> robots = app().RobotInfoList();
    robots.removeIf(
        [](const RobotInfo &robot) { return robot.cdid == app().cdid() || !robot.IsRobotSetupCompleted(); });
    // Stable, so robots with the same birthday keep the order of the app's list.
    std::ranges::stable_sort(robots,
                             [](const RobotInfo &a, const RobotInfo &b) { return b.GetBirthDay() < a.GetBirthDay(); });
    return robots;
}

} // namespace

void RobotPicker::ShowHontaiChangePopup()
{
    if (popup->IsOpen())
        return;
    HontaiChangePopupSetup();
    popup->Show();
    m_backEntry.emplace(Screens::ChangeRobot, [this] { hide(); });
}

TaskHandle RobotPicker::hide()
{
    if (!m_backEntry)
        return {};
    m_backEntry.reset();
    // Otherwise the loop would go on asking robots after the popup has closed.
    HontaiChangePopupCoroutine_SetupPersonarty.stop();
    return popup->Hide();
}

void RobotPicker::HontaiChangePopupSetup()
{
    RobotList::fill(*currentRobot, -1, app().GetCurrentRobotInfo());
    otherRobots->show(robotsToChangeTo());
    HontaiChangePopupCoroutine_SetupPersonarty = run(SetupHontaiChangePopup_Personality());
}

Task<> RobotPicker::SetupHontaiChangePopup_Personality()
{
    co_await until([this] { return m_NewsManager->isLoadComplete(); });
    const QList<Row *> rows = QList<Row *>{currentRobot} + otherRobots->rows();
    // One robot is asked at a time, the current one first, so a silent one holds up the rows after
    // it.
    for (Row *row : rows) {
        if (co_await RobotMind::SetRobotPersonalityCroutine(row->targetCdid))
            row->SetPersonality(RobotInfo::GetPersonalityText(app().FindRobotInfo(row->targetCdid)->personality));
    }
}

void RobotPicker::onClick_HontaiChangeItem(int id)
{
    Log::debug(QString("id%1が押されました").arg(id));
    Util::Utility::Play_SE(SE::Yes);
    // The id counts the other robots' rows from 0, without the current robot's, and must lie
    // within them.
    emit picked(otherRobots->rows()[id]->targetCdid);
}

#include "moc_robot_picker.cpp"
