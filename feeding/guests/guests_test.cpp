#include "feeding/ar/feed_ar_mode.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/dish_states.h"
#include "feeding/testing/feeding_fixture.h"
#include "friends/dance/dance_popups.h"

namespace {

using enum eStringID;
using State = FeedFriendMivo::State;

class Guests : public FeedingTest {
public:
    Guests()
    {
        FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
        cloud.data("owner/items")[crunchies]["num"].set(10);
    }

    static FeedFriendMivo *guest() { return screen().guests->friend3DMivo; }

    void invite(const QString &row, const QString &name)
    {
        choose("FriendButton");
        choose("FriendMenu/" + row);
        look("invite_" + row);
        tapText(name);
        settle();
        tapText("Invite for a meal");
        settle();
        choose(QString("Items/") + crunchies);
        tap("ItemUsePopup/YesButton");
    }

    void openCameraView()
    {
        choose("ARButton");
        ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_ARMODE));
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
    ASSERT_TRUE(waitFor([] { return guest()->IsEatingOrDrinkingAnimationPlaying(); }));
    wait(1);
    look("together");

    const bool hasDanced = waitFor(
        [&] {
            for (auto *popup : SceneTree::all<SimplePopup_Manager>(world().root())) {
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
    EXPECT_TRUE(waitFor([] { return !guest(); }, 8)) << "it gets there before it would be removed";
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
    guest()->setEnabled(false);
    settle();
    invite("SearchRow", "Kinako");
    ASSERT_TRUE(waitFor(DishState::OCCUPIED));
    wait(0.5);
    ASSERT_EQ(SceneTree::all<FeedFriendMivo>(world().root()).size(), 1);
    EXPECT_EQ(*guest()->nameTag->text, "Kinako");
}

TEST_F(Guests, TheCameraViewPlacesFoodAndFriendAndEndsWithTheMeal)
{
    cloud.switches.robotTemper = Temper::Silent;
    enter();
    invite("FriendsRow", "Yuzu");
    ASSERT_TRUE(waitFor(DishState::OCCUPIED));
    settle();
    openCameraView();
    EXPECT_EQ(screen().arModeType, FeedState::ARModeType::Simple);
    tapAt({180, 400});
    wait(4);
    look("camera_view");
    EXPECT_TRUE(screen().arMode->foodInSight());
    EXPECT_EQ(SceneTree::all<FeedFriendMivo>(world().root()).size(), 2);
    choose("SSButton");
    EXPECT_TRUE(waitFor([&] { return fakePhone.asked.scannedFiles.size() == 1; }));
    choose("CloseARButton");
    EXPECT_EQ(SceneTree::all<FeedFriendMivo>(world().root()).size(), 1);

    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    tap("ARButton");
    wait(0.2);
    screen().dishDataResponse->status = "VACANT";
    screen().states->ApplyNowDishData();
    fakePhone.answerPermission(true);
    wait(4);
    EXPECT_FALSE(screen().IsARModeActive() || *screen().arMode->isInUse) << "the dish emptied while it was opening";
}

TEST_F(Guests, FoodStandsOnAMarkerOnceThatHasHeldStill)
{
    cloud.switches.robotTemper = Temper::Silent;
    shared<MarkerTracker>().session = MarkerTracker::Session::Tracking;
    enter();
    give(crunchies);
    openCameraView();

    using enum Marker::State;
    const auto at = [](float x, Marker::State state = Tracking, bool hasReason = false,
                       const char *name = "ar_marker_fix") {
        return Marker{name, {{x, 0, 1}, {}}, state, hasReason};
    };
    const std::tuple<Marker, int, std::optional<float>> frames[] = {
        {at(0, Tracking, false, "ar_marker_water"), 8, {}},
        {at(0, Limited), 8, {}},
        {at(0), 5, {}},
        {at(0), 1, 0},
        {at(0.1f), 5, 0},
        {at(0.1f), 1, 0.1f},
        {at(0.2f, Limited), 6, 0.2f},
        {at(0.2f, Limited, true), 1, {}},
    };
    for (const auto &[marker, count, x] : frames) {
        shared<MarkerTracker>().changes.append({.updated = {marker}});
        step(count);
        const QObject *food = screen().arMode->foodInSight();
        ASSERT_EQ(food != nullptr, x.has_value());
        if (food)
            EXPECT_NEAR(Transform3D::of(food)->position().x(), *x, 0.001);
    }
    EXPECT_EQ(MarkerFollower::SubEuler({359, 1, 0}, {1, 359, 0}), QVector3D(2, 2, 0));
}

} // namespace
