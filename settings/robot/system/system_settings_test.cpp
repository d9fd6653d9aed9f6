#include "settings/robot/system/language_setting.h"
#include "settings/robot/system/photo_setting.h"
#include "settings/robot/system/volume_setting.h"
#include "settings/robot/testing/robot_screen_fixture.h"
#include "ui/navigation/screen_requests.h"

#include <QClipboard>
#include <QGuiApplication>

namespace {

class SystemSettings : public RobotScreenTest {
public:
    // Back navigation from the tested screens ends on these two, so empty ones are enough.
    SystemSettings() { emptyScreens(*this, {Screens::RobotSettings, Screens::Patrol}); }

    int writes() { return int(cloud.requests("PUT /desired").size()); }
    int level() { return qRound(item("Volume_Slider")->property("value").toDouble()); }
    void slideTo(double share)
    {
        // The share runs between margins of 30 at both ends. On a slider 360 wide, 0.25 taps at 30
        // + 0.25 * 300 = 105.
        QQuickItem *slider = item("Volume_Slider");
        tapAt(slider->mapToScene({30 + share * (slider->width() - 60), 44}).toPoint());
        advance(3);
    }
    QString language()
    {
        return component<quor_16_hontai_langsetting_SM>("quor_16_hontai_langsetting_SM").cognitiveLanguage;
    }
    // Selects the old text first, so the paste replaces it, and returns what the field made of the
    // text rather than what was pasted.
    QString paste(const QString &field, const QString &text)
    {
        tap(field);
        press(Qt::Key_A, Qt::ControlModifier);
        QGuiApplication::clipboard()->setText(text);
        press(Qt::Key_V, Qt::ControlModifier);
        return component<InputField>(field).text();
    }
    // The first button leaves the form, the second confirms the summary that follows; the last
    // wait leaves time for the robot's report.
    void sendEnteredName()
    {
        choose(QUOR_STR_BTN_GENERAL_NEXT);
        advance(0.4);
        choose(QUOR_STR_BTN_GENERAL_SETUP);
        advance(3);
    }
};

} // namespace

TEST_F(SystemSettings, TheVolumeHasFiveOrSevenSteps)
{
    // On 4.30 a quarter of the way is step 1 of 4, or 25 percent. On 5.00 a sixth is step 1 of 6,
    // but its percentage is 8, so the steps are not evenly spaced.
    for (const auto &[firmware, share, percent] :
         {std::tuple{"4.30", 0.25, 25}, {"4.30", 0.0, 0}, {"5.00", 1 / 6.0, 8}, {"5.00", 1.0, 100}}) {
        setFirmware(firmware);
        open(Screens::Volume);
        slideTo(share);
        EXPECT_EQ(mochi("setting/general/volume/percent").integer(), percent) << firmware;
        EXPECT_TRUE(shows(QUOR_STR_STU_GENERAL_SET));
    }
    shots("volume");
    slideTo(1);
    // The slider already stood at the top after the last round. Letting go there again is no
    // change, so the count stays at one write for each of the four rounds.
    EXPECT_EQ(writes(), 4);
}

TEST_F(SystemSettings, TheSliderEndsWhereTheRobotIs)
{
    open(Screens::Volume);
    // The name changes after the screen has read the setting. It must survive the volume write,
    // which would fail if the screen sent back its whole old copy.
    cloud.robot().desireSetting({{"general", standin::Object{{"name", "Kinako"}}}});
    advance(2);
    slideTo(1);
    EXPECT_EQ(mochi("setting/general/name").text(), "Kinako");

    cloud.switches.robotTemper = Temper::Stubborn;
    // The write succeeds but the report keeps the old volume, so the slider returns to 6 without
    // an error popup.
    slideTo(0);
    EXPECT_EQ(level(), 6);
    EXPECT_FALSE(shows(QUOR_STR_BTN_GENERAL_OK));

    cloud.switches.fail("PUT /desired", 500, 1);
    slideTo(0);
    ASSERT_TRUE(confirmError());
    EXPECT_EQ(level(), 6);

    cloud.switches.robotTemper = Temper::Silent;
    slideTo(0);
    // The back key must do nothing during the wait; the last check of this test finds the screen
    // still open.
    goBack();
    advance(24, 0.25);
    // Until the wait runs out the slider shows the wish, and only then falls back to the robot's
    // level.
    EXPECT_EQ(level(), 0);
    ASSERT_TRUE(confirmError());
    EXPECT_EQ(level(), 6);
    EXPECT_TRUE(isAt(Screens::Volume));
}

