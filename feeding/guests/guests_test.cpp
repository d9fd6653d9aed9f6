/*
 * Plays meals with invited friends against a simulated cloud and checks the feeding screen, the
 * robots in the scene and what the cloud has recorded. Inviting is split into choosing the friend
 * and giving the food, so a test can also look at the screen between the two. Robots, dish and
 * requests change over time, so the tests wait for a condition, with a limit where the time
 * matters, before they check. Some tests make a cloud request hang or fail to see what the owner
 * is shown then.
 */
#include "feeding/ar/feed_ar_mode.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/robot/ozle_controller_feed.h"
#include "feeding/testing/feeding_fixture.h"
#include "friends/dance/dance_popups.h"

#include <QAccessible>

namespace {

using enum eStringID;
using State = FeedFriendMivo::State;

class Guests : public FeedingTest {
public:
    Guests()
    {
        FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
        // AListenerHearsWhoLikesWhichFood finds this 10 at the start of the tile's description.
        cloud.data("owner/items")[crunchies]["num"].set(10);
    }

    // Read anew at each call, because guests come and go. It is null while there is none, so wait
    // for it before using it.
    static FeedFriendMivo *guest() { return screen().guests->friend3DMivo; }

    // When this returns, the food has been confirmed but the guest may still be missing. Callers
    // wait for the guest or for a state of the dish.
    void invite(const QString &row, const QString &name)
    {
        pick(row, name);
        giveCrunchies();
    }
    // Stops with the friend chosen and no food given. The row serves twice: "SearchRow" opens
    // "FriendMenu/SearchRow" and names the picture "invite_SearchRow".
    void pick(const QString &row, const QString &name)
    {
        choose("FriendButton");
        choose("FriendMenu/" + row);
        look("invite_" + row);
        tapText(name);
        settle();
        tapText("Invite for a meal");
        settle();
    }
    void giveCrunchies()
    {
        choose(QString("Items/") + crunchies);
        tap("ItemUsePopup/YesButton");
    }

    // Projects two points of the robot, 0.12 behind and 0.14 ahead of its origin at a height of
    // 0.15. Both must fall between 0.05 and 0.95 of the picture's width and within its full
    // height, so a robot cut off at the side fails.
    static bool isInPicture(const Component &robot, const Camera3D &camera)
    {
        const Transform3D *body = Transform3D::of(robot.object());
        return std::ranges::all_of(std::array{-0.12f, 0.14f}, [&](float ahead) {
            return QRectF(0.05, 0, 0.9, 1)
                .contains(camera.worldToViewportPoint(body->transformPoint({0, 0.15f, ahead})).toPointF());
        });
    }
};

TEST_F(Guests, AFriendWalksInEatsAlongDancesAndGoesHome)
{
    cloud.switches.robotDelay = 4;
    enter();
    look("friend_button");
    invite("FriendsRow", "Biscuit");
    ASSERT_TRUE(waitFor([] { return guest() && guest()->IsMoved(); }));
    EXPECT_NEAR(guest()->transform()->localPosition().length(), 0.2, 0.03);
    EXPECT_EQ(*guest()->nameTag->text, "Biscuit");
    // The 0 checks the view before it is turned. A swipe of 240 runs from x 80 to x 320, and the
    // four real swipes add up to nothing, so both directions are covered.
    for (const int swipe : {0, 240, 240, -240, -240}) {
        drag({200 - swipe / 2, 200}, {200 + swipe / 2, 200});
        EXPECT_TRUE(isInPicture(*guest(), *screen().guests->default3DCamera)) << swipe;
        EXPECT_TRUE(isInPicture(part<ozleController_feed>(), *screen().guests->default3DCamera)) << swipe;
    }
    ASSERT_TRUE(waitFor([] { return guest()->IsEatingOrDrinkingAnimationPlaying(); }));
    wait(1);
    look("together");

    // Popups that open after the meal would hold up the steps before the dance, so they are
    // declined while waiting.
    const bool hasDanced = waitFor(
        [&] {
            for (auto *popup : SceneTree::all<SimplePopup_Manager>(world().root())) {
                // One that is still moving is left for a later round.
                if (popup->IsOpen() && !popup->IsAnimation())
                    popup->OnClickNoButton();
            }
            return guest()->IsDanceEnd();
        },
        120);
    ASSERT_TRUE(hasDanced);
    look("danced");
    ASSERT_TRUE(answer(QUOR_STR_BTN_FRIEND_DANCE_ACTION, "NoButton"));
    EXPECT_EQ(cloud.robot().data("friends/friend-1/eatCount").integer(), 6);
    // The limit is part of the check: a longer one would also accept a guest that had to be
    // removed.
    EXPECT_TRUE(waitFor([] { return !guest(); }, 8)) << "it gets there before it would be removed";
}

TEST_F(Guests, TheFriendsStayWhenAnotherChoiceOfThemCannotBeRead)
{
    enter();
    choose("FriendButton");
    // With the answer held back, an empty list must not be reported as having no friends.
    cloud.switches.hold("robotFriends", 1);
    tap("FriendMenu/FriendsRow");
    wait(2);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_FRIEND_FRIEND_NONE))) << "nobody knows yet";
    cloud.switches.release();
    settle();
    // The second choice asks for the same data and fails. Once the error is closed, the friends
    // from the first answer must still be listed.
    cloud.switches.fail("robotFriends", 500);
    tap("NearButton");
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    settle();
    EXPECT_TRUE(isOnScreen("Biscuit"));
}

