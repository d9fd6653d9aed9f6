/*
 * Walks through the friends tutorial as an owner would, by its words, buttons and cursor, against
 * the fixture's cloud. read() handles the popups and follow() the steps where the cursor points at
 * a control; both wait for their words first, so the order of the calls is the order of the
 * tutorial. The long walk is shared by the first run and the run from the help, which differ in
 * how they start and end. A further test calls registerTutorialFriend() directly.
 */
#include "friends/cursor/tutorial_cursor.h"
#include "friends/service/tutorial_state.h"
#include "friends/testing/friends_fixture.h"
#include "friends/tutorial/tutorial_robots.h"

#include <QAccessible>
#include <QTest>

namespace {

using namespace quor_1072_friend_SM;

class Tutorial : public FriendsTest {
public:
    // Gives up after 900 steps of 0.1. The words are looked for once more after the last step, so
    // words that come with it still count.
    [[nodiscard]] bool waitFor(const QString &words)
    {
        for (int frame = 0; frame < 900 && !isOnScreen(words); ++frame)
            step(1, 0.1);
        return isOnScreen(words);
    }

    void read(const QString &words, const QString &button = "OK")
    {
        // A failed ASSERT_TRUE leaves only this function. The walk goes on with its next line, so
        // the first failure reported is the one to look at.
        ASSERT_TRUE(waitFor(words)) << words;
        advance(0.6, 0.1);
        look(QString("tutorial_%1").arg(++m_steps, 2, 10, QChar('0')));
        tapText(button);
    }

    // Taps into the cursor's hole, wherever that is.
    void follow(const QString &words)
    {
        ASSERT_TRUE(waitFor(words)) << words;
        advance(0.4, 0.1);
        look(QString("tutorial_%1").arg(++m_steps, 2, 10, QChar('0')));
        const auto &cursor = quor_1072_tutorial_cursor::Instance();
        // The keyboard is tried before the tap, because the tap moves the tutorial on. One Tab
        // must put the focus on a button whose centre lies in the hole; the centre is mapped to
        // the cursor's item, as the hole is given in its coordinates.
        press(Qt::Key_Tab);
        const QQuickItem *control = window.activeFocusItem();
        const QPointF centre = control->mapToItem(cursor.item(), control->boundingRect().center());
        EXPECT_TRUE(control->inherits("QQuickAbstractButton") && cursor.hole->contains(centre))
            << "Not by keys: " << words;
        // A screen reader has to get the same words from the focused control's description as the
        // screen shows.
        const QString told =
            QAccessible::queryAccessibleInterface(window.activeFocusItem())->text(QAccessible::Description);
        EXPECT_TRUE(told.contains(words)) << "Not by ear: " << words << told;
        tapAt(cursor.item()->mapToScene(cursor.hole->center()).toPoint());
    }

