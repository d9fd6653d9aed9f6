/*
 * Runs the stream component in a small scene on a fake player and checks how requests, rewinds,
 * stalls and the music play out as advance() moves time on. The callbacks for retries and stalls
 * write to events, whose order the stall test compares. The player is looked up through newest()
 * at each use, because SetVideo() and retries replace it.
 */
#include "engine/testing/fake_video_player.h"
#include "ui/sound/sound_manager.h"
#include "ui/testing/ui_fixture.h"
#include "ui/video/video_player_extension.h"

namespace {

constexpr auto stream = "http://127.0.0.1/film.mp4?key=secret";

class Video : public UiTest {
protected:
    Video()
    {
        loadQml("import Mivo.Ui; import Mivo.Home; AppScene { VideoPlayerExtensionStream { objectName: 'Video' } }");
        video = &component<VideoPlayerExtensionStream>("Video");
        video->SetOnEventRetry([this] { events << "retry"; });
        video->SetOnEventStalled([this](bool willReopen) { events << (willReopen ? "early stall" : "stall"); });
    }

    static FakeVideoPlayer &player() { return *FakeVideoPlayer::newest(); }

    VideoPlayerExtensionStream *video;
    QStringList events;
};

TEST_F(Video, APlayAskedForEarlyWaitsUntilTheMediaIsReady)
{
    // There is no player yet, so this only leaves a request, which SetVideo() keeps although its
    // auto_play is false.
    video->Play();
    video->SetVideo(stream, false, false);
    EXPECT_TRUE(video->IsPlayingWithRequest());
    EXPECT_FALSE(video->IsPlaying());
    advance(1);
    EXPECT_TRUE(video->IsPlaying());
    EXPECT_NEAR(video->GetCurrentTimeMs(), 1000, 100);

    ASSERT_TRUE(runUntil([&] { return video->IsEnd(); }));
    video->Play();
    // Holds before any time passes, since the pending request alone ends IsEnd().
    EXPECT_FALSE(video->IsEnd());
    advance(1);
    EXPECT_NEAR(video->GetCurrentTimeMs(), 1000, 100);
    EXPECT_FALSE(hasLogged("secret"));
}

TEST_F(Video, RewindRestsAtTheStartAndStopWhereItIs)
{
    video->SetVideo(stream, false, true);
    advance(2);
    video->Rewind();
    EXPECT_FALSE(video->IsPlayingWithRequest());
    advance(1);
    EXPECT_TRUE(video->IsPausedWithRequest());
    EXPECT_LT(video->GetCurrentTimeMs(), 100);

    video->Play();
    advance(2);
    video->Stop();
    advance(1);
    EXPECT_TRUE(video->IsPaused());
    // Stop() seeks nowhere, so the pause lands close to the two seconds played from the start.
    EXPECT_NEAR(video->GetCurrentTimeMs(), 2000, 150);
}

TEST_F(Video, OnlyAStallOfHalfASecondBeforePlayingReopensTheMedia)
{
    // The first stall ends short of RETRY_DURATION_DEFAULT and the second just reaches it. The
    // third is far longer, but comes after playing has begun, so nothing is reopened.
    const struct {
        double playedFor, stalledFor;
        QStringList events;
    } cases[] = {{0, 0.4, {"early stall"}}, {0, 0.5, {"early stall", "retry"}}, {1, 3, {"stall"}}};
    for (const auto &[playedFor, stalledFor, expected] : cases) {
        events.clear();
        video->SetVideo(stream, false, true);
        // With 0 the stall comes while the play request is still pending, which is what makes it
        // an early one.
        if (playedFor > 0)
            advance(playedFor);
        // Turns null when a retry destroys the player, so the reopening can be seen without
        // touching a dead object.
        const QPointer<FakeVideoPlayer> first = &player();
        first->setStalled(true);
        advance(stalledFor);
        EXPECT_EQ(first.isNull(), expected.contains("retry"));
        // After a retry this is the new player, which is why first isn't used.
        player().setStalled(false);
        advance(1);
        EXPECT_EQ(events, expected);
        EXPECT_TRUE(video->IsPlaying());
    }
}

TEST_F(Video, TakesThePlaceOfTheMusicAndGivesItBackOnEveryWayOut)
{
    soundManager::SetBgmVolume(0.5f);
    const std::function<void()> waysOut[] = {
        [&] { video->Pause(); },      [&] { video->Rewind(); },     [&] { video->Stop(); },
        [&] { video->CloseMedia(); }, [&] { video->Retry(false); }, [&] { loadScreen(); },
    };
    for (const auto &leave : waysOut) {
        video->SetVideo(stream, true, true);
        advance(1);
        EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), 0);
        EXPECT_FLOAT_EQ(player().volume, 0.3f);
        leave();
        // Checked without advancing time: the music has to return within the command itself, not
        // at a later update().
        EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), 0.5f);
    }
}

TEST_F(Video, LeavesTheMusicAloneWhenItHasNoSound)
{
    video->SetVideo("http://127.0.0.1/silent.mp4", true, true);
    advance(1);
    EXPECT_TRUE(video->IsPlaying());
    // The switch was asked for, but carryOutPlay() finds no sound and never calls
    // EnableVolume(true).
    EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), 1);
}

} // namespace
