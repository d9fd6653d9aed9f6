/*
 * Checks the rules that depend on a robot's state, and the memory that GlobalParams keeps between
 * screens. The RobotRules tests work on plain values, while the State tests run in a scene and go
 * through app(). Several tests run a table of cases in one loop, and there the state of one case
 * is still present when the next begins, so each round first sets what it depends on.
 */
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "engine/testing/scene_fixture.h"
#include "owner/links/deep_link_manager.h"

using State = SceneTest;

TEST(RobotRules, EachStateBarsItsFeatures)
{
    // A letter means barred and a dash allowed, at a fixed place for each feature. Patrol alone
    // leaves feeding open, hence "VEC-S", and the security mode leaves set-up open, hence "VECF-"
    // in the last row.
    const struct {
        RobotInfo robot;
        const char *barred; // Video, Emergency, Contents and books, Feeding with friends, Set-up.
    } cases[] = {
        {{.userSetupCompleted = true}, "----S"},
        {{}, "VECF-"},
        {{.hospitalized = true}, "VECFS"},
        {{.userSetupCompleted = true, .hospitalized = true}, "VECFS"},
        {{.userSetupCompleted = true, .patrolling = true}, "VEC-S"},
        {{.userSetupCompleted = true, .deviceShadowMode = "DEVELOPMENT"}, "-ECFS"},
        {{.userSetupCompleted = true, .deviceShadowMode = "ZURA"}, "--CFS"},
        {{.userSetupCompleted = true, .deviceShadowMode = "BROVAN_HOME_SECURITY"}, "--CFS"},
        {{.deviceShadowMode = "ZURA"}, "VECFS"},
        {{.deviceShadowMode = "BROVAN_HOME_SECURITY"}, "VECF-"},
    };
    for (const auto &[robot, barred] : cases) {
        // The order of these characters has to match the strings above. The last one is reversed,
        // because CanStartSetup() grants where the others forbid.
        const std::string found{robot.IsForbiddenHontaiVideoStream() ? 'V' : '-',
                                robot.IsForbiddenHontaiEmergency() ? 'E' : '-', robot.IsForbiddenBook() ? 'C' : '-',
                                robot.IsForbiddenFeedWithFriend() ? 'F' : '-', robot.CanStartSetup() ? '-' : 'S'};
        EXPECT_EQ(found, barred) << robot.deviceShadowMode;
    }
}

TEST(RobotRules, PersonalityAndStrongestEmotion)
{
    using enum RobotInfo::ePersonality;
    // The values sit near the borders. 0.5 counts as the high half on both axes, and 0.25 with
    // 0.49 lies just over 0.25 from the centre, so it is Shy and not LittleShy.
    const std::tuple<double, double, RobotInfo::ePersonality> characters[] = {
        {0.5, 0.5, LittleCute}, {0.9, 0.9, Cute},       {0.6, 0.3, LittleWild}, {0.7, 0.3, Wild},
        {0.1, 0.5, Easygoing},  {0.45, 0.4, LittleShy}, {0.25, 0.49, Shy},      {qQNaN(), 0.9, Wild}};
    for (const auto &[openness, extroversion, personality] : characters)
        EXPECT_EQ(RobotInfo::GetPersonality(openness, extroversion), personality) << openness << ' ' << extroversion;

    // GetStrongestEmotion() is a template, so a type with these four fields will do in place of
    // the real brain memory.
    struct Axes {
        double anticipation_surprise, fear_anger, joy_sadness, trust_disgust;
    };
    using Emotion = RobotInfo::eEmotion;
    EXPECT_EQ(RobotInfo::GetStrongestEmotion(Axes{}), Emotion::Anticipation);
    // Surprise and Joy tie at 0.4, and the earlier one has to win.
    EXPECT_EQ(RobotInfo::GetStrongestEmotion(Axes{-0.4, 0, 0.4, 0}), Emotion::Surprise);
    EXPECT_EQ(RobotInfo::GetStrongestEmotion(Axes{0.1, 0.2, 0.3, -0.5}), Emotion::Disgust);
}

