/*
 * Plays real media through the player that VideoPlayers makes when it has no maker. The fixture's
 * clock doesn't drive the decoder, so the tests wait in real time with soon(), whose event loop
 * also delivers the decoder's reports. They cover a whole playback with a rewind, closing at
 * awkward moments, a film from a local server and a file that can't be played.
 */
#include "engine/support/config.h"
#include "engine/testing/scene_fixture.h"
#include "engine/video/video_player.h"
#include "standin/cloud_thread.h"

#include <QAudioDevice>
#include <QFile>
#include <QMediaDevices>
#include <QSignalSpy>
#include <QTest>

// The media system leaks where it finds no sound server, in places that no suppression can name.
[[maybe_unused]] static const bool leaksAreAllowed = qputenv("MIVO_NO_LEAK_CHECK", "1");

namespace {

using State = VideoPlayer::State;

// The real player, in real time.
class RealVideo : public SceneTest {
protected:
    // Without a sound server, the first look for a speaker complains.
    static void SetUpTestSuite() { QMediaDevices::defaultAudioOutput(); }

    // Drops a maker set earlier, which would supply doubles.
    RealVideo() { shared<VideoPlayers>().setMaker({}); }

    static std::unique_ptr<VideoPlayer> open(const QString &file)
    {
        // The media lie in the source tree, found from the folder of the test program.
        const QDir sources(QCoreApplication::applicationDirPath() + "/../../../engine/video");
        return shared<VideoPlayers>().open(QUrl::fromLocalFile(sources.filePath(file)));
    }
    // Returns as soon as the condition holds, and false after 30 seconds.
    static bool soon(const std::function<bool()> &condition) { return QTest::qWaitFor(condition, 30'000); }
};

TEST_F(RealVideo, PlaysAFileToItsEndAndRewinds)
{
    const auto player = open("testing/two_seconds.mp4");
    const QSignalSpy ready(player.get(), &VideoPlayer::readyToPlay),
        sought(player.get(), &VideoPlayer::finishedSeeking);
    loadQml(R"(Item { VideoSurface { objectName: "Surface"; anchors.fill: parent } })");
    object("Surface")->setProperty("player", QVariant::fromValue(player.get()));
    // Readiness and the first picture are reported separately, in no order to rely on.
    ASSERT_TRUE(soon([&] { return ready.size() == 1 && player->hasPicture(); }));
    EXPECT_EQ(player->state(), State::Paused);
    EXPECT_NEAR(player->duration(), 2000, 100);
    EXPECT_TRUE(player->hasSound());

    player->play();
    ASSERT_TRUE(soon([&] { return player->state() == State::Finished; }));
    // This is the last position reported, which may lie somewhat short of the end.
    EXPECT_GT(player->position(), 1500);
    shot("video");

    player->seek(0);
    ASSERT_TRUE(soon([&] { return sought.size() == 1; }));
    EXPECT_EQ(player->state(), State::Paused);
    player->play();
    // The seek stored 0 at once, so a position above it shows that the film moves again; below
    // 1900 it can't be the old end.
    ASSERT_TRUE(soon([&] { return player->state() == State::Playing && player->position() > 0; }));
    EXPECT_LT(player->position(), 1900);
    EXPECT_TRUE(soon([&] { return player->state() == State::Finished; }));
    // The decoder reports readiness only when it leaves Opening, so a rewind doesn't repeat it.
    EXPECT_EQ(ready.size(), 1);
}

TEST_F(RealVideo, CanBeClosedAtAnyMoment)
{
    // Each player is destroyed at the end of its turn: at 0 ms the decoder has barely started,
    // while later ones may be loading or playing.
    for (const int milliseconds : {0, 1, 10, 50, 200}) {
        const auto player = open("testing/two_seconds.mp4");
        QObject::connect(player.get(), &VideoPlayer::readyToPlay, player.get(), &VideoPlayer::play);
        QTest::qWait(milliseconds);
    }
    // A player leaves the list when it is destroyed, even if its thread is still closing the
    // media.
    EXPECT_TRUE(shared<VideoPlayers>().openPlayers().isEmpty());
}

TEST_F(RealVideo, OfTheStandInCloudNeedsNoProxy)
{
    for (const char *proxy : {"http_proxy", "HTTP_PROXY"})
        qputenv(proxy, "http://127.0.0.1:9"); // Nobody answers there.
    Config::set("standIn.port", 0);
    const QTemporaryDir folder;
    const standin::CloudThread cloud(folder.filePath("cloud.json"));
    const QUrl files(Config::text("servers.QUOR_STATIC_SERVER"));
    const auto player = shared<VideoPlayers>().open(files.resolved(QUrl("/files/v1/movies/ball.mp4")));
    const QSignalSpy ready(player.get(), &VideoPlayer::readyToPlay);
    // A failure ends the wait too, so that the test needn't sit out the 30 seconds.
    EXPECT_TRUE(soon([&] { return ready.size() == 1 || player->state() == State::Failed; }));
    EXPECT_EQ(ready.size(), 1);
    // Linux lists here the libraries mapped into the process. It is read after loading, when the
    // media backend has brought in its own.
    QFile loaded("/proc/self/maps");
    ASSERT_TRUE(loaded.open(QIODevice::ReadOnly));
    EXPECT_FALSE(loaded.readAll().contains("libsoup-3")) << "whose version 3.2 crashes when a film ends";
}

TEST_F(RealVideo, ReportsAFileThatIsNoVideo)
{
    // The file exists and can be read, so the failure comes from its content.
    const auto player = open("video_player.h");
    const QSignalSpy failed(player.get(), &VideoPlayer::failed);
    ASSERT_TRUE(soon([&] { return !failed.isEmpty(); }));
    EXPECT_EQ(player->state(), State::Failed);
}

} // namespace
