#include "friends/visits/friend_check_date.h"
#include "home/scene/home_guests.h"
#include "home/testing/home_screen_fixture.h"
#include "server/graphql/friend_records.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/testing/empty_screens.h"

namespace {

// A card that closes when it is told to, and notes whom it has shown.
class Friends : public Component, public HomeGuest::FriendCard, public HomeGuest::FriendsTutorial {
public:
    QString shown, cursorText;
    bool isOpen = false;
    int phase = Finished;
    std::function<void()> cancel, ok;

    void SetupHomeAreas(const QString &) override {}
    Task<> ShowCoroutine(Profile profile, Mode mode, std::function<void()> onCancel,
                         std::function<void()> onOk) override
    {
        shown = profile.name + (mode == BecomeFriend ? " is new" : " came");
        isOpen = true;
        cancel = onCancel;
        ok = onOk;
        co_return;
    }
    void Hide() override { isOpen = false; }
    bool IsOpen() const override { return isOpen; }

    int GetAndClearTutorialPhase() override { return std::exchange(phase, Finished); }
    void SetTutorialPhaseToGlobalParams(int next) override { phase = next; }
    Profile GetTutorialProfile_Second() const override { return {.name = "Tutor"}; }
    QString GetMivoName(const Profile &profile) const override { return profile.name; }
    void ShowCursor(const Cursor &cursor) override { cursorText = cursor.text; }
};

class Notices : public HomeScreenTest {
public:
    Notices()
    {
        cloud.load({"friends"});
        emptyScreens(*this, {Screens::Friends});
        signInOwner();
    }

    Friends &addFriends() { return *world().add<Friends>(tasks().object()); }

    static Object visit(int daysAgo, bool isNew, int eatCount, bool hasEaten = true)
    {
        const qint64 time = world().clock().utc().addDays(-daysAgo).toSecsSinceEpoch();
        return {{"createdAt", 1},
                {"visitedAt", time},
                {"isNew", isNew},
                {"isNewFeeding", hasEaten},
                {"eatCount", eatCount}};
    }

