/*
 * Checks, through the output's list of played sounds, that music survives a change of scene, that
 * a fade ends it, and that effects share five channels.
 */
#include "ui/sound/sound_manager.h"

#include "ui/testing/ui_fixture.h"

namespace {

using namespace Util::Utility;
using Sound = UiTest;

const QList<SoundOutput::Played> &played()
{
    return shared<SoundOutput>().played();
}

TEST_F(Sound, MusicPlaysOnAcrossScenesUntilAnotherIsStarted)
{
    loadScreen("startBGM: BGM.HomeMain");
    advance(60, 1);
    loadScreen();
    loadScreen("startBGM: BGM.HomeMain");
    // The second HomeMain finds its clip playing and starts nothing.
    EXPECT_EQ(played().size(), 1);

    soundManager::SetBgmVolume(0.6f);
    SetBGM(false, 0.2f);
    GetSoundManager()->Play_BGM(BGM::Play);
    EXPECT_EQ(lastSound(), "a-Loop_play");
    // Starting music drops the temporary 0.2 for the stored 0.6.
    EXPECT_FLOAT_EQ(played().last().volume, 0.6f);
}

TEST_F(Sound, AFadeStopsTheMusicUnlessItIsStartedAgain)
{
    loadScreen("startBGM: BGM.HomeSub");
    soundManager &sounds = *GetSoundManager();
    sounds.FadeOut_BGM();
    advance(0.1);
    sounds.Replay_BGM();
    advance(1);
    sounds.FadeOut_BGM();
    advance(0.2);
    EXPECT_TRUE(sounds.IsPlayingBgm());
    // The second fade goes on through the new scene: 0.2 + 0.05 seconds reaches its 0.25 and stops
    // the music.
    loadScreen();
    advance(0.05);
    EXPECT_FALSE(GetSoundManager()->IsPlayingBgm());
}

TEST_F(Sound, FiveEffectsPlayTogetherAtTheStoredVolume)
{
    soundManager::SetSeVolume(0.3f);
    // 0 and 8 are no keys; of 1 to 7, the last two find no free channel.
    for (int key = 0; key <= 8; ++key)
        Play_SE(key);
    EXPECT_EQ(GetPlayingSeNum(), 5);
    EXPECT_TRUE(hasLogged("指定したSEのキーが存在しない : 0") && hasLogged("指定したSEのキーが存在しない : 8"));

    Stop_SE();
    Play_SE(SE::DryFoodShake2);
    Play_SE(SE::DryFoodRattle);
    // Five from the loop and two now; the dropped ones left no trace.
    EXPECT_EQ(played().size(), 7);
    EXPECT_FLOAT_EQ(played().last().volume, 0.3f);
    advance(1);
    EXPECT_EQ(GetPlayingSeNum(), 0);
}

} // namespace
