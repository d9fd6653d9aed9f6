/*
 * Tests the popups that follow one another when the home screen starts: the friend visit, the
 * friends tutorial, the backup notice and the question before quitting. Tests of the choice of
 * friend load just the two friend popups and use check(), which answers them and returns what was
 * shown as a short text. The others load the whole home screen, because they are about order, the
 * back key or what comes back on a later visit.
 */
#include "friends/service/tutorial_state.h"
#include "friends/visits/friend_check_date.h"
#include "home/testing/home_screen_fixture.h"
#include "server/graphql/friend_records.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/testing/empty_screens.h"

namespace {

class Notices : public HomeScreenTest {
public:
    Notices()
    {
        cloud.load({"friends"});
        emptyScreens(*this, {Screens::Friends});
        signInOwner();
    }

    // Only the popups FriendVisit needs, so check() isn't held up by the other notices of the home
    // screen.
    void loadPopupsAlone()
    {
        loadQml("import Mivo.Friends; import Mivo.Home; import Mivo.Ui;"
                "AppScene { NewFriendPopup { card: popup.card } FriendProfilePopup { id: popup } }");
    }

    // The time is counted back from the test clock, so a smaller daysAgo is a later visit.
    // `hasEaten` decides whether the visit counts at all.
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
    QString check()
    {
        FriendVisit &visits = part<FriendVisit>();
        // Runs the two halves in the order they need, choosing first and then showing.
        const TaskHandle checking = tasks().run([&]() -> Task<> {
            co_await visits.CheckFriendCoroutineForAPI();
            co_await visits.CheckFriendCoroutineForProc();
        });
        QString shown, mark;
        EXPECT_TRUE(runUntil([&] {
            // The condition runs again and again while the popup is open; the mark makes sure Yes
            // is pressed once.
            if (auto &popup = *visits.friendRewardPopupController; popup.IsOpen() && mark.isEmpty()) {
                mark = "!";
                popup.OnClickYesButton();
            }
            // Read and closed only when its animation is over. "Yuzu is new!" is the name, then "
            // is new" from the title, then the mark of the celebration.
            if (auto &card = *visits.card; card.IsOpen() && !card.GetSimplePopup_Manager()->IsAnimation()) {
                shown = card.m_profileContent->words->value("name").toString()
                        + (card.title->contains("new friend") ? " is new" : " came");
                card.OnClick_Cancel();
            }
            return !checking.isRunning();
        }));
        return shown + mark;
    }
};

TEST_F(Notices, OneFriendIsShownAFirstMealBeforeTheLatest)
{
    loadPopupsAlone();
    // In turn: a first meal three days ago beats a visit of yesterday; two new friends past their
    // first meal go by time; a count of 1 without isNew is no first meal, so the latest wins; a
    // friend that didn't eat isn't told.
    const std::pair<Object, QString> cases[] = {
        {{{"friend-1", visit(1, false, 5)}, {"friend-2", visit(3, true, 1)}}, "Yuzu is new!"},
        {{{"friend-1", visit(2, true, 2)}, {"friend-2", visit(1, true, 3)}}, "Yuzu came"},
        {{{"friend-1", visit(1, false, 1)}, {"friend-2", visit(2, true, 2)}}, "Biscuit came"},
        {{{"friend-1", visit(1, true, 0, false)}}, ""},
    };
    for (const auto &[friendships, expected] : cases) {
        // Otherwise the date saved by one case would hide the older visits of the next.
        Prefs::DeleteKey("FriendFeedCheckDate");
        cloud.data("robots/mivo-1/friends").set(friendships);
        EXPECT_EQ(check(), expected);
    }

    cloud.data("robots/mivo-1/friends").set(cases[1].first);
    // The failed check saves no date, so the second still finds the visit. The third finds
    // nothing, because the second saved it.
    cloud.switches.fail("robotFriendProfile", 500, 1);
    EXPECT_EQ(check(), "");
    EXPECT_EQ(check(), "Yuzu came");
    EXPECT_EQ(check(), "") << "a visit is told once";
}

TEST_F(Notices, AFriendThatHasGoneIsPassedOver)
{
    loadPopupsAlone();
    cloud.data("robots/mivo-1/friends").set(Object{{"friend-1", visit(2, false, 5)}, {"friend-2", visit(1, false, 2)}});
    // Removes the friend once its id has been asked for, so that the id is in the list but the
    // profile is missing. The older visit is shown in its place.
    tasks().run([&]() -> Task<> {
        co_await until([&] { return !cloud.requests("robotFrinedUnreadIds").isEmpty(); });
        cloud.data("robots/mivo-1/friends/friend-2").remove();
    });
    EXPECT_EQ(check(), "Biscuit came");
}

TEST_F(Notices, TheCheckDateIsKeptForEachRobotAndSurvivesNonsense)
{
    Prefs::SetString("FriendFeedCheckDate", "{nonsense");
    EXPECT_EQ(LoadCheckFriendDateTime("a").toSecsSinceEpoch(), 0);
    SaveCheckFriendDate("a", "2026-01-01T00:00:00Z");
    SaveCheckFriendDate("b", "2026-02-01T23:59:59Z");
    // Replaces the first entry for "a" and leaves "b" alone. The unreadable time below changes
    // nothing.
    SaveCheckFriendDate("a", "2026-03-01T00:00:00Z");
    EXPECT_FALSE(SaveCheckFriendDate("a", "yesterday"));
    // Each time is stored one second later, so 23:59:59 becomes midnight of the next day.
    EXPECT_EQ(Prefs::GetString("FriendFeedCheckDate"),
              R"({"robots":[{"cdid":"a","time":"2026-03-01T00:00:01Z"},{"cdid":"b","time":"2026-02-02T00:00:00Z"}]})");
}

TEST_F(Notices, AVisitComesLast)
{
    comeHome();
    EXPECT_EQ(popups.value(popups.size() - 1), "FriendProfilePopup");
}

TEST_F(Notices, TheFriendsTutorialHasHomeToItself)
{
    using namespace quor_1072_friend_SM;
    // The tutorial shows the second profile, so the first can be empty.
    TutorialProgress::get().m_tutorialRobotProfileList = {{}, {.name = "Tutor"}};
    // Has to be set before home loads, which takes the phase as it starts.
    SetTutorialPhaseToGlobalParams(TutorialPhase::One);
    load("1004_home");
    advance(1);
    look("new_friend");
    EXPECT_FALSE(BackKeyManager::GetEnable() || part<LoginBonusPopupController>().IsOpen());
    choose("FriendRewardPopup/YesButton");
    advance(1.5);
    look("tutorial_cursor");
    EXPECT_TRUE(isOnScreen("became friends with Tutor."));
    // The cursor covers the rest of the card, so this tap does nothing and the card is still there
    // for the next.
    tap("FriendProfilePopup/NoButton");
    advance(0.5);
    tap("FriendProfilePopup/YesButton");
    EXPECT_TRUE(runUntilScene("1072_friend")) << "only the button under the cursor can be touched";
    // Phase Two is set by the card's button, which shows that it led here and not a plain change
    // of screen.
    EXPECT_EQ(GetAndClearTutorialPhase(), TutorialPhase::Two);
}

TEST_F(Notices, TheBackupNoticeComesAgainWhenTheServerCouldNotNoteIt)
{
    // The notice is only for the US. The first visit shows it but the report fails, the second
    // shows it again and is noted, the third is silent: twice in all.
    Prefs::SetEnum("UserRegion", UserRegion::US);
    cloud.switches.fail("POST /popupHistories", 500, 1);
    for (int visits = 0; visits < 3; ++visits)
        comeHome();
    EXPECT_EQ(popups.count("BackupBioInfoPopup"), 2);
}

TEST_F(Notices, TheBackKeyClosesEachPopupOfTheStart)
{
    Prefs::SetEnum("UserRegion", UserRegion::US);
    // A first meal brings both the celebration and the card, so back has to close each of them.
    cloud.data("robots/mivo-1/friends").set(Object{{"friend-2", visit(3, true, 1)}});
    load("1004_home");
    // The limit keeps the test from hanging if a popup ignores the back key.
    for (int presses = 0; presses < 20 && part<quor_1004_home_SceneManager>().isBusy(); ++presses) {
        advance(1, coarseFrame);
        pressBack();
    }
    EXPECT_FALSE(part<quor_1004_home_SceneManager>().isBusy());
    EXPECT_NE(Prefs::GetString("FriendFeedCheckDate"), "") << "the visit was told";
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
    // Back goes to what is on top: first the menu, then the question, and with the question open
    // it closes that again.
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
