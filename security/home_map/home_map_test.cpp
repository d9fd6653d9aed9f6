#include "security/testing/security_fixture.h"

#include <QAccessible>
#include <QWheelEvent>

namespace {

class HomeMap : public SecurityTest {
protected:
    void openMap() { open("1069_hontai_map"); }
    void fromMenu(const QString &entry)
    {
        use("MenuButton");
        use(entry);
    }
    void startSending()
    {
        // The same button only loads the map again if it couldn't be read, so the map has to be
        // there first. The seconds after it leave time for the remote mode and the stream. A
        // failed ASSERT leaves just this helper, and the test that called it runs on.
        tap("MainButton");
        wait(7);
        ASSERT_TRUE(map().IsEditMode());
    }
    void placePeppers(int count)
    {
        // Ids count up from "0" and the peppers lie 0.5 apart, so the fourth has the id "3" and x
        // = 1.5. They go straight into the cloud's data; call this before openMap() to have them
        // on the map from the start.
        for (int number = 0; number < count; ++number) {
            patrol("map/semantics")
                .append(QJsonObject{{"id", QString::number(number)},
                                    {"groupID", "home"},
                                    {"x", 0.5 * number},
                                    {"category", "restriction"},
                                    {"userDefined", QJsonObject{{"name", "redChili"}}}});
        }
    }
    QList<QJsonObject> peppers()
    {
        QList<QJsonObject> found;
        for (const auto &marker : patrol("map/semantics").children()) {
            // The same list holds other markers, such as the patrol destination with the category
            // "pinned".
            if (marker["category"].text() == "restriction")
                found.append(marker.object());
        }
        return found;
    }
};

TEST_F(HomeMap, LooksTheSameNextTimeAndCanBeTurnedUpright)
{
    openMap();
    shot("home_map");
    use("ExpandButtons");
    EXPECT_FALSE(item("ResetTurn")->isEnabled());
    const auto told = [&](const char *button) {
        // The first line of the button's accessible description carries the current value.
        return QAccessible::queryAccessibleInterface(item(button))->text(QAccessible::Description).section('\n', 0, 0);
    };
    EXPECT_EQ(told("ZoomIn"), "100%");
    EXPECT_FALSE(item("ZoomOut")->isEnabled());
    use("ZoomIn");
    EXPECT_EQ(told("ZoomIn"), "152%");
    EXPECT_TRUE(item("ZoomOut")->isEnabled());
    for (int presses = 0; presses < 3; ++presses)
        use("TurnLeft");
    // Three presses make 30 degrees, 10 each. The button counts the other way round from
    // GetRotate(), so 330° here and 30 below are the same turn.
    EXPECT_EQ(told("TurnLeft"), "330°");
    shot("home_map_turned");
    // Leaving by the back key goes through GoToScene(), which saves the view; the reopened screen
    // must find the turn again.
    back();
    EXPECT_EQ(world().sceneName(), "1010_hontaiscreen");
    openMap();
    EXPECT_NEAR(map().GetRotate(), 30, 0.001);

    fromMenu("SaveTurn");
    EXPECT_EQ(lastVariables("editMyMap")["input"]["parameter"], R"({"degree":30})");
    // The turn now belongs to the map itself, so the view's own turn falls back to zero. Keeping
    // it would turn the map twice.
    EXPECT_EQ(map().GetRotate(), 0);
    shot("home_map_upright");
    // With the view at zero there is nothing left to turn. Saving must then end soon, and not wait
    // for a change of the map until it fails.
    const double began = clock.now();
    fromMenu("SaveTurn");
    EXPECT_LT(clock.now() - began, 30);
    EXPECT_FALSE(shows(QUOR_STR_ERR_MAP_NETWORK_TIMEOUT));
    expectRobotFree();
}

TEST_F(HomeMap, AWheelTurnsItNotchByNotchHoweverSlowly)
{
    openMap();
    for (int notch = 1; notch <= 3; ++notch) {
        const QPointF at = onMap(freeFloor);
        // An angle delta of 120 is one notch of a common wheel, and each notch turns the map by 6
        // degrees: 6, 12, then 18. The second between them shows that single notches add up
        // without a quick spin.
        QWheelEvent wheel(at, at, {}, {0, 120}, Qt::NoButton, Qt::ShiftModifier, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window, &wheel);
        wait(1);
        EXPECT_NEAR(map().GetRotate(), 6 * notch, 0.01);
    }
}

TEST_F(HomeMap, GrowsAfterExploringEvenWhenTheStartFailed)
{
    patrol("map").remove();
    openMap();
    shot("home_map_none");
    cloud.switches.fail("/map/start", 500, 1);
    openMap();
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    shot("home_map_unread");
    // One failure for each button: MainButton reaches load() through hasReadMap(), RetryButton
    // calls it directly.
    cloud.switches.fail("/map/start", 500, 2);
    for (const char *button : {"MainButton", "RetryButton"}) {
        use(button);
        // An upload that didn't start says nothing about whether there is a map, so the owner
        // mustn't be told that there is none.
        EXPECT_FALSE(shows(QUOR_STR_GUD_SECURITY_CONF_NO_MAP_DATA)) << "nobody knows";
        ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    }
    // The upload starts this time, but the map's own request brings nothing to draw. An empty
    // answer has to count as the cloud's failure even with status 200.
    for (const int status : {500, 200}) {
        cloud.switches.answer("getCurrentMap", Response(standin::Object(), status));
        use("RetryButton");
        EXPECT_FALSE(shows(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE)) << "the robot has no part in it";
        ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    }
    cloud.switches.clear();
    use("MenuButton");
    shot("home_map_menu");
    // The failed load() has stopped both the upload and the polling. Unless explore() starts them
    // again, the cell counts below can't grow.
    use("Explore");
    EXPECT_TRUE(shows(QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION));
    wait(8);
    const qsizetype cells = map().ogmSet().OriginOgmList.size();
    EXPECT_GT(cells, 0);
    wait(4);
    EXPECT_GT(map().ogmSet().OriginOgmList.size(), cells);
    shot("home_map_growing");

    use("MenuButton");
    use("Explore");
    EXPECT_TRUE(shows(QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION)) << "the map that she sees doesn't tell";
}

TEST_F(HomeMap, WhoSawItBeforeThereWasMuchOfItSeesItWhole)
{
    // Whole means the lowest zoom: there is room to zoom in and none to zoom out.
    const auto isWhole = [] { return *map().canZoomIn && !*map().canZoomOut; };
    patrol("map").remove();
    openMap();
    // Going back saves the view of a blank map. That must not decide the zoom once the real map is
    // loaded.
    back();
    cloud.load({"patrol"});
    openMap();
    EXPECT_TRUE(isWhole());

    // The second way there: the screen stays open and the map grows under it.
    patrol("map").remove();
    openMap();
    use("MenuButton");
    use("Explore");
    wait(20);
    EXPECT_TRUE(isWhole());
}

TEST_F(HomeMap, TheRobotIsNotBlamedForAServerThatDoesntAnswer)
{
    // The start succeeds but uses up the id token, and the held request keeps a new one from
    // coming. The polling therefore has no answer when load() stops waiting, which is its last
    // branch, the server's timeout.
    const auto expireToken = [this](const auto &) {
        cloud.tokens().expire(standin::Tokens::Id);
        return Response(standin::Object());
    };
    cloud.switches.answer("/map/start", expireToken, 1);
    cloud.switches.hold("/federated_token"); // The map's first request outlasts the wait for it.
    openMap();
    EXPECT_FALSE(shows(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE));
    EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
}

TEST_F(HomeMap, TheRobotGoesToATappedSpot)
{
    openMap();
    startSending();
    // A wall fails CanAddPointedSemantic(), so no order may leave the app.
    tapMap(wall);
    EXPECT_EQ(sent("patrol_on_demand/request"), 0);
    cloud.switches.robotTemper = Temper::Stubborn;
    tapMap(freeFloor);
    ASSERT_TRUE(accept(QUOR_STR_ERR_MAP_SET_DESTINATION));

    cloud.switches.robotTemper = Temper::Obedient;
    // No second startSending(): a refused order leaves destination mode on, ready for another tap.
    tapMap(freeFloor);
    EXPECT_TRUE(shows(QUOR_STR_GUD_MAP_DESTINATION_MOVING));
    shot("home_map_walking");
    EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_GUD_MAP_DESTINATION_ARRIVAL); }, 15));
    expectRobotFree();
}

