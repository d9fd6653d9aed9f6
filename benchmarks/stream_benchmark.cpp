/*
 * Times the drawing of two scenes while a live video plays in them. Both go through one function,
 * which opens the scene, waits for a first picture, times the frames and checks that the player
 * moved on meanwhile.
 */
#include "benchmarks/owner.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/video/video_player.h"
#include "security/stream/live_picture.h"

#include <QDeadlineTimer>
#include <QThread>

namespace {

// With the real player, which goes by real time and decodes meanwhile.
double frameWhileStreaming(Bench &bench, const QString &scene)
{
    Owner owner(bench);
    PlayerPref_Manager::SetBool("EmergencyMessageOnce", true);
    PlayerPref_Manager::SetBool("EmergencyIsInitialMapMode", false);
    bench.window.show();
    owner.enter(scene);
    const LivePicture &picture = *world().findByType<LivePicture>();
    // Waits up to 30 seconds of real time. The sleep stands in the loop's last part and gives the
    // decoder time between steps.
    for (const QDeadlineTimer patience(30000); !picture.hasPicture && !patience.hasExpired(); QThread::msleep(16))
        owner.step();

    // Gives 0 when no player is open, so a video that never started fails the check below.
    const auto position = [] {
        const QList<VideoPlayer *> players = shared<VideoPlayers>().openPlayers();
        return players.isEmpty() ? 0 : players.last()->position();
    };
    const qint64 before = position();
    const double frame = bench.time([&] {
        QCoreApplication::processEvents();
        bench.draw();
    });
    // Checked before leaving, since the picture belongs to the scene.
    bench.require(picture.hasPicture && position() > before, "the video runs");
    owner.leave();
    owner.wait(1);
    return frame;
}

} // namespace

BENCHMARK(liveVideo)
{
    const double frame = frameWhileStreaming(bench, "1061_hontai_video_stream");
    bench.report("Live video, drawn at 405 x 720", frame, 33, "ms");
}

BENCHMARK(remoteConsole)
{
    const double frame = frameWhileStreaming(bench, "1065_hontai_emergency");
    bench.report("The console's picture and small robot, drawn at 405 x 720", frame, 50, "ms");
}
