/*
 * Plays the live video scene against a fake player and a simulated cloud. Each test calls watch()
 * to load the scene and wait for a picture; answers that the cloud should give from the start must
 * be set before that. The tests then look at the picture, at the robot's state in the cloud and at
 * the messages shown.
 */
#include "engine/testing/fake_video_player.h"
#include "security/stream/live_picture.h"
#include "security/testing/security_fixture.h"

namespace {

class LiveVideo : public SecurityTest {
protected:
    void watch()
    {
        load("1061_hontai_video_stream");
        // Stops at the first picture and gives up after 40 tries.
        for (int waited = 0; waited < 40 && !picture().hasPicture; ++waited)
            step(1, 0.25);
        ASSERT_TRUE(picture().hasPicture);
    }
    // This and player() look their object up at each call, because one test loads the scene
    // several times.
    static LivePicture &picture() { return *world().findByType<LivePicture>(); }
    static FakeVideoPlayer &player() { return *FakeVideoPlayer::newest(); }
    // Read from the robot's data in the cloud and not from the screen, so it shows that a stop has
    // really reached the robot.
    bool isFilming() { return !cloud.robot().data("stream/isStopped").flag(); }
};

TEST_F(LiveVideo, ShowsWhatTheRobotNoticesUntilItIsStopped)
{
    watch();
    wait(1.5);
    // A reference, so the checks further down see the values as they change.
    const RobotSenses &senses = *picture().senses;
    EXPECT_TRUE(senses.isFindPerson && !senses.isFindHobby);
    EXPECT_GT(senses.batteryBars, 0);
    shot("live_video");
    wait(10);
    EXPECT_TRUE(senses.isFindHobby);

    // The same button stops the stream and starts it again.
    use("PlayButton");
    EXPECT_TRUE(shows(QUOR_STR_GUD_STREAMING_STOP));
    EXPECT_FALSE(isFilming() || senses.isFindHobby);
    shot("live_video_stopped");
    use("PlayButton");
    EXPECT_TRUE(isFilming());
    // Going to the background hides the picture, and coming back doesn't start it again.
    world().setInBackground(true);
    world().setInBackground(false);
    wait(5);
    EXPECT_FALSE(isFilming() || picture().isShowVideo);
}

TEST_F(LiveVideo, GoesOnWhenNobodySaysHowLong)
{
    const QString address = cloud.origin() + "/video/v1/live/mivo-1/index.m3u8";
    // The answer has a status and an address but no duration, so no part of the time may count as
    // gone.
    cloud.switches.answer("/hls$", standin::Object{{"status", "playing"}, {"hlsUrl", address}});
    watch();
    wait(5);
    EXPECT_TRUE(isFilming() && picture().isShowVideo);
    EXPECT_EQ(picture().eighthsGone, 0);
}

TEST_F(LiveVideo, AMoodThatTheRobotDoesntReportIsNone)
{
    const standin::Object brain{{"brain", standin::Object{{"memory", R"({"objects": []})"}}}};
    cloud.switches.answer("GET /brain$", brain);
    // Set beforehand to prove that a missing mood leaves the stored one alone.
    app().LastEmotion = RobotInfo::eEmotion::Joy;
    watch();
    wait(1.5);
    EXPECT_TRUE(picture().senses->emotion == 0 && !picture().senses->isSleepy);
    EXPECT_EQ(app().LastEmotion, RobotInfo::eEmotion::Joy) << "the home screen goes by it";
}

TEST_F(LiveVideo, AStallShowsAndIsMadeUpFor)
{
    watch();
    const qint64 before = player().position();
    const double began = clock.now();
    // Seconds by the clock minus seconds played: if 10 s pass while the position grows by 9200 ms,
    // the picture is 0.8 s behind.
    const auto behind = [&] { return clock.now() - began - double(player().position() - before) / 1000; };
    // A lag of 0.8 s is expected after the first stall, and none after the second.
    for (const double expectedLag : {0.8, 0.0}) {
        player().setStalled(true);
        step(3);
        EXPECT_FALSE(picture().isBuffering);
        step(45);
        EXPECT_TRUE(picture().isBuffering);
        player().setStalled(false);
        step(2);
        EXPECT_FALSE(picture().isBuffering);
        EXPECT_NEAR(behind(), expectedLag, 0.05);
    }
}

TEST_F(LiveVideo, EveryEndSaysWhyAfterTheStreamHasBeenStopped)
{
    const std::pair<std::function<void()>, eStringID> ends[] = {
        {[&] { player().setStalled(true), wait(31); }, QUOR_STR_ERR_STREAMING_NETWORK_DOWN_SLOW},
        {[&] { emit player().failed(1); }, QUOR_STR_ERR_STREAMING_SERVER_DESIGN},
        {[&] { cloud.switches.fail("GET /stream$", 409, 1), emit player().failed(1); },
         QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE},
        // Long stalls count toward the time too.
        {[&] {
             // 20 stalled and 280 played make 300, which must show as four eighths; 300 more bring
             // the total to 600, where the time limit must end the stream.
             player().setStalled(true), advance(20, 2), player().setStalled(false), advance(280, 2);
             EXPECT_EQ(picture().eighthsGone, 4);
             advance(300, 2);
         },
         QUOR_STR_GUD_STREAMING_TIME_LIMIT},
    };
    for (const auto &[end, words] : ends) {
        SCOPED_TRACE(qPrintable(textOf(words)));
        // Loads the scene again, so that each end starts from a running stream.
        watch();
        end();
        settle();
        EXPECT_FALSE(isFilming());
        EXPECT_TRUE(accept(words));
    }
}

} // namespace
