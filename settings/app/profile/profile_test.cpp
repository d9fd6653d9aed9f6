/*
 * Plays the profile page against a fake server, from opening and editing to saving, leaving and
 * deleting the account. The helpers open the page, wait until it takes input, and tap with time
 * for a popup to settle. Results are read from three places: the screen, the app's own settings
 * and the requests or data of the server. Switches on the server make single requests fail, wait
 * or answer oddly.
 */
#include "core/files/file_utility.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

using enum eStringID;

namespace {

class Profile : public OwnerTest {
public:
    static constexpr auto scene = "1054_userprofile";

    Profile() { emptyScreens(*this, {Screens::Home}); }

    void open()
    {
        load(scene);
        // The button alone is not enough: while input is still blocked, a tap would be lost.
        ASSERT_TRUE(runUntil([&] { return item("OkButton")->isVisible() && !UIDisabledManager::Enable(); }));
    }
    void choose(const QString &name)
    {
        tap(name);
        advance(0.4);
    }
    void addToName(const QString &letters)
    {
        choose("UserNameRow");
        // Moves the cursor to the end, so letters are added: "Hana" and "ko" make "Hanako".
        press(Qt::Key_End);
        type(letters);
        choose("CompleteButton");
    }
    bool looksChanged() { return !object("OkButton")->property("dimmed").toBool(); }
    // A robot that is set up blocks the deletion, so tests that go through with it call this
    // first.
    void resetRobot() { cloud.robot().data("status/userSetupCompleted").set(false); }
};

TEST_F(Profile, OnlyARealChangeCountsAndASaveKeepsIt)
{
    open();
    shot("profile");
    EXPECT_FALSE(looksChanged());
    choose("LaterSetButton");
    EXPECT_TRUE(looksChanged());
    // The second tap brings the old value back, which must count as no change, although the owner
    // has touched the page.
    choose("LaterSetButton");
    EXPECT_FALSE(looksChanged());

    addToName("ko");
    choose("LaterSetButton");
    choose("OkButton");
    // The date is there but empty, because "later" is chosen: this asks the server to clear it.
    EXPECT_EQ(cloud.requests("PUT /settings").last().body, R"({"name":"Hanako","dateOfBirth":""})");
    EXPECT_EQ(app().userSetting.name, "Hanako");
    EXPECT_FALSE(looksChanged());

    // Opens afresh, so the choice has to come from what was kept and not from the old page.
    open();
    EXPECT_TRUE(object("LaterSetButton")->property("checked").toBool());
    choose("BackButton");
    EXPECT_EQ(world().sceneName(), "1004_home");
}

TEST_F(Profile, AnUnlikelyYearOfBirthBecomes1900)
{
    cloud.data("owner/settings/dateOfBirth").set("1890/05/10");
    // The stored date has to overrule this. If "later" stood, the save would send an empty date
    // instead of 1900/05/10.
    Prefs::SetBool("BirthDayLater", true);
    open();
    EXPECT_TRUE(isOnScreen("1900"));
    // No edit is needed first: the corrected year is itself a change.
    choose("OkButton");
    EXPECT_EQ(cloud.data("owner/settings/dateOfBirth").text(), "1900/05/10");
}

TEST_F(Profile, ADateOfBirthThatTheOwnerNeverGaveIsNotSent)
{
    cloud.data("owner/settings/dateOfBirth").set("");
    open();
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_STU_GENERAL_NOT_SET)));
    addToName("ko");
    choose("OkButton");
    // The body has no dateOfBirth at all, unlike the empty one that "later" sends.
    EXPECT_EQ(cloud.requests("PUT /settings").last().body, R"({"name":"Hanako"})");
    // Confirming the editor without touching it makes its suggestion, 1980/01/01, the owner's own
    // date, which the next save then sends.
    choose("BirthDayRow");
    tapText("OK");
    advance(0.4);
    choose("OkButton");
    EXPECT_EQ(cloud.data("owner/settings/dateOfBirth").text(), "1980/01/01");
}

TEST_F(Profile, AFailedSaveKeepsTheEditsAndClosingAsksAboutThem)
{
    open();
    addToName("ko");
    cloud.switches.fail("PUT /settings", 500);
    choose("OkButton");
    advance(1);
    pressBack();
    advance(1);
    // A failed save must not leave the input blocked.
    EXPECT_FALSE(UIDisabledManager::Enable());
    EXPECT_TRUE(looksChanged() && isOnScreen("Hanako"));
    // The app's own name stays the old one, and so the edit still differs from it.
    EXPECT_EQ(app().userSetting.name, "Hana");

    choose("BackButton");
    EXPECT_EQ(world().sceneName(), scene);
    // No keeps the page and the edit. The back key then has to ask the same question as the button
    // did, and only Yes leaves.
    tap("SimplePopupSquare_Canvas/NoButton");
    advance(1);
    pressBack();
    advance(1);
    EXPECT_EQ(world().sceneName(), scene);
    tap("SimplePopupSquare_Canvas/YesButton");
    EXPECT_TRUE(runUntilScene("1004_home"));
}

TEST_F(Profile, AnOwnerWhoseStartWasInterruptedHereGoesOnFromTheNextOne)
{
    // Both rounds must reach the home screen, so a failing friend service may not hold up a new
    // owner.
    for (const bool hasFriendService : {true, false}) {
        cloud.load({"first_start"});
        // Forgets what the previous round left in memory; otherwise its name would be known at the
        // start.
        app().userSetting = {};
        if (!hasFriendService)
            cloud.switches.fail("/friend", 500);
        load("1001_101_boot_logo");
        ASSERT_TRUE(runUntilScene(scene));
        ASSERT_TRUE(runUntil([&] { return item("OkButton")->isVisible() && !UIDisabledManager::Enable(); }));
        addToName("Ken");
        choose("OkButton");
        EXPECT_TRUE(runUntilScene("1004_home")) << hasFriendService;
    }
}

