/*
 * Holds the state that the legacy processor shares with its callers: the numbers of the
 * operations, a record of the last answer for those that keep one, and the flags that a polling
 * caller watches. The protected part describes how an operation is run, as an `Operation` with
 * function pointers and pointers to those very flags, and `operation` finds it by number. There is
 * one record per kind of answer, not per call, so when two calls of the same operation overlap the
 * later answer replaces the earlier one here.
 */
#pragma once

#include "server/device/device_messages.h"
#include "server/device/device_requests.h"
#include "server/legacy/legacy_call.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_records.h"
#include "server/rest/user_records.h"
#include "server/tokens/token_requests.h"

// The operations of the legacy processor, with the last answer and the pass flag of each. The processor raises a flag
// when its operation has been answered or has failed in a way that it expects; the caller lowers it.
struct LegacyOperations {
    // The values are indexes into the table in `operation`, counted from 0 without gaps. A new
    // operation has to be inserted at the same place in both, and no enumerator may be given a
    // value of its own.
    enum eRESTAPI_Method {
        get_contents,
        get_robots_contentList,
        get_robots_presintalledContents,
        post_users,
        get_users_contents,
        put_users_contents,
        get_users_settings,
        put_users_settings,
        get_users_robots,
        post_users_robots,
        get_users_robots_associationToken,
        post_users_robots_desired_contents,
        delete_users_robots_desired_contents,
        get_robots_systemStatus,
        get_robots_systemSetting,
        get_robots_systemSetting_ssidScanResult,
        put_systemSetting_desired,
        get_robots_messages,
        get_robots_id_fotaAgreements_version,
        post_user_id_eulaAgreement,
        get_user_id_eulaArgeement,
        delete_robots_id_fotaAgreements_version,
        get_robots_brain,
        get_robots_installableContents,
        get_contents_id_extentions_id_desired,
        put_contents_id_extentions_id_desired,
        get_contents_id_extentions_id,
        get_eula_latest,
        get_photos,
        delete_photos,
        get_photos_original,
        get_photos_thumbnail,
        post_devices_message,
        post_federated_token,
        delete_federated_token,
        post_activation,
        post_applications,
        put_init_robot,
        get_init_robots_status,
        get_app_version,
        // Must stay last: it is the number of operations, the expected size of the table, and the
        // first value that counts as unknown.
        NUM
    };

    // Repeated here so that a caller can name the grant types through the processor, next to the
    // operation that takes them.
    static constexpr auto Federated_Grant_type_Signin = quorAPIConst::FEDERATED_GRANT_TYPE_SIGNIN;
    static constexpr auto Federated_Grant_type_Refresh = quorAPIConst::FEDERATED_GRANT_TYPE_REFRESH;

    static constexpr auto SystemStatus_ActiveNetwork_Type_None = "";
    static constexpr auto SystemStatus_ActiveNetwork_Type_3G = "3G";
    static constexpr auto SystemStatus_ActiveNetwork_Type_LTE = "LTE";
    static constexpr auto SystemStatus_ActiveNetwork_Type_WIFI = "Wi-Fi";

    // Values for `devices_message_msg` in a `post_devices_message` call. They travel as the `msg`
    // of the JSON body, not as part of the request's address.
    static constexpr auto Devices_Message_Type_UserSetUp = "/zr/system/setting/usersetup";
    static constexpr auto Devices_Message_Type_StartWPS = "/zr/system/wireless/startWPS";
    static constexpr auto Devices_Message_Type_CancelWPS = "/zr/system/wireless/cancelWPS";
    static constexpr auto Devices_Message_Type_ScanSSID = "/zr/system/wireless/scan";
    static constexpr auto Devices_Message_Type_ConnectSSID = "/zr/system/wireless/connect";
    static constexpr auto Devices_Message_Type_Update = "/zr/system/firmware/update";
    static constexpr auto Devices_Message_Type_Download = "/zr/system/firmware/download";
    static constexpr auto Devices_Message_Type_InfoOutdated = "/zr/system/information/outdated";
    static constexpr auto Devices_Message_Type_ApplicationPackageNominated = "/zr/application/package/nominated";
    static constexpr auto Devices_Message_Type_Initalization = "/zr/system/setting/initialization";
    static constexpr auto Devices_Message_Type_BrainMemoryStart = "/zr/brain/memory/start";
    static constexpr auto Devices_Message_Type_CheckUpdate = "/zr/system/firmware/checkupdate";

