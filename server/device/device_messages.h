/*
 * Turns calls such as "forget this network" or "reset the map" into POST requests that the device
 * cloud passes on to one robot. A message struct hands its path and attributes to
 * quorAPIRequest_DevicesMessageBase, which writes the attributes to JSON text and gives both to
 * QuorAPIRequest_PostDeviceMessage. That one puts them into the body, so the URL differs only by
 * device, and the message's own path travels as `msg`. The two macros declare such structs and
 * differ in one thing: the repeatable kind also marks its form with mayComeTwice().
 */
#pragma once

#include "server/queue/declared_request.h"

// Messages that the device cloud forwards to the robot. A success only says that the cloud took the message.

struct post_devices_message_Data_body {
    // The text becomes a string inside the body, so its quotes are escaped once more: the ssid
    // Attic travels as "attr":"{\"ssid\":\"Attic\"}".
    QString attr; // JSON text
    QString msg;
    JSON_RECORD(attr, msg)
};

using post_devices_message_Data_response = post_devices_message_Data_body;

// Any message, with its attributes as ready text.
API_REQUEST(QuorAPIRequest_PostDeviceMessage, post_devices_message_Data_response,
            (QString cdid, QString attr, QString msg),
            Post(QUOR_AUTH_SERVER, "/devices/{deviceId}/message", {cdid})
                .withApiKey()
                .body(Json::write(post_devices_message_Data_body{attr, msg})));

// Its constructor is protected, so that code outside can only send a message that has a struct of
// its own, or else use the plain request with ready text.
struct quorAPIRequest_DevicesMessageBase : QuorAPIRequest_PostDeviceMessage {
protected:
    // A message without attributes still sends the text {}, because the empty default object is
    // written like any other. The plain request would send an empty text as it is.
    quorAPIRequest_DevicesMessageBase(const QString &cdid, const QString &message, const Json::Object &attributes = {})
        : QuorAPIRequest_PostDeviceMessage(cdid, Json::write(attributes), message)
    {}

    // Static because it runs while the arguments of the base constructor are being made, when
    // there is no object yet.
    static Json::Object face(const QString &name, const QString &pronunciation, const QString &birthday);
};

// The parameters begin with `cdid`; the path and the attributes, if any, follow.
#define DEVICE_MESSAGE(Name, parameters, ...)                                                                          \
    struct Name : quorAPIRequest_DevicesMessageBase {                                                                  \
        explicit Name parameters : quorAPIRequest_DevicesMessageBase(cdid, __VA_ARGS__) {}                             \
    }
// One that the robot may get twice: no trick, no step, no reset.
#define REPEATABLE_DEVICE_MESSAGE(Name, parameters, ...)                                                               \
    struct Name : quorAPIRequest_DevicesMessageBase {                                                                  \
        explicit Name parameters : quorAPIRequest_DevicesMessageBase(cdid, __VA_ARGS__) { m_form.mayComeTwice(); }     \
    }

// The preprocessor splits the attributes at their commas, and __VA_ARGS__ puts them together
// again. The parameter list needs its parentheses to count as one argument.
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DeleteSsid, (QString cdid, QString ssid), "/zr/system/wireless/remove",
                          {{"ssid", ssid}});
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageInfoOutdated, (QString cdid), "/zr/system/information/outdated");
DEVICE_MESSAGE(quorAPIRequest_DevicesMessageInitialize, (QString cdid), "/zr/system/setting/initialization");

struct quorAPIRequest_DevicesMessageUserSetup : quorAPIRequest_DevicesMessageBase {
    // The values index the list of status texts in the constructor: START is 0 and gives "start",
    // COMPLETE is 2 and gives "complete". Change the order in both places or in neither.
    enum BT : int { START, CANCEL, COMPLETE };
    quorAPIRequest_DevicesMessageUserSetup(const QString &cdid, BT step);
};

DEVICE_MESSAGE(quorAPIRequest_DevicesMessageApplicationPackageNominated,
               (QString cdid, QString appId, QString behaviorId), "/zr/application/package/nominated",
               {{"appId", appId}, {"behaviorId", behaviorId}});
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageBrainMemoryStart, (QString cdid), "/zr/brain/memory/start");
// Not repeatable, as a second copy would set off the action again.
DEVICE_MESSAGE(quorAPIRequest_DevicesMessageNorvalePutFeed, (QString cdid), "/zr/brain/norvale/action",
               {{"trigger", "put_feed"}});
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageRefreshRobotEncounter, (QString cdid),
                          "/zr/brain/device_understanding/request", {{"action", "refresh_robot_encounter"}});

REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageBrainPersonStart, (QString cdid, int timeout),
                          "/zr/brain/person/start", {{"timeout", timeout}});
DEVICE_MESSAGE(quorAPIRequest_DevicesMessageBrainPersonStop, (QString cdid), "/zr/brain/person/stop");
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageFaceRegistration,
                          (QString cdid, QString name, QString pronunciation, QString birthday),
                          "/zr/system/setting/face_registration", face(name, pronunciation, birthday));
// Takes its attributes from face() as the registration does, so the two messages differ only in
// their path.
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageUpdateFaceRegistration,
                          (QString cdid, QString name, QString pronunciation, QString birthday),
                          "/zr/system/setting/update_face_registration", face(name, pronunciation, birthday));

REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMapCreate, (QString cdid), "/zr/system/setting/map_create");
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMapLock, (QString cdid), "/zr/system/setting/map_lock",
                          {{"action", "maplock"}});
// Locking and unlocking share one path; the action alone tells them apart.
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMapUnlock, (QString cdid), "/zr/system/setting/map_lock",
                          {{"action", "mapunlock"}});
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMapStart, (QString cdid, int timeout), "/zr/brain/map/start",
                          {{"timeout", timeout}});
DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMapReset, (QString cdid), "/zr/brain/map/reset_map_mission");
REPEATABLE_DEVICE_MESSAGE(quorAPIRequest_DevicesMessagePrepareRotate, (QString cdid), "/zr/brain/map/prepare_rotate");
// The key is written with an underscore here, unlike appId and behaviorId above. The robot gets
// the keys exactly as they are spelled in these lines.
DEVICE_MESSAGE(quorAPIRequest_DevicesMessageMissionCancel, (QString cdid, QString missionId),
               "/zr/system/mission/cancel", {{"mission_id", missionId}});