    // What one check shows, with a "!" for the popup that celebrates a new friend.
    QString check(Friends &friends)
    {
        friends.shown.clear();
        FriendVisit &visits = part<FriendVisit>();
        const TaskHandle checking = tasks().run([&]() -> Task<> {
            co_await visits.CheckFriendCoroutineForAPI();
            co_await visits.CheckFriendCoroutineForProc();
        });
        QString mark;
        EXPECT_TRUE(runUntil([&] {
            if (auto &popup = *visits.friendRewardPopupController; popup.IsOpen() && mark.isEmpty()) {
                mark = "!";
                popup.OnClickYesButton();
            }
            if (friends.isOpen)
                friends.cancel();
            return !checking.isRunning();
        }));
        return friends.shown + mark;
    }
};

TEST_F(Notices, OneFriendIsShownAFirstMealBeforeTheLatest)
{
    loadQml("import Mivo.Home; import Mivo.Ui; AppScene { NewFriendPopup {} }");
    Friends &friends = addFriends();
    const std::pair<Object, QString> cases[] = {
        {{{"friend-1", visit(1, false, 5)}, {"friend-2", visit(3, true, 1)}}, "Yuzu is new!"},
        {{{"friend-1", visit(2, true, 2)}, {"friend-2", visit(1, true, 3)}}, "Yuzu came"},
        {{{"friend-1", visit(1, false, 1)}, {"friend-2", visit(2, true, 2)}}, "Biscuit came"},
        {{{"friend-1", visit(1, true, 0, false)}}, ""},
    };
    for (const auto &[friendships, expected] : cases) {
        Prefs::DeleteKey("FriendFeedCheckDate");
        cloud.data("robots/mivo-1/friends").set(friendships);
        EXPECT_EQ(check(friends), expected);
    }

    cloud.data("robots/mivo-1/friends").set(cases[1].first);
    cloud.switches.fail("robotFriendProfile", 500, 1);
    EXPECT_EQ(check(friends), "");
    EXPECT_EQ(check(friends), "Yuzu came");
    EXPECT_EQ(check(friends), "") << "a visit is told once";
}

TEST_F(Notices, AFriendThatHasGoneIsPassedOver)
{
    loadQml("import Mivo.Home; import Mivo.Ui; AppScene { NewFriendPopup {} }");
    Friends &friends = addFriends();
    cloud.data("robots/mivo-1/friends").set(Object{{"friend-1", visit(2, false, 5)}, {"friend-2", visit(1, false, 2)}});
    tasks().run([&]() -> Task<> {
        co_await until([&] { return !cloud.requests("robotFrinedUnreadIds").isEmpty(); });
        cloud.data("robots/mivo-1/friends/friend-2").remove();
    });
    EXPECT_EQ(check(friends), "Biscuit came");
}

TEST_F(Notices, TheCheckDateIsKeptForEachRobotAndSurvivesNonsense)
{
    Prefs::SetString("FriendFeedCheckDate", "{nonsense");
    EXPECT_EQ(LoadCheckFriendDateTime("a").toSecsSinceEpoch(), 0);
    SaveCheckFriendDate("a", "2026-01-01T00:00:00Z");
    SaveCheckFriendDate("b", "2026-02-01T23:59:59Z");
    SaveCheckFriendDate("a", "2026-03-01T00:00:00Z");
    EXPECT_FALSE(SaveCheckFriendDate("a", "yesterday"));
    EXPECT_EQ(Prefs::GetString("FriendFeedCheckDate"),
              R"({"robots":[{"cdid":"a","time":"2026-03-01T00:00:01Z"},{"cdid":"b","time":"2026-02-02T00:00:00Z"}]})");
}

TEST_F(Notices, AVisitWaitsUntoldUntilThereIsACardAndThenComesLast)
{
    comeHome();
    EXPECT_FALSE(LoadCheckFriendDate());

    Friends &friends = addFriends();
    load("1004_home");
    ASSERT_TRUE(runUntil([&] { return friends.isOpen; }));
    EXPECT_FALSE(robot().IsSetup());
    friends.ok();
    EXPECT_TRUE(runUntilScene("1072_friend"));
}

TEST_F(Notices, TheFriendsTutorialHasHomeToItself)
{
    Friends &friends = addFriends();
    friends.phase = 2;
    load("1004_home");
    advance(1);
    look("new_friend");
    EXPECT_FALSE(BackKeyManager::GetEnable() || part<LoginBonusPopupController>().IsOpen());
    choose("FriendRewardPopup/YesButton");
    EXPECT_EQ(friends.shown, "Tutor is new");
    EXPECT_TRUE(friends.cursorText.contains("became friends with Tutor."));
    friends.ok();
    EXPECT_TRUE(runUntilScene("1072_friend"));
    EXPECT_EQ(friends.phase, Friends::Two);
}

TEST_F(Notices, TheBackupNoticeComesAgainWhenTheServerCouldNotNoteIt)
{
    Prefs::SetEnum("UserRegion", UserRegion::US);
    cloud.switches.fail("POST /popupHistories", 500, 1);
    for (int visits = 0; visits < 3; ++visits)
        comeHome();
    EXPECT_EQ(popups.count("BackupBioInfoPopup"), 2);
}

TEST_F(Notices, TheBackKeyClosesTheBackupNotice)
{
    comeHome();
    Prefs::SetEnum("UserRegion", UserRegion::US);
    load("1004_home");
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(eStringID::QUOR_STR_LBL_HOME_ANNOUNCE_03)); }));
    advance(0.4);
    pressBack();
    EXPECT_TRUE(runUntil([] { return !part<quor_1004_home_SceneManager>().isBusy(); }));
    EXPECT_EQ(cloud.requests("POST /popupHistories").size(), 1);
}

TEST_F(Notices, TheBackKeyAsksBeforeItQuits)
{
    comeHome();
    const auto backOpensIt = [&] {
        pressBack();
        advance(0.4);
        return item("ApplicationQuitCheck_popup_Canvas")->isVisible();
    };
    choose("MenuButton");
    EXPECT_FALSE(backOpensIt()) << "it closes the menu";
    EXPECT_TRUE(backOpensIt());
    look("quit");
    EXPECT_FALSE(backOpensIt());
    EXPECT_TRUE(backOpensIt());
    choose("ApplicationQuitCheck_popup_Canvas/NoButton");
    EXPECT_TRUE(backOpensIt());
    EXPECT_FALSE(fakePhone.asked.quit);
    choose("ApplicationQuitCheck_popup_Canvas/YesButton");
    EXPECT_TRUE(fakePhone.asked.quit);
}

} // namespace
