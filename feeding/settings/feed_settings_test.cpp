/*
 * Drives the settings screens by taps and the back key against a simulated server, then checks
 * what the rows show, what the server holds and which requests it received. Each test starts with
 * the settings page open. The server's switches make a request fail, stall or be refused, and
 * those given a count of 1 are used up by one request, so the next one is answered normally.
 */
#include "feeding/settings/feed_setting_panels.h"

#include "engine/phone/motion_sensors.h"
#include "feeding/testing/feeding_fixture.h"

using enum eStringID;

namespace {

class FeedingSettings : public FeedingTest {
public:
    FeedingSettings()
    {
        enter();
        choose("SettingsButton");
    }

    bool isShown(const QString &page) { return item(page)->isVisible(); }
    void pickFrom(const QString &list, const QString &title)
    {
        choose(list + "/List");
        tapText(title);
        wait(0.3);
    }
    void leave()
    {
        pressBack();
        settle();
    }
    QString value(const QString &row) { return item(row)->property("value").toString(); }
};

TEST_F(FeedingSettings, NothingIsSavedWithoutApply)
{
    // An empty put marks the panel that saves on the phone; no request can fail there, so that
    // part is skipped for it.
    const struct {
        QString name, flag, put;
    } panels[] = {
        {"TopUp", "food", "PUT /chargeSettings"}, {"Voice", "voice", "PUT /chargeSettings"}, {"Shake", "shake"}};
    for (const auto &[name, flag, put] : panels) {
        SCOPED_TRACE(qPrintable(name));
        const QString panel = name + "Panel", flip = panel + "/PageBody/" + flag, apply = panel + "/ApplyButton";
        EXPECT_EQ(value(name + "Row"), "Off");
        choose(name + "Row");
        look("settings_" + name);
        // Apply depends on a difference from the kept copy, not on having been touched: flipping
        // on and off again leaves nothing to apply.
        tap(flip);
        EXPECT_TRUE(item(apply)->isEnabled());
        tap(flip);
        EXPECT_FALSE(item(apply)->isEnabled());

        // Both ways out have to ask, the button and the back key. Answering no keeps the edit, so
        // Apply stays enabled; agreeing drops it, and the row still says Off.
        tap(flip);
        tap(panel + "/BackButton");
        ASSERT_TRUE(answer(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE, "NoButton"));
        EXPECT_TRUE(item(apply)->isEnabled());
        pressBack();
        ASSERT_TRUE(answer(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
        settle();
        EXPECT_EQ(value(name + "Row"), "Off");

        choose(name + "Row");
        tap(flip);
        if (!put.isEmpty()) {
            // Two failures in a row, first status 500 and then a refusal. The switch isn't tapped
            // again in between, so the last Apply succeeds only if the edit has outlived both.
            cloud.switches.fail(put, 500, 1);
            tap(apply);
            ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
            settle();
            cloud.switches.shopMaintenance = true; // A refusal inside an answer with status 200.
            tap(apply);
            ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK));
            settle();
            cloud.switches.shopMaintenance = false;
        }
        choose(apply);
        EXPECT_FALSE(item(apply)->isEnabled());
        leave();
        EXPECT_FALSE(isShown(panel));
        EXPECT_EQ(value(name + "Row"), "On");
    }
}

TEST_F(FeedingSettings, WhatCantBeReadIsNeitherOnNorOffAndNobodyIsTold)
{
    // The page is left and opened again so that its rows are read while the failure is in force.
    leave();
    cloud.switches.fail("GET /chargeSettings", 500);
    choose("SettingsButton");
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
    for (const char *row : {"VoiceRow", "TopUpRow"})
        EXPECT_EQ(value(row), "");
}

TEST_F(FeedingSettings, WhatWasSavedWithoutAnAnswerIsNotOff)
{
    choose("TopUpRow");
    tap("food");
    // The server takes the change, but its answer comes too late and the app reports an error.
    // Discarding must then not bring back the old Off, because the server already has it on.
    cloud.switches.delay("PUT /chargeSettings", 100, 1);
    tap("TopUpPanel/ApplyButton");
    ASSERT_TRUE(answer(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    pressBack();
    ASSERT_TRUE(answer(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE));
    settle();
    EXPECT_EQ(value("TopUpRow"), "On");
}

TEST_F(FeedingSettings, ASaveKeepsWhatThePanelDoesntShowAndARefusalSavesNothing)
{
    const standin::Data stored = cloud.robot().data("chargeSettings");
    // No panel shows the stamp, so finding ink colour 3 after two saves proves that they send back
    // what they loaded.
    stored["stamp"].set(Object{{"name", "Mochi"}, {"inkColor", 3}});
    choose("VoiceRow");
    tap("voice");
    pickFrom("limit", "Up to 5 times");
    choose("VoicePanel/ApplyButton");
    leave();
    choose("MealsRow");
    pickFrom("lunch", "mivocrisp");
    look("settings_Meals");
    choose("MealsPanel/ApplyButton");
    leave();
    EXPECT_EQ(stored.at("autoFeeding/lunchItemId").text(), crunchies);
    EXPECT_EQ(stored.at("feedCommand/feedCountLimitOfDay").integer(), 5);
    EXPECT_EQ(stored.at("feedCommand/cmd3ItemId").text(), crunchies);
    EXPECT_EQ(stored.at("stamp/inkColor").integer(), 3);

    cloud.robot().data("meals").append(
        Object{{"itemId", crunchies}, {"eatenAt", cloud.clock().now()}, {"feedMethodType", 2}});
    // The meal was added after the first visit to this panel, so it appears only if opening
    // fetches the history anew.
    choose("VoiceRow");
    EXPECT_TRUE(isOnScreen("finished eating mivocrisp"));
    leave();

    // The first round gets a page that isn't JSON, the second a refusal. Either way the owner is
    // told and the panel stays shut.
    cloud.switches.answer("GET /chargeSettings", standin::Response("<html>", "text/html"), 1);
    for (const bool isMaintained : {false, true}) {
        cloud.switches.shopMaintenance = isMaintained;
        tap("MealsRow");
        ASSERT_TRUE(answer(QUOR_STR_BTN_GENERAL_OK, "YesButton", 10));
        settle();
        EXPECT_FALSE(isShown("MealsPanel"));
    }

    // The shop is still under maintenance here, which doesn't keep the shake panel from opening,
    // as it loads from the phone.
    MotionSensors::Instance().scripted = MotionSensors::Readings{.hasGyroscope = false};
    choose("ShakeRow");
    tap("shake");
    ASSERT_TRUE(answer(QUOR_STR_ERR_FOOD_FUN_CONF_FOOD_DEVICE_SHAKE));
    EXPECT_FALSE(item("shake")->property("checked").toBool());
}

TEST_F(FeedingSettings, ASaveSendsTheWholeRecord)
{
    // A sparse record: meals null, no stamp, no daily limit. The save has to fill the gaps, so the
    // request carries an ink colour of 0 and a lunch entry.
    const Object told{{"autoFeeding", QJsonValue()}, {"feedCommand", Object{{"isEnabled", 0}}}};
    cloud.switches.answer("GET /robots/ /chargeSettings", Response(Object{{"robot", Object{{"settings", told}}}}));
    const auto saved = [this] { return cloud.requests("PUT /chargeSettings").last().json["robot"]["settings"]; };
    choose("VoiceRow");
    tap("voice");
    choose("VoicePanel/ApplyButton");
    EXPECT_EQ(saved()["feedCommand"]["isEnabled"], 1);
    EXPECT_EQ(saved()["autoFeeding"]["lunchItemId"], "");
    EXPECT_EQ(saved()["stamp"]["inkColor"], 0);
    leave();

    // What the owner has chosen since can also be taken back.
    choose("MealsRow");
    // The panel stays open between the two saves, so the second choice is compared with what the
    // first one saved.
    for (const QString food : {"mivocrisp", "なし"}) {
        pickFrom("lunch", food);
        choose("MealsPanel/ApplyButton");
        EXPECT_EQ(saved()["autoFeeding"]["lunchItemId"], food == "なし" ? QString("") : crunchies);
    }
}

} // namespace
