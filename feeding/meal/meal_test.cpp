/*
 * Plays whole meals on the feeding screen against a simulated cloud and robot, and checks what the
 * owner sees: the dish state, the food and its stage, the guide text and the popups. Some tests
 * give the food by taps and wait for the record to change, others pass records straight to the
 * watch through hear(). The table manners decide what the robot does with the food. The cloud's
 * switches delay, fail or replace answers, so they have to be set before the request they are
 * meant for.
 */
#include "feeding/meal/feed_meal.h"

#include "engine3d/space/view_layer.h"
#include "feeding/meal/after_meal.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/stamps/feed_stamps.h"
#include "feeding/testing/feeding_fixture.h"
#include "shop/catalogue/feed_marks.h"
#include "shop/catalogue/feed_options.h"
#include "shop/tags/name_tag.h"
#include "standin/services/owner_items.h"

using enum eStringID;
using enum FeedState::DishState;

namespace {

class Meal : public FeedingTest {
public:
    void behave(const QString &manners) { cloud.robot().data("tableManners").set(manners); }
    int stampFetches() { return int(cloud.requests("GET /stampCards").size()); }
    static QString robotState() { return screen().ozleController->animator->state().name; }
    // Index of the first active model: 2 means that two stages have gone. It is -1 without food,
    // and the number of models when none of them is active.
    static int stageShown()
    {
        const auto *food = SceneTree::get<FeedModel>(screen().dogBowlController->GetPutFeedObj());
        return food ? int(std::ranges::find_if(food->modelObjects, &SceneObject::isActiveSelf)
                          - food->modelObjects.begin())
                    : -1;
    }

    // As if the dish service had sent it, `age` seconds before its last record. A negative age is newer.
    static bool hear(const QString &status, const QString &purchaseId, const QString &itemId = crunchies,
                     double age = -1, const QString &feedOpt = {})
    {
        // The time is counted from the last record: with that at 100, age -1 gives 101, 0 gives
        // 100 and 5 gives 95. Only the first of these is newer.
        return screen().watch->accept(FeedState::DishRecord{.response = {{.result = "SUCCESS"}},
                                                            .status = status,
                                                            .canPutFeed = status == "VACANT",
                                                            .itemTypeId = itemId,
                                                            .itemType = 1001,
                                                            .secArEating = 8,
                                                            .purchaseId = purchaseId,
                                                            .feedOpt = feedOpt,
                                                            .updatedAt = screen().watch->latestUpdatedAt() - age});
    }
};

TEST_F(Meal, GoesFromTheOwnersTapToTheEmptyDish)
{
    Prefs::SetBool("FeedTutorialOnce", false);
    cloud.data("shop/dailyPresents").remove();
    enter();
    EXPECT_EQ(guide(), textOf(QUOR_STR_GUD_FOOD_TOP_TUTORIAL));
    give(crunchies);
    EXPECT_EQ(foodInDish(), "crunchies");
    EXPECT_EQ(guide(), "");
    EXPECT_EQ(owned(crunchies), 7);
    const QJsonValue param = cloud.requests("useUserItem").last().json["variables"]["param"];
    EXPECT_EQ(param["feedOpt"], R"({"eatType":0,"eatRandom":null,"resumeMessageCardId":null})");
    EXPECT_TRUE(param["together"].isUndefined());

    ASSERT_TRUE(waitFor(TARGETED));
    EXPECT_EQ(guide(), textOf(QUOR_STR_STU_HOME_FEED_SEARCH));
    EXPECT_FALSE(screen().controls->isCancelShown);
    ASSERT_TRUE(waitFor(LICKED));
    wait(5.5);
    EXPECT_EQ(robotState(), "ozle_eat_feed");
    EXPECT_EQ(stageShown(), 2);
    look("eating");
    // The food is cleared just before this animation is started, so the dish must be empty by the
    // time its name shows.
    ASSERT_TRUE(waitFor([] { return robotState() == "GetFeed1"; }, 10));
    EXPECT_EQ(screen().ozleController->FeedEatingStep(), 4);
    EXPECT_EQ(foodInDish(), "");
    EXPECT_TRUE(guide().contains("Mochi"));

    // The stamps come first. The empty dish is held back until they have been answered.
    ASSERT_TRUE(waitFor([] { return *screen().stamps->isOkEnabled; }));
    EXPECT_FALSE(screen().controls->isEmptyDishUIShown);
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_01));
    settle();
    EXPECT_TRUE(screen().controls->isEmptyDishUIShown);
    EXPECT_FALSE(FeedUtility::IsTutorial());
    pressBack();
    EXPECT_TRUE(runUntilScene("1004_home"));
}

