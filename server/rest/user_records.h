/*
 * Holds the records of a user's settings, patrol intervals, EULA agreement and messages, and of
 * the app's versions. They are plain data, except that UserMessages has a reader of its own
 * because its answer comes in two shapes. Where std::optional is used, a missing value stays apart
 * from false or 0. Two of the answers to writing are aliases of the answers to reading, so a
 * change to one changes the other.
 */
#pragma once

#include "core/json/json.h"
#include "server/rest/static_file_records.h"

struct post_users_Data {
    QString cuid;
    JSON_RECORD(cuid)
};

// Also the `setting` part of the answer below. quorAPIRequest_PutUsersSettings builds its body
// from separate arguments, so a field added here isn't sent until it is added there too.
struct put_users_settings_Data {
    QString name, imageDataUri, dateOfBirth;
    std::optional<bool> notificationEnable;
    QString locale;
    JSON_RECORD(name, imageDataUri, dateOfBirth, notificationEnable, locale)
};

struct get_users_settings_Data_response {
    using userSetting = put_users_settings_Data;

    QString cuid;
    userSetting setting;
    JSON_RECORD(cuid, setting)
};

using put_users_settings_Data_response = get_users_settings_Data_response;

struct UserPatrolSettings {
    struct PatrolSetting {
        struct UnseenPersonNotificationIntervals {
            QString cdid;
            std::optional<int> intervalDays;
            JSON_RECORD(cdid, intervalDays)
        };

        // Has to stay the first member: the request that writes these settings builds its body as
        // PatrolSetting{intervals}.
        QList<UnseenPersonNotificationIntervals> unseenPersonNotificationIntervals;
        JSON_RECORD(unseenPersonNotificationIntervals)
    };

    QString cuid;
    PatrolSetting patrolSetting;
    JSON_RECORD(cuid, patrolSetting)
};

struct get_eula_latest_Data_response {
    QString version;
    JSON_RECORD(version)
};

struct get_user_id_eulaAgreement_Data_response {
    QString cuid, version;
    double updatedAt = 0;
    JSON_RECORD(cuid, version, updatedAt)
};

using post_user_id_eulaAgreement_Data_response = get_user_id_eulaAgreement_Data_response;

struct get_app_version_Response {
    struct VersionInfo {
        QString versionString;
        int versionCode = 0;
        JSON_RECORD(versionString, versionCode)
    };
    struct OSVersionInfo {
        QString osNameString, osVersionString;
        JSON_RECORD(osNameString, osVersionString)
    };
    struct AppVersionInfo {
        // Not optional, so when it is missing the code stays 0 and the text null, unlike the
        // minimum below, which is then null as a whole.
        VersionInfo latestVersion;
        std::optional<VersionInfo> minRequiredVersion;
        QList<OSVersionInfo> minSupportedOSVersion;
        JSON_RECORD(latestVersion, minRequiredVersion, minSupportedOSVersion)
    };

    // Either platform can be missing and has to be checked before use.
    std::optional<AppVersionInfo> android, iOS;
    JSON_RECORD(android, iOS)
};

// The maker's news for one user, or for everybody.
struct UserMessages {
    struct Payload {
        struct Notification {
            QString title, body;
            JSON_RECORD(title, body)
        };
        // No member of Payload has this type. It has to be read from `data` in a second step.
        struct Data {
            QString code, gift;
            JSON_RECORD(code, gift)
        };

        Notification notification;
        QString data; // The JSON text of a Data.
        JSON_RECORD(notification, data)
    };
    struct Body {
        QString topicId, messageId;
        std::optional<bool> notification;
        QString reference, thumbnail, contentImage, category;
        Payload payload;
        QString locale;
        // The same type as in the static newsfeed, so code that follows a transition can serve
        // both.
        std::optional<static_newsfeed_Data::Transition> transition;
        JSON_RECORD(topicId, messageId, notification, reference, thumbnail, contentImage, category, payload, locale,
                    transition)
    };
    struct Message {
        std::optional<double> createdAt;
        Body body;
        JSON_RECORD(createdAt, body)
    };

    QString cuid;
    QList<Message> messages;
    JSON_RECORD(cuid, messages)

    // The list for everybody may come bare, without the record around it. IquorAPI::GetResponse() reads through this.
    static std::optional<UserMessages> fromAnswer(const QByteArray &text);
};
