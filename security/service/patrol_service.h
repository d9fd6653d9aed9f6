#pragma once

#include "security/service/map_source.h"
#include "security/service/report_manager.h"
#include "server/polling/put_and_polling.h"
#include "server/rest/robot_records.h"

#include <QImage>
#include <QTimeZone>

// What the pages of the patrol screen share: the current robot's missions, people, map, reports and time.
//
// A query gives nothing when its request failed, and the owner has then seen the error popup. Its answer may still
// carry errors. A change gives nothing when it was refused too. The owner then knows why, unless the robot patrols,
// which the caller tells.
class quor_1063_hontai_security_SM : public MapSource {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1063HontaiSecuritySM)

public:
    using Query = std::optional<PatrolRecord::QueryResponse>;
    using Mutation = std::optional<PatrolRecord::MutationResponse>;
    struct Schedule {
        QTime startUtc;
        bool isSoundOn = true;
        QStringList personIds, semanticIds;
        bool isActive = true;
    };

    quor_1063_hontai_security_report_ReportManager ReportManager;
    int RobotTimezoneHoursOffset = 0;
    bool IsRobotTimezoneInfoGetError = false;
    std::optional<QDateTime> RobotDateOfBirth;
    std::optional<PatrolRecord::Mission> NowMission;    // The schedule.
    std::optional<PatrolRecord::Mission> LatestMission; // The unfinished one that changed last.
    bool IsNowMissionGetError = false;

    // Missions
    Task<Mutation> AddNewMission(Schedule schedule);
    // Hands a refusal on, for the caller to read.
    Task<Mutation> UpdateMission(QString id, Schedule schedule);
    Task<Mutation> RemoveMission(QString id);
    Task<Mutation> UpdateMissionActivity(QString id, bool active);
    Task<Query> ListCurrentMissions();
    Task<Query> ListMissions(qint64 from, qint64 to);
    // A `to` of 0 leaves the end open.
    Task<Query> ListUnfinishedMissions(qint64 from, qint64 to, bool noErrorDialog = false);
    Task<Query> ListFinishedMissions(qint64 from, qint64 to, bool noErrorDialog);
    Task<Query> listRecentMissions(bool noErrorDialog = false);
    Task<> GetAndUpdateNowMissionCoroutine(bool noErrorDialog = false);
    // Reads it again if need be, before a change that depends on it. False once the owner has been told of a failure.
    Task<bool> knowsMission();
    bool EnableMissionActivity() const { return NowMission && NowMission->active; }
    // These need a NowMission, and bring it up to date. False like a change that gives nothing.
    Task<bool> switchMission(bool active);
    // Looking for these people, and going to this destination. Nothing is sent if it does so already.
    Task<bool> turnMissionOn(QList<PatrolRecord::Person> people, QString semanticId);
    Task<bool> DisableMissionActivity() { return switchMission(false); }

    // Persons
    Task<Query> ListPeople(bool noErrorDialog = false);
    // Those of ListPeople whom the owner has introduced; nothing when they can't be read.
    Task<std::optional<QList<PatrolRecord::Person>>> listPeopleToVisit(bool noErrorDialog = false);
    Task<Mutation> UpdatePerson(QString id, PatrolRecord::PersonInput person);
    Task<Mutation> RemovePerson(QString id);
    // These three show no popup.
    Task<Query> GetLastUpdatedPerson(Patrol::REGISTRATION_TYPE type);
    static Task<std::optional<PatrolRecord::Person>> findPersonToVisit(QString id);
    static Task<QImage> LoadFaceImage(QString photoETag, int size);

    // Reports, a month at a time
    Task<bool> AddPatrolReports(QDate date, bool noErrorDialog = false);
    // This month and the one before, side by side.
    Task<bool> loadRecentReports();
    bool IsExistReports(QDate date) const { return ReportManager.IsExistReports(date); }

    // The robot. Failures are only logged.
    Task<> GetRobotInfoCoroutine();
    Task<> GetRobotSystemSettingInfoCoroutine();
    Task<> GetRobotSystemStatusInfoCoroutine();
    // In whole hours.
    static Task<std::optional<int>> GetRobotTimezoneOffset(get_robots_systemSetting_Data_response systemSetting);
    static Task<Util::APIUtility::PutAndPolling::ERROR_PHASE> DeviceShadow(bool showsOfflineDialog);

    // What a clock in the robot's home reads.
    QDateTime UTCtoRobotLocal(double unixTime) const;
    QDateTime UTCtoRobotLocal(const QDateTime &time) const { return time.toOffsetFromUtc(GetRobotTimeSpan()); }
    QDateTime LocalToRobotLocal(const QDateTime &localTime) const { return UTCtoRobotLocal(LocalToUTC(localTime)); }
    QDateTime DateTimeNowRobotLocal() const;
    int GetRobotTimeSpan() const { return RobotTimezoneHoursOffset * 3600; } // seconds
    QTimeZone GetRobotTimeZoneInfo() const { return {"Robot", GetRobotTimeSpan(), "Robot", "Robot"}; }
    static QDateTime LocalToUTC(const QDateTime &localTime) { return localTime.toUTC(); }
    static double GetHoursOffsetOfLocalToUTC();
    double GetHoursOffsetOfLocalToRobotRegion() const
    {
        return RobotTimezoneHoursOffset - GetHoursOffsetOfLocalToUTC();
    }

    static Task<> ShowPatrollingDialog(eStringID title = eStringID::QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION);
    Q_INVOKABLE void OnClick_GoToFAQ();
    Q_INVOKABLE void OnClick_GoToTermOfMyPluvId();
    Q_INVOKABLE void OnClick_GoToPrivacyPolicy();

private:
    using Reports = quor_1063_hontai_security_report_ReportManager::Reports;

    void takeMission(const std::optional<PatrolRecord::MissionOperation> &changed, bool active);
    Task<std::optional<Reports>> UpdatePatrolReports(QDate begin, QDate end, bool noErrorDialog);
    Task<Query> ListPatrolReports(QDate begin, QDate end, bool noErrorDialog);
};

using PatrolService = quor_1063_hontai_security_SM;
