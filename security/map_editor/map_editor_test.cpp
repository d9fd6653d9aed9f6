/*
 * Plays the map editor through its screens against a simulated cloud and robot, and checks both
 * what the page says and how it leaves the robot. openEditor() reaches the page in view mode and
 * edit() goes on into edit mode; tests repeat these steps by hand where something has to change in
 * between. Failures are set in cloud.switches and hold until they are used up or cleared.
 * expectAllUndone() is the common check after leaving: the robot is free and the polling has
 * stopped.
 */
#include "owner/robots/robot_hold.h"
#include "security/service/patrol_service.h"
#include "security/testing/security_fixture.h"

#include <QAccessible>

namespace {

class MapEditor : public SecurityTest {
protected:
    void openEditor()
    {
        open("1063_hontai_security");
        use("ToSettings");
        use("PlaceRow");
    }
    void edit()
    {
        openEditor();
        choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    }
    QJsonObject destination()
    {
        // Reads the patrol's data, not the view, so a change that was never sent doesn't show
        // here. Without a destination the object is empty.
        const auto marker = patrol("map/semantics").find("category", "pinned");
        return marker ? marker->object() : QJsonObject();
    }
    void expectAllUndone()
    {
        expectRobotFree();
        // A poll left running would raise the count during the wait.
        const auto polls = sent("getCurrentMap");
        wait(7);
        EXPECT_EQ(sent("getCurrentMap"), polls);
    }
};

TEST_F(MapEditor, MovingAndRenamingWaitForOk)
{
    openEditor();
    shot("editor_view");
    choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    ASSERT_TRUE(patrol("isMapLocked").flag());
    // A wall takes no destination, so nothing is modified and OK stays disabled.
    tapMap(wall);
    EXPECT_FALSE(item("Footer/YesButton")->isEnabled());
    // The drag moves the destination to one free place and the first tap to another. The second
    // tap hits the marker now lying there, so it asks for a name.
    drag(onMap(kitchen), onMap(otherFreeFloor));
    tapMap(freeFloor);
    tapMap(freeFloor);
    shot("editor_name");
    enterName("Sofa");
    shot("editor_edit");
    // Moved twice and renamed, yet all of it only in the view.
    EXPECT_EQ(sent("SemanticRequest"), 0);

    use("Footer/YesButton");
    EXPECT_EQ(destination()["userDefined"].toObject()["name"], "Sofa");
    EXPECT_EQ(destination()["x"], freeFloor.x());
    EXPECT_FALSE(map().IsEditMode());
    use("MapEditorPage/HelpButton");
    shot("editor_help");
    // The first back closes the help, the second the editor.
    back();
    back();
    EXPECT_TRUE(item("SettingsPage")->isVisible());
    expectAllUndone();
}

TEST_F(MapEditor, TheKeyboardFindsItsWayAndMovesTheDestination)
{
    edit();
    QQuickItem *spot = item("MapSpot");
    const auto told = [&] {
        wait(0.25);
        const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(spot);
        return element->text(QAccessible::Name) + "; " + element->text(QAccessible::Description);
    };
    spot->forceActiveFocus(Qt::TabFocusReason);
    EXPECT_TRUE(told().startsWith("Where mivo is; Arrow keys"));
    // The limit of 9 lets the test fail, not hang, if the destination is never told.
    for (int signs = 0; signs < 9 && !told().startsWith("Patrol destination Kitchen"); ++signs)
        press(Qt::Key_PageDown);
    press(Qt::Key_Up); // Below the destination's name, which a finger would hit.
    press(Qt::Key_Up);
    press(Qt::Key_Right);
    // The way is told from the spot to the destination. Two steps up and one to the right make it
    // 2 backward and 1 left; at 0.25 a step, that is the 0.5 in y and 0.25 in x expected below.
    EXPECT_EQ(told(), "Floor; Patrol destination Kitchen: Step left 1, Backward 2");
    press(Qt::Key_Return);
    settle();
    EXPECT_TRUE(told().startsWith("Patrol destination Kitchen;"));
    use("Footer/YesButton");
    EXPECT_EQ(destination()["x"], kitchen.x() + 0.25);
    EXPECT_EQ(destination()["y"], kitchen.y() + 0.5);

    // Directions go by the screen, not by the map's axes: after a quarter turn, a press to the
    // right still leaves the destination one step to the left.
    map().SetRotate(90);
    press(Qt::Key_Right);
    EXPECT_EQ(told(), "Floor; Patrol destination Kitchen: Step left 1");
}

TEST_F(MapEditor, TheBinOfALargeMapLiesClearOfTheButtonsBelow)
{
    edit();
    QQuickItem *bin = item("DeleteDestination");
    use("ExpandButtons");
    for (int presses = 0; presses < 3; ++presses)
        use("ZoomIn");
    EXPECT_FALSE(bin->isVisible()) << "the destination is out of sight";
    const QPoint lowest = centreOf(item("ExpandButtons")) + QPoint(0, 10);
    // Brings the destination down to the buttons in drags of at most 150 along each axis. A way of
    // (200, 400) starts with (150, 150) and leaves about (50, 250) for the next.
    for (int drags = 0; drags < 6; ++drags) {
        const QPoint way = lowest - onMap(kitchen);
        if (way.manhattanLength() < 30)
            break;
        drag({200, 300}, QPoint(200, 300) + QPoint(std::clamp(way.x(), -150, 150), std::clamp(way.y(), -150, 150)), 10);
        wait(2);
    }
    ASSERT_TRUE(bin->isVisible());
    shot("editor_bin");
    // The destination now lies about where the buttons are, so the bin passes only if it keeps
    // clear of them. Here y grows downwards.
    EXPECT_LT(centreOf(bin).y() + 40, centreOf(item("ExpandButtons")).y());
}

TEST_F(MapEditor, DeletingTurnsThePatrolOffAndANewPlaceIsSentAtOnce)
{
    open("1063_hontai_security");
    use("ToSettings");
    // With the mission unknown, deleteDestination() has to learn of it through knowsMission()
    // before it can tell that a patrol must be turned off.
    auto &service = *world().findByType<quor_1063_hontai_security_SM>();
    service.NowMission.reset(); // As after a change whose outcome couldn't be read.
    service.IsNowMissionGetError = true;
    use("PlaceRow");
    choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    use("DeleteDestination");
    ASSERT_TRUE(accept("delete Kitchen?"));
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_DELETE));
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_PATROL_OFF));
    EXPECT_FALSE(patrol("missions/0/active").flag());

    choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    EXPECT_TRUE(shows(QUOR_STR_GUD_SECURITY_CONF_MAP_GUIDE_01));
    tapMap(freeFloor);
    // Dismisses the name dialog, which must add nothing; the next tap starts over.
    back();
    tapMap(freeFloor);
    enterName("Hall");
    // The marker has taken on the recorded id in place of the temporary one, and edit mode has
    // ended without a press of OK.
    EXPECT_EQ(map().GetActivePinnedSemanticGo()->Id, destination()["id"].toString());
    EXPECT_FALSE(map().IsEditMode());
}