TEST_F(HomeMap, ARobotThatArrivesBeforeTheAnswerToItsOrderHasGoneThere)
{
    openMap();
    startSending();
    // The walk is over before the order is answered, and the marker may be gone by then. The order
    // still has to count as taken, by the robot standing in the goal's cell.
    cloud.switches.delay("POST /message", 12, 1);
    tapMap(freeFloor);
    EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_GUD_MAP_DESTINATION_ARRIVAL); }, 30));
}

TEST_F(HomeMap, APepperIsPlacedDraggedAndRemoved)
{
    openMap();
    fromMenu("EditPeppers");
    tapMap(wall);
    EXPECT_FALSE(item("PepperOk")->isVisible());
    tapMap(freeFloor);
    use("PepperLarge");
    shot("home_map_pepper");
    use("PepperOk");
    ASSERT_EQ(peppers().size(), 1);
    EXPECT_EQ(peppers()[0].value("userDefined")["data"], R"({"size":"large"})");
    EXPECT_TRUE(isOnScreen("1/10"));

    // This drag is cancelled, which puts the pepper back. The next one can therefore start from
    // freeFloor again, and only that one may change x in the cloud.
    drag(onMap(freeFloor), onMap(otherFreeFloor));
    use("PepperCancel");
    drag(onMap(freeFloor), onMap(otherFreeFloor));
    use("PepperOk");
    EXPECT_EQ(peppers()[0].value("x"), otherFreeFloor.x());

    cloud.switches.robotTemper = Temper::Stubborn;
    tapMap(otherFreeFloor);
    use("PepperDelete");
    // Two popups follow each other: the question, and then the news that the map never showed the
    // change.
    ASSERT_TRUE(accept("delete the selected chili pepper"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_MAP_NETWORK_TIMEOUT));
    cloud.switches.robotTemper = Temper::Obedient;
    fromMenu("RemoveAllPeppers");
    ASSERT_TRUE(accept("delete all chili peppers"));
    EXPECT_TRUE(peppers().isEmpty());
    // Back ends the editing here and gives up the lock.
    back();
    EXPECT_FALSE(map().IsEditMode());
    expectRobotFree();
}

