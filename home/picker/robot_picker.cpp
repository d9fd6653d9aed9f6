#include "home/picker/robot_picker.h"

#include "core/robots/robot_mind.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"
#include "robot3d/robot/mivo_utility.h"
#include "ui/navigation/screens.h"
#include "ui/sound/sound_manager.h"

namespace {

using Row = quor_1032_hontai_scroll_Item;

GlobalParams &app()
{
    return GlobalParams::GetInstance();
}

QList<RobotInfo> otherRobots()
{
    QList<RobotInfo> robots = app().RobotInfoList();
    robots.removeIf(
        [](const RobotInfo &robot) { return robot.cdid == app().cdid() || !robot.IsRobotSetupCompleted(); });
    std::ranges::stable_sort(robots,
                             [](const RobotInfo &a, const RobotInfo &b) { return b.GetBirthDay() < a.GetBirthDay(); });
    return robots;
}

void fill(Row &row, int id, const RobotInfo &robot)
{
    const std::optional<QDateTime> birthday = robot.GetBirthDay();
    row.Setup(robot.cdid, id, robot.name, GlobalParams::GetGenderString(robot.gender),
              birthday ? Util::DateUtility::ToYYYYMMDD(*birthday) : "", "", robot.cdid == app().cdid(),
              robot.hospitalized, robot.patrolling, robot.brovanMode(), robot.developmentMode(), robot.primMode());
    row.portrait = Util::MivoUtility::GetMivoModelIconSprite(shared<quor_06_play::OZLEIconConfig>(), robot.bodyColor);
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
    HontaiChangePopupCoroutine_SetupPersonarty.stop();
    return popup->Hide();
}

void RobotPicker::HontaiChangePopupSetup()
{
    for (const Row *row : std::exchange(m_HontaiChangeListContentList, {}))
        world().destroy(row->object());

    fill(*currentRobot, -1, app().GetCurrentRobotInfo());
    for (const RobotInfo &robot : otherRobots()) {
        Row *row = world().spawn<Row>("RobotRow", m_HontaiChangeListContentParent);
        fill(*row, int(m_HontaiChangeListContentList.size()), robot);
        connect(row, &Row::m_OnClick, this, &RobotPicker::onClick_HontaiChangeItem);
        m_HontaiChangeListContentList.append(row);
    }
    HontaiChangePopupCoroutine_SetupPersonarty = run(SetupHontaiChangePopup_Personality());
}

Task<> RobotPicker::SetupHontaiChangePopup_Personality()
{
    co_await until([this] { return m_NewsManager->isLoadComplete(); });
    const QList<Row *> rows = QList<Row *>{currentRobot} + m_HontaiChangeListContentList;
    for (Row *row : rows) {
        if (co_await RobotMind::SetRobotPersonalityCroutine(row->targetCdid))
            row->SetPersonality(RobotInfo::GetPersonalityText(app().FindRobotInfo(row->targetCdid)->personality));
    }
}

void RobotPicker::onClick_HontaiChangeItem(int id)
{
    Log::debug(QString("id%1が押されました").arg(id));
    Util::Utility::Play_SE(SE::Yes);
    emit picked(m_HontaiChangeListContentList[id]->targetCdid);
}

#include "moc_robot_picker.cpp"
