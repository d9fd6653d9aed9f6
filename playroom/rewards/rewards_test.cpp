/*
 * Plays in the room against a simulated cloud, then checks the uploaded counts, the gauge progress
 * and the sending of tricks. Counts supplies the taps and reads a slot back with a fresh
 * repository. The gauges are off by default, so their test loads them by hand and switches the
 * bars on itself.
 */
#include "playroom/rewards/reward_gauge_bar.h"
#include "playroom/rewards/robot_reward_behavior_service.h"
#include "playroom/scene/testing/play_room_fixture.h"
#include "ui/loading/loading_icon.h"

namespace {

class Counts : public PlayRoomTest {
public:
    template <class Repository> int tapsIn(const QString &id)
    {
        Repository slot;
        await(slot.Fetch(id));
        // -1 tells an absent slot from one with no taps.
        return slot.Find(id) ? slot.Find(id)->contacts.tap.count : -1;
    }
    static void countTap() { robot().Reward->OnTapAnimation(OZLEAnimationMode::Tapped_Animation_HighFive); }
};

TEST_F(Counts, OlderOnesAreMovedOverOnceAndLeavingWaitsForTheUpload)
{
    RobotsPlayLearnRepository old;
    old.Store(Cloud::robotId, std::make_shared<PlayLearnData>(PlayLearnData{{.tap = {7}}}));
    await(old.Push(Cloud::robotId));

    open();
    countTap();
    // The upload is held back to keep the room waiting, with the loading icon up, until release.
    cloud.switches.hold("PUT /playContacts", 1);
    pressBack();
    advance(2, tick);
    pressBack();
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon());
    cloud.switches.release();
    ASSERT_TRUE(runUntilScene("1004_home"));
    // 7 from the old slot and 1 tapped here.
    EXPECT_EQ(tapsIn<RobotsPlayContactsRepository>(Cloud::robotId), 8);
    EXPECT_EQ(Prefs::GetString("OldPlayLearnDataDeletedFlags"), R"({"deletedList":[{"type":1,"id":"mivo-1"}]})");

    cloud.forgetRequests();
    open();
    countTap();
    // 61 seconds pass the interval of 60 once, which gives one upload. Leaving adds none, as
    // nothing has changed since.
    advance(61, 0.25);
    EXPECT_EQ(cloud.requests("PUT /playContacts").size(), 1);
    leave();
    EXPECT_EQ(cloud.requests("PUT /playContacts").size(), 1);
    EXPECT_TRUE(cloud.requests("/playLearn").isEmpty());
    EXPECT_FALSE(Prefs::HasKey("PlayRewardGaugeData"));
}

TEST_F(Counts, AreTheOwnersUntilARobotIsSetUp)
{
    app().setCdid("mivo-2");
    open();
    // A tap before the slot is read would be lost.
    ASSERT_TRUE(waitFor([] { return room().playLearnDataSyncManager->IsAutoSyncEnabled; }));
    countTap();
    leave();
    EXPECT_EQ(tapsIn<UsersPlayContactsRepository>(Cloud::ownerId), 1);
    EXPECT_TRUE(cloud.requests("/digdig").isEmpty());
}

TEST_F(Counts, ThatCouldNotBeReadAreNotOverwritten)
{
    // A 500 is no proof of absence, so no default is stored and syncing never starts.
    cloud.switches.fail("GET /playContacts", 500);
    open();
    countTap();
    leave();
    EXPECT_TRUE(cloud.requests("PUT /playContacts").isEmpty());
}

TEST_F(Counts, WouldFillTheGaugesIfThoseWereOn)
{
    const auto canBeg = [] {
        return !robot().Animation->FilterAvailableAnimations({OZLEAnimationMode::Tapped_Animation_Beg}).isEmpty();
    };
    open();
    robot().Reward->LoadGaugeValue();
    EXPECT_FALSE(world().findByType<RewardGaugeBar>());
    // Activated after the gauges are loaded, because the bar's start looks for its gauge.
    SceneObject::setActive(SceneTree::find(world().root(), "GaugeBars", SceneTree::Inactive::Included), true);
    step();
    for (int taps = 0; taps < 5; ++taps) {
        EXPECT_FALSE(canBeg());
        countTap();
    }
    const auto *bar = world().findByType<RewardGaugeBar>();
    // Half a second of delay and 5 seconds at 0.1 make 0.5. The next 5.5 seconds reach 1, and the
    // bar turns to the second unit, still at 0.
    advance(5.5, 0.1);
    EXPECT_NEAR(*bar->value, 0.5, 0.03);
    advance(5.5, 0.1);
    EXPECT_EQ(*bar->value, 0);
    EXPECT_TRUE(Prefs::GetString("PlayRewardGaugeData")
                    .startsWith(R"({"saveDataList":[{"cdid":"mivo-1","saveData":{"gauges":[)"
                                R"({"gaugeId":10000101,"value":5,"isCompleted":true},{"gaugeId":10000102,"value":0,)"));
    leave();
    open();
    robot().Reward->LoadGaugeValue();
    EXPECT_TRUE(canBeg());
}

TEST_F(Counts, AnEarnedTrickWouldBeSentOnceAndAnnounced)
{
    cloud.load({"contents"});
    open();
    auto &service = *world().findByType<RobotRewardBehaviorService>();
    for (int check = 0; check < 2; ++check) {
        service.CheckToUnlockBehaviors({{"happy-birthday"}});
        // Time for the first send to be recorded, which is what the second check goes by.
        advance(1, tick);
        EXPECT_EQ(cloud.requests("POST /desiredContents").size(), 1);
    }
    service.ShowPopupIfNewBehaviors();
    advance(1, tick);
    EXPECT_TRUE(isOnScreen("Mochi seems to have learned"));
    pressBack();
    advance(1, tick);
    EXPECT_FALSE(isOnScreen("Mochi seems to have learned"));
    EXPECT_EQ(world().sceneName(), "1006_play_common");
}

} // namespace
