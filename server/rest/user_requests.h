/*
 * Declares the requests about a user's account: settings, patrol intervals, the end of the
 * relation, messages, the EULA and the app's version. What belongs to one user lies under
 * /users/{cuid}. The latest EULA and the app's version take no parameters and go out with the
 * JsonOnly headers, so they can be built before any user is known. The EULA calls have a version
 * text in common: the latest one, the one on record for the user, and the one being agreed to.
 */
#pragma once

#include "core/region/user_region.h"
#include "server/queue/declared_request.h"
#include "server/rest/user_records.h"

API_REQUEST(quorAPIRequest_GetUsersSettings, get_users_settings_Data_response, (QString cuid),
            Get(QUOR_SERVER, "/users/{cuid}/settings", {cuid}));

// What is empty is left as it is.
API_REQUEST(quorAPIRequest_PutUsersSettings, void,
            (QString cuid, QString name, QString imageDataUri, QString dateOfBirth,
             std::optional<bool> notificationEnable, QString locale),
            Put(QUOR_SERVER, "/users/{cuid}/settings", {cuid})
                .json({{"name", ifGiven(name)},
                       {"dateOfBirth", ifGiven(dateOfBirth)},
                       {"imageDataUri", ifGiven(imageDataUri)},
                       {"notificationEnable", notificationEnable},
                       {"locale", ifGiven(locale)}}));

API_REQUEST(quorAPIRequest_GetUsersSettingsPatrol, UserPatrolSettings, (QString cuid),
            Get(QUOR_SERVER, "/users/{cuid}/settings/patrol", {cuid}));

// The body is the bare PatrolSetting, without the cuid and the `patrolSetting` level that the GET
// answers with. It gives the intervals themselves and not a change to them, so the same body may
// arrive again.
API_REQUEST(quorAPIRequest_PutUsersSettingsPatrol, void,
            (QString cuid, QList<UserPatrolSettings::PatrolSetting::UnseenPersonNotificationIntervals> intervals),
            Put(QUOR_SERVER, "/users/{cuid}/settings/patrol", {cuid})
                .json(UserPatrolSettings::PatrolSetting{intervals})
                .mayComeTwice());

// ResponseBody speaks for success, which has no record. Whoever handles the failure reads its
// description with ErrorSummery.
struct quorAPIRequest_DeleteUsersRelation : DeclaredRequest {
    using ResponseBody = void;
    // The description of a 409: the kinds of device that still hold the account.
    struct ErrorSummery {
        QString message;
        QStringList category;
        JSON_RECORD(message, category)
    };

    explicit quorAPIRequest_DeleteUsersRelation(QString cuid)
        : DeclaredRequest(Delete(QUOR_SERVER, "/users/{cuid}/relation", {cuid}))
    {}
};

// Without a user, the messages for everybody.
API_REQUEST(quorAPIRequest_GetUsersMessages, UserMessages, (QString cuid, QString locale),
            (cuid.isEmpty() ? Get(QUOR_SERVER, "/users/messages") : Get(QUOR_SERVER, "/users/{cuid}/messages", {cuid}))
                .query("locale", locale)
                .query("region", UserRegion::GetCurrRegionForApiParam()));

API_REQUEST(QuorAPIRequest_GetEulaLatest, get_eula_latest_Data_response, (),
            Get(QUOR_SERVER, "/eula/latest").headers(JsonOnly));

API_REQUEST(QuorAPIRequest_GetUsersEulaAgreement, get_user_id_eulaAgreement_Data_response, (QString cuid),
            Get(QUOR_SERVER, "/users/{cuid}/eulaAgreement", {cuid}));

// The version goes out as given; nothing here compares it with the latest one.
API_REQUEST(QuorAPIRequest_PostUsersEulaAgreement, void, (QString cuid, QString version),
            Post(QUOR_SERVER, "/users/{cuid}/eulaAgreement", {cuid}).json({{"version", version}}));

API_REQUEST(QuorAPIRequest_GetApplicationVersion, get_app_version_Response, (),
            Get(QUOR_APP_VERSION_SERVER, "/applications/version").headers(JsonOnly));
