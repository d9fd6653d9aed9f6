/*
 * Drives the action-log controller and compares the lines that the library has written to its
 * journal. The fixture signs an owner in only when a test asks for it, because events without an
 * owner are part of what is tested. Expected lines are read from the end of the journal, so a test
 * needn't know what came before.
 */
#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "core/state/global_params.h"
#include "engine/testing/scene_fixture.h"

class UsageEvents : public SceneTest {
public:
    ActionLogController &log = ActionLogController::Instance();

    void signIn()
    {
        log.Init();
        app().setCuid("owner");
    }
};

TEST_F(UsageEvents, ADroppedScreenViewStillPrecedesTheNext)
{
    // Neither this view, sent before Init(), nor the calls after Init() reach the journal, since
    // no owner is set yet.
    log.LogScreenView("1001101");
    log.Init();
    log.LogLaunch();
    log.LogScreenView("1001103");
    log.SendAction_HomeTVOnOffPush(true);
    EXPECT_EQ(usageEvents().last(), R"(["newActionLoggerAndSetting"])");

    signIn();
    log.LogLaunch();
    log.LogLaunch();
    log.SendAction_FeedTransition({"1004/", "905/013"});
    // The second launch adds no line. The view names "1001103" as the screen before it, although
    // that view was itself never written, so the controller remembers dropped screens too.
    EXPECT_EQ(usageEvents().last(4), (QStringList{R"(["newActionLoggerAndSetting"])", R"(["setUid","owner"])",
                                                  R"(["Launch"])", R"(["ScreenView","1004/905/013","1001103"])"}));
}

TEST_F(UsageEvents, ValuesTravelWithTheirLimitsAndAreCutToFit)
{
    signIn();
    log.SendAction_PhotoShare(QString(200, 'p'), 2, true);
    // Of the 200 letters 127 are left, one fewer than the limit of 128 written beside them. The
    // action itself comes after its values.
    EXPECT_EQ(usageEvents().last(5),
              (QStringList{R"(["ClearRestriction"])",
                           R"(["AddRestrictionString","cpid",true,null,1,128,")" + QString(127, 'p') + R"("])",
                           R"(["AddRestrictionInteger","photoType",true,-10000,10000,2])",
                           R"(["AddRestrictionBoolean","withFrame",true,true])", R"(["SendAction",6851])"}));

    log.SendAction_MapRedPepperSize(QString(40, 's'));
    // The quote before the letters makes this exactly 31 of the 40, although the line gives 64 as
    // the limit.
    EXPECT_TRUE(usageEvents().last(2).first().endsWith(R"(,64,")" + QString(31, 's') + R"("])"));
}

TEST_F(UsageEvents, TheTokenReachesNeitherTheFileNorTheLog)
{
    signIn();
    log.SetAuthorization(Secret("id-token"));
    log.SetAuthorization({});
    EXPECT_EQ(usageEvents().last(2),
              (QStringList{R"(["SetAuthorization","Bearer ***"])", R"(["SetAuthorization",""])"}));
    // Shows that the call was logged at all; otherwise the next check would pass on an empty log.
    EXPECT_TRUE(hasLogged("SetAuthorization"));
    EXPECT_FALSE(hasLogged("id-token"));
}