TEST_F(State, TheDefaultRobotIsTheLastChosenOrTheFirstThatIsSetUp)
{
    // A stored choice counts only while that robot is registered and set up: "z" gives way to "Y".
    // With nobody set up, the first robot is selected even though "a" was stored.
    const struct {
        QStringList robots; // Capitals are set up.
        QString stored, selected;
    } cases[] = {
        {{"z", "Y", "A"}, "A", "A"},
        {{"z", "Y", "A"}, "z", "Y"},
        {{"z", "Y"}, "gone", "Y"},
        {{"z", "a"}, "a", "z"},
        {{}, "A", ""},
    };
    for (const auto &[robots, stored, selected] : cases) {
        // Each case needs an empty registry. The last one expects no selection, which robots left
        // from the case before would spoil.
        app().InitRobotInfoList();
        for (const QString &id : robots)
            app().RegisterRobot({.cdid = id, .userSetupCompleted = id.isUpper()});
        // Stored before the call that reads it, and read back afterwards to see that the new
        // selection was written too.
        PlayerPref_Manager::SetString("RobotCdidSelected", stored);
        app().SetDefaultCdid();
        EXPECT_EQ(app().cdid(), selected);
        EXPECT_EQ(PlayerPref_Manager::GetString("RobotCdidSelected"), selected);
    }
    // The last case had no robots, so the placeholder answers here.
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "mivo");
}

TEST_F(State, AReportedNameWaitsUntilItIsApplied)
{
    app().InitRobotInfoList();
    app().RegisterRobot({.cdid = "r", .name = "Old"});
    app().setCdid("r");

    app().SetRobotInfoNameTmp("r", "New");
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "Old");
    app().ApplyRobotInfoNameTmp();
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "New");

    // Setting the firmware version drops the waiting name, so the second apply has nothing to
    // change and "New" remains.
    app().SetRobotInfoNameTmp("r", "Dropped");
    app().SetRobotFirmwareVersion("r", "5.00");
    app().ApplyRobotInfoNameTmp();
    EXPECT_EQ(app().GetCurrentRobotInfo().name, "New");
}

TEST_F(State, AValueForALaterScreenIsTakenOnce)
{
    // Stored under the constants but read by literal keys below, which also pins the constants'
    // values.
    app().HashAdd(GlobalParams::HASHKEY_BEFORESCENEID, 1017);
    app().HashAdd(GlobalParams::HASHKEY_TARGET_CMID, "dance");
    // The values have to survive the loading of another screen.
    loadQml("Item {}");
    // The text was added as a plain literal but is kept as a QString, and has to be asked for as
    // one.
    EXPECT_EQ(app().HashGet<QString>("TargetCmid"), "dance");
    EXPECT_EQ(app().HashGetAndRemove("BeforeSceneId", -1), 1017);
    // The first read removed the entry, so the default comes back.
    EXPECT_EQ(app().HashGetAndRemove("BeforeSceneId", -1), -1);
}

TEST_F(State, LeavingMakesTheVersionCheckDueAndOnlyTheHomeScreenHearsOfTheReturn)
{
    int returnsToHome = 0;
    QObject::connect(&DeepLinkManager::Instance(), &DeepLinkManager::returnedToHome, [&] { ++returnsToHome; });
    // Both scenes show the same empty content, so only their names can make a difference.
    defineQml("empty", "Item {}");

    for (const QString scene : {"1010_menu", "1004_home"}) {
        world().loadScene(scene, "empty");
        step();
        // Cleared in each round, or the flag from the first would let the second pass unproved.
        app().needAppUpdateCheck = false;
        world().setInBackground(true);
        EXPECT_TRUE(app().needAppUpdateCheck);
        world().setInBackground(false);
        // The counter isn't reset. It is 0 after the menu and 1 after the home screen, which works
        // only with the home screen last.
        EXPECT_EQ(returnsToHome, int(scene == "1004_home"));
    }
    // Looked for once after both rounds, so it doesn't tell which return started the update.
    EXPECT_TRUE(hasLogged("[ServerDateTime] update start."));
}
