/*
 * Checks when a dance is in date, what happens when its package can't be loaded, and how one is
 * drawn by rate. The date table calls a static method and needs no scene. The other tests work on
 * a manager inside a scene, with packages from the test cloud, and script the chance where the
 * draw matters.
 */
#include "engine/support/chance.h"
#include "home/robot/testing/home_robot_fixture.h"
#include "robot3d/motions/motion.h"

namespace {

using Set = TavlinDataList::ANIM_TYPE;

class Dances : public HomeRobotTest {
protected:
    // A manager on an object of its own, with no list and no packages loaded yet.
    TavlinDataManager &newManager() { return *world().add<TavlinDataManager>(world().newObject("Dances")); }
};

} // namespace

TEST(DanceDates, AWindow)
{
    // Both ends belong to the window, as the row with equal start and end shows. The yearly rows
    // with one end missing are shut for different reasons: with only a start, 2020/12/20 moves to
    // 2026/12/20, which is still ahead in May; with only an end, nothing is moved and 2020/12/31
    // is long past.
    const struct {
        bool everyYear;
        QString start, end, now;
        bool isOpen;
    } cases[] = {
        {false, "", "", "2026-05-20T12:00:00", true},
        {false, "2026/05/20 12:00:00", "2026/05/20 12:00:00", "2026-05-20T12:00:00", true},
        {false, "2026/05/20 12:00:01", "", "2026-05-20T12:00:00", false},
        {false, "2020/05/01", "2020/06/01", "2026-05-20T12:00:00", false},
        {true, "2020/12/20", "2020/12/31", "2026-12-25T12:00:00", true},
        {true, "2020/12/20", "2020/12/31", "2027-01-02T12:00:00", false},
        {true, "2020/12/20", "2021/01/10", "2026-12-25T12:00:00", true},
        {true, "2020/12/20", "2021/01/10", "2027-01-02T12:00:00", true},
        {true, "2020/12/20", "2021/01/10", "2027-01-11T12:00:00", false},
        {true, "2020/02/29", "2020/03/02", "2026-03-01T12:00:00", true},
        {true, "2020/12/20", "", "2026-05-20T12:00:00", false},
        {true, "", "2020/12/31", "2026-05-20T12:00:00", false},
        {false, "soon", "", "2026-05-20T12:00:00", false},
    };
    for (const auto &[everyYear, start, end, now, isOpen] : cases) {
        EXPECT_EQ(TavlinDataManager::IsInDate({.tavlinDate = {everyYear, start, end}},
                                              QDateTime::fromString(now, Qt::ISODate)),
                  isOpen)
            << start << " to " << end << " on " << now;
    }
}

TEST_F(Dances, EachSetHasOneWithMusicThatBeginsAndEndsStanding)
{
    const TavlinDataManager &dances = loadDances();
    EXPECT_TRUE(dances.IsLoadedTavlinDataAssetAll());
    for (const Set set : {Set::SEASONALITY, Set::PP_COMMON, Set::PP_SPECIAL}) {
        const auto dance = dances.InstantiateTavlinData(set);
        ASSERT_TRUE(dance && dance->inst);
        // Music and movement have to be equally long, or one would go on without the other.
        EXPECT_NEAR(dance->instAudio.length(), dance->inst->length, 0.01);
        // All pose values near 0 mean standing, so a dance can follow on from standing and lead
        // back to it without a jump.
        for (const double time : {0.0, dance->inst->length}) {
            for (const float value : static_cast<const Motion &>(*dance->inst).poseAt(time).values)
                ASSERT_NEAR(value, 0, 0.01) << dance->name;
        }
    }
    speakJapanese();
    EXPECT_EQ(dances.InstantiateTavlinData(Set::PP_COMMON)->name, "ぴょんぴょんポルカ");
}

TEST_F(Dances, AreDrawnByRateAmongThoseThatAreLoaded)
{
    TavlinDataManager &dances = loadDances();
    const auto drawn = [&](const QList<std::pair<QString, int>> &rates, double chance) {
        // The list is rewritten inside the manager, past its const access. The packages loaded
        // before stay, so "absent" is a dance in the list without a package.
        auto &list = const_cast<TavlinDataList::TavlinData *>(dances.GetTavlinData(Set::PP_COMMON))->tavlinDataBases;
        list.clear();
        for (const auto &[name, rate] : rates)
            list.append({rate, "tavlin/dance_" + name, {}, {"dance_" + name, "", 0, {name, name}}});
        Chance::script({chance});
        return dances.InstantiateTavlinData(Set::PP_COMMON).value_or(TavlinDataInstance()).name;
    };
    EXPECT_EQ(drawn({{"sway", 3}, {"twirl", 1}}, 0.74), "sway");
    EXPECT_EQ(drawn({{"sway", 3}, {"twirl", 1}}, 0.76), "twirl");
    // The rate of "absent" does not count, as it isn't loaded: the sum is 1 and twirl is the only
    // choice.
    EXPECT_EQ(drawn({{"absent", 3}, {"twirl", 1}}, 0), "twirl");
    // The sum is 2 and the chance gives 2. Sway leaves 1, which is not enough to stop, and bounce
    // is then taken for its rate of 0.
    EXPECT_EQ(drawn({{"sway", 1}, {"bounce", 0}, {"twirl", 1}}, 0.9), "bounce");
    EXPECT_EQ(drawn({{"sway", 0}, {"twirl", 0}}, 0.9), "sway");
    EXPECT_EQ(drawn({{"absent", 1}}, 0.5), "");
}

TEST_F(Dances, OneThatCannotBeHadIsLeftOut)
{
    cloud.switches.fail("dance_twirl", 404);
    const TavlinDataManager &dances = loadDances();
    EXPECT_FALSE(dances.IsLoadedTavlinDataAssetAll());
    // Twirl's failure empties the special set alone; the common set can still be drawn from.
    EXPECT_FALSE(dances.InstantiateTavlinData(Set::PP_SPECIAL));
    EXPECT_TRUE(dances.InstantiateTavlinData(Set::PP_COMMON));
}

TEST_F(Dances, TheListIsLoadedOnceAtATimeAndAgainOnTheNextVisit)
{
    TavlinDataManager &dances = newManager();
    const TaskHandle first = tasks().run(dances.LoadMaster());
    // The first load is still waiting for the cloud here, so the next call is turned away. After
    // the first has ended, the same call finds the list and gives true.
    EXPECT_FALSE(await(dances.LoadMaster()));
    ASSERT_TRUE(runUntil([&] { return !first.isRunning(); }));
    EXPECT_TRUE(await(dances.LoadMaster()));

    // A new scene stands for the next visit: its manager begins empty and must be able to get the
    // same packages again.
    loadQml("Item {}");
    EXPECT_TRUE(await(newManager().LoadMaster()));
}
