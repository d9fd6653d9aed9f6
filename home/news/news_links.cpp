/*
 * Turns the link of a news item into a transition: go to a screen, report an error, or do nothing.
 * ToNewContentTransition first finds the robot concerned, then asks obstacleFor whether that
 * robot's state bars the link, and only then lets screenOf look up the destination. The order
 * matters, since getting past the obstacle check is what proves that a robot is present.
 */
#include "core/state/global_params.h"
#include "home/news/news_sources.h"
#include "ui/navigation/app_scene_manager.h"

namespace {

using Transition = NewsItem::Transition;

// Keys are compared exactly, case included, so respelling one breaks the links that use it.
constexpr std::pair<const char *, int> screenByKey[] = {
    {"home", Screens::Home},
    {"food_home", Screens::Feeding},
    {"play", Screens::PlayRoom},
    {"mivo_menu", Screens::RobotPage},
    {"photo_list", Screens::PhotoList},
    {"body", Screens::BodyCondition},
    {"volume", Screens::Volume},
    {"language", Screens::RobotLanguage},
    {"wifi_status", Screens::WifiStatus},
    {"characteristics", Screens::Contents},
    {"settings", Screens::RobotSettings},
    {"photo_settings", Screens::PhotoSetting},
    {"initialize", Screens::FactoryReset},
    {"contract", Screens::Contract},
    {"device_info", Screens::EquipmentInfo},
    {"system_updates", Screens::SystemUpdate},
    {"menu", Screens::SideMenu},
    {"app_settings", Screens::AppSettings},
    {"store", Screens::RobotStore},
    {"tricks", Screens::Tricks},
    {"eyes", Screens::Eyes},
    {"voice", Screens::Voices},
    {"owner_info", Screens::OwnerProfile},
    {"name_sex", Screens::RobotName},
    {"time_zone", Screens::TimeZone},
    {"patrol", Screens::Patrol},
    {"auto_start_normal", Screens::AutoWakeUp},
    {"auto_start_inital", Screens::AutoWakeUpOnce},
    {"map", Screens::HomeMap},
    {"friends", Screens::Friends},
    {"robot_link", Screens::RobotLink},
    {"well_behaved", Screens::QuietMode},
    {"pick_up_things", Screens::BiteStrength},
    {"tutorial", Screens::Tutorial},
};

// A link names its screen by a key or by its number.
std::optional<int> screenOf(const QString &screenId)
{
    for (const auto &[key, screen] : screenByKey) {
        if (screenId == QLatin1String(key))
            return screen;
    }
    // No key matched, so the id has to be a number of a valid scene. An empty id or one such as
    // "12a" fails the conversion and gives no screen.
    bool isNumber = false;
    const int screen = screenId.toInt(&isNumber);
    return isNumber && appSceneManager::IsValidSceneId(screen) ? std::optional(screen) : std::nullopt;
}

// Each of these states bars every link, whatever limits the link itself names.
std::optional<Transition::ErrorType> obstacleFor(const std::optional<RobotInfo> &robot)
{
    using enum Transition::ErrorType;
    if (!robot || !app().HasUserSetupCompletedRobot())
        return notMivoOwner;
    // The first state that holds is the one reported: a hospitalized robot that is also patrolling
    // gives hospitalized. The general test for a mode that isn't normal stands last, so that it
    // can't hide a named one.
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
    if (!transition || app().isTalkBackRunning)
        return {};

    std::optional<RobotInfo> robot = app().FindRobotInfo(cdid.isEmpty() ? app().cdid() : cdid);
    // A robot whose user setup isn't completed counts as no robot from here on.
    if (robot && !robot->userSetupCompleted)
        robot.reset();
    // A link that names a robot which isn't found is dropped without an error. One that names none
    // goes on, and ends as notMivoOwner.
    if (!robot && !cdid.isEmpty())
        return {};

    if (const auto obstacle = obstacleFor(robot))
        return {.type = Transition::Type::Error, .errorType = *obstacle, .cdid = robot ? robot->cdid : QString()};
    if (const auto screen = screenOf(transition->screenId))
        return {.type = Transition::Type::GoToScene, .sceneId = *screen, .cdid = robot->cdid};
    return {};
}
