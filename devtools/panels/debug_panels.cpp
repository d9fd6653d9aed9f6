/*
 * Carries out what the debug panels ask for: jumps to screens, overrides, fireworks, sign-in
 * values, a shifted clock and deletions on the server. Some operations write straight into the
 * state that the app shares or into the preferences, and others start a request. What a panel
 * displays is read back from there, in some panels at each update and in others when the panel is
 * switched on. The time panel keeps a distance from the real clock, not a time, so its shifted
 * clock runs on.
 */
#include "devtools/panels/debug_panels.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/time/date_utility.h"
#include "owner/links/deep_link_manager.h"
#include "playroom/decorations/fireworks.h"
#include "playroom/events/room_resources.h"
#include "playroom/rewards/ozle_reward.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_param.h"
#include "server/rest/session_requests.h"
#include "server/rest/treasure_hunt_requests.h"
#include "server/slots/play_slots.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"

namespace {

constexpr auto lastAccessKey = "LimitedTimeEventLastAccessTime";
constexpr auto timeFormat = "yyyy-MM-dd HH:mm:ss";

// Looks at the direct children of "Debug" and doesn't stop at the first match, so children that
// share the name switch together.
void showDebugObject(const QString &name, bool shown)
{
    for (QObject *child : SceneTree::children(world().find("Debug"))) {
        if (child->objectName() == name)
            SceneObject::setActive(child, shown);
    }
}

// The first type is the request for a robot and the second the one for its owner; swapped, each
// would be given the other's id.
template <class OfRobot, class OfUser> void deleteSlot(const QString &name)
{
    if (!GlobalParams::IsSignIn())
        return Log::info("not signed in.");
    // A robot counts once it has an id and its setup is complete. Until then the request goes to
    // the owner's id.
    if (const RobotInfo robot = app().GetCurrentRobotInfo(); !robot.cdid.isEmpty() && robot.userSetupCompleted) {
        Log::info("delete robots " + name + " data : " + robot.cdid);
        quorAPIController::Instance().Request(OfRobot(robot.cdid));
    } else {
        Log::info("delete users " + name + " data : " + app().cuid());
        quorAPIController::Instance().Request(OfUser(app().cuid()));
    }
}

} // namespace