TEST_F(MapEditor, NoFailureLeavesThePatrolOnWithoutADestination)
{
    // The patrol can't be turned off, so removeMarkers() stops before it removes anything, and
    // both patrol and destination remain.
    cloud.switches.fail("updateMissionActivity", 500);
    edit();
    use("DeleteDestination");
    ASSERT_TRUE(accept("delete Kitchen?"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(patrol("missions/0/active").flag());
    EXPECT_FALSE(destination().isEmpty());

    cloud.switches.clear();
    // This time the patrol does go off and the removal fails, which takes a second message to
    // explain. The page closed after the first failure, so it is opened again.
    cloud.switches.fail("removeSemanticRequest", 500);
    use("PlaceRow");
    choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    use("DeleteDestination");
    ASSERT_TRUE(accept("delete Kitchen?"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(accept(QUOR_STR_STU_SECURITY_PATROL_OFF));
    EXPECT_TRUE(shows(QUOR_STR_BTN_SECURITY_CONF_PATROL_ON)) << "the settings still take it for on";
    expectAllUndone();
}

TEST_F(MapEditor, NoWayOutLeavesTheRobotSitting)
{
    const auto change = [this] {
        tapMap(freeFloor);
        use("Footer/YesButton");
    };
    const std::pair<const char *, std::function<void()>> ways[] = {
        {"the change never shows",
         [&] {
             cloud.switches.robotTemper = Temper::Stubborn;
             change();
             EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_SYSTEM_ERR));
         }},
        {"a patrol has begun",
         [&] {
             patrol("missions/0/state").set("ONGOING");
             change();
             EXPECT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
             // The ways share one patrol, and the next one must find it ready.
             patrol("missions/0/state").set("READY");
         }},
        {"time is up",
         [&] {
             clock.skip(600);
             settle();
             EXPECT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
             // close() has ended edit mode, so update() doesn't start timeOut() again.
             EXPECT_FALSE(shows(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
         }},
        {"time is up in the background",
         [&] {
             loseNextStops();
             world().setInBackground(true);
             wait(5);
             EXPECT_TRUE(map().IsEditMode() && patrol("isMapLocked").flag());
             clock.skip(600);
             // The robot must be freed while the app is still in the background; the message is
             // looked for only after its return.
             expectRobotFree();
             world().setInBackground(false);
             settle();
             EXPECT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_OZLE_TIMEOUT));
         }},
        {"the screen ends", [&] { loseNextStops(), loadQml("import Mivo.Ui; AppScene {}"); }},
    };
    for (const auto &[what, leave] : ways) {
        SCOPED_TRACE(what);
        // What one way has switched would otherwise still hold in the next.
        cloud.switches.clear();
        edit();
        ASSERT_TRUE(map().IsEditMode());
        leave();
        expectAllUndone();
    }
}

TEST_F(MapEditor, ALockThatTheAppLeftBehindEndsWhenItsOwnerIsBackAndNeverEndsANewerOne)
{
    const auto crash = [this] {
        // With map_lock failing, the app can't unlock as it goes, so the lock outlives it.
        cloud.switches.fail("map_lock", 503);
        restartApp();
        wait(1);
        cloud.switches.clear();
        speakEnglish();
    };
    edit();
    crash();
    // Another account must leave the lock alone, until its owner signs in again.
    app().setCuid("somebody-else");
    RobotHold::unlockMapsLeftBehind();
    wait(4);
    EXPECT_TRUE(patrol("isMapLocked").flag());
    signInOwner();
    expectRobotFree();

    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    edit();
    crash();
    // Only two requests fail, so the old lock may still be waiting to be ended when edit() takes a
    // new one. A late unlock must not end that.
    cloud.switches.fail("map_lock", 503, 2);
    signInOwner();
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    edit();
    wait(60);
    EXPECT_TRUE(patrol("isMapLocked").flag());
    back();
    expectRobotFree();

    patrol("isMapLocked").set(true); // From another phone.
    crash();
    signInOwner();
    wait(4);
    EXPECT_TRUE(patrol("isMapLocked").flag());
}

TEST_F(MapEditor, AFailedOpeningOrLockIsUndone)
{
    open("1063_hontai_security");
    use("ToSettings");
    cloud.switches.fail("getCurrentMap", 500);
    use("PlaceRow");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    expectAllUndone();

    cloud.switches.clear();
    use("PlaceRow");
    // Set only after the page has opened, so it is the lock that fails. enterEditMode() then
    // closes the page and the settings show again.
    cloud.switches.robotTemper = Temper::Stubborn;
    choose(QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP);
    ASSERT_TRUE(accept(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE));
    EXPECT_TRUE(item("SettingsPage")->isVisible());
    expectAllUndone();
}

TEST_F(MapEditor, SaysThatAMapIsBeingMadeOnlyWhenItIs)
{
    patrol("map").remove();
    openEditor();
    // Only the first request fails; the page must go on saying that there is no map until the
    // second succeeds.
    cloud.switches.fail("map_create", 500, 1);
    choose(QUOR_STR_BTN_SECURITY_CONF_CREATE_MAP);
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(shows(QUOR_STR_GUD_SECURITY_CONF_NO_MAP_DATA));
    choose(QUOR_STR_BTN_SECURITY_CONF_CREATE_MAP);
    EXPECT_TRUE(shows(QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION));
    wait(10);
    EXPECT_FALSE(shows(QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION));
}

TEST_F(MapEditor, ADestinationOfAnotherMapGoesFirst)
{
    // Its groupID now differs from the map's, so markersOfAnotherMap() lists it and
    // enterEditMode() asks to remove it before locking.
    patrol("map/semantics/1/groupID").set("old-home");
    edit();
    ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_POINT_OTHER_MAP));
    ASSERT_TRUE(accept(QUOR_STR_GUD_SECURITY_CONF_PATROL_OFF));
    EXPECT_TRUE(destination().isEmpty());
    EXPECT_TRUE(map().IsEditMode());
}

} // namespace
