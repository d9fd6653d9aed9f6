/*
 * Holds what the app knows about the owner and the robots while it runs. InitRobotInfoList() has
 * to come first, then RegisterRobot() fills the list, and the other setters change records found
 * by their cdid. SetDefaultCdid() chooses the current robot once the list is filled. The choice is
 * also kept in the preferences, so it outlasts a run, whereas the list has to be filled again.
 */
#include "core/state/global_params.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "core/time/server_date_time.h"
#include "engine/support/log.h"

namespace {
// Written by setCdid() and read by SetDefaultCdid(). With another text the selection stored so far
// would no longer be found.
constexpr auto selectedRobotKey = "RobotCdidSelected";
}

void GlobalParams::setCuid(const QString &cuid)
{
    // Compared before the assignment, so setting the same cuid again logs nothing. The change to
    // an empty one at sign-out is logged.
    if (cuid != m_cuid)
        ActionLogController::Instance().LogCUID(cuid);
    m_cuid = cuid;
}

void GlobalParams::setCdid(const QString &cdid)
{
    m_cdid = cdid;
    PlayerPref_Manager::SetString(selectedRobotKey, cdid);
    PlayerPref_Manager::Save();
}

// Prefers the robot selected last, then the first one that is set up, then the first of all. Take
// A, not set up, and B and C, which are: a stored C is kept, a stored A or an unknown cdid gives
// B. If none were set up it would be A, and with no robots the selection becomes empty.
void GlobalParams::SetDefaultCdid()
{
    const auto firstSetUp =
        std::find_if(m_robots.cbegin(), m_robots.cend(), std::mem_fn(&RobotInfo::userSetupCompleted));
    if (firstSetUp == m_robots.cend())
        return setCdid(HasAnyRobot() ? m_robots.first().cdid : "");

    const auto lastSelected = FindRobotInfo(PlayerPref_Manager::GetString(selectedRobotKey));
    // Assigned directly, as the preferences already hold this cdid.
    if (lastSelected && lastSelected->userSetupCompleted)
        m_cdid = lastSelected->cdid;
    else
        setCdid(firstSetUp->cdid);
    Log::debug("初期選択したcdid:" + m_cdid);
}

// Callers get a record even when the current cdid is not in the list, as after a sign-out: it has
// that cdid and a default name. Use FindRobotInfo() where the difference matters.
RobotInfo GlobalParams::GetCurrentRobotInfo() const
{
    if (const auto current = FindRobotInfo(m_cdid))
        return *current;
    Log::debug("存在しないcdid:" + m_cdid);
    return {.cdid = m_cdid, .name = HONTAI_NAME_EN};
}

bool GlobalParams::HasUserSetupCompletedRobot() const
{
    const auto current = FindRobotInfo(m_cdid);
    return current && current->userSetupCompleted;
}

// Opens the list for RegisterRobot(), which refuses robots until this has run. Pending names go
// too, so none of them can reach a robot in the next list. The current cdid stays as it is.
void GlobalParams::InitRobotInfoList()
{
    m_hasRegistry = true;
    isRobotListUnread = false;
    m_robots.clear();
    m_pendingNames.clear();
}

// Returns a copy, so it may be kept while the list changes, but editing it doesn't alter the list.
std::optional<RobotInfo> GlobalParams::FindRobotInfo(const QString &cdid) const
{
    for (const RobotInfo &robot : m_robots) {
        if (robot.cdid == cdid)
            return robot;
    }
    return std::nullopt;
}

// Points into the list, so the pointer must not be kept past a call that adds or clears robots.
RobotInfo *GlobalParams::robot(const QString &cdid)
{
    for (RobotInfo &robot : m_robots) {
        if (robot.cdid == cdid)
            return &robot;
    }
    return nullptr;
}

RobotInfo *GlobalParams::robotOrComplain(const QString &cdid, const char *table)
{
    RobotInfo *found = robot(cdid);
    // Tells two cases apart: a cdid missing from the list, and a list that InitRobotInfoList()
    // hasn't opened yet. The table's name appears in the second message alone.
    if (!found)
        Log::error(m_hasRegistry ? cdid + "はリストに存在しません。" : table + QString("がnull"));
    return found;
}

bool GlobalParams::HasRobotSetupBlocker() const
{
    return std::any_of(m_robots.begin(), m_robots.end(), std::mem_fn(&RobotInfo::IsRobotSetupBlocker));
}

// Looks at all robots, while HasUserSetupCompletedRobot() looks at the current one.
bool GlobalParams::ExsitFirstSetupRobot()
{
    const QList<RobotInfo> robots = GetInstance().m_robots;
    return std::any_of(robots.begin(), robots.end(), std::mem_fn(&RobotInfo::userSetupCompleted));
}

bool GlobalParams::RegisterRobot(RobotInfo robot)
{
    // A second robot with the same cdid is refused and the first one stays. The lookups rely on
    // this, since they stop at the first match.
    if (!m_hasRegistry || FindRobotInfo(robot.cdid)) {
        Log::error(m_hasRegistry ? robot.cdid + "はすでにリストに存在します。" : "RobotInfoListがnull");
        return false;
    }
    // The same default as in SetDeviceShadowMode(), so a new robot has a mode before the first
    // report arrives.
    if (robot.deviceShadowMode.isEmpty())
        robot.deviceShadowMode = RobotInfo::DeviceShadowMode_Normal;
    m_robots.append(std::move(robot));
    return true;
}