TEST_F(HomeMap, AServerThatHangsIsToldOfSoon)
{
    openMap();
    fromMenu("EditPeppers");
    tapMap(freeFloor);
    // The answers would take 300 seconds, so the message within 45 can only come from the app's
    // own limit.
    cloud.switches.delay("", 300);
    tap("PepperOk");
    EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_ERR_GENERAL_CLOUD_ERR); }, 45));
}

TEST_F(HomeMap, AConnectionThatIsGoneIsToldOfSoon)
{
    openMap();
    fromMenu("EditPeppers");
    tapMap(freeFloor);
    cloud.switches.drop("");
    tap("PepperOk");
    // A lost connection is noticed sooner than a silent server, and has a message of its own.
    EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_ERR_GENERAL_CONNECT_ERR); }, 20));
}

TEST_F(HomeMap, TheKeyboardGoesOnWithAPepperAndComesBackToTheMap)
{
    openMap();
    fromMenu("EditPeppers");
    item("MapSpot")->forceActiveFocus(Qt::TabFocusReason);
    press(Qt::Key_Return);
    // Return on the spot puts down a pepper and moves the focus to its controls. Two tabs further
    // is the button that confirms, and after that the focus must return to the map, or a keyboard
    // user would lose their place.
    EXPECT_EQ(window.activeFocusItem()->property("text"), "Chili pepper ×1");
    press(Qt::Key_Tab);
    press(Qt::Key_Tab);
    press(Qt::Key_Return);
    settle();
    EXPECT_EQ(peppers().size(), 1);
    EXPECT_TRUE(item("MapSpot")->hasActiveFocus());
}