// A robot that finds nothing leaves the food where it can be cancelled. So three cancels follow
// each other: one overtaken by its live message, one refused, and one without an answer in time.
// Only the last robot sets off.
TEST_F(Meal, CanBeTakenBackUntilTheRobotSetsOff)
{
    behave("findsNothing");
    enter();
    tapNode("Dish");
    choose(QString("QuickList/") + water);
    const int fetchesBefore = stampFetches();
    cloud.switches.delay("cancelFeed", 2); // The live message overtakes the answer.
    tap("CancelButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_DRINK_CANCEL));
    ASSERT_TRUE(waitFor(VACANT));
    settle();
    EXPECT_EQ(foodInDish(), "");
    EXPECT_EQ(stampFetches(), fetchesBefore);

    give(crunchies);
    // The request goes through but its result says FAILURE, which the owner is told. The 1 limits
    // this to a single request, so the next cancel isn't refused as well.
    const standin::Object tooLate{{"response", standin::Object{{"result", "FAILURE"}}}};
    cloud.switches.answer("cancelFeed", standin::Object{{"data", standin::Object{{"cancelFeed", tooLate}}}}, 1);
    tap("CancelButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_CANCEL));
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR));
    settle();

    cloud.switches.delay("cancelFeed", 100, 1); // And here none comes in time.
    tap("CancelButton");
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_TOP_CANCEL));
    settle();
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
    EXPECT_EQ(screen().nowDishState, VACANT);

    behave("");
    give(crunchies);
    tap("CancelButton");
    // Left unanswered on purpose: once the robot is on its way, the question has to go by itself.
    // That leaves three requests, for the water, the refusal and the late answer.
    ASSERT_TRUE(waitFor(QUOR_STR_GUD_FOOD_TOP_CANCEL));
    ASSERT_TRUE(waitFor(TARGETED));
    wait(0.5);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_FOOD_TOP_CANCEL)));
    EXPECT_EQ(cloud.requests("cancelFeed").size(), 3);
}

TEST_F(Meal, TellsOnceOfARobotThatGivesUpAndOnceOfOneThatDoesntCome)
{
    behave("givesUp");
    enter();
    give(crunchies);
    ASSERT_TRUE(waitFor(TARGETED));
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_TOP_FEED_END));
    EXPECT_EQ(screen().nowDishState, OCCUPIED);
    // Nothing within 27 seconds but a message within the next 5 puts the limit between 27 and 32.
    // The 40 seconds after it leave room for a second message, which must not come.
    EXPECT_FALSE(waitFor(QUOR_STR_ERR_FOOD_TOP_FEED_EAT, 27));
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_TOP_FEED_EAT, "YesButton", 5));
    advance(40, 0.5);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_FOOD_TOP_FEED_EAT)));
    EXPECT_EQ(guide(), textOf(QUOR_STR_STU_FOOD_TOP_FEED_OCCUPIED));
}

TEST_F(Meal, TellsOnceOfAServerThatHangs)
{
    enter();
    choose("BelongingsButton");
    choose(QString("Items/") + crunchies);
    cloud.switches.delay("", 300);
    tap("ItemUsePopup/YesButton");
    EXPECT_FALSE(waitFor(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 24)) << "the food has come";
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    advance(22);
    EXPECT_FALSE(UIDisabledManager::Enable());
    EXPECT_FALSE(waitFor(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(screen().controls->isEmptyDishUIShown);
}

TEST_F(Meal, ThatNeverEndsLeavesTheWayHomeOpen)
{
    behave("neverFinishes");
    enter();
    give(biscuit);
    ASSERT_TRUE(waitFor([] { return screen().meal->isEatFinish; }));
    // The minute begins when the robot on the screen has eaten, so nothing may show after 57
    // seconds, and the question has to come within 5 more. NoButton is the retry, which starts the
    // minute again, hence the second 57.
    advance(57, 0.5);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_BTN_FOOD_TOP_RETRY)));
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_TOP_FEED_END, "NoButton", 5));
    advance(57, 0.5);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_BTN_FOOD_TOP_RETRY)));

    // The longer limit comes on top of the question.
    advance(190, 1);
    // The second question stays open while the 190 seconds pass. Since the robot finished, 57 + 3
    // + 57 + 190 makes about 307, which is beyond the 300 of the longer limit. Its popup is
    // answered first, and the question below it must still lead home.
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_TOP_FEED_END_CONNECT_ERR, "YesButton", 5));
    ASSERT_TRUE(answer(QUOR_STR_BTN_FOOD_TOP_TO_HOME));
    EXPECT_TRUE(runUntilScene("1004_home"));
}