TEST_F(SystemSettings, WithoutAFirstReadTheScreenGoesBack)
{
    // The photo screen takes this value when it is built and puts the default in its place. That
    // is why the first round leads to Patrol and the second, for the same screen, to
    // RobotSettings.
    shared<ScreenRequests>().photoSettingBackSceneId = Screens::Patrol;
    for (const auto &[screen, back] : {std::pair{Screens::PhotoSetting, Screens::Patrol},
                                       {Screens::PhotoSetting, Screens::RobotSettings},
                                       {Screens::Volume, Screens::RobotSettings},
                                       {Screens::RobotLanguage, Screens::RobotSettings}}) {
        cloud.switches.fail("GET /systemSetting", 500, 1);
        open(screen);
        ASSERT_TRUE(confirmError());
        EXPECT_TRUE(arrivesAt(back)) << screen;
    }
}

TEST_F(SystemSettings, AllowingPhotosNeedsTheCautionAndATimeOutKeepsTheChoice)
{
    mochi("setting/camera/shootEnabled").set(false);
    open(Screens::PhotoSetting);
    shots("photo");
    choose(QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF); // Greyed.
    choose(QUOR_STR_BTN_GENERAL_SETUP);         // This too, until there is a change.
    choose(QUOR_STR_LBL_PHOTO_CONF_SHOT_CONF_V1_1_0);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    shots("photo_caution");
    // Closes the caution only. The choice remains, so the same button can ask again below.
    goBack();
    EXPECT_EQ(writes(), 0);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    ASSERT_TRUE(confirm(QUOR_STR_GUD_PHOTO_CONF_PRIVACY));
    advance(3);
    // The write carries all three switches, not just the one that was changed.
    EXPECT_EQ(mochi("setting/camera").object(),
              (standin::Object{{"shootEnabled", true}, {"autoShootEnabled", true}, {"shutterSoundEnabled", true}}));

    cloud.switches.robotTemper = Temper::Silent;
    choose(QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    advance(28, 0.25);
    ASSERT_TRUE(confirm(QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE));
    advance(0.6);
    // The timed-out choice still differs from the robot's setting, so leaving asks whether to
    // discard it.
    goBack();
    ASSERT_TRUE(confirm(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
    EXPECT_TRUE(arrivesAt(Screens::RobotSettings));
}

TEST_F(SystemSettings, WhatTheRobotReportsIsShownAndNotTheWish)
{
    cloud.switches.robotTemper = Temper::Stubborn;
    open(Screens::PhotoSetting);
    const auto &photo = component<quor_27_hontai_setting_photo_SM>("quor_27_hontai_setting_photo_SM");
    const bool hadSound = photo.shutterSoundEnabled;
    choose(QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF);
    EXPECT_NE(photo.shutterSoundEnabled, hadSound);
    choose(QUOR_STR_BTN_GENERAL_SETUP);
    advance(3);
    EXPECT_EQ(photo.shutterSoundEnabled, hadSound);
    // Neither success nor error is shown: the robot answered, but not with what was wished.
    EXPECT_FALSE(photo.canApply || shows(QUOR_STR_STU_GENERAL_SET) || shows(QUOR_STR_BTN_GENERAL_OK));

    open(Screens::RobotLanguage);
    choose(QUOR_STR_BTN_LANG_CONF_JAPANESE);
    paste("NameInputField", "小麦");
    paste("PronunciationInputField", "こむぎ");
    sendEnteredName();
    EXPECT_EQ(language(), "en-US");
    EXPECT_FALSE(shows(QUOR_STR_BTN_GENERAL_OK));
    // The app's own record also takes the reported name, not the entered one.
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "Mochi");
}

TEST_F(SystemSettings, ANewLanguageLeadsThroughNameAndPronunciation)
{
    open(Screens::RobotLanguage);
    shots("language");
    choose(QUOR_STR_BTN_LANG_CONF_JAPANESE);
    // The emoji and the exclamation mark are dropped, while the outer spaces stay in the field.
    // They are gone by the time the name is recorded, as checked further down.
    EXPECT_EQ(paste("NameInputField", " 小麦🐶! "), " 小麦 ");
    // Latin letters are still allowed to stand here, but they leave the form incomplete.
    EXPECT_EQ(paste("PronunciationInputField", "komu"), "komu");
    EXPECT_FALSE(component<NameForm>("NameForm").isComplete);
    EXPECT_TRUE(shows(QUOR_STR_GUD_ACT_DETAIL_TEACH_RENAME_JP));
    // The Latin letter and the digit don't reach the robot, and the katakana arrive as hiragana.
    paste("PronunciationInputField", "コムギx1");
    shots("language_name");
    sendEnteredName();
    EXPECT_EQ(mochi("setting/general/namePronunciation").text(), "こむぎ");
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "小麦");
    shots("language_call");

    // Declines the first call popup, which brings the help; declining that too returns to the form
    // with the name just written.
    choose(QUOR_STR_BTN_LANGUA_NOT_RESPOND);
    shots("language_help");
    choose(QUOR_STR_BTN_GENERAL_CHANGE);
    EXPECT_EQ(component<InputField>("NameInputField").text(), "小麦");
    goBack();
    // Cancelling the second round doesn't undo the first, whose language the robot has already
    // confirmed.
    EXPECT_EQ(language(), "ja-JP");

    choose(QUOR_STR_BTN_LANG_CONF_ENGLISH);
    paste("NameInputField", "Rex 2");
    // The pronunciation is derived from the name, with the digit spelled out.
    EXPECT_EQ(component<InputField>("PronunciationInputField").text(), "Rex two");
    cloud.switches.fail("PUT /desired", 500, 1);
    sendEnteredName();
    ASSERT_TRUE(confirmError());
    EXPECT_EQ(language(), "ja-JP");

    choose(QUOR_STR_BTN_LANG_CONF_ENGLISH);
    cloud.switches.robotTemper = Temper::Silent;
    sendEnteredName();
    advance(26, 0.25);
    ASSERT_TRUE(confirmError());
    EXPECT_EQ(language(), "ja-JP");
    EXPECT_FALSE(shows(QUOR_STR_BTN_LANGUA_RESPOND));
    // A write without a report ends before the app's record is touched.
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "小麦");
}

TEST_F(SystemSettings, WhatAnInputMethodGivesIsFilteredToo)
{
    // Imitates an input method: the first text is still being composed, the second is committed to
    // the field.
    const auto compose = [&](const QString &underWay, const QString &settled) {
        QInputMethodEvent event(underWay, {});
        event.setCommitString(settled);
        QCoreApplication::sendEvent(window.activeFocusItem(), &event);
        step();
    };
    open(Screens::RobotLanguage);
    choose(QUOR_STR_BTN_LANG_CONF_JAPANESE);
    paste("NameInputField", "a");
    // Leaves the field empty but focused, since the events go to the item that has the focus.
    press(Qt::Key_Backspace);
    compose("こむぎ", "");
    compose("", "小麦♪");
    paste("PronunciationInputField", "こむ");
    // A lone Latin letter is a normal stage on the way to ぎ, so the filter must not break the
    // composition off.
    compose("g", "");
    compose("", "ぎ");
    choose(QUOR_STR_BTN_GENERAL_NEXT);
    advance(0.4);
    shots("language_summary");
    EXPECT_TRUE(isOnScreen("Name: 小麦 Kana: こむぎ"));
}
