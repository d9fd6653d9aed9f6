#include "standin/cloud.h"
#include "standin/services/cloud_services.h"

#include <QtEndian>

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
    if (const Data scripted = call.robot()["streamState"]; scripted.exists())
        return in(scripted["status"].text(), scripted["reason"].text());
    if (!stream.exists())
        return in("stopped");
    if (stream["isStopped"].flag())
        return in("stopped", "userRequest");
    if (call.now() > stream["endsAt"].number())
        return in("stopped", "timeLimit");
    const bool hasAnswered = secondsRunning(call) >= call.cloud.switches.robotDelay
                             && call.cloud.switches.robotTemper != Temper::Silent && call.robot()["online"].flag();
    return in(hasAnswered ? "playing" : "ready");
}

Response start(const Call &call)
{
    const double endsAt = call.now() + call["duration"].toDouble();
    call.robot()["stream"].set(Object{{"asked", call.json}, {"startedAt", call.now()}, {"endsAt", endsAt}});
    return streamOf(call);
}

Response change(const Call &call)
{
    const Data stream = call.robot()["stream"];
    if (!stream.exists() || stream["isStopped"].flag())
        return Response::failure(404);
    if (call.method == "PUT")
        stream["endsAt"].set(call.now() + stream.at("asked/duration").number());
    else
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

// A window of the last few segments, whose film goes round and round. tools/make-live-video makes it.
constexpr int segmentCount = 5, segmentSeconds = 2, segmentsListed = 4;

Response readPlaylist(const Call &call)
{
    if (streamOf(call)["status"] != "playing")
        return Response::failure(404);
    const int first = int(secondsRunning(call) * call.robot()["streamPace"].value().toDouble(1)) / segmentSeconds;
    QString playlist = QString("#EXTM3U\n#EXT-X-VERSION:3\n#EXT-X-TARGETDURATION:%1\n#EXT-X-MEDIA-SEQUENCE:%2\n")
                           .arg(segmentSeconds)
                           .arg(first);
    for (int segment = first; segment < first + segmentsListed; ++segment)
        playlist += QString("#EXTINF:%1.0,\nsegments/%2.ts\n").arg(segmentSeconds).arg(segment);
    return {playlist.toUtf8(), "application/vnd.apple.mpegurl"};
}

// A camera's clock runs on, so each round's pictures come later than those of the one before.
void delay(QByteArray &film, int seconds)
{
    constexpr int packetSize = 188;
    const quint64 ticks = quint64(seconds) * 90'000;
    const auto end = reinterpret_cast<uchar *>(film.end());
    for (auto *packet = reinterpret_cast<uchar *>(film.data()); packet < end; packet += packetSize) {
        const bool hasExtras = packet[3] & 0x20;
        if (hasExtras && packet[4] > 0 && packet[5] & 0x10) // The clock itself.
            qToBigEndian(qFromBigEndian<quint64>(packet + 6) + (ticks << 31), packet + 6);

        uchar *picture = packet + 4 + (hasExtras ? 1 + packet[4] : 0);
        if (!(packet[1] & 0x40) || picture[0] != 0 || picture[1] != 0 || picture[2] != 1)
            continue;
        // Its time: 3, 15 and 15 bits, each followed by one that is always set, and so hands a carry on.
        constexpr quint64 partings = 0x0100'0100'0100'0000;
        const quint64 parted = (ticks & 0x7fff) << 25 | (ticks >> 15 & 0x7fff) << 41 | ticks >> 30 << 57;
        qToBigEndian((qFromBigEndian<quint64>(picture + 9) + parted) | partings, picture + 9);
    }
}

Response readSegment(const Call &call)
{
    const int segment = call.id("name").section('.', 0, 0).toInt();
    auto film = builtInFile(QString("files/live/%1.ts").arg(segment % segmentCount));
    if (!film)
        return Response::failure(404);
    delay(*film, segment / segmentCount * segmentCount * segmentSeconds);
    return {*film, "video/mp2t"};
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
        {.call = "GET /live/{cdid}/index.m3u8", .handler = readPlaylist, .access = Access::Anyone},
        {.call = "GET /live/{cdid}/segments/{name}", .handler = readSegment, .access = Access::Anyone},
    };
}

} // namespace standin
