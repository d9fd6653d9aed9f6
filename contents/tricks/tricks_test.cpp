/*
 * Drives the tricks screen through its visible items against a simulated cloud, robot and phone,
 * and checks what is shown and what was requested. A test usually prepares the cloud's data, goes
 * to the screen, taps its way on and then reads the screen or the page. The switches make requests
 * fail, wait or hang and change how the robot behaves; they are limited or cleared before a later
 * step is to succeed. In the text from listed(), a bar is a heading and a dash an empty section.
 */
#include "contents/testing/tricks_fixture.h"
#include "contents/tricks/trick_actions.h"
#include "contents/tricks/trick_editing.h"
#include "core/prefs/player_pref_manager.h"
#include "owner/signin/sign_in.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/navigation/scene_table.h"

namespace {

using enum eStringID;
using TrickPage = quor_1044_content_Infomation;

class Tricks : public TricksTest {
public:
    // Settles after the tap, so that what the answer sets off has run before the test looks.
    void answer(const QString &popup)
    {
        tap(popup + "/YesButton");
        settle();
    }
    void rename(const QString &words)
    {
        // Selects the words already in the field, so that typing replaces them instead of adding
        // to them.
        press(Qt::Key_A, Qt::ControlModifier);
        type(words);
        tap("CompleteButton");
        settle();
    }
    bool isEditing() { return item("EditField")->isVisible(); }
};

TEST_F(Tricks, EachCategoryHasItsTabAndWhatTheRobotKnowsComesFirst)
{
    cloud.robot().data("permissions/peekaboo/install_shared_learned/permit").set(true);
    // Time 1 puts it last among the installed tricks under "all". In the learned tab it stands in
    // the second section although it is installed, because there the sections go by whose trick it
    // is.
    cloud.robot().data("contents/peekaboo").set(Object{{"status", "INSTALLED"}, {"updatedAt", 1}});
    go(Screens::Contents);
    choose("Tricks");
    const std::pair<TrickLists::eBehaviorList, QString> tabs[] = {
        {TrickLists::all,
         "| harbour-dance take-a-bow roll-over kick-the-ball happy-birthday high-five sing-a-song peekaboo "
         "| blossom-dance blow-a-kiss chase-your-tail moon-dance morning-stretch snow-waltz"},
        {TrickLists::basic,
         "| kick-the-ball high-five sing-a-song | blow-a-kiss chase-your-tail moon-dance morning-stretch"},
        {TrickLists::learn, "| roll-over take-a-bow | peekaboo"},
        {TrickLists::limited, "| happy-birthday | snow-waltz"},
        {TrickLists::friend_, "| harbour-dance | blossom-dance"},
    };
    // Reads left to right as heading, first section, heading, second section. The tricks that
    // aren't installed follow their cmids, as from blossom-dance to snow-waltz.
    for (const auto &[tab, expected] : tabs)
        EXPECT_EQ(listed(tab), expected);

    // Takes away all three learned tricks and the only installed dance, so that both kinds of
    // emptiness can be seen.
    for (const char *cmid : {"roll-over", "take-a-bow", "peekaboo", "harbour-dance"})
        cloud.robot().data("contents")[cmid].remove();
    await(screen().ReCreateList());
    // The dance has moved to the second section, behind blossom-dance by its cmid, and the first
    // section says that it is empty.
    EXPECT_EQ(listed(TrickLists::friend_), "| - | blossom-dance harbour-dance");
    // The learned tab loses even its headings, since hasLearntNothing takes the place of the rows.
    EXPECT_EQ(listed(TrickLists::learn), "");
    EXPECT_TRUE(*screen().hasLearntNothing);
}

TEST_F(Tricks, ATabIsWhereItWasWhenTheOwnerComesBackToIt)
{
    // Hides the fixture's tap inside this test: tabs are found by their text here, not by an
    // item's name.
    const auto tap = [this](eStringID tab) {
        tapText(textOf(tab));
        settle();
    };
    go(Screens::Contents);
    choose("Tricks");
    const auto place = [this] { return item("TrickList")->property("contentY").toReal(); };
    for (const int left : {400, 512}) { // In a row, and in the gap between two.
        SCOPED_TRACE(left);
        item("TrickList")->setProperty("contentY", left);
        settle();
        tap(eStringID::QUOR_STR_BTN_ACTION_STANDERD);
        // The other tab must start at its top, which shows that a place belongs to its tab and
        // isn't carried over.
        EXPECT_LE(place(), 0);
        tap(eStringID::QUOR_STR_BTN_ACTION_ALL);
        EXPECT_NEAR(place(), left, 150); // A row's height.
    }
}

TEST_F(Tricks, ABoughtTrickIsListedAtEveryVisit)
{
    cloud.data("premiumContents").set(standin::List());
    cloud.robot().data("contents/moon-dance").set(Object{{"status", "INSTALLED"}, {"updatedAt", 1}});
    // Goes twice, because each visit builds the lists again.
    for (int visit = 0; visit < 2; ++visit) {
        go(Screens::Tricks);
        // The bar after the name is the second heading, so the trick has to close the installed
        // section. Its time of 1 puts it there, behind the other installed ones.
        EXPECT_TRUE(listed(TrickLists::basic).contains("moon-dance |"));
    }
}

TEST_F(Tricks, TheRobotLearnsPerformsAndForgets)
{
    go(Screens::Tricks);
    choose("Limited");
    choose("Snow waltz");
    choose("Teach mivo");
    // Teaching must change the open page itself, without the owner leaving it.
    EXPECT_EQ(*page().offer, TrickPage::ForgetOrTry);
    choose("Try trick");
    EXPECT_TRUE(isOnScreen("You asked mivo for this trick."));
    // The attribute is JSON sent as a string, so even its spaces count in this comparison.
    EXPECT_EQ(cloud.requests("POST /message").last().json["attr"],
              R"({"appId": "snow-waltz","behaviorId": "snow-waltz"})");

    // Two things are open now, the question and the page, and the back key may close only the
    // upper one.
    choose("Make mivo forget");
    back();
    EXPECT_EQ(openTrick(), "Snow waltz") << "the key closed only the question";
    choose("Make mivo forget");
    answer("ForgetPopup");
    EXPECT_EQ(openTrick(), "");
    // Once forgotten, the trick is listed again with those that aren't installed, and its page is
    // closed.
    EXPECT_EQ(listed(TrickLists::limited), "| happy-birthday | snow-waltz");
    back();
    EXPECT_EQ(world().sceneName(), "1022_hontai_contents");
}

TEST_F(Tricks, AnInstallThatFailsSaysWhyAndLeavesThePageForAnotherTry)
{
    const auto withError = [this](const char *code) {
        // Returns a function instead of setting the code at once, so that each mishap happens only
        // when its turn comes.
        return [=, this] { cloud.robot().data("installError").set(code); };
    };
    // Pairs each mishap with the message it must lead to. A silent robot and the code ending in
    // 0001 share one message, while the code ending in 0005 has its own.
    const std::pair<std::function<void()>, eStringID> cases[] = {
        {[&] { cloud.switches.fail("POST /desiredContents", 500); }, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {[&] { cloud.switches.robotTemper = Temper::Silent; }, QUOR_STR_ERR_ACT_DETAIL_INSTALL},
        {withError("CON-001-0001"), QUOR_STR_ERR_ACT_DETAIL_INSTALL},
        {withError("CON-001-0005"), QUOR_STR_ERR_ACT_SHARE_INSTALL_LIMIT},
    };
    go(Screens::Tricks);
    open("blow-a-kiss");
    for (const auto &[mishap, told] : cases) {
        mishap();
        choose("Teach mivo");
        EXPECT_TRUE(isTold(told));
        // The page must still offer the same trick, since the next case teaches it from here.
        EXPECT_TRUE(openTrick() == "Blow a kiss" && *page().offer == TrickPage::Teach);
        cloud.switches.clear();
    }
    // Kept out of the table, because this code opens the guidance to a system update instead of
    // telling an error.
    withError("CON-001-0004")();
    choose("Teach mivo");
    EXPECT_TRUE(GuidanceSystemUpdateManager::Instance().IsOpen());
    back();
    EXPECT_EQ(openTrick(), "Blow a kiss");
}

TEST_F(Tricks, ATrickThatStaysOnTheRobotIsNotForgotten)
{
    go(Screens::Tricks);
    open("roll-over");
    // Set only after the page is open, so that it touches nothing but the forgetting.
    cloud.switches.robotTemper = Temper::Stubborn;
    choose("Make mivo forget");
    const double began = clock.now();
    answer("ForgetPopup");
    // The robot keeps the trick, so the wait runs to its end, between 59 and 63 seconds on the
    // test's clock.
    EXPECT_NEAR(clock.now() - began, 61, 2);
    EXPECT_TRUE(isTold(QUOR_STR_ERR_ACT_DETAIL_UPDATE_TIMELAG));
    // The page closes here although the trick is still on the robot.
    EXPECT_EQ(openTrick(), "");
}

TEST_F(Tricks, AnUnansweredWishForATrickIsNotSentTwice)
{
    go(Screens::Tricks);
    open("roll-over");
    // Only the first message is held up, so a second one would go through at once and show in the
    // count below.
    cloud.switches.delay("POST /message", 100, 1);
    choose("Try trick");
    EXPECT_TRUE(isTold(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(cloud.requests("POST /message").size(), 1) << "The robot would do it again";
}

TEST_F(Tricks, ANewNameIsWrittenOnceAndCountsOnlyWhenTheRobotHasTakenIt)
{
    cloud.robot().data("setting/general/cognitiveLanguage").set("ja-JP");
    go(Screens::Tricks);
    open("roll-over");
    choose("Edit");
    const auto editName = [&] {
        tap("EditName");
        settle();
    };
    editName();
    // Leaving with the back key drops the changed words, so nothing may be sent.
    world().findByType<TrickWordsEditor>()->inputField->setText("やめた");
    back();
    EXPECT_TRUE(!isEditing() && cloud.requests("PUT /extension/desired").isEmpty());

    editName();
    rename("コ");
    // One character is refused by keeping the editor open, without a request.
    EXPECT_TRUE(isEditing()) << "too short, and nothing would say so";
    // This name is long enough and is sent, but the robot doesn't take it. The editor stays open
    // and the page keeps the old name.
    cloud.switches.robotTemper = Temper::Stubborn;
    rename("コロコロ");
    EXPECT_TRUE(isTold(QUOR_STR_ERR_ACT_DETAIL_EDIT) && isEditing());
    EXPECT_EQ(openTrick(), "ごろん");

    cloud.switches.clear();
    rename(" コロ2コロ ");
    // The dropped name and the short one sent nothing, so the two are the name that the robot
    // didn't take and this one. The blanks and the digit are gone from it, and the katakana has
    // become hiragana.
    EXPECT_EQ(cloud.requests("PUT /extension/desired").size(), 2);
    EXPECT_TRUE(!isEditing() && openTrick() == "ころころ");
    back();
    back();
    // The first key closes the editing menu and the second the page, after which the list has to
    // show the new name as well.
    EXPECT_TRUE(openTrick().isEmpty() && isOnScreen("ころころ"));
}

TEST_F(Tricks, ATrickWithoutAJapaneseNameShowsItsEnglishOneUntilItGetsOne)
{
    cloud.robot().data("setting/general/cognitiveLanguage").set("ja-JP");
    // The content and its behaviour get only an English entry, so nothing Japanese is there to be
    // shown.
    const standin::List english{Object{{"language", "en-US"}, {"title", "Roll over"}, {"description", "At home"}}};
    const Object behavior{{"id", "roll-over"}, {"behavior_names", english}};
    cloud.robot()
        .data("extensions/roll-over")
        .set(Object{{"updatedAt", 1},
                    {"extension", Object{{"content_names", english}, {"behaviors", standin::List{behavior}}}}});
    go(Screens::Tricks);
    open("roll-over");
    EXPECT_EQ(openTrick(), "Roll over");
    choose("Edit");
    tap("EditName");
    settle();
    // The field holds the Japanese name, which doesn't exist yet, and not the English one that the
    // page falls back to.
    EXPECT_EQ(world().findByType<TrickWordsEditor>()->inputField->text(), "");
    rename("ごろん");
    EXPECT_TRUE(!isEditing() && openTrick() == "ごろん");
}

TEST_F(Tricks, AnUntouchedNameIsNoChange)
{
    cloud.data("contents/roll-over/title/ja").set("ごろん号");
    cloud.robot().data("setting/general/cognitiveLanguage").set("ja-JP");
    go(Screens::Tricks);
    open("roll-over");
    choose("Edit");
    tap("EditName");
    settle();
    // Leaves the field by a tap elsewhere, with the words just as they were filled in. The editor
    // has to close without a request.
    tapAt({200, 650});
    settle();
    EXPECT_TRUE(!isEditing() && cloud.requests("PUT /extension/desired").isEmpty());
}

TEST_F(Tricks, ANewDescriptionKeepsTheNameThatAnotherPhoneHasGiven)
{
    go(Screens::Tricks);
    open("roll-over");
    choose("Edit");
    // Changed after the page was opened, so the app still shows the old name when the description
    // is edited.
    cloud.data("contents/roll-over/title/en").set("Tumble");
    tap("EditDescription");
    settle();
    rename("Twice on Sundays");
    const auto sent = cloud.requests("PUT /extension/desired").value(0).json["extension"]["content_names"][0];
    // The request carries the name along with the description. Had it been taken from the open
    // page, it would undo the change made elsewhere.
    EXPECT_EQ(sent["title"].toString(), "Tumble");
    EXPECT_EQ(openTrick(), "Tumble");
}

TEST_F(Tricks, ADescriptionIsWrittenAndTheAuthorIsNot)
{
    go(Screens::Tricks);
    open("roll-over");
    choose("Edit");
    tap("EditDescription");
    settle();
    rename("Twice on Sundays");
    EXPECT_TRUE(!isEditing() && *page().description == "Twice on Sundays" && openTrick() == "Roll over");

    // Called directly, as no button leads there.
    world().findByType<TrickEditing>()->onClick_OpenInputAuthorMenu();
    settle();
    rename("Somebody else");
    EXPECT_FALSE(isEditing());
    // The one request is that of the description; the author's words close the editor and send
    // nothing.
    EXPECT_EQ(cloud.requests("PUT /extension/desired").size(), 1);
    back();
    back();
    EXPECT_EQ(openTrick(), "");
    open("roll-over");
    // Reopened from the list, the page must show the new description too, not only the page on
    // which it was written.
    EXPECT_EQ(*page().description, "Twice on Sundays");
}

TEST_F(Tricks, AnOldFirmwareLeadsToTheUpdateOrBackToTheMenu)
{
    cloud.robot().data("status/firmwareVersion").set("3.40");
    // Reads the robot's data again, so that the app knows of the version set above.
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    go(Screens::Contents);
    choose("Tricks");
    // Coming from the menu, the owner stays there with the guidance on top.
    EXPECT_TRUE(GuidanceSystemUpdateManager::Instance().IsOpen() && world().sceneName() == "1022_hontai_contents");
    // The guidance has two ways out, the back key to the menu and the button to the update, and
    // each gets its own visit.
    for (const int destination : {Screens::Contents, Screens::SystemUpdate}) {
        go(Screens::Tricks);
        destination == Screens::Contents ? back() : choose(textOf(QUOR_STR_BTN_GENERAL_DO_UPDATE));
        EXPECT_EQ(world().sceneName(), SceneRoute::of(destination)->scene);
    }
}

TEST_F(Tricks, ATrickThatWasLearntMeanwhileIsNotOfferedAgain)
{
    go(Screens::Tricks);
    cloud.robot().data("contents/blow-a-kiss").set(Object{{"status", "INSTALLED"}, {"updatedAt", 1}});
    // Brings only the cache up to date. The screen's record still says not installed, and it is
    // this difference that onClick_Behavior looks for.
    await(contentCache().RequestContentListCoroutine(app().cdid()));
    open("blow-a-kiss");
    look("trick_twice");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_ACTION_TWICE)));
    choose("OK");
    // After the answer no page may be open.
    EXPECT_EQ(openTrick(), "");
}

TEST_F(Tricks, TheQuestionBeforeTeachingRemembersItsTick)
{
    go(Screens::Tricks);
    open("blow-a-kiss");
    // Opens the question directly, so that the test doesn't depend on when the app asks it.
    world().findByType<TrickActions>()->OpenPopup();
    settle();
    choose(textOf(QUOR_STR_GUD_ACT_GET_HIDE_MSG));
    look("trick_question");
    // The one answer has to do both: teach the trick and keep the tick.
    choose("OK");
    EXPECT_EQ(*page().offer, TrickPage::ForgetOrTry);
    EXPECT_TRUE(PlayerPref_Manager::GetBool("BehaviorInstallCheckPopup"));
}

TEST_F(Tricks, ALearnedTrickGoesPublicIsPostedLikedAndMadePrivateAgain)
{
    cloud.robot().data("setting/general/cognitiveLanguage").set("en-US");
    go(Screens::Tricks);
    open("roll-over");
    choose("Make public");
    // Fails once only, so the second answer to the same question succeeds.
    cloud.switches.fail("POST /publicShare", 500, 1);
    answer("ShareConfirmPopup");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
    // Closes the error and leaves the confirmation beneath it, ready to be answered again.
    back();
    answer("ShareConfirmPopup");
    // The popup with the link comes only after the message about sharing has gone, so time has to
    // pass first.
    advance(4, coarseFrame);
    look("trick_post");
    choose("Copy the text");
    // Expects four lines: the name, a link with the cmid in it, the description and the tag.
    EXPECT_TRUE(
        phone().clipboardText().contains(QRegularExpression("^Roll over\n.*/roll-over/.*\n.*home.\n#mivotricks$")));
    advance(4, coarseFrame);
    answer("SharePostPopup");
    EXPECT_TRUE(isOnScreen("copied to the clipboard")) << "where the phone has nothing else to share with";
    advance(4, coarseFrame);
    back();
    EXPECT_EQ(openTrick(), "");

    // Sharing reopened the page without asking for its likes, so it is opened afresh to get the
    // count of 12.
    open("roll-over");
    choose("Like: 12");
    EXPECT_TRUE(isOnScreen("Like: 13"));
    // Scrolls the page before the button that makes the trick private is chosen.
    item("ui_1047/PageBody")->setProperty("contentY", 300);
    choose("Make private");
    answer("ShareStopConfirmPopup");
    // Read from the page that is still open, so it must have been reopened under its new category.
    EXPECT_EQ(*page().ownership, TrickPage::PrivateOwned);
}

TEST_F(Tricks, AFailureOnTheWayInIsToldOnce)
{
    // Meets the dances' news, while the tricks themselves can still be read.
    cloud.switches.fail("AbilityContent", 500);
    go(Screens::Tricks);
    EXPECT_TRUE(isTold(QUOR_STR_BTN_GENERAL_OK));
    // Once the message is told, no second one may be waiting with its own button.
    EXPECT_FALSE(isOnScreen("OK"));
    EXPECT_NE(listed(TrickLists::all), "") << "only the dances' news is missing";

    // Without a network nothing can be fetched, and still a single message has to do.
    fakePhone.state.network = Phone::Network::None;
    go(Screens::Tricks);
    EXPECT_TRUE(isTold(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    EXPECT_FALSE(isOnScreen("OK"));
    cloud.switches.clear();
    fakePhone.state.network = Phone::Network::Wifi;
    // hasFailed offers another load, which must now fill the list in the same visit.
    choose("Try again");
    EXPECT_NE(listed(TrickLists::all), "");
}

TEST_F(Tricks, AFirstVisitWhoseDetailsCantBeReadDoesntSayThatThereAreNoTricks)
{
    cloud.switches.fail("/contents/search", 500);
    go(Screens::Tricks);
    // An empty list after a failure isn't a true one, so the text that there are no tricks would
    // mislead.
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_BTN_ACTION_NO_CONTENT)));
    cloud.switches.clear();
    // Breaks a single detail. With other tricks listed the refresh still counts as come, so the
    // learned tab may say that its second section is empty.
    cloud.switches.fail("/contents/search high-five", 500);
    choose("Try again");
    EXPECT_EQ(listed(TrickLists::learn), "| roll-over take-a-bow | -") << "only another tab's trick is missing";
}