void GlobalParams::SetRobotInfo(const QString &cdid, const QString &name, const QString &gender,
                                const QString &birthDay, bool userSetupCompleted, const QString &modelNumber,
                                const QString &bodyColor, const QString &firmwareVersion,
                                RobotInfo::ePersonality personality)
{
    RobotInfo *record = robotOrComplain(cdid, "RobotInfoList");
    if (!record)
        return;
    record->name = name;
    record->gender = gender;
    record->birthDay = birthDay;
    record->userSetupCompleted = userSetupCompleted;
    record->modelNumber = modelNumber;
    record->bodyColor = bodyColor;
    record->personality = personality;
    // Goes through the setter because that also drops a pending name, which
    // ApplyRobotInfoNameTmp() would otherwise put over the name just set.
    SetRobotFirmwareVersion(cdid, firmwareVersion);
}

void GlobalParams::SetRobotFirmwareVersion(const QString &cdid, const QString &version)
{
    if (RobotInfo *record = robot(cdid))
        record->firmwareVersion = version;
    m_pendingNames.remove(cdid);
}

// An unknown cdid is passed over without a log entry, unlike in SetRobotInfo().
void GlobalParams::SetRobotEyeSkinId(const QString &cdid, const QString &id)
{
    if (RobotInfo *record = robot(cdid))
        record->eyeSkinId = id;
}

void GlobalParams::SetRobotBrainMemory(const QString &cdid, std::shared_ptr<const blain_memory> memory)
{
    if (RobotInfo *record = robot(cdid))
        record->brainMemory = std::move(memory);
}

// The name waits here and the record keeps its old one until ApplyRobotInfoNameTmp() is called.
void GlobalParams::SetRobotInfoNameTmp(const QString &cdid, const QString &name)
{
    if (robotOrComplain(cdid, "RobotInfoNameTmpList"))
        m_pendingNames[cdid] = name;
}

void GlobalParams::ApplyRobotInfoNameTmp()
{
    for (RobotInfo &robot : m_robots) {
        // A robot without a pending name yields an empty text here, so an empty name can't be
        // applied. Applied names stay pending, and a second call sets them again.
        if (const QString name = m_pendingNames.value(robot.cdid); !name.isEmpty())
            robot.name = name;
    }
}

// Takes a full picture, not a change: a robot that is missing from the table becomes false. With A
// and B in the list and just A = true given, B is reset.
void GlobalParams::SetHospitalized(const QHash<QString, bool> &hospitalized)
{
    for (RobotInfo &robot : m_robots)
        robot.hospitalized = hospitalized.value(robot.cdid);
}

void GlobalParams::SetPatrolling(const QHash<QString, bool> &patrolling)
{
    for (RobotInfo &robot : m_robots)
        robot.patrolling = patrolling.value(robot.cdid);
}

void GlobalParams::SetDeviceShadowMode(const QHash<QString, QString> &modes)
{
    // A robot missing from the table goes back to normal mode instead of keeping its last one.
    for (RobotInfo &robot : m_robots)
        robot.deviceShadowMode = modes.value(robot.cdid, RobotInfo::DeviceShadowMode_Normal);
}

bool GlobalParams::IsGenderValid(const QString &gender)
{
    return IsGenderMale(gender) || IsGenderFemale(gender) || IsGenderNeutral(gender);
}

QString GlobalParams::GetGenderString(const QString &gender)
{
    using enum eStringID;
    // Whatever is neither male nor female gets the undecided text, including values that
    // IsGenderValid() rejects.
    return textOf(IsGenderMale(gender)     ? QUOR_STR_BTN_SEX_CONF_MALE
                  : IsGenderFemale(gender) ? QUOR_STR_BTN_SEX_CONF_FAMALE
                                           : QUOR_STR_BTN_SEX_CONF_NO_DECIDE_V1_7_0);
}

QString GlobalParams::GetGenderStringForFriend(const QString &gender)
{
    if (IsGenderMale(gender) || IsGenderFemale(gender))
        return GetGenderString(gender);
    return textOf(eStringID::QUOR_STR_VAL_FRIEND_NO_DECIDE);
}

void GlobalParams::suspended(bool inBackground)
{
    if (inBackground) {
        Log::debug("バックグランドに移行した");
        // Set on leaving, so the flag is already there when the app comes back.
        needAppUpdateCheck = true;
        return;
    }
    Log::debug("バックグランドから復帰した");
    run(ServerDateTime::Instance().UpdateServetDateTime());
}

void GlobalParams::quitting()
{
    // Uses existing() and checks for null, as there may be no ServerDateTime to clear when the app
    // quits.
    if (ServerDateTime *networkTime = ServerDateTime::existing())
        networkTime->ClearThreadAndSocket();
}

#include "moc_global_params.cpp"
