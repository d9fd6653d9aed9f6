/*
 * Plays shakes and tilts of the phone to the box through scripted sensor readings and checks when
 * it opens, pours and stays shut. The fixture lays the phone upright and enters the feeding
 * screen. From there a test turns the phone with hold() and shakes it with swing(), or drops the
 * script and uses the desktop's keys. The outcome is read from the box, the dish, the cloud's
 * stock and the music volume.
 */
#include "feeding/shake/shake_box.h"

#include "engine/phone/motion_sensors.h"
#include "feeding/testing/feeding_fixture.h"
#include "friends/dance/dance_popups.h"
#include "ui/sound/sound_manager.h"

#include <QTest>

using enum eStringID;

namespace {

class Shaking : public FeedingTest {
public:
    Shaking()
    {
        Prefs::SetBool(FeedFurufuruPopupController::settingKey, true);
        cloud.robot().data("tableManners").set("findsNothing");
        hold({0, -1, 0});
        enter();
    }

    static FeedFurufuruPopupController &box() { return *screen().feedFurufuruPopupController; }
    // The pellets are the children of karikariParent, so the count falls as they leave the box.
    static qsizetype pellets() { return SceneTree::children(box().karikariParent).size(); }
    // The same vector fills both readings. swing() later flips only the acceleration, so the other
    // one still tells how the phone is held.
    static void hold(QVector3D down) { MotionSensors::Instance().scripted = MotionSensors::Readings{true, down, down}; }
    // Needs scripted readings, as the pointer is followed unchecked: call it after hold(), not
    // after a reset(). An even number of swings leaves the acceleration as it was.
    void swing(int times, double pause = 0.1)
    {
        for (int turn = 0; turn < times; ++turn) {
            MotionSensors::Instance().scripted->acceleration *= -1;
            wait(pause);
        }
    }
};

TEST_F(Shaking, FourQuickSwingsOpenTheBoxAndTwoSecondsUpsideDownPourIt)
{
    // Six swings 0.6 s apart are too slow to add up, and the two quick ones after them are too
    // few.
    swing(6, 0.6);
    swing(2);
    wait(0.6);
    EXPECT_FALSE(box().isOpen);
    swing(4);
    ASSERT_TRUE(box().isOpen);
    EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), 0);
    wait(1);
    look("shake");
    EXPECT_EQ(pellets(), 80) << "The lid holds them";
    swing(4);
    wait(0.6);
    // Shaking the open box again has sent one message, however many swings there were.
    EXPECT_EQ(cloud.requests("POST /message").size(), 1);

    // Upside down with a lean of about 17 degrees, which still has to count as pouring.
    hold({0.3f, 0.95f, 0});
    wait(1.8);
    EXPECT_LT(pellets(), 40);
    // Turning the phone must not tip the space in which the dish stands.
    EXPECT_EQ(PhysicsSpace::around(object("Dish"))->gravity, QVector3D(0, -9.81f, 0));
    // The food is still all there while it pours: 8 before the dish fills and 7 after.
    EXPECT_EQ(owned(crunchies), 8);
    cloud.broker().stop(); // The dish follows at once all the same.
    ASSERT_TRUE(waitFor(DishState::OCCUPIED, 1.5));
    settle();
    EXPECT_EQ(owned(crunchies), 7);
    EXPECT_FALSE(box().isOpen);
    EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), soundManager::GetBgmVolume());
    hold({0, -1, 0});
    // Twice the swings that opened the box before.
    swing(8);
    EXPECT_FALSE(box().isOpen) << "The dish is full";
}

TEST_F(Shaking, DoesNothingWhileAFriendIsBeingChosen)
{
    FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
    // The second control lies in the menu that the first one opens, so the menu stays open between
    // the rounds and one press of Back is enough afterwards.
    for (const char *control : {"FriendButton", "FriendMenu/SearchRow"}) {
        choose(control);
        swing(6);
        ASSERT_FALSE(box().isOpen) << control;
    }
    pressBack();
    settle();
    swing(6);
    EXPECT_TRUE(box().isOpen);
}

TEST_F(Shaking, OpensNoBoxUnderAnotherPage)
{
    for (const char *control : {"HelpButton", "CoinButton", "ShopButton", "HistoryButton", "SettingsButton"}) {
        choose(control);
        swing(6);
        EXPECT_FALSE(box().isOpen) << control;
        pressBack();
        settle();
    }
    // Shows that the same six swings do open the box here, so the refusals above came from the
    // pages.
    swing(6);
    EXPECT_TRUE(box().isOpen);
}

TEST_F(Shaking, TheDesktopsPhoneIsUpsideDownOnlyWhileAnArrowKeyIsHeld)
{
    MotionSensors::Instance().scripted.reset();
    // The second meal shows that nothing left from the first pour keeps the box from working
    // again.
    for (const int meal : {1, 2}) {
        QTest::keyPress(&window, Qt::Key_S);
        ASSERT_TRUE(waitFor([] { return *box().isOpen; }, 2));
        QTest::keyRelease(&window, Qt::Key_S);
        // Far longer than a pour takes. The text after the check is what a failure prints.
        wait(5);
        EXPECT_TRUE(box().isOpen) << "It pours by itself";
        QTest::keyPress(&window, Qt::Key_Right);
        ASSERT_TRUE(waitFor(DishState::OCCUPIED, 5)) << meal;
        QTest::keyRelease(&window, Qt::Key_Right);
        settle();
        // Takes the meal back, since the box opens only over an empty dish.
        tap("CancelButton");
        ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_CANCEL));
        ASSERT_TRUE(waitFor(DishState::VACANT));
        settle();
    }
}

TEST_F(Shaking, SaysWhyTheBoxStaysShutAndGivesTheMusicBackWithTheScreen)
{
    MotionSensors::Instance().scripted->hasGyroscope = false;
    swing(8);
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_FUN_CONF_FOOD_DEVICE_SHAKE));
    // Replaces the whole set of readings, which also brings the gyroscope back.
    hold({0, -1, 0});
    await(screen().belongings->UpdateUserItemCoroutine({}));
    // Empties only the screen's own copy of the list, while the cloud still has the food.
    screen().belongings->UserItemListResponse->itemList->first().num = 0;
    swing(4);
    wait(0.4);
    EXPECT_TRUE(isOnScreen("You do not have enough mivocrisp"));
    ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));

    // The desktop's key shakes it too.
    screen().belongings->ClearUserItemListResponse();
    MotionSensors::Instance().scripted.reset();
    QTest::keyPress(&window, Qt::Key_S);
    ASSERT_TRUE(runUntil([] { return *box().isOpen; }, 2));
    // Leaves with the box still open, so the volume has to come back through removed(), which
    // calls Hide().
    load("1004_home");
    EXPECT_EQ(soundManager::GetBgmVolumeTemporary(), soundManager::GetBgmVolume());
}

} // namespace