TEST_F(Profile, OpensWithWhatTheAppKnowsWhenTheServerFails)
{
    // Differs from the server's "Hana", so the text on the screen can only come from the app.
    app().userSetting.name = "Hanako";
    cloud.switches.fail("GET /settings", 500);
    open();
    EXPECT_TRUE(isOnScreen("Hanako"));
}

TEST_F(Profile, ANewOwnerCanOnlyGoOnByGivingAName)
{
    cloud.load({"first_start"});
    app().userSetting = {};
    // The page tells a new owner by the scene before it, which has to be set before the opening.
    transitionManager::OldSceneName() = "1001_103_boot_signin";
    open();
    shot("profile_new");
    EXPECT_FALSE(item("BackButton")->isVisible() || item("DeleteAccountButton")->isVisible());
    // There is no name yet, so this must do nothing. The count of requests at the end proves it.
    choose("OkButton");
    for (const char *editor : {"UserNameRow", "BirthDayRow"}) {
        choose(editor);
        // The first press closes the editor; the second meets the bare page, where a new owner's
        // back key has no effect.
        for (int presses = 0; presses < 2; ++presses) {
            pressBack();
            advance(0.4);
        }
    }
    EXPECT_EQ(world().sceneName(), scene);

    addToName("Ken");
    choose("OkButton");
    EXPECT_TRUE(runUntilScene("1004_home"));
    EXPECT_EQ(cloud.requests("PUT /settings").size(), 1);
}

TEST_F(Profile, TheDeletionNamesWhatStillHoldsTheAccount)
{
    // A case without an answer is stopped by the check of the robots and never reaches the last
    // question. With one, the check passes and the server itself refuses: known kinds pick the
    // text, an unknown one is ignored, and an unreadable refusal or another status gives the
    // general error.
    const auto refusal = [](const QString &summary) { return Response::failure(409, "CONFLICT", summary); };
    const struct {
        bool isSetUp, hasPelk;
        std::optional<Response> answerToDelete;
        eStringID told;
    } cases[] = {
        {true, false, {}, QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_OZLE},
        {true, true, {}, QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_OZLE_PELK},
        {false, true, {}, QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_PELK},
        {false, false, refusal(R"({"category": ["ovtr", "mivo"]})"), QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_OZLE_PELK},
        {false, false, refusal(R"({"category": ["ovtr", "toaster"]})"), QUOR_STR_ERR_ACCOUNT_DEL_UNINIT_PELK},
        {false, false, refusal("no JSON"), QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {false, false, Response::failure(500), QUOR_STR_ERR_GENERAL_CLOUD_ERR},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(&c - cases);
        cloud.robot().data("status/userSetupCompleted").set(c.isSetUp);
        cloud.data("owner/hasOvtr").set(c.hasPelk);
        open();
        choose("DeleteAccountButton");
        ASSERT_TRUE(confirm(c.hasPelk ? QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_JP_PELK
                                      : QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_JP));
        if (c.answerToDelete) {
            cloud.switches.answer("DELETE /relation", *c.answerToDelete, 1);
            ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_V4_6_0));
        }
        ASSERT_TRUE(confirm(c.told));
        advance(0.5);
        // A refused deletion must leave the owner signed in and the page usable for the next case.
        EXPECT_TRUE(GlobalParams::IsSignIn() && !UIDisabledManager::Enable());
    }
    // Four of the seven cases carry an answer; the other three must not have sent a deletion.
    EXPECT_EQ(cloud.requests("DELETE /relation").size(), 4);
}

TEST_F(Profile, AnUnreadableListOfRobotsClearsNoWay)
{
    open();
    // Spoils the mivo list alone, so the first listing succeeds and the second has to stop the
    // deletion.
    cloud.switches.answer("GET /robots deviceCategory=mivo", Response("<html>", "text/html"));
    choose("DeleteAccountButton");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_JP));
    advance(2);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_V4_6_0)));
}

TEST_F(Profile, AfterTheDeletionNobodyIsSignedIn)
{
    resetRobot();
    const QString photo = fakePhone.cacheFolder() + "/photo_thumbnail/a.png";
    // Lies in one of the folders that the deletion clears, so its absence at the end shows that
    // they were emptied.
    ASSERT_TRUE(Util::Utility::SaveFile(photo, "photo"));
    open();
    choose("DeleteAccountButton");
    shot("profile_delete_first");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_JP));
    advance(1);
    shot("profile_delete_last");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_V4_6_0));
    advance(1.5);
    shot("profile_deleted");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_ACCOUNT_DEL_FINISH_DEL)));
    ASSERT_TRUE(runUntilScene("1004_home"));
    EXPECT_FALSE(GlobalParams::IsSignIn() || cloud.data("owner").exists());
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "");
    EXPECT_FALSE(QFile::exists(photo));
}

TEST_F(Profile, AnAccountThatWasDeletedWithoutAnAnswerIsGone)
{
    resetRobot();
    open();
    choose("DeleteAccountButton");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_JP));
    advance(1);
    // Holds the answer back for very long; the finishing message must appear all the same.
    cloud.switches.delay("DELETE /relation", 100, 1);
    ASSERT_TRUE(confirm(QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_V4_6_0));
    EXPECT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_GUD_ACCOUNT_DEL_FINISH_DEL)); }));
}

} // namespace