TEST_F(Guests, OneIsNamedWhileTheOwnerChoosesTheFoodAndWaitsWhileHeLooksAtTheCollection)
{
    // This friend is called Biscuit elsewhere, so finding Cookie shows that the name comes from
    // the cloud's data.
    cloud.data("neighbours/friend-1/officialEnglishName/name").set("Cookie");
    enter();
    pick("FriendsRow", "Cookie");
    EXPECT_TRUE(isOnScreen("Eat with Cookie"));
    look("for_a_guest");
    tap("CollectionButton");
    ASSERT_TRUE(runUntilScene("1081_zukan"));
    settle();
    pressBack();
    // Being back on the screen is not enough, as the menu's rows may still be loading.
    ASSERT_TRUE(waitFor([] { return isOnFeedingScreen() && screen().feedMenuController->rows.count() > 0; }));
    settle();
    EXPECT_TRUE(isOnScreen("Eat with Cookie"));
    giveCrunchies();
    EXPECT_TRUE(waitFor([] { return guest(); }));

    // That food has been given, so on a new visit the list must not name the guest any more.
    enter();
    choose("BelongingsButton");
    EXPECT_FALSE(isOnScreen("Eat with Cookie"));
}

TEST_F(Guests, AListenerHearsWhoLikesWhichFood)
{
    // The tastes cover a food that both like, one that just the robot likes and one that just the
    // friend likes. In the expected words the robot's own taste comes before the friend's, which
    // carries the friend's name.
    cloud.robot().data("tastes").set(standin::Object{{crunchies, "Like"}, {riceBall, "Love"}});
    cloud.data("neighbours/friend-1/tastes").set(standin::Object{{crunchies, "Love"}, {biscuit, "Like"}});
    enter();
    pick("FriendsRow", "Biscuit");
    const std::pair<const char *, QString> told[] = {{crunchies, "10\nFavorite food\nBiscuit All-time favorite food"},
                                                     {riceBall, "2\nAll-time favorite food"},
                                                     {biscuit, "3\nBiscuit Favorite food"}};
    for (const auto &[food, words] : told) {
        const QAccessibleInterface *tile = QAccessible::queryAccessibleInterface(item(QString("Items/") + food));
        EXPECT_TRUE(tile->text(QAccessible::Description).contains(words)) << food;
    }
}

TEST_F(Guests, OneThatIsStillLeavingMakesWayForTheNext)
{
    cloud.switches.robotTemper = Temper::Silent;
    enter();
    invite("FriendsRow", "Biscuit");
    ASSERT_TRUE(waitFor([] { return guest() && guest()->IsMoved(); }));
    choose("CancelButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_CANCEL));
    ASSERT_TRUE(waitFor(DishState::VACANT));
    // Disabling the guest keeps it from finishing its way out, so it is still there when the next
    // one is invited.
    guest()->setEnabled(false);
    settle();
    invite("SearchRow", "Kinako");
    ASSERT_TRUE(waitFor(DishState::OCCUPIED));
    wait(0.5);
    // Counts in the whole scene, because guest() shows one robot and would hide a second that was
    // left behind.
    ASSERT_EQ(SceneTree::all<FeedFriendMivo>(world().root()).size(), 1);
    EXPECT_EQ(*guest()->nameTag->text, "Kinako");
}

TEST_F(Guests, OneOfWhomTheShopCouldNotTellAtFirstJoinsTheMealLate)
{
    cloud.robot().data("tableManners").set("neverFinishes");
    enter();
    invite("FriendsRow", "Biscuit");
    ASSERT_TRUE(waitFor(DishState::LICKED));
    // The meal is already going on when the screen is entered again. This failure delays what the
    // screen learns about it, and the guest must still turn up and eat.
    cloud.switches.fail("userItemList itemKind=1", 500, 1);
    enter([] { return screen().IsEnableApplyDishData(); });
    wait(6);
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(waitFor([] { return guest(); }, 10));
    EXPECT_TRUE(waitFor([] { return guest()->IsEatingOrDrinkingAnimationPlaying(); }, 8));
}

TEST_F(Guests, OneFromAfarComesIntoTheCameraViewToo)
{
    cloud.switches.robotTemper = Temper::Silent;
    enter();
    invite("FriendsRow", "Yuzu");
    ASSERT_TRUE(waitFor(DishState::OCCUPIED));
    settle();
    openCameraView();
    EXPECT_EQ(screen().arModeType, FeedState::ARModeType::Simple);
    tapAt({180, 400});
    wait(5);
    look("camera_view");
    EXPECT_TRUE(screen().arMode->foodInSight());
    // In the camera view the guest is looked up beneath the placed food and judged by that view's
    // own camera.
    EXPECT_TRUE(isInPicture(*SceneTree::first<FeedFriendMivo>(screen().arMode->view->placedFood()),
                            *screen().arMode->view->simpleARModeCamera));
    choose("CloseARButton");
    // Closing the view must neither lose the guest nor leave a second one.
    EXPECT_EQ(SceneTree::all<FeedFriendMivo>(world().root()).size(), 1);
}

} // namespace