TEST_F(Meal, FollowsEachNewerRecordAndNoOther)
{
    enter();
    const auto variant = [](const QString &folder, const QString &model) {
        return FeedUtility::DishDataResponseFeedOpt{.eatRandom = {{OZLELimitedDataType::HistoryRandom, folder, model}}}
            .text();
    };
    // The steps build on each other. With 8 seconds of eating, the expected stages fit food of
    // four models that changes at 2, 4 and 6 seconds: 3 seconds in shows stage 1, and 5 show stage
    // 2. TARGETED lasts 15 seconds, so eating that wasn't stopped would be noticed. A new purchase
    // while LICKED starts with whole food again.
    const struct {
        const char *why, *status, *purchase, *item;
        double age, wait;
        FeedState::DishState state;
        const char *food;
        int stage;
        QString feedOpt = {};
    } steps[] = {
        {"as old as the last", "OCCUPIED", "a", crunchies, 0, 0, VACANT, "", -1},
        {"older", "OCCUPIED", "a", crunchies, 5, 0, VACANT, "", -1},
        {"no state", "SPILT", "a", crunchies, -1, 0, VACANT, "", -1},
        {"found eating", "LICKED", "a", crunchies, -1, 3, LICKED, "crunchies", 1},
        {"the same state again", "LICKED", "", crunchies, -1, 0, LICKED, "crunchies", 1},
        {"turned away", "TARGETED", "a", crunchies, -1, 15, TARGETED, "crunchies", 0},
        {"eats after all", "LICKED", "a", crunchies, -1, 5, LICKED, "crunchies", 2},
        {"the empty dish was missed", "LICKED", "b", salmon, -1, 1, LICKED, "salmon", 0},
        {"another phone's variant", "OCCUPIED", "c", riceBall, -1, 0, OCCUPIED, "rice_ball_pea", 0,
         variant("home/feed/rice_ball_spring", "rice_ball_pea")},
        {"a variant without a package", "OCCUPIED", "d", salmon, -1, 0, OCCUPIED, "salmon", 0, variant("", "Karikari")},
    };
    const int fetchesBefore = stampFetches();
    for (const auto &step : steps) {
        SCOPED_TRACE(step.why);
        // The status without a state is newer too, so it is accepted although the dish stays
        // VACANT.
        EXPECT_EQ(hear(step.status, step.purchase, step.item, step.age, step.feedOpt), step.age < 0);
        wait(step.wait);
        EXPECT_EQ(screen().nowDishState, step.state);
        EXPECT_EQ(foodInDish(), step.food);
        EXPECT_EQ(stageShown(), step.stage);
    }
    // None of the records above says VACANT, so no change among them, not even the one to another
    // purchase, may bring the steps after a meal.
    EXPECT_EQ(stampFetches(), fetchesBefore);

    // The next meal begins while the steps after this one still run.
    cloud.switches.delay("GET /stampCards", 3);
    // The stamps are answered after 3 seconds, about 2 after the new food has come. They must
    // neither clear that food nor bring up the empty dish.
    hear("VACANT", "");
    wait(1);
    hear("OCCUPIED", "e");
    settle();
    EXPECT_EQ(foodInDish(), "crunchies");
    EXPECT_FALSE(screen().controls->isEmptyDishUIShown);
}

TEST_F(Meal, IsPolledWithoutAWordWhileTheSubscriptionIsDead)
{
    cloud.switches.fail("updatedDishData", 500);
    enter();
    ASSERT_TRUE(isOnFeedingScreen());
    cloud.robot().data("chargeSettings/feedCommand").merge({{"isEnabled", 1}, {"cmd1ItemId", crunchies}});
    behave("findsNothing");
    ASSERT_TRUE(standin::feedByVoice(cloud, Cloud::robotId));
    // Without a subscription the watch has an interval of 5 seconds instead of 30, so 6 are enough
    // here, and the usual interval would fail.
    EXPECT_TRUE(waitFor(OCCUPIED, 6));
    EXPECT_TRUE(waitFor([] { return screen().putItemInfo().has_value(); }, 1));
}