TEST_F(Tricks, NoTabSaysThatItIsEmptyWhileItsTricksAreStillComing)
{
    // Holds back both of the robot's own tricks, which leaves the learned tab with nothing to show
    // while other tabs fill.
    cloud.switches.hold("/contents/search roll-over");
    cloud.switches.hold("/contents/search take-a-bow");
    Util::Utility::GoToScene(Screens::Tricks);
    // Two headings and at least three tricks make more than four rows, so some details have come
    // while the two are held.
    ASSERT_TRUE(runUntil([] { return world().findByType<Screen>() && screen().rows.count() > 4; }));
    // Two headings without a dash: nothing is listed yet, but the tab doesn't claim to be empty.
    EXPECT_EQ(listed(TrickLists::learn), "| |");
    EXPECT_FALSE(*screen().hasLearntNothing);
    cloud.switches.release();
    settle();
    EXPECT_EQ(listed(TrickLists::learn), "| roll-over take-a-bow | -");
}

TEST_F(Tricks, ATargetOpensItsPageOrSaysThatItWasForgotten)
{
    Screen::goToTrick("kick-the-ball", {}, TrickLists::basic);
    settle();
    EXPECT_EQ(openTrick(), "Kick the ball");
    back();
    // The tab handed over with the target is the one the owner finds behind the page.
    EXPECT_EQ(*screen().behaviorList, TrickLists::basic);

    // No content has this cmid, so the page can't open and the message has to take its place.
    Screen::goToTrick("gone", {}, TrickLists::learn);
    settle();
    EXPECT_TRUE(isTold(QUOR_STR_ERR_ACT_DETAIL_NO_CONTENT));
    // The list was hidden to make way for the page and has to come back when there is none.
    EXPECT_FALSE(*screen().isCovered);
}

