/*
 * Drives the introducing, editing and deleting of people through the interface, and checks both
 * the screen and what the service has stored. Each test gets to its page through openList() or
 * introduce(), some after preparing the data. Failures are switched on just before the step they
 * are meant for, and sent() counts requests where their number or order matters.
 */
#include "security/testing/security_fixture.h"

namespace {

class Persons : public SecurityTest {
protected:
    void openList()
    {
        open("1063_hontai_security");
        use("ToSettings");
        use("PeopleRow");
    }
    // Ends on the third step with the name entered but no learning begun, so that a test can set
    // up its failures before the last GoOn.
    void introduce()
    {
        openList();
        use("AddPerson");
        use("AddPersonPage/PageBody/NameRow");
        enterName("Kai");
        for (const char *step : {"person_add_1", "person_add_2"}) {
            shot(step);
            use("GoOn");
        }
        shot("person_add_3");
    }
    qsizetype stops() { return sent("/person/stop"); }
};

TEST_F(Persons, TheRobotLearnsAFaceEvenWhenTheLastKnownOneCantBeRead)
{
    introduce();
    cloud.switches.fail("getLastUpdatedPerson", 500, 1);
    use("GoOn");
    shot("person_learning");
    // Going back in the middle of the learning must not leave it: its text is still expected on
    // the screen.
    back();
    EXPECT_TRUE(shows(QUOR_STR_GUD_USER_ADD_REG_PROCESS));
    // Longer than the polling wait of 10, so the first poll is due within it.
    wait(12);
    ASSERT_TRUE(accept("remembered Kai's face"));
    EXPECT_EQ(item("PersonPage/PageBody/NameRow")->property("text"), "Kai");
    EXPECT_EQ(stops(), 1);
    shot("person_details");
    back();
    EXPECT_TRUE(isOnScreen("Kai"));
    wait(1);
    EXPECT_TRUE(item("PersonListPage/PageBody/Face")->property("hasImage").toBool());
    shot("person_list");
}

TEST_F(Persons, EveryLearningThatBeganIsStopped)
{
    introduce();
    // A learning that failed to start needs no stop, hence 0. In the second round the start works
    // and the registration fails, so one stop is due.
    for (const auto &[failing, stopsSoFar] : {std::pair{"/person/start", 0}, {"/face_registration", 1}}) {
        cloud.switches.fail(failing, 500, 1);
        use("GoOn");
        EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
        EXPECT_EQ(stops(), stopsSoFar);
    }

    cloud.switches.robotTemper = Temper::Stubborn;
    use("GoOn");
    // Beyond the registration timeout of 90. The stop count then goes from 1 to 2.
    wait(105);
    EXPECT_EQ(stops(), 2);
    ASSERT_TRUE(accept(QUOR_STR_ERR_USER_ADD_REGISTER));
    EXPECT_TRUE(item("AddPersonPage/PageBody/NameRow")->isVisible() && isOnScreen("Kai"));

    // The failure led back to the name, so three presses go through the help and the photo step
    // and begin another learning.
    for (int step = 0; step < 3; ++step)
        use("GoOn");
    // The page is left while the robot learns, and the first stop fails. Going from 2 to 4 means
    // that the stop was sent a second time.
    cloud.switches.fail("/person/stop", 500, 1);
    open("1063_hontai_security");
    wait(3);
    EXPECT_EQ(stops(), 4);
}

TEST_F(Persons, WhenNobodyCanTellWhetherItLearntAFaceTheListIsShown)
{
    introduce();
    // Without a count the failure lasts, so no poll can tell of the new face. Kai still appears in
    // the list at the end.
    cloud.switches.fail("getLastUpdatedPerson", 500);
    use("GoOn");
    wait(105);
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(stops(), 1);
    EXPECT_TRUE(isOnScreen("Kai") && isOnScreen("Hana"));
}

TEST_F(Persons, NobodyIsAddedWithTheCameraOffOrToAFullList)
{
    cloud.robot().data("setting/camera/shootEnabled").set(false);
    openList();
    use("AddPerson");
    EXPECT_TRUE(shows(QUOR_STR_ERR_USER_ADD_SHOT_PERMISSION));

    // The list must also open with a birthday, `soon`, that isn't a date.
    for (int more = 0; more < 7; ++more)
        patrol("people").append(QJsonObject{{"registrationType", "MANUAL"}, {"dateOfBirth", "soon"}});
    openList();
    use("AddPerson");
    EXPECT_TRUE(accept(QUOR_STR_ERR_USER_ADD_INSTALL_LIMIT));
}

TEST_F(Persons, AChangeGoesToTheRobotFirstAndNotDuringAPatrol)
{
    openList();
    tapText("Hana");
    settle();
    EXPECT_FALSE(item("SavePerson")->isEnabled());
    use("PersonPage/PageBody/NoBirthdayRow");
    cloud.switches.fail("update_face_registration", 500, 1);
    use("SavePerson");
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    // The robot refused the change, so the service must not have been sent it either, or the two
    // would disagree.
    EXPECT_EQ(sent("updatePerson"), 0);
    use("SavePerson");
    EXPECT_EQ(patrol("people/0/dateOfBirth").text(), "N/A");
    EXPECT_FALSE(item("SavePerson")->isEnabled());

    // Switches the birthday row again, so that there is something to save once the patrol is under
    // way.
    use("PersonPage/PageBody/NoBirthdayRow");
    patrol("missions/0/state").set("ONGOING");
    use("SavePerson");
    ASSERT_TRUE(accept(QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION));
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_PATROL_ACTION));
}