namespace GlobalDebugMenu {

void SceneDebug::start()
{
    SetSceneInfo(world().sceneName(), appSceneManager::PrevSceneName());
}

void SceneDebug::SetSceneInfo(const QString &current, const QString &prev)
{
    currentScene = current;
    previousScene = prev;
}

void SceneDebug::Apply(const QString &screen)
{
    bool isNumber = false;
    // "1036" leads to that screen, while "home" is no number and is just logged.
    if (const int id = screen.toInt(&isNumber); isNumber)
        Util::Utility::GoToScene(id);
    else
        Log::error("No screen id: " + screen);
}

void BookDebug::ApplyBookId(const QString &bookId)
{
    // Noted before the change of scene, so that the book is in place when the screen opens.
    DeepLinkManager::Instance().BookId = bookId;
    Util::Utility::GoToScene(Screens::PictureBook);
}

// Home's animation panel is a scene of its own.
void HomeDebug::SetHomeAnimationDebugEnabled(bool enabled)
{
    if (enabled)
        world().loadScene("HomeAnimationDebugScene");
    else
        Util::Utility::GoToScene(Screens::Home);
}

void HomeDebug::SetHomeMivoEmotionOverride(int emotion)
{
    shared<DebugOverrides>().DebugForceEmotion = emotion;
}

void HomeDebug::ClearBannerContentsRead()
{
    PlayerPref_Manager::DeleteKey("BannerContentsRead");
}

void PlayDebug::update()
{
    // Reads the switches back from where they are kept, so the panel follows a change made
    // elsewhere too. The setters below therefore don't touch these fields.
    fillsGauges = quor_06_play::OZLEReward::IsDebugGaugeFullEnabled();
    showsDigPoints = app().DebugShowAllDigPoint;
    showsDigRanges = app().DebugShowVisibilityRangeOfDigPoint;
}

void PlayDebug::SetFeedFriendDanceDemoDebugEnabled(bool enabled)
{
    showDebugObject("FeedFriendDanceDemoDebug", enabled);
}

void PlayDebug::SetPlayAnimationDebugEnabled(bool enabled)
{
    showDebugObject("AnimationDebug", enabled);
}

void PlayDebug::SetOZLERewardGaugeFullEnabled(bool enabled)
{
    // The function returns a reference to the switch itself, so the assignment changes it for its
    // other readers.
    quor_06_play::OZLEReward::IsDebugGaugeFullEnabled() = enabled;
}

void PlayDebug::SetTimeSlot(const QString &id)
{
    shared<DebugOverrides>().DebugForceTimeSlot = id;
}

void PlayDebug::SetWeather(const QString &id)
{
    shared<DebugOverrides>().DebugForceWeather = id;
}

void PlayDebug::SetEffect(const QString &id)
{
    shared<DebugOverrides>().DebugForceEffect = id;
}

void PlayDebug::SetSeason(const QString &id)
{
    shared<DebugOverrides>().DebugForceSeason = id;
}

void PlayDebug::PlayFireworks(const QString &type)
{
    using namespace quor_06_play;
    QObject *origin = RoomResources::root();
    if (!origin)
        return Log::warning("Cannot find origin_obj_1");
    // Removes the whole object of a firework that is still there, not just its audio player, so
    // that one goes off at a time.
    for (const auto *player : SceneTree::all<FireworksAudioPlayer>(origin))
        world().destroy(player->object());
    // "1st_normal" splits into "1st" and "normal". The second part runs to the end, so further
    // underscores would stay in it.
    const QString path = FireworksStarter::GetResourcesPath(type.section('_', 0, 0), type.section('_', 1));
    RoomResources::place(RoomResources::thing(path), origin);
}

void PlayDebug::OnShowAllDigPointToggle(bool isOn)
{
    app().DebugShowAllDigPoint = isOn;
}

void PlayDebug::OnShowVisibilityRangeOfDigPointToggle(bool isOn)
{
    app().DebugShowVisibilityRangeOfDigPoint = isOn;
}

void PlayDebug::ResetTreasureHunt()
{
    // A press while a reset is under way does nothing, so impatient presses don't send a second
    // one.
    if (GlobalParams::IsSignIn() && !isResetting)
        run(allowAnotherDig());
}

Task<> PlayDebug::allowAnotherDig()
{
    // Raised before the first wait and lowered at the end whether or not a token came, or the
    // button would stay blocked.
    isResetting = true;
    const ApiProc proc = co_await send(quorAPIRequest_PostS2SToken());
    // The second request carries the token from the first reply, so it isn't sent when that reply
    // can't be read.
    if (const auto token = proc->read<quorAPIRequest_PostS2SToken::ResponseBody>())
        co_await send(quorAPIRequest_PutUsersTreasureHunt(app().cuid(), true, token->access_token));
    isResetting = false;
}

void SignInDebug::switched(bool on)
{
    if (!on)
        return;
    // Read when the panel is switched on and not at each update, which would overwrite what is
    // shown meanwhile. The first two come from the preferences, the third from the running app's
    // parameters.
    sessionId = PlayerPref_Manager::GetString("SIGNIN_SSID");
    refreshToken = PlayerPref_Manager::GetString("SIGNIN");
    idToken = shared<quorAPIParam>().idToken.reveal();
}

void SignInDebug::ApplySSID(const QString &text)
{
    PlayerPref_Manager::SetString("SIGNIN_SSID", text);
    PlayerPref_Manager::Save();
}

void SignInDebug::ApplyRefresh(const QString &text)
{
    PlayerPref_Manager::SetString("SIGNIN", text);
    PlayerPref_Manager::Save();
}

void SignInDebug::ApplyToken(const QString &text)
{
    // Replaces the token in the shared parameters alone; unlike the two above, nothing is written
    // to the preferences.
    shared<quorAPIParam>().idToken = Secret(text);
}

void TimeDebug::switched(bool on)
{
    if (on)
        lastAccess = QDateTime::fromString(PlayerPref_Manager::GetString(lastAccessKey) + 'Z', Qt::ISODate)
                         .toLocalTime()
                         .toString(timeFormat);
}

void TimeDebug::update()
{
    // Passes the shifted time on even when the shift is 0, so it then equals the real one. The
    // panel's own text stays empty in that case.
    shared<DebugOverrides>().currentTime = GetTime();
    currentTime = world().clock().local().toString(timeFormat);
    shiftedTime = m_offset ? GetTime().toString(timeFormat) : QString();
}

QDateTime TimeDebug::GetTime() const
{
    return world().clock().local().addSecs(m_offset);
}

void TimeDebug::SetTime(const QStringList &parts)
{
    const QDateTime now = world().clock().local();
    const QStringList partsOfNow = now.toString("yyyy M d H m s").split(' ');
    // value() gives an empty text beyond the end of the list, which is no number, so a short list
    // is filled up from now just like a wrong entry.
    const auto part = [&](int index) {
        bool isNumber = false;
        const int given = parts.value(index).toInt(&isNumber);
        return isNumber ? given : partsOfNow[index].toInt();
    };
    const QDate date(part(0), part(1), part(2));
    // Takes over the milliseconds of now, so that the distance is whole seconds. From 12:00:00.600
    // to 12:00:05.000 it would be 4.4 and lose its fraction, a second short.
    const QTime time(part(3), part(4), part(5), now.time().msec());
    // February 30 makes the date invalid, and the shift returns to 0 instead of keeping its former
    // value.
    m_offset = date.isValid() && time.isValid() ? now.secsTo(QDateTime(date, time)) : 0;
}

void TimeDebug::SetTime(const QString &text)
{
    const auto time = Util::DateUtility::Parse(text);
    // Both sides are cut to whole seconds before the subtraction, so the fraction of the current
    // second doesn't shorten the shift.
    m_offset = time ? time->toSecsSinceEpoch() - world().clock().local().toSecsSinceEpoch() : 0;
}

void TimeDebug::ClearLastAccessTime()
{
    PlayerPref_Manager::DeleteKey(lastAccessKey);
    PlayerPref_Manager::Save();
    // Emptied by hand, because the field is otherwise filled just when the panel is switched on.
    lastAccess = QString();
}

} // namespace GlobalDebugMenu

void APIDebug::DeletePlayLearnData()
{
    deleteSlot<DeleteRobotsPlayLearnRequest, DeleteUsersPlayLearnRequest>("PlayLearn");
}

void APIDebug::DeletePlayContactsData()
{
    deleteSlot<DeleteRobotsPlayContactsRequest, DeleteUsersPlayContactsRequest>("PlayContacts");
}

#include "moc_debug_panels.cpp"
