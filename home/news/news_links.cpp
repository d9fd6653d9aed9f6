#include "core/state/global_params.h"
#include "home/news/news_sources.h"
#include "ui/navigation/app_scene_manager.h"

namespace {

using Transition = NewsItem::Transition;

constexpr std::pair<const char *, int> screenByKey[] = {
    {"home", 1004},
    {"food_home", 1071},
    {"play", 1006},
    {"mivo_menu", 1010},
    {"photo_list", 1011},
    {"body", 1014},
    {"volume", 1015},
    {"language", 1016},
    {"wifi_status", 1017},
    {"characteristics", 1022},
    {"settings", 1026},
    {"photo_settings", 1027},
    {"initialize", 1028},
    {"contract", 1029},
    {"device_info", 1030},
    {"system_updates", 1031},
    {"menu", 1034},
    {"app_settings", 1036},
    {"store", 1042},
    {"tricks", 1044},
    {"eyes", 1046},
    {"voice", 1048},
    {"owner_info", 1054},
    {"name_sex", 1056},
    {"time_zone", 1059},
    {"patrol", 1063},
    {"auto_start_normal", 1067},
    {"auto_start_inital", 1068},
    {"map", 1069},
    {"friends", 1072},
    {"robot_link", 1073},
    {"well_behaved", 1074},
    {"pick_up_things", 1082},
    {"tutorial", 1035104},
};

// A link names its screen by a key or by its number.
std::optional<int> screenOf(const QString &screenId)
{
    for (const auto &[key, screen] : screenByKey) {
        if (screenId == QLatin1String(key))
            return screen;
    }
    bool isNumber = false;
    const int screen = screenId.toInt(&isNumber);
    return isNumber && appSceneManager::IsValidSceneId(screen) ? std::optional(screen) : std::nullopt;
}

// Each of these states bars every link, whatever limits the link itself names.
std::optional<Transition::ErrorType> obstacleFor(const std::optional<RobotInfo> &robot)
{
    using enum Transition::ErrorType;
    if (!robot || !GlobalParams::GetInstance().HasUserSetupCompletedRobot())
        return notMivoOwner;
    const std::pair<bool, Transition::ErrorType> states[] = {
        {robot->hospitalized, hospitalized},     {robot->patrolling, patrolling}, {robot->brovanMode(), brovan},
        {robot->developmentMode(), development}, {robot->primMode(), prim},       {robot->IsNotNormalMode(), unknown},
    };
    for (const auto &[holds, obstacle] : states) {
        if (holds)
            return obstacle;
    }
    return std::nullopt;
}

} // namespace

Transition NewsSources::ToNewContentTransition(const std::optional<static_newsfeed_Data::Transition> &transition,
                                               const QString &cdid)
{
    const GlobalParams &app = GlobalParams::GetInstance();
    if (!transition || app.isTalkBackRunning)
        return {};

    std::optional<RobotInfo> robot = app.FindRobotInfo(cdid.isEmpty() ? app.cdid() : cdid);
    if (robot && !robot->userSetupCompleted)
        robot.reset();
    if (!robot && !cdid.isEmpty())
        return {};

    if (const auto obstacle = obstacleFor(robot))
        return {.type = Transition::Type::Error, .errorType = *obstacle, .cdid = robot ? robot->cdid : QString()};
    if (const auto screen = screenOf(transition->screenId))
        return {.type = Transition::Type::GoToScene, .sceneId = *screen, .cdid = robot->cdid};
    return {};
}