TEST_F(Meal, GivenByAnotherPhoneShowsThoughItsMessageWasMissed)
{
    behave("findsNothing");
    // The food is given while the broker is down, so no live message tells of it, and the screen
    // has to find out by asking.
    const auto feedUnheard = [this] {
        cloud.broker().stop();
        standin::useItem(cloud, crunchies,
                         {{"cdid", Cloud::robotId}, {"transactionId", standin::transactionId(cloud, "use")}});
        wait(1);
        cloud.broker().start();
    };
    Prefs::SetBool("FeedHelpOnce", false);
    enter([this] { return isOnScreen(textOf(QUOR_STR_GUD_FOOD_TOP_HELP_01)); });
    feedUnheard();
    wait(3);
    pressBack();
    ASSERT_TRUE(waitFor(OCCUPIED, 3)) << "missed while the screen started";

    standin::cancelUse(cloud, screen().dishDataResponse->purchaseId);
    ASSERT_TRUE(waitFor(VACANT));
    settle();
    cloud.switches.fail("refreshDishData", 500, 1);
    feedUnheard();
    // 9 seconds leave time for another question after the failed one, yet are far fewer than the
    // usual 30. A refresh without an answer must not count as having closed the gap.
    EXPECT_TRUE(waitFor(OCCUPIED, 9)) << "the first question after the reconnect had no answer";
}

TEST_F(Meal, WithACardBringsItsOwnFoodAndItsWordsInTheOwnersLanguage)
{
    speakJapanese();
    behave("findsNothing");
    enter();
    choose("BelongingsButton");
    choose(QString("Items/") + partyCake);
    EXPECT_FALSE(item("ItemUsePopup/YesButton")->isEnabled());
    choose("CardButton");
    tapText("おたんじょうびおめでとう");
    settle();
    choose("ItemUsePopup/YesButton");
    EXPECT_EQ(Prefs::GetString("FeedMsgCardSelected"),
              R"({"foods":[{"foodId":"ITEM_010020000000002","cardId":"card-birthday"}]})");

    // The second round follows a new entry, so the cake and its words have to come from the dish
    // record and not from what was just chosen.
    for (const char *visit : {"given", "found"}) {
        SCOPED_TRACE(visit);
        ASSERT_TRUE(waitFor([] { return world().findByType<UINameController>(); }, 3));
        EXPECT_EQ(foodInDish(), "birthday_cake");
        EXPECT_EQ(*SceneTree::first<UINameController>(object("birthday_cake"))->text, "たんじょうび\nおめでとう");
        EXPECT_EQ(ViewLayer::of(object("bunting")), "UI(MsgCard)");
        look("card");
        enter();
    }
}

TEST_F(Meal, HasACardChosenAmongThoseInDateBeginningWithTheFirst)
{
    enter();
    // OK without a tap on a row gives the card chosen beforehand, the first one by date. The
    // tapped row shows that another can be taken, and Cancel gives no card at all.
    const std::tuple<const char *, const char *, const char *> choices[] = {
        {"Happy birthday", "OK", "card-birthday"}, {"", "OK", "card-thanks"}, {"", "Cancel", "none"}};
    for (const auto &[row, button, cardId] : choices) {
        QString chosen;
        tasks().run([&]() -> Task<> {
            const auto card = co_await screen().SelectMessageCard();
            chosen = card ? card->cardId : "none";
        });
        settle();
        if (*row)
            tapText(row);
        tapText(button);
        settle();
        EXPECT_EQ(chosen, cardId);
    }
}

// The invitation is set after the licking has begun, so it isn't part of that meal. The end of the
// meal drops it and shows the empty dish, unless the menu is open for choosing the shared food.
// Each round has its own purchase, so the second counts as a new meal.
TEST_F(Meal, EatenAloneEndsAnInvitationUnlessTheOwnerIsChoosingForIt)
{
    enter();
    for (const bool isChoosing : {false, true}) {
        hear("LICKED", isChoosing ? "a" : "b");
        screen().belongings->EatWithFriendSettingForUseItem = {{{.cdid = "friend-1"}}, 1};
        if (isChoosing)
            screen().feedMenuController->OpenUsetItemListCore(true);
        settle();
        hear("VACANT", "");
        advance(5);
        EXPECT_EQ(*screen().controls->isEmptyDishUIShown, !isChoosing);
        EXPECT_EQ(screen().belongings->invitedFriend() != nullptr, isChoosing);
    }
}