    // The records start out default-constructed. For most reads an unreadable answer leaves the
    // record alone, while a write empties it, so the content by itself doesn't tell whether the
    // last call succeeded.
    get_contents_Data_response get_contents_Data_response_raw;
    get_robots_contentList_Data_response get_robots_contentList_Data_response_raw;
    QList<get_users_contents_Data_response> get_users_contents_Data_response_raw;
    put_users_contents_Data_response put_users_contents_Data_response_raw;
    get_users_settings_Data_response get_users_settings_Data_response_raw;
    put_users_settings_Data_response put_users_settings_Data_response_raw;
    QList<get_users_robots_Data_response> get_users_robots_Data_response_raw;
    post_users_robots_Data_response post_users_robots_Data_response_raw;
    post_users_robots_desired_contents_Data_response post_users_robots_desired_contents_Data_response_raw;
    get_robots_systemStatus_Data_response get_robots_systemStatus_Data_response_raw;
    get_robots_systemSetting_Data_response get_robots_systemSetting_Data_response_raw;
    get_robots_systemSetting_ssidScanResult_Data_response get_robots_systemSetting_ssidScanResult_Data_raw;
    get_robots_messages_Data_response get_robots_messages_Data_response_raw;
    post_user_id_eulaAgreement_Data_response post_user_id_eulaAgreement_Data_response_raw;
    get_user_id_eulaAgreement_Data_response get_user_id_eulaArgeement_Data_response_raw;
    get_robots_brain_Data_response get_robots_brain_Data_response_raw;
    get_robots_installableContents_Data_response get_robots_installableContents_Data_response_raw;
    // The desired extension and the current one share a type but not a field, so reading one
    // doesn't disturb the other.
    get_contents_id_extentions_id_Data_response get_contents_id_extentions_id_desired_Data_response_raw;
    put_contents_id_extentions_id_desired_Data_response put_contents_id_extentions_id_desired_Data_response_raw;
    get_contents_id_extentions_id_Data_response get_contents_id_extentions_id_Data_response_raw;
    get_eula_latest_Data_response get_eula_latest_Data_response_raw;
    get_photos_Data_response get_photos_Data_response_raw;
    post_devices_message_Data_response post_devices_message_Data_response_raw;
    // Filled by `post_federated_token` and by `post_activation`, whichever was answered last.
    post_federated_token_Data_response post_federated_token_Data_response_raw;
    // Serves in both directions: it is written out as the body of `post_applications` and then
    // replaced by the answer. A caller that wants to send values of its own has to set them here
    // before the call.
    post_applications_Data_response post_applications_Data_response_raw;
    get_init_robots_status_Data_response get_init_robots_status_Data_response_raw;
    get_app_version_Response get_app_version_Data_response_raw;
    // Decoded image bytes, no longer Base64. Both are empty after an answer that decoded to
    // nothing.
    QByteArray photo_original, photo_thumbnail;
    // Copied from `applicationId` each time a `post_applications` answer could be read.
    QString caid;