TEST_F(Persons, AChangeLeavesWhatAnotherPhoneHasChangedMeanwhile)
{
    openList();
    tapText("Hana");
    settle();
    // The rename comes after the page has read her, so the page still holds the old name. Saving
    // the birthday must not write that name back.
    patrol("people/0/name").set("Hanako");
    use("PersonPage/PageBody/NoBirthdayRow");
    use("SavePerson");
    EXPECT_EQ(patrol("people/0/dateOfBirth").text(), "N/A");
    EXPECT_EQ(patrol("people/0/name").text(), "Hanako");
    EXPECT_TRUE(isOnScreen("Hanako"));

    // Somebody taken off the list meanwhile can't be saved, and must not be put back on it by the
    // attempt.
    patrol("people/0/registrationType").set("AUTO");
    use("PersonPage/PageBody/NoBirthdayRow");
    use("SavePerson");
    EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_SYSTEM_ERR));
    EXPECT_EQ(patrol("people/0/registrationType").text(), "AUTO");
}

TEST_F(Persons, DeletingTheLastOneTurnsThePatrolOff)
{
    // Keeps one person, so that a single deletion empties the list.
    patrol("people").set(QJsonArray{patrol("people/1").value()});
    openList();
    tapText("Ren");
    settle();
    use("DeletePerson");
    ASSERT_TRUE(accept("delete Ren from"));
    ASSERT_TRUE(accept("Ren was deleted"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_USER_DETAIL_DELETE));
    // Her entry stays on the service: taking somebody off the list only turns MANUAL into AUTO.
    EXPECT_EQ(patrol("people/0/registrationType").text(), "AUTO");
    EXPECT_FALSE(patrol("missions/0/active").flag());
}

TEST_F(Persons, NoFailureLeavesThePatrolOnWithNobodyToVisit)
{
    patrol("people").set(QJsonArray{patrol("people/1").value()});
    openList();
    tapText("Ren");
    settle();
    // If the patrol can't be turned off, the person has to stay on the list.
    cloud.switches.fail("updateMissionActivity", 500);
    use("DeletePerson");
    ASSERT_TRUE(accept("delete Ren from"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_EQ(patrol("people/0/registrationType").text(), "MANUAL");

    cloud.switches.clear();
    // Now the patrol can be turned off but the person can't be changed. The patrol stays off, and
    // the owner is told so after the error.
    cloud.switches.fail("updatePerson", 500);
    use("DeletePerson");
    ASSERT_TRUE(accept("delete Ren from"));
    ASSERT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    ASSERT_TRUE(accept(QUOR_STR_STU_SECURITY_PATROL_OFF));
    EXPECT_FALSE(patrol("missions/0/active").flag());
}

} // namespace
