#include "owner/boot/app_version_check.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/navigation/back_key_manager.h"

using enum AppVersionCheckManager::UpdateState;

class AppVersionCheck : public SessionTest {
public:
    AppVersionCheckManager &checker()
    {
        // Loads a new scene on every call. The manager keeps the version code it has read, so a
        // changed phone needs a new manager to be noticed.
        loadQml("import Mivo.Core; import Mivo.Owner; import Mivo.Ui; AppScene { AppVersionCheck {} }");
        return *world().findByType<AppVersionCheckManager>();
    }

    void offer(int must, int may)
    {
        cloud.data("appVersion/minRequiredVersion/versionCode").set(must);
        cloud.data("appVersion/latestVersion/versionCode").set(may);
    }

    bool showsPopup()
    {
        check = checker().CheckAppVersion(true);
        advance(1);
        // Both must hold: the popup is there, and the check is still waiting for it to close.
        return check.isRunning() && isOnScreen("A newer version");
    }

    // Kept beyond showsPopup() so that a test can tap a button and then see whether the check has
    // ended.
    TaskHandle check;
};

TEST_F(AppVersionCheck, DecidesByTheCodesAndTheSystem)
{
    // Whatever is passed as more goes in behind latestVersion and brings its own leading comma.
    const auto entry = [](int must, int may, const QString &more = {}) {
        return QString(R"({"android": {"minRequiredVersion": {"versionCode": %1},
                                       "latestVersion": {"versionCode": %2} %3}})")
            .arg(must)
            .arg(may)
            .arg(more);
    };
    // The entry with the name stands between two nameless ones, and the last asks for 99. Android
    // 10 passes just because its own entry goes first, and because an equal version is enough.
    const QString systems = R"(, "minSupportedOSVersion": [{"osNameString": "", "osVersionString": "8.0"},
        {"osNameString": "Android OS", "osVersionString": "10"}, {"osNameString": "", "osVersionString": "99"}])";
    const struct {
        QString system, answer;
        AppVersionCheckManager::UpdateCheckResult result;
    } cases[] = {
        {"Android OS 13", entry(100, 100), {NoUpdate, 100, 100}},
        {"Android OS 13", entry(100, 101), {OptionalUpdate, 100, 101}},
        {"Android OS 13", entry(101, 90), {ForcedUpdate, 101, 90}},
        {"Android OS 13", entry(101, -1), {NoUpdate, 101, -1}},
        {"Android OS 13", R"({"android": {"latestVersion": {"versionCode": 110}}})", {OptionalUpdate, 1, 110}},
        {"Android OS 13", R"({"iOS": {"latestVersion": {"versionCode": 110}}})", {NoUpdate, -1, -1}},
        {"Android OS 9", entry(101, 101, systems), {NoUpdate, -1, -1}},
        {"Android OS 10", entry(101, 101, systems), {ForcedUpdate, 101, 101}},
        {"Android OS", entry(101, 101, systems), {NoUpdate, -1, -1}},
        {"Android OS 4.4", entry(101, 101), {ForcedUpdate, 101, 101}},
    };
    for (const auto &given : cases) {
        fakePhone.state.operatingSystem = given.system + " / API";
        cloud.switches.answer("/applications/version", standin::fromText(given.answer.toUtf8()).toObject());
        EXPECT_EQ(await(checker().CheckForUpdate(false))->ToString(), given.result.ToString()) << given.system;
    }
    // A failed request differs from an answer with nothing to decide by its -2 instead of -1.
    cloud.switches.fail("/applications/version", 500);
    EXPECT_EQ(await(checker().CheckForUpdate(false))->ToString(), "State=NoUpdate, MustVer=-2, MayVer=-2");
}

TEST_F(AppVersionCheck, TheLastVersionForAnOldSystemDoesntAsk)
{
    for (const auto &[system, code] : {std::pair("Android OS 4.4 / API", 36102), {"Android OS 5.0 / API", 50000}}) {
        fakePhone.state.operatingSystem = system;
        fakePhone.state.appVersionCode = code;
        EXPECT_FALSE(await(checker().CheckForUpdate(false)));
    }
    // The decision was made on the phone alone.
    EXPECT_TRUE(cloud.requests().isEmpty());
}

TEST_F(AppVersionCheck, AnOptionalUpdateIsPutOffUntilALaterOneComes)
{
    offer(90, 110);
    ASSERT_TRUE(showsPopup());
    shot("update_optional");
    EXPECT_FALSE(BackKeyManager::GetEnable());
    tapText("Later");
    advance(1);
    EXPECT_FALSE(check.isRunning());
    EXPECT_TRUE(BackKeyManager::GetEnable());

    // The same 110 was put off a moment ago; 120 is later and brings the popup back.
    EXPECT_FALSE(showsPopup());
    offer(90, 120);
    EXPECT_TRUE(showsPopup());
}

TEST_F(AppVersionCheck, AForcedUpdateOnlyLeadsToTheStore)
{
    speakJapanese();
    // Higher than the offered 101, which would silence an optional update but must not silence a
    // forced one.
    Prefs::SetInt("SkipUpdateAppVersion", 999);
    offer(101, 101);
    check = checker().CheckAppVersion(false);
    advance(1);
    shot("update_forced_ja");
    EXPECT_FALSE(isOnScreen("あとで"));
    tapText("アプリストアへ");
    pressBack();
    advance(1);
    EXPECT_EQ(fakePhone.asked.browserPages.size(), 1);
    // Neither the visit to the store nor the back key has closed the popup, so whoever waits for
    // the check is still held up.
    EXPECT_TRUE(check.isRunning());
}
