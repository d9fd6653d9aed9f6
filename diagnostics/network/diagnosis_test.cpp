#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "owner/session/testing/session_fixture.h"
#include "server/queue/api_param.h"
#include "ui/testing/empty_screens.h"

namespace {

class Diagnosis : public OwnerTest {
public:
    Diagnosis()
    {
        cloud.load({"shop", "friends", "patrol", "photos"});
        emptyScreens(*this, {Screens::AppSettings});
        ActionLogController::Instance().Init();
        load("1300_network_diagnostic_tool");
    }

    QString stateOf(const QString &row) { return object(row)->property("value").toString(); }
    [[nodiscard]] bool reaches(const QString &row, const QString &state)
    {
        return runUntil([&] { return stateOf(row) == state; });
    }
    static QStringList reports() { return usageEvents().filter("Sign in 1").replaceInStrings("\\", ""); }
};

TEST_F(Diagnosis, AHealthyCloudPassesInTwentySecondsAndTheSessionIsUntouched)
{
    const QString refreshToken = shared<quorAPIParam>().refreshToken.reveal();
    tap("StartButton");
    advance(5);
    shot("diagnosis");
    ASSERT_TRUE(runUntil([] { return world().find("StartButton"); }, 15));
    shot("diagnosis_done");
    ASSERT_EQ(reports().size(), 1);
    EXPECT_EQ(reports()[0].count("success"), 20) << reports()[0];
    EXPECT_FALSE(cloud.requests("/federated_token").last().body.contains(refreshToken.toUtf8()));
}

TEST_F(Diagnosis, ARefusalIsAnAnswerAndNothingIsTriedAgain)
{
    const std::tuple<int, const char *, const char *> cases[] = {{204, "failed", "success"}, {401, "failed", "success"},
                                                                 {403, "failed", "success"}, {404, "failed", "failed"},
                                                                 {408, "failed", "failed"},  {502, "failed", "failed"}};
    for (const auto &[status, web, signIn] : cases) {
        SCOPED_TRACE(status);
        cloud.switches.answer("GET /site/", Response(QByteArray(), "text/html", status));
        cloud.forgetRequests();
        tap("StartButton");
        ASSERT_TRUE(reaches("Sign in 1", signIn));
        tap("CancelButton");
        EXPECT_EQ(stateOf("Web"), web);
        EXPECT_EQ(cloud.requests().size(), 2);
    }
}

TEST_F(Diagnosis, ACancelledRunReportsTheRowsThatFinished)
{
    cloud.switches.dnsSilent = true;
    cloud.switches.hold("/zr/brain/memory/start");
    tap("StartButton");
    advance(40, 0.25);
    ASSERT_TRUE(reaches("Service1", "processing"));
    tap("CancelButton");
    cloud.switches.release();
    advance(2);
    EXPECT_EQ(stateOf("Service1") + ' ' + stateOf("Service2"), "processing waiting");
    ASSERT_EQ(reports().size(), 1);
    EXPECT_TRUE(reports()[0].contains(R"({"Web":"success","Sign in 1":"success","Sign in 2":"success",)"
                                      R"("default":"success","etc1":"failed","etc2":"failed"})"))
        << reports()[0];

    tap("StartButton");
    ASSERT_TRUE(reaches("Sign in 1", "success"));
    pressBack();
    ASSERT_TRUE(runUntilScene("1036_app_setting_menu"));
    EXPECT_EQ(reports().size(), 2);
}

TEST_F(Diagnosis, TheReportNamesItsRowsAlikeInBothLanguages)
{
    speakJapanese();
    load("1300_network_diagnostic_tool");
    tap("StartButton");
    ASSERT_TRUE(reaches("Service1", "成功"));
    shot("diagnosis_ja");
    tap("CancelButton");
    EXPECT_EQ(reports().size(), 1);
}

TEST_F(Diagnosis, OfflineItSaysSoAndStartsNothing)
{
    fakePhone.state.network = Phone::Network::None;
    tap("StartButton");
    EXPECT_TRUE(confirm(eStringID::QUOR_STR_ERR_GENERAL_PHONE_NW_ERR));
    EXPECT_EQ(stateOf("Web").trimmed(), "");
}

} // namespace