    void walkUntilTheSecondFriendIsListed()
    {
        read("Welcome to Friends!", "Next");
        read("first friend!", "Let's go");
        follow("Try to find a friend.");
        follow("Why not have a meal");
        follow("Let's invite " + GetMivoName(GetTutorialProfile_First(), true));
        follow("Let's invite it for a meal.");

        read("You have decided who to invite");
        // Starts the count anew, so that the check after the meal covers only the requests from
        // here on.
        cloud.forgetRequests();
        for (int frame = 0; frame < 60; ++frame) { // The page can't be left before the cursor is there.
            QTest::mouseClick(&window, Qt::LeftButton, {}, centreOf(item("Belongings/BackButton")));
            step();
        }
        follow("Tap the food");
        ASSERT_TRUE(waitFor("Happy meal time"));
        advance(0.6, 0.1);
        press(Qt::Key_Tab);
        EXPECT_EQ(window.activeFocusItem()->objectName(), "YesButton");
        follow("Happy meal time");
        ASSERT_TRUE(waitFor("Let's watch them eat."));
        advance(12, 0.1);
        look("tutorial_meal");
        read("finished every bite");
        // The whole meal, from the belongings to the last bite, must have asked the service for
        // neither friends nor items.
        EXPECT_EQ(cloud.requests("graphql").size() + cloud.requests("/items").size(), 0);
        follow("have become friends now");

        read("has been added to the Friends list!");
        read("Friends can see each other's profiles");
        read("invited for another meal", "Go to My mivo Home");
        read("Your mivo has made a new friend!");
        follow("and became friends with");
        read("has been added to the Friends list!");
    }

private:
    // Counted by read() and follow() together, so the names run tutorial_01, tutorial_02 and so on
    // in the order of the walk.
    int m_steps = 0;
};

TEST_F(Tutorial, TheFirstLeadsToTwoFriendsAndTheRobotLink)
{
    // Without these three values the cloud's robot has no tutorial, no friends and no robot link
    // behind it, and the scene opens with the welcome.
    for (const char *memory : {"tutorialStatus", "friends", "isLinkageEnabled"})
        cloud.robot().data(memory).remove();
    load("1072_friend");
    walkUntilTheSecondFriendIsListed();
    read("Your mivo has two friends now!");
    read("Turn on robot link, and", "Turn on robot link");
    follow("Try tapping Settings.");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_STU_GENERAL_OFF)));
    follow("Tap Robot link and turn it on.");
    ASSERT_TRUE(runUntilScene(SceneRoute::of(Screens::RobotLink)->scene));

    // The tutorial has led out of the scene to the robot link; its closing words come when the
    // friends scene is loaded again.
    load("1072_friend");
    ASSERT_TRUE(waitFor("That's the end of the tutorial."));
    EXPECT_TRUE(isOnScreen("Number of friends: 2"));
    read("That's the end of the tutorial.");
    advance(0.5);
    rest();
    EXPECT_FALSE(isTutorial());
    EXPECT_EQ(cloud.robot().data("tutorialStatus").text(), "ALL_FINISHED");
    // Two friends and the line with their number make three entries.
    EXPECT_EQ(shownFriends().size(), 3);
}

TEST_F(Tutorial, AFriendshipThatTheServiceHasMadeAlreadyIsNoFailure)
{
    open();
    std::optional<bool> isRegistered;
    // The mutation is refused both times. With NONE the status query doesn't find STEP1_FINISHED,
    // and the result is false; with STEP1_FINISHED the friendship exists already, and the result
    // is true.
    for (const char *status : {"NONE", "STEP1_FINISHED"}) {
        cloud.robot().data("tutorialStatus").set(status);
        refuse("registRobotFriendByTutorial", "ZRCRG-E0409001");
        tasks().run([&]() -> Task<> { isRegistered = co_await registerTutorialFriend(true); });
        dismiss(QUOR_STR_ERR_ADD_FRIEND_QR_FRIEND_NOW);
        advance(0.5);
        EXPECT_EQ(isRegistered, status == QString("STEP1_FINISHED"));
    }

    // The loop has left true behind, which would satisfy the wait at the end at once.
    isRegistered.reset();
    cloud.robot().data("tutorialStatus").set("NONE");
    cloud.switches.clear();
    ASSERT_TRUE(await(findTutorialRobots()));
    cloud.switches.delay("registRobotFriendByTutorial", 100, 1);
    tasks().run([&]() -> Task<> { isRegistered = co_await registerTutorialFriend(true); });
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    EXPECT_TRUE(runUntil([&] { return isRegistered == true; }));
}

TEST_F(Tutorial, FromTheHelpItChangesNothingAndEndsThere)
{
    open();
    chooseText("Settings");
    choose("HelpRow");
    chooseText("Teach each other dances");
    look("help");
    back();
    tap("TutorialRow");
    ASSERT_TRUE(waitFor("Welcome to Friends!"));
    walkUntilTheSecondFriendIsListed();
    read("That's the end of the tutorial.", "Exit");
    advance(0.5);
    rest();
    EXPECT_TRUE(isOnScreen("See the tutorial again"));
    // The walk showed two new friends, yet the list still has the three from before.
    EXPECT_EQ(shownFriends(), QStringList({"Biscuit", "Pepper", "Yuzu", "Number of friends: 3"}));
    back();
    EXPECT_FALSE(isOnScreen("See the tutorial again"));
}

} // namespace
