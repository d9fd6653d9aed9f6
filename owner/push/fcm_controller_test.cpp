#include "owner/push/fcm_controller.h"

#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/session_helpers.h"
#include "server/testing/signed_in_fixture.h"
#include "standin/services/cloud_services.h"
#include "ui/testing/language.h"

#include <QTest>

using enum quor00_TextManager::eLanguage;

namespace {

class Push : public SignedInTest {
public:
    Push()
    {
        speakEnglish();
        app().setCuid(Cloud::ownerId);
        push().SetSignIn(true, Cloud::ownerId);
    }

    static FCMController &push() { return FCMController::Instance(); }
    QString topics()
    {
        advance(1);
        const auto phone = cloud.data("sinks/phones")[push().OnTokenReceivedToken.reveal()];
        return phone["topics"].object().keys().join(' ');
    }
};

TEST_F(Push, FollowsRegionLanguageSwitchAndUser)
{
    const std::tuple<UserRegion::Region, quor00_TextManager::eLanguage, bool, const char *> steps[] = {
        {UserRegion::JP, English, true, "kelvo_zr_JP-all_en-US kelvo_zr_owner-1_en-US"},
        {UserRegion::US, Japanese, true, "kelvo_zr_US-all_ja-JP kelvo_zr_owner-1_ja-JP"},
        {UserRegion::US, Japanese, false, ""},
        {UserRegion::US, English, true, "kelvo_zr_US-all_en-US kelvo_zr_owner-1_en-US"},
    };
    push().registerHandlers();
    advance(1);
    for (const auto &[region, language, isOn, expected] : steps) {
        PlayerPref_Manager::SetEnum("UserRegion", region);
        quor00_TextManager::setSystemLanguage(language);
        push().SetEnable(isOn);
        EXPECT_TRUE(push().ApplySettings(true));
        EXPECT_EQ(topics(), expected);
        EXPECT_FALSE(push().IsChangeLanguage());
    }

    Util::Utility::SignOut(true);
    EXPECT_EQ(topics(), "kelvo_zr_US-all_en-US");
    EXPECT_FALSE(hasLogged(push().OnTokenReceivedToken.reveal()));
}

TEST_F(Push, SigningOutOfflineLeavesTheOwnersTopicOnceThereIsANetwork)
{
    push().registerHandlers();
    ASSERT_TRUE(topics().contains("owner-1"));
    cloud.switches.fail("/topics/", 503);
    Util::Utility::SignOut(true);
    advance(1);
    restartApp();
    speakEnglish();
    cloud.switches.clear();
    push().SetSignIn(true, "owner-2");
    push().registerHandlers();
    EXPECT_EQ(topics(), "kelvo_zr_JP-all_en-US kelvo_zr_owner-2_en-US");
}

TEST_F(Push, RenewsAMissingTokenOnceAtATimeAndSurvivesFailure)
{
    cloud.switches.fail("POST /tokens", 500);
    push().registerHandlers();
    EXPECT_TRUE(push().ApplySettings(true));
    EXPECT_FALSE(push().ApplySettings(true));
    EXPECT_TRUE(runUntil([] { return !push().IsApplySettings(); }));

    cloud.switches.clear();
    EXPECT_TRUE(push().ApplySettings(true));
    EXPECT_EQ(topics(), "kelvo_zr_JP-all_en-US kelvo_zr_owner-1_en-US");
}

TEST_F(Push, FromTheStandInLeadsToItsNews)
{
    loadQml("import Mivo.Ui; AppScene {}");
    push().registerHandlers();
    advance(1);
    ASSERT_EQ(standin::sendPush(cloud, "owner-1", {{"messageId", "m"}, {"cdid", "c"}}, true), 1);
    ASSERT_TRUE(runUntil([] { return DeepLinkManager::Instance().IsNewsRegistered(); }, 3));
    EXPECT_EQ(DeepLinkManager::Instance().News, (DeepLinkManager::NewsData{"m", "c"}));
    EXPECT_TRUE(runUntilScene("1001_101_boot_logo"));
}

TEST_F(Push, ThatNobodyHasOpenedIsANotificationAlsoInTheBackground)
{
    cloud.load({"news"});
    QStringList titles;
    shared<PushServices>().showNotification = [&](const PushMessage &message) { titles << message.title; };
    push().registerHandlers();
    advance(1);
    for (const bool inBackground : {false, true}) {
        world().setInBackground(inBackground);
        ASSERT_EQ(standin::sendPush(cloud, "owner-1", {{"messageId", "news-picnic"}}, false), 1);
        if (inBackground) // No frames run there.
            EXPECT_TRUE(QTest::qWaitFor([&] { return titles.size() == 2; }, 10'000));
        else
            EXPECT_TRUE(runUntil([&] { return titles.size() == 1; }, 3));
    }
    EXPECT_EQ(titles, QStringList(2, "Come to the Mivo picnic"));
    EXPECT_FALSE(DeepLinkManager::Instance().IsNewsRegistered());
}

TEST_F(Push, CountsAsOpenedOnlyWhenOpenedWithAnId)
{
    ActionLogController::Instance().Init();
    const qsizetype before = usageEvents().size();
    push().OnPushNotificationReceived(false, {{"messageId", "unopened"}});
    push().OnPushNotificationReceived(true, {{"message", "private words"}, {"messageId", "ignored"}});
    push().OnPushNotificationReceived(true, {});
    EXPECT_FALSE(DeepLinkManager::Instance().IsNewsRegistered());
    EXPECT_FALSE(hasLogged("private words"));
    EXPECT_EQ(usageEvents().size(), before);

    push().OnPushNotificationReceived(true, {{"message", R"({"messageId": "picnic"})"}});
    EXPECT_EQ(usageEvents().filter("picnic").size(), 1);
}

TEST_F(Push, TellsTheServerOnlyWhatItDoesntKnow)
{
    for (int round = 0; round < 2; ++round) {
        push().CheckAndPutNotificationEnable();
        advance(1);
    }
    for (const char *locale : {"", "en-US", "ja-JP"}) {
        app().SetUserLocale(locale);
        push().ApplySettings(false);
    }
    advance(1);

    const auto writes = cloud.requests("PUT /settings");
    ASSERT_EQ(writes.size(), 2);
    EXPECT_EQ(writes[0].body, R"({"notificationEnable":true})");
    EXPECT_EQ(writes[1].body, R"({"locale":"en-US"})");
}

TEST_F(Push, NoticesWhenTheOwnerDismissesTheServicesDialog)
{
    EXPECT_TRUE(push().IsGoogleServiceAvailable());
    std::function<void()> dismiss;
    shared<PushServices>() = {[] { return 2; }, [&](int, auto onCancel) { dismiss = onCancel; }};
    push().CheckGoogleServiceAvailable();
    dismiss();
    EXPECT_TRUE(push().IsCanceledGoogleServiceUpdate());
    push().CheckGoogleServiceAvailable();
    EXPECT_FALSE(push().IsCanceledGoogleServiceUpdate());
}

} // namespace
