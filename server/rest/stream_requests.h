/*
 * Drives the camera stream of one robot. POST, GET, PUT and DELETE share the path
 * /robots/{cdid}/stream and are told apart by the method, while the HLS form has a path below it.
 * POST carries the wanted settings and is answered with the record that GET reads too; PUT and
 * DELETE have no answer record. The address to play is found only in the HLS answer.
 */
#pragma once

#include "server/queue/declared_request.h"

// The live video from the robot's camera.

struct quorAPIResponse_CommonRobotsStream {
    // The status is kept as plain text, so a value outside this list still reaches the caller.
    // Code that compares with these needs a branch for anything else, null included.
    static constexpr auto BODY_STATUS_READY = "ready";
    static constexpr auto BODY_STATUS_PLAYING = "playing";
    static constexpr auto BODY_STATUS_STOPPED = "stopped";
    static constexpr auto BODY_STATUS_STOPPING = "stopping";
    static constexpr auto BODY_STATUS_CLOSED = "closed";
    static constexpr auto BODY_STATUS_UNKNOWN = "unknown";

    // These belong to `reason`. The text "unknown" exists in both groups, so the field has to be
    // known before it can be understood.
    static constexpr auto BODY_REASON_USER_REQUEST = "userRequest";
    static constexpr auto BODY_REASON_TIME_LIMIT = "timeLimit";
    static constexpr auto BODY_REASON_BATTERY_LOW = "batteryLow";
    static constexpr auto BODY_REASON_THERMAL_HIGH = "thermalHigh";
    static constexpr auto BODY_REASON_ATTENTION_OFF = "attentionOff";
    static constexpr auto BODY_REASON_NET_LTE = "netLTE";
    static constexpr auto BODY_REASON_NETWORK_DISCONNECTION = "networkDisconnection";
    static constexpr auto BODY_REASON_CAMERA_ERROR = "cameraError";
    static constexpr auto BODY_REASON_NETWORK_SLOW = "networkSlow";
    static constexpr auto BODY_REASON_NETWORK_TIMEOUT = "networkTimeout";
    static constexpr auto BODY_REASON_UNKNOWN = "unknown";

    QString status, reason;
    qint64 duration = 0;
    QString quality, media;
    bool brain = false, lte = false;
    QString message;
    JSON_RECORD(status, reason, duration, quality, media, brain, lte, message)
};

struct quorAPIResponse_CommonRobotsStreamHls {
    QString hlsUrl; // Once the status is "playing".
    QString status, reason;
    qint64 duration = 0, current = 0, frequency = 0;
    JSON_RECORD(hlsUrl, status, reason, duration, current, frequency)
};

struct quorAPIRequest_PostRobotsStream : DeclaredRequest {
    using ResponseBody = quorAPIResponse_CommonRobotsStream;
    static constexpr int DEF_DURATION = 30;
    static constexpr auto DEF_QUALITY = "middle";
    static constexpr auto DEF_MEDIA = "video";
    static constexpr bool DEF_BRAIN = true;
    static constexpr bool DEF_LTE = false;

    // The constructor below fills this by position, so the order of the members must match its
    // argument list. Swapping quality with media, or brain with lte, would still compile, as their
    // types are the same.
    struct DataBody {
        int duration;
        QString quality, media;
        bool brain, lte;
        JSON_RECORD(duration, quality, media, brain, lte)
    };

    // With only a cdid, the body holds duration 30, quality "middle", media "video", brain true
    // and lte false. The region is no part of the body; it goes into the query.
    explicit quorAPIRequest_PostRobotsStream(QString cdid, QString region = {}, int duration = DEF_DURATION,
                                             QString quality = DEF_QUALITY, QString media = DEF_MEDIA,
                                             bool brain = DEF_BRAIN, bool lte = DEF_LTE)
        : DeclaredRequest(Post(QUOR_VIDEO_SERVER, "/robots/{cdid}/stream", {cdid})
                              .queryIfGiven("region", region)
                              .body(Json::write(DataBody{duration, quality, media, brain, lte})))
    {}
};

API_REQUEST(quorAPIRequest_GetRobotsStream, quorAPIResponse_CommonRobotsStream, (QString cdid),
            Get(QUOR_VIDEO_SERVER, "/robots/{cdid}/stream", {cdid}));

API_REQUEST(quorAPIRequest_GetRobotsStreamHls, quorAPIResponse_CommonRobotsStreamHls, (QString cdid),
            Get(QUOR_VIDEO_SERVER, "/robots/{cdid}/stream/hls", {cdid}));

API_REQUEST(quorAPIRequest_PutRobotsStream, void, (QString cdid),
            Put(QUOR_VIDEO_SERVER, "/robots/{cdid}/stream", {cdid}));

API_REQUEST(quorAPIRequest_DeleteRobotsStream, void, (QString cdid),
            Delete(QUOR_VIDEO_SERVER, "/robots/{cdid}/stream", {cdid}));