TEST_F(HomeMap, TheEleventhPepperTakesThePlaceOfTheOldest)
{
    // Ten is the most the map takes, with the ids "0" to "9". The new one costs the oldest, "0",
    // so the count stays at ten.
    placePeppers(10);
    openMap();
    fromMenu("EditPeppers");
    tapMap(freeFloor);
    use("PepperOk");
    ASSERT_TRUE(accept("remove the oldest chili pepper"));
    EXPECT_EQ(peppers().size(), 10);
    EXPECT_FALSE(map().GetSemanticGo("0"));
}

TEST_F(HomeMap, PeppersThatCantBeRemovedAreToldOfOnceAndStopNoOther)
{
    placePeppers(3);
    openMap();
    fromMenu("EditPeppers");
    // The first two removals fail and the third succeeds, so two of the three peppers remain and
    // "2" is the one that goes. Both failures share a single popup, which is why it mustn't show
    // again once accepted.
    cloud.switches.fail("removeSemantic", 500, 2);
    fromMenu("RemoveAllPeppers");
    ASSERT_TRUE(accept("delete all chili peppers"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_FALSE(shows(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(peppers().size(), 2);
    EXPECT_FALSE(map().GetSemanticGo("2"));
}

TEST_F(HomeMap, ARobotThatSleepsIsWaitedForOnceHoweverManyPeppersThereAre)
{
    placePeppers(6);
    openMap();
    fromMenu("EditPeppers");
    cloud.switches.robotTemper = Temper::Stubborn;
    fromMenu("RemoveAllPeppers");
    const double began = clock.now();
    ASSERT_TRUE(accept("delete all chili peppers"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_MAP_NETWORK_TIMEOUT));
    // Room for one wait plus some spare. Waiting for each of the six peppers in turn would take
    // about six times as long, yet all six requests must still go out.
    EXPECT_LT(clock.now() - began, Patrol::MapApplyWaitingSec + 10);
    EXPECT_EQ(sent("removeSemantic"), 6);
}

TEST_F(HomeMap, TheNameOfThePatrolDestinationIsWholeInEveryCorner)
{
    openMap();
    QQuickItem *view = item("MapView");
    const standin::Data place = *patrol("map/semantics").find("category", "pinned");
    // Offsets from the middle of the view, one towards each corner. Each is turned into map
    // coordinates and the existing place is moved there, so its name has to shift inwards to stay
    // within the view.
    for (const QPoint corner : {QPoint(-195, -230), {195, -230}, {195, 260}, {-195, 260}}) {
        const QPointF position = map().ScreenPointToOgmCoord(world().stage().flipped(centreOf(view) + corner));
        place.merge({{"x", position.x()}, {"y", position.y()}});
        wait(5);
        const QQuickItem *name = map().GetActivePinnedSemanticGo()->tapTarget;
        EXPECT_TRUE(view->boundingRect().contains(name->mapRectToItem(view, name->boundingRect())))
            << corner.x() << ' ' << corner.y();
    }
}

TEST_F(HomeMap, AMomentAwayNearTheEndOfTheTimeForPeppersBlocksNothing)
{
    openMap();
    fromMenu("EditPeppers");
    cloud.switches.delay("map_lock", 4);
    // Leaves 16 seconds of the lock. The 20 waited below run past its end, with the moment away
    // and the slow lock requests falling in between.
    clock.skip(Patrol::MapLockDurationSec - 16);
    world().setInBackground(true);
    world().setInBackground(false);
    wait(20);
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
    EXPECT_FALSE(map().IsEditMode());
    expectRobotFree();
    EXPECT_EQ(sent("map_lock"), 2);
}

// Each entry is one way to leave the screen or have a flow cut short, and after each the robot
// must be free.
TEST_F(HomeMap, NoWayOutLeavesALockAStreamOrTheRemoteMode)
{
    // Replaces the whole scene, so neither the back key nor a closing flow gets a chance to tidy
    // up.
    const auto endScreen = [this] { loadQml("import Mivo.Ui; AppScene {}"); };
    const auto pause = [] {
        world().setInBackground(true);
        world().setInBackground(false);
    };
    const std::pair<const char *, std::function<void()>> ways[] = {
        {"the id never changes",
         [&] {
             // The robot doesn't turn its map, so the awaited new id never comes and the lock has
             // to be given up after the failure.
             cloud.switches.robotTemper = Temper::Stubborn;
             fromMenu("SaveTurn");
             EXPECT_TRUE(accept(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE));
         }},
        {"time is up before the id changes",
         [&] {
             cloud.switches.robotTemper = Temper::Stubborn;
             use("MenuButton");
             tap("SaveTurn"), wait(10);
             // Jumps past the lock's time while the flow still waits for the new id. The owner
             // should hear that time is up, not that the robot is unreachable.
             clock.skip(600);
             settle();
             EXPECT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
         }},
        {"the map is forgotten",
         [&] {
             startSending();
             // An empty floor makes the map blank in the middle of sending, which watchEditMode()
             // must notice. Removing the entry afterwards keeps it from reaching the next way.
             patrol("map/floor").set(QJsonArray());
             EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_GUD_MAP_WALL_NO_MAP_DATA); }, 5));
             patrol("map/floor").remove();
         }},
        {"time is up, each time",
         [&] {
             // The second round has the question about removing all peppers still open, and
             // lateUpdate() must withdraw it before the message. It also shows that the first
             // timeout leaves the screen usable.
             for (const bool isAsked : {false, true}) {
                 fromMenu("EditPeppers");
                 if (isAsked)
                     fromMenu("RemoveAllPeppers");
                 clock.skip(600);
                 settle();
                 EXPECT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
                 EXPECT_FALSE(map().IsEditMode());
             }
         }},
        {"closed while locked", [&] { fromMenu("EditPeppers"), loseNextStops(), back(); }},
        {"ended while locked", [&] { fromMenu("EditPeppers"), loseNextStops(), endScreen(); }},
        {"ended offline",
         [&] {
             fromMenu("EditPeppers");
             // With no network the screen's end can't reach the cloud. The lock has to be gone
             // some seconds after the connection returns, although the screen is long closed.
             fakePhone.state.network = Phone::Network::None;
             endScreen(), wait(1), clock.skip(700), wait(1);
             fakePhone.state.network = Phone::Network::Wifi;
             wait(8);
         }},
        {"background while locked",
         [&] {
             fromMenu("EditPeppers"), loseNextStops(), pause(), settle();
             // Unlike sending, pepper editing outlives a moment in the background, so here the
             // lock must still be held until back() gives it up.
             EXPECT_TRUE(map().IsEditMode() && patrol("isMapLocked").flag());
             back();
         }},
        {"background while locking",
         [&] {
             // Once right after the tap and once 6 seconds into it. The pause mustn't break off
             // the saving, which still has to report success.
             for (const double since : {0.0, 6.0}) {
                 use("MenuButton");
                 tap("SaveTurn"), wait(since), pause();
                 EXPECT_TRUE(runUntil([&] { return shows(QUOR_STR_STU_GENERAL_SET); }, 40)) << since;
                 wait(5);
             }
         }},
        {"ended while sending", [&] { startSending(), loseNextStops(), endScreen(); }},
        {"background while sending", [&] { startSending(), loseNextStops(), pause(); }},
        {"background while entering", [&] { tap("MainButton"), wait(0.75), pause(), wait(5); }},
        {"ended before the start's answer",
         [&] {
             // The screen is gone before the robot's remote mode is confirmed. The late answer
             // must still lead to its being ended.
             cloud.switches.delay("patrol_on_demand/execute", 2, 1);
             tap("MainButton"), endScreen(), wait(2);
         }},
    };
    // Only the switches are reset between the ways, so one that changes the cloud's data or the
    // phone's network has to put it back itself.
    for (const auto &[what, leave] : ways) {
        SCOPED_TRACE(what);
        cloud.switches.clear();
        openMap();
        leave();
        expectRobotFree();
    }
}

TEST_F(HomeMap, NoPeppersDuringAPatrol)
{
    openMap();
    // Set after opening, so the patrol is noticed when editing is asked for. The refusal has to
    // come before any lock request.
    patrol("missions/0/state").set("ONGOING");
    fromMenu("EditPeppers");
    EXPECT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
    EXPECT_EQ(sent("map_lock"), 0);
}

} // namespace