    // Each flag is a separate member because the table refers to it by a member pointer. Two
    // operations, `get_robots_presintalledContents` and `get_users_robots_associationToken`, send
    // a request but have no flag here, so polling can't tell when they end.
    bool get_contents_Data_response_pass_Flag = false;
    bool get_robots_contentList_Data_response_pass_Flag = false;
    bool post_users_Data_response_pass_Flag = false;
    bool get_users_contents_Data_response_pass_Flag = false;
    bool put_users_contents_Data_response_pass_Flag = false;
    bool get_users_settings_Data_response_pass_Flag = false;
    bool put_users_settings_Data_response_pass_Flag = false;
    bool get_users_robots_Data_response_pass_Flag = false;
    bool post_users_robots_Data_response_pass_Flag = false;
    bool post_users_robots_desired_contents_Data_response_pass_Flag = false;
    bool delete_users_robots_desired_contents_Data_response_pass_Flag = false;
    bool get_robots_systemStatus_Data_response_pass_Flag = false;
    bool get_robots_systemSetting_Data_response_pass_Flag = false;
    bool get_robots_systemSetting_ssidScanResult_Data_response_pass_Flag = false;
    bool put_robots_systemSetting_desired_Data_response_pass_Flag = false;
    bool get_robots_messages_Data_response_pass_Flag = false;
    bool post_user_id_eulaAgreement_Data_response_pass_Flag = false;
    bool get_user_id_eulaArgeement_Data_response_pass_Flag = false;
    bool get_robots_brain_Data_response_pass_Flag = false;
    bool get_robots_installableContents_Data_response_pass_Flag = false;
    bool get_contents_id_extentions_id_desired_Data_response_pass_Flag = false;
    bool put_contents_id_extentions_id_desired_Data_response_pass_Flag = false;
    bool get_contents_id_extentions_id_Data_response_pass_Flag = false;
    bool get_eula_latest_Data_response_pass_Flag = false;
    bool get_photos_Data_response_pass_Flag = false;
    bool delete_photos_response_pass_Flag = false;
    bool get_photos_original_response_pass_Flag = false;
    bool get_photos_thumbnail_Data_response_pass_Flag = false;
    bool post_devices_message_Data_response_pass_Flag = false;
    // Stands for a sign-in, a refresh and an activation alike, so it doesn't tell which of them
    // was answered.
    bool post_federated_token_Data_response_pass_Flag = false;
    bool post_applications_Data_response_pass_Flag = false;
    bool put_init_robot_Data_response_pass_Flag = false;
    bool get_init_robots_status_Data_response_pass_Flag = false;
    bool get_app_version_Data_response_pass_Flag = false;

    // Whether the last read found nothing.
    bool get_robots_systemStatus_404error_Flag = false;
    // A later read that does find something lowers it again, so it describes the last read and
    // doesn't add up over several.
    bool get_robots_systemSetting_404error_Flag = false;
    bool get_robots_systemSetting_ssidScanResult_404error_Flag = false;
    // Set by a caller to whom a 404 is an answer, and lowered by that 404.
    bool get_robots_systemStatus_404error_ignore_Flag = false;
    // Good for one 404 only. A successful read in between doesn't use it up, and a caller that
    // expects a second 404 has to set it again.
    bool get_robots_systemSetting_404error_ignore_Flag = false;

    static QString GetPhotosOriginalProjectionTypeStr(ePhotoOriginalProjectionType type);

protected:
    using Flag = bool LegacyOperations::*;
    // Takes the place of a status in `expectedFailures`. HTTP statuses are positive, so -1 can't
    // be confused with a real one.
    static constexpr int everyFailure = -1;

    // An aggregate filled by position, with defaults for whatever a row leaves out. Reordering the
    // members would change the meaning of the table's rows, and a new member belongs at the end
    // with a default.
    struct Operation {
        const char *name;
        // None for an operation that has a number and nothing else.
        AnyRequest (*request)(const LegacyArguments &, LegacyOperations &) = nullptr;
        // Null when nothing is to be raised. Being a member pointer, it names a flag without an
        // object, so the static table can serve any instance.
        Flag passFlag = nullptr;
        // False when the answer can't be read.
        bool (*keep)(LegacyOperations &, const QByteArray &answer) = nullptr;
        // These raise the pass flag and show no popup.
        QList<int> expectedFailures;
        // Null for an operation that doesn't tell a 404 apart from other failures. It may be set
        // without `ignoreNotFoundFlag`, as in the row of the SSID scan result.
        Flag notFoundFlag = nullptr;
        Flag ignoreNotFoundFlag = nullptr;
    };

    // Never fails: a number outside the enum gives a row that has a name and no request.
    static const Operation &operation(eRESTAPI_Method method);

    // Holds the code until an activation request is built, which takes it out and leaves the
    // member empty.
    Secret m_activationCode;
};