TEST_F(Tricks, AWholeDanceIsAnnouncedOnceAndLeadsToItsPage)
{
    // The count equals the maximum, 3 of 3, which makes the dance whole.
    const Object dance{{"cmid", "harbour-dance"},
                       {"count", 3},
                       {"max", 3},
                       {"updatedAt", "2026-05-21T03:00:00Z"},
                       {"contentNames", standin::List{Object{{"language", "en-US"}, {"title", "Harbor dance"}}}}};
    cloud.robot()
        .data("danceProgress")
        .set(standin::List{
            Object{{"eventName", Object{{"en", "Harbor"}, {"ja", "みなと"}}}, {"progress", standin::List{dance}}}});
    go(Screens::Tricks);
    choose("Go to Tricks");
    EXPECT_EQ(openTrick(), "Harbor dance");
    // The same data again must not bring the announcement back.
    go(Screens::Tricks);
    EXPECT_FALSE(isOnScreen("Go to Tricks"));
}

TEST_F(Tricks, TheFirstVisitTellsOfTheLocalDanceWhichIsAmongTheTricks)
{
    // Sets the tutorial flag back, so that this counts as the first visit.
    FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, false);
    // Without any progress the announcement can only come from the tutorial, not from a whole
    // dance.
    cloud.robot().data("danceProgress").remove();
    cloud.robot().data("danceSteps/dance-JP-E-step").set(Object{{"count", 2}, {"at", 1000}});
    go(Screens::Tricks);
    choose("Go to Tricks");
    EXPECT_EQ(openTrick(), "Paw Step (Kanto)");
    go(Screens::Tricks);
    EXPECT_FALSE(isOnScreen("Go to Tricks"));
}

TEST_F(Tricks, LookRightInBothLanguages)
{
    using enum quor00_TextManager::eLanguage;
    // Lets the robot share this trick, so that the pictures include a page with that permission.
    cloud.robot().data("permissions/roll-over/public_share/permit").set(true);
    for (const auto language : {English, Japanese}) {
        quor00_TextManager::setSystemLanguage(language);
        go(Screens::Tricks);
        look("tricks");
        for (const QString cmid : {"snow-waltz", "roll-over", "take-a-bow"}) {
            open(cmid);
            look("trick_" + cmid);
            // The last page stays open, because forgetting and editing below start from it.
            if (cmid != "take-a-bow")
                back();
        }
        choose(textOf(QUOR_STR_BTN_ACT_DETAIL_FORGOT));
        look("trick_forget");
        // Closes the question, or the edit button beneath it couldn't be chosen.
        back();
        choose(textOf(QUOR_STR_BTN_ACT_DETAIL_EDIT));
        look("trick_edit");
        tap("EditName");
        settle();
        look("trick_name");
    }
}

} // namespace
