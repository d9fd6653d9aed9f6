/*
 * Runs the naming screen against a simulated cloud and robot, from opening it to the values the
 * robot ends up with. The tests change the robot's temper or the server's answers between the
 * owner's steps, then check the messages, the stored setting and the app's own record.
 */
#include "setup/testing/setup_fixture.h"

namespace {

class RobotName : public SetupTest {
public:
    void rename(const QString &name)
    {
        choose(QUOR_STR_LBL_RENAME_NAME);
        look("name_page");
        enter(name);
    }
    standin::Data general() { return cloud.robot().data("setting/general"); }
};

TEST_F(RobotName, KeepsWhatWasChangedElsewhereAndAsksToCallTheRobot)
{
    open(Screens::RobotName);
    rename("Rex2");
    // The volume changes after the screen has loaded its setting. The submit must therefore leave
    // it at 100 and not send back the older value along with the name.
    cloud.robot().desireSetting({{"general", standin::Object{{"volume", standin::Object{{"percent", 100}}}}}});
    look("name");
    choose(QUOR_STR_BTN_RENAME_SETUP);
    ASSERT_TRUE(sees("entered, Rex two."));
    EXPECT_EQ(general()["name"].text(), "Rex2");
    EXPECT_EQ(general().at("volume/percent").integer(), 100);
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "Rex2");
    look("name_call");
    choose(QUOR_STR_BTN_LANGUA_NOT_RESPOND);
    // The owner typed no reading; "Rex two" was derived from "Rex2" when the name was edited.
    EXPECT_TRUE(sees("Pronunciation: Rex two"));
}

TEST_F(RobotName, IsTakenByARobotThatFirstReportsSomethingElse)
{
    // The gender can be chosen only while it is undecided.
    general()["gender"].set("neutral");
    cloud.robot().data("hesitates").set(true);
    open(Screens::RobotName);
    rename("Rex");
    choose(QUOR_STR_BTN_SEX_CONF_MALE);
    choose(QUOR_STR_BTN_GENERAL_OK);
    cloud.switches.answer("PUT /desired", [this](const auto &) {
        cloud.robot().desireSetting(
            {{"general", standin::Object{{"name", "Rex"}, {"namePronunciation", "Rex"}, {"gender", "MALE"}}}});
        return standin::Response(standin::Object());
    });
    choose(QUOR_STR_BTN_RENAME_SETUP);
    ASSERT_TRUE(sees("entered, Rex.", 10));
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "Rex");
}

TEST_F(RobotName, LosesNothingToASilentRobotAndFixesTheGenderOnce)
{
    speakJapanese();
    general().merge({{"gender", "neutral"}, {"cognitiveLanguage", "ja-JP"}});
    open(Screens::RobotName);
    choose(QUOR_STR_LBL_RENAME_HOWTOREAD);
    // Typed in katakana, and expected in hiragana at the end, because the reading is converted
    // before it is sent.
    enter("モチ");
    holdStill();
    pressBack();
    choose(QUOR_STR_BTN_GENERAL_CANSEL); // The name isn't saved yet.
    choose(QUOR_STR_BTN_SEX_CONF_MALE);
    look("name_gender");
    choose(QUOR_STR_BTN_GENERAL_OK);
    look("name");
    // Both tempers end in the same message. The next round submits without any retyping, which
    // shows that a failure keeps the edits.
    for (const Temper temper : {Temper::Silent, Temper::Stubborn}) {
        cloud.switches.robotTemper = temper;
        choose(QUOR_STR_BTN_RENAME_SETUP);
        ASSERT_TRUE(sees(QUOR_STR_ERR_REGST_FAIL_APPLY_CONF));
        choose(QUOR_STR_BTN_GENERAL_OK);
    }
    cloud.switches.robotTemper = Temper::Obedient;
    choose(QUOR_STR_BTN_RENAME_SETUP);
    choose(QUOR_STR_BTN_LANGUA_RESPOND);
    EXPECT_EQ(general()["namePronunciation"].text(), "もち");
    EXPECT_EQ(general()["gender"].text(), "male");
    // Once male has been accepted, the gender is no longer undecided and the other choice is gone.
    EXPECT_FALSE(canChoose(QUOR_STR_BTN_SEX_CONF_FAMALE));
}

TEST_F(RobotName, LeavesWhenTheSettingCantBeRead)
{
    signInOwner();
    cloud.switches.fail("GET /systemSetting", 500);
    open(Screens::RobotName);
    // Confirms the error message; only then does the screen go back to the robot's settings.
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
}

} // namespace