TEST_F(Meal, WithANearFriendEndsWhenThatHasEatenTooOrAfterHalfAMinute)
{
    cloud.switches.robotDelay = 0.2;
    cloud.robot().data("friendEatsOnSeconds").set(8);
    cloud.robot().data("danceProgress").set(standin::List());
    enter();
    for (const bool isAnswered : {true, false}) {
        screen().belongings->EatWithFriendSettingForUseItem = {{{.cdid = "friend-2"}}, 0};
        screen().feedMenuController->OpenUsetItemListCore(true);
        ASSERT_TRUE(answer(QUOR_STR_GUD_BAG_NEAR_FRIEND));
        settle();
        choose(QString("Items/") + crunchies);
        tap("ItemUsePopup/YesButton");
        ASSERT_TRUE(waitFor(LICKED));
        ASSERT_TRUE(waitFor([] { return screen().IsCanPutFeed(); }));
        if (!isAnswered)
            cloud.switches.fail("GET /userItemList/purchase", 500);
        const double began = clock.now();
        wait(4);
        EXPECT_TRUE(guide().contains(cloud.data("neighbours/friend-2/name").text())) << guide();
        ASSERT_TRUE(waitFor(VACANT));
        // The friend eats on for 8 seconds and the questions come about a second apart, so the end
        // is noticed at about 9. When each answer fails, the limit of 30 ends the wait.
        EXPECT_NEAR(clock.now() - began, isAnswered ? 9 : 30, 1.5);
        ASSERT_TRUE(waitFor([] { return *screen().stamps->isOkEnabled; }));
        ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_01));
        ASSERT_TRUE(waitFor([] { return *screen().controls->isEmptyDishUIShown; }));
        settle();
    }
    // Each of the two meals takes a portion for the robot and one for the friend: 8 - 2 * 2 = 4.
    EXPECT_EQ(owned(crunchies), 4);
}

TEST_F(Meal, WithAFriendTellsOnceOfAnOutageThatFollows)
{
    cloud.switches.robotDelay = 0.2;
    enter();
    screen().belongings->EatWithFriendSettingForUseItem = {{{.cdid = "friend-3"}}, 1};
    screen().feedMenuController->OpenUsetItemListCore(true);
    settle();
    choose(QString("Items/") + crunchies);
    tap("ItemUsePopup/YesButton");
    ASSERT_TRUE(waitFor(LICKED));
    // Three reads fail after the meal, and each could raise the error. Answering it once must be
    // enough to bring the empty dish back.
    for (const char *read : {"GET /stampCards", "robotAbilityContentProgress", "robotFriendProfile"})
        cloud.switches.fail(read, 500);
    ASSERT_TRUE(waitFor(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(waitFor([] { return *screen().controls->isEmptyDishUIShown; }));
}

TEST_F(Meal, WithANewFriendBringsStampsADanceStepAndTheFriendshipInThatOrder)
{
    cloud.switches.robotDelay = 0.2;
    cloud.robot().data("friends/friend-3/isNew").set(true);
    enter();
    // Among the targets, the owner's own robot is no friend to ask about.
    screen().belongings->EatWithFriendSettingForUseItem = {{{.cdid = "friend-3"}, {.cdid = "mivo-1"}}, 1};
    screen().feedMenuController->OpenUsetItemListCore(true);
    settle();
    look("for_friend");
    choose(QString("Items/") + crunchies);
    tap("ItemUsePopup/YesButton");

    ASSERT_TRUE(waitFor([] { return *screen().stamps->isOkEnabled; }));
    // Each step waits for the one before: the gauge for the answer to the stamps, the new friend
    // for the answer to the dance, and the empty dish for the profile to be closed.
    EXPECT_FALSE(screen().afterMeal->isGaugeShown);
    ASSERT_TRUE(answer(QUOR_STR_GUD_FOOD_STAMP_INTRO_01));
    ASSERT_TRUE(waitFor([] { return part<FriendDanceDemoUIController>().IsProcProgress(); }));
    look("dance_gauge");
    ASSERT_TRUE(answer(QUOR_STR_BTN_FRIEND_DANCE_ACTION, "NoButton"));
    EXPECT_TRUE(DanceProgress::LoadFriendDanceProgressLatestUpdatedAt("mivo-1"));
    ASSERT_TRUE(waitFor(QUOR_STR_GUD_NEW_FRIEND_INTRO_01));
    settle();
    look("new_friend");
    ASSERT_TRUE(answer(QUOR_STR_GUD_NEW_FRIEND_INTRO_01));
    settle();
    EXPECT_TRUE(screen().afterMeal->friendProfilePopupManager->IsOpen());
    EXPECT_FALSE(screen().controls->isEmptyDishUIShown);
    pressBack();
    ASSERT_TRUE(waitFor([] { return *screen().controls->isEmptyDishUIShown; }, 5));
    // Both have to be gone, so that the next meal doesn't begin as a shared one.
    EXPECT_FALSE(screen().TogetherInfo() || screen().belongings->invitedFriend());
}

} // namespace
