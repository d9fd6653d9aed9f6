/*
 * Plays the part of a robot's live video stream. Only the request, its times and a stop mark are
 * stored; the status is derived from them, the clock and the switches whenever somebody asks, so
 * no timer is needed. Starting, changing and reading all answer through streamOf, and the playlist
 * address is given out only while that says "playing".
 */
#include "cloud/cloud.h"
#include "cloud/services/cloud_services.h"

namespace standin {
namespace {

double secondsRunning(const Call &call)
{
    return call.now() - call.robot().at("stream/startedAt").number();
}

Object streamOf(const Call &call)
{
    const Data stream = call.robot()["stream"];
    const auto in = [&](const QString &status, const QString &reason = {}) {
        return merged(stream["asked"].object(), {{"status", status}, {"reason", reason}});
    };
    if (!stream.exists())
        return in("closed");
    // Checked before the time limit, so a stream stopped by the owner keeps that reason after its
    // end has passed.
    if (stream["isStopped"].flag())
        return in("stopped", "userRequest");
    if (call.now() > stream["endsAt"].number())
        return in("stopped", "timeLimit");
    // Judged anew at each request, so a robot that goes offline takes a playing stream back to
    // "ready".
    const bool hasAnswered = secondsRunning(call) >= call.cloud.switches.robotDelay
                             && call.cloud.switches.robotTemper != Temper::Silent && call.robot()["online"].flag();
    return in(hasAnswered ? "playing" : "ready");
}

Response start(const Call &call)
{
    // With a duration of 60 asked for at 1000 the end is 1060; the stream still runs at exactly
    // 1060 and has stopped just after.
    const double endsAt = call.now() + call["duration"].toDouble();
    call.robot()["stream"].set(Object{{"asked", call.json}, {"startedAt", call.now()}, {"endsAt", endsAt}});
    return streamOf(call);
}

Response change(const Call &call)
{
    const Data stream = call.robot()["stream"];
    // The extension counts from now, not from the old end: the same stream renewed at 1030 ends at
    // 1090. startedAt stays, so the robot's delay isn't waited for again.
    if (stream.exists() && call.method == "PUT")
        stream["endsAt"].set(call.now() + stream.at("asked/duration").number());
    if (stream.exists() && call.method == "DELETE")
        stream["isStopped"].set(true);
    return streamOf(call);
}

Response readPlaylistAddress(const Call &call)
{
    const Object stream = streamOf(call);
    if (stream["status"] != "playing")
        return stream;
    return merged(stream, {{"hlsUrl", "{cloud}/video/v1/live/" + call.id("cdid") + "/index.m3u8"},
                           {"current", int(secondsRunning(call))},
                           {"frequency", 3}});
}

} // namespace

Routes videoRoutes()
{
    return {
        {"POST /robots/{cdid}/stream", start, "region?:J1|U8", "duration:int quality media brain:bool lte:bool"},
        {"GET /robots/{cdid}/stream", streamOf},
        {"PUT /robots/{cdid}/stream", change},
        {"DELETE /robots/{cdid}/stream", change},
        {"GET /robots/{cdid}/stream/hls", readPlaylistAddress},
    };
}

} // namespace standin
