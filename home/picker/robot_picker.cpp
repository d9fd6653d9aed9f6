#include "home/picker/robot_picker.h"

#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "core/util/mivo_utility.h"
#include "engine/support/log.h"
#include "home/scene/robot_mind.h"
#include "server/legacy/api_helper.h"
#include "server/legacy/quor_processor.h"
#include "ui/sound/sound_manager.h"

namespace {

using Row = quor_1032_hontai_scroll_Item;

constexpr int backKeyId = 1032;
constexpr int brainAttempts = 3;
constexpr double brainPause = 1;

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

// A robot whose memory isn't on the server yet is told to put it there.
Task<std::optional<get_robots_brain_Data_response>> RequestGetBrain(QString cdid)
{
    const apiHelper_Options quiet = apiHelper_Options::IgnoreError();
    for (int attempt = 0; attempt < brainAttempts; ++attempt) {
        const LegacyResult result = co_await quorProcessor::GetInstance().call(
            quorProcessor::get_robots_brain, {.cdid = cdid, .ErrorHandler = quiet.ErrorHandler});
        const bool isMissing = result.responseCode == 404;
        if (isMissing)
            co_await APIHelper::PostDevicesMessageData(cdid, RobotMind::startMessage, "", quiet);
        co_await seconds(brainPause);
        if (!isMissing)
            co_return result.read<get_robots_brain_Data_response>();
    }
    co_return std::nullopt;
}

Task<bool> SetRobotPersonalityCroutine(QString cdid)
{
    const auto answer = co_await RequestGetBrain(cdid);
    co_return answer.has_value() && RobotMind::store(cdid, answer->brain.memory);
}

} // namespace

void RobotPicker::ShowHontaiChangePopup()
{
    if (popup->IsOpen())
        return;
    HontaiChangePopupSetup();
    popup->Show();
    m_backEntry.emplace(backKeyId, [this] { hide(); });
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
        if (co_await SetRobotPersonalityCroutine(row->targetCdid))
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
