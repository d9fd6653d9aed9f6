/*
 * Declares the requests about robots: lists per user, found by cuid, and state, settings, messages
 * and popups of one robot, found by cdid. Each pairs the type of its answer with a method, a
 * server and a path; void stands where no answer record is set out. Most go through API_REQUEST,
 * and those that also offer an enum or a constant to their callers are structs over
 * DeclaredRequest. The initialization status and the subscriptions have servers of their own, and
 * the rest go to QUOR_SERVER.
 */
#pragma once

#include "server/queue/declared_request.h"
#include "server/rest/robot_records.h"

struct quorAPIRequest_GetUsersRobots : DeclaredRequest {
    using ResponseBody = QList<get_users_robots_Data_response>;
    enum DEVICE_CATEGORY { mivo, ovtr };

    /* With only a cuid, the query is status "True" and deviceCategory "mivo". Whatever isn't mivo
       goes out as "ovtr", so a third enumerator would need a case of its own here. */
    explicit quorAPIRequest_GetUsersRobots(QString cuid, bool status = true, DEVICE_CATEGORY deviceCategory = mivo)
        : DeclaredRequest(Get(QUOR_SERVER, "/users/{cuid}/robots", {cuid})
                              .query("status", status ? "True" : "False")
                              .query("deviceCategory", deviceCategory == mivo ? "mivo" : "ovtr")
                              .withApiKey())
    {}
};

API_REQUEST(quorAPIRequest_GetRobotsHospitalizedStatus, QList<RobotHospitalizedStatus>, (QString cuid),
            Get(QUOR_SERVER, "/users/{cuid}/robots/hospitalizedStatus", {cuid}));

API_REQUEST(quorAPIRequest_GetRobotsSystemStatus, get_robots_systemStatus_Data_response, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/systemStatus", {cdid}));

API_REQUEST(quorAPIRequest_GetRobotsSystemSetting, get_robots_systemSetting_Data_response, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/systemSetting", {cdid}));

API_REQUEST(quorAPIRequest_GetRobotsSsidScanResult, get_robots_systemSetting_ssidScanResult_Data_response,
            (QString cdid), Get(QUOR_SERVER, "/robots/{cdid}/systemSetting/ssidScanResult", {cdid}));

/* The body states the settings that are wanted, not a change to the present ones, so a second
   arrival of the same body asks for the same end state. A field that counts or toggles would break
   that. */
API_REQUEST(quorAPIRequest_PutRobotsSystemSettingDesired, void,
            (QString cdid, const put_robots_systemSetting_desired_Data &data),
            Put(QUOR_SERVER, "/robots/{cdid}/systemSetting/desired", {cdid}).json(data).mayComeTwice());

API_REQUEST(quorAPIRequest_GetRobotsBrain, get_robots_brain_Data_response, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/brain", {cdid}));

API_REQUEST(quorAPIRequest_GetRobotsTrophies, get_robots_id_trophies_Data_response, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/trophies", {cdid}));

/* The cuid is handed over twice, for the query and to the request itself through cuid(). Left out,
   it is a null text. */
API_REQUEST(quorAPIRequest_GetRobotsMessages, get_robots_messages_Data_response, (QString cdid, QString cuid = {}),
            Get(QUOR_SERVER, "/robots/{cdid}/messages", {cdid}).queryIfGiven("cuid", cuid).cuid(cuid));

API_REQUEST(quorAPIRequest_GetHealthAlerts, RobotHealthAlerts, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/healthAlerts", {cdid}).withApiKey());

API_REQUEST(quorAPIRequest_GetRobotsBackupBioInfo, RobotBackupBioInfo, (QString cdid),
            Get(QUOR_SERVER, "/robots/{cdid}/backupBioInfo", {cdid}));

/* The answer is read into the same record as that of the GET, so one handler can take both. */
API_REQUEST(quorAPIRequest_PutRobotsBackupBioInfo, RobotBackupBioInfo, (QString cdid, bool enable),
            Put(QUOR_SERVER, "/robots/{cdid}/backupBioInfo", {cdid}).json({{"enableBackupBioInfo", enable}}));

struct quorAPIRequest_GetRobotsPopupHistories : DeclaredRequest {
    using ResponseBody = QList<RobotPopupHistory>;
    static constexpr auto BACKUP_BIO_INFO = "BackupBioInfoPopup";

    explicit quorAPIRequest_GetRobotsPopupHistories(QString cdid)
        : DeclaredRequest(Get(QUOR_SERVER, "/robots/{cdid}/popupHistories", {cdid}))
    {}
};

struct quorAPIRequest_PostRobotsPopupHistories : DeclaredRequest {
    using ResponseBody = void;
    /* Taken from the GET request, so that reading and writing share one spelling. The constructor
       accepts other texts too and doesn't check them. */
    static constexpr auto BACKUP_BIO_INFO_POPUP = quorAPIRequest_GetRobotsPopupHistories::BACKUP_BIO_INFO;

    quorAPIRequest_PostRobotsPopupHistories(QString cdid, QString popupInfo)
        : DeclaredRequest(Post(QUOR_SERVER, "/robots/{cdid}/popupHistories", {cdid}).json({{"popupInfo", popupInfo}}))
    {}
};

API_REQUEST(quorAPIRequest_GetRobotsInitializeStatus, get_init_robots_status_Data_response, (QString cdid),
            Get(QUOR_INITIALIZATION_SERVER, "/robots/{cdid}/initialize/status", {cdid}));

API_REQUEST(quorAPIRequest_GetRobotSubscriptions, void, (QString cdid),
            Get(QUOR_CONTRACT_SERVER, "/robots/{cdid}/subscriptions", {cdid}));
