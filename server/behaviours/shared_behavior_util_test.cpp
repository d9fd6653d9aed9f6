/*
 * Checks the helpers for shared tricks against a fake cloud: which links are accepted, how a 404
 * differs from other failures, which name is picked, and how the wait for an install ends. The
 * tests change either the robot's stored data or, through cloud.switches, the answers to single
 * requests. The switches stay set until they are cleared, so the order of the steps within a test
 * matters.
 */
#include "server/behaviours/shared_behavior_util.h"

#include "server/testing/signed_in_fixture.h"
#include "ui/testing/language.h"

using namespace SharedBehaviorUtil;

namespace {

class SharedTricks : public SignedInTest {
public:
    SharedTricks() { cloud.load({"contents"}); }

    // The trick's id is also part of the data paths used below, such as "contents/moon-dance", and
    // has to match them.
    const QString cdid = Cloud::robotId, cmid = "moon-dance";
};

TEST_F(SharedTricks, LinksGiveTheirIdsOnlyWhenBothAreSafe)
{
    // The second string is the robot's id and the trick's, or empty where the link must be
    // refused. That goes for a missing or empty id, for another kind of page, and for ids with
    // path steps such as "..", which could lead a request astray.
    const std::pair<const char *, const char *> cases[] = {
        {"https://a/#/tricks/t1/show?x=1&cdid=r1&y=2", "r1 t1"},
        {"/#/tricks/t%2F/?cdid=r?", "r? t%2F"},
        {"/#/tricks//?cdid=r", ""},
        {"/#/tricks/t/?cdid=&", ""},
        {"/#/tricks/t/", ""},
        {"/#/book/t/?cdid=r", ""},
        {"/#/tricks/../?cdid=r", ""},
        {"/#/tricks/t/?cdid=r/../../users", ""},
    };
    for (const auto &[link, ids] : cases) {
        // The old values show that a refused link empties both.
        QString robot = "stale", trick = "stale";
        EXPECT_EQ(TryGetValue(link, robot, trick), *ids != 0) << link;
        // Two empty ids leave just the space between them, which trimming turns into the empty
        // string of the table.
        EXPECT_EQ((robot + ' ' + trick).trimmed(), ids) << link;
    }
}

TEST_F(SharedTricks, FeedbackTellsUnsharedFromFailed)
{
    struct Case {
        const char *failing;
        int status;
        bool isSuccess, isShared;
        int likes;
        bool isLiked;
    };
    // "nothing" matches no request, so that row shows the plain success. The others fail one of
    // the three requests in turn. With a 404 for the feedback the likes are 0, yet `isLiked` is
    // true, because the user's own request is still made.
    const Case cases[] = {
        {"nothing", 0, true, true, 4, true},          {"/permission/", 404, false, false, 0, false},
        {"/permission/", 500, false, true, 0, false}, {"/feedback$", 404, true, true, 0, true},
        {"/feedback$", 500, false, true, 0, false},   {"/users/", 404, true, true, 4, false},
        {"/users/", 500, false, true, 4, false},
    };
    EXPECT_FALSE(await(RequestSharedFeedbackInfoForInstall(cdid, "never-shared")).isShared);
    cloud.robot().data("permissions/moon-dance/public_share/permit").set(true);
    for (const Case &expected : cases) {
        SCOPED_TRACE(expected.failing + std::to_string(expected.status));
        cloud.switches.clear();
        cloud.switches.answer("/feedback$", QJsonObject{{"likes", 4}, {"downloads", 9}});
        cloud.switches.answer("/users/", QJsonObject{{"result", true}});
        // Set after the normal answers, which it has to override.
        cloud.switches.fail(expected.failing, expected.status);
        const FeedbackResponse got = await(RequestSharedFeedbackInfoForShare(cdid, cmid, Cloud::ownerId));
        EXPECT_EQ(std::tie(got.isSuccess, got.isShared, got.likeCount, got.isLiked),
                  std::tie(expected.isSuccess, expected.isShared, expected.likes, expected.isLiked));
        // `apiProc` must be that of the request that failed, not of an earlier one that went well.
        EXPECT_EQ(got.apiProc->status() == 500, expected.status == 500);
    }
}

TEST_F(SharedTricks, AreNamedInTheAppsLanguage)
{
    using enum quor00_TextManager::eLanguage;
    const auto content = await(RequestContentDetail(cdid, cmid));
    ASSERT_TRUE(content);
    EXPECT_EQ(GetContentName(*content, Japanese)->language, "ja-JP");
    // An empty content has no behaviour to take a name from.
    EXPECT_FALSE(GetContentName({}, English));
}

TEST_F(SharedTricks, AnInstallEndsOnEveryOutcomeAndIsWorded)
{
    using enum eStringID;
    const auto state = cloud.robot().data("contents/moon-dance");
    // The last code has no wording of its own and falls back to the general one.
    const std::pair<const char *, eStringID> errors[] = {{"CON-001-0004", QUOR_STR_ERR_GENERAL_REQ_UPDATE},
                                                         {"CON-001-0005", QUOR_STR_ERR_ACT_SHARE_INSTALL_LIMIT},
                                                         {"CON-001-0001", QUOR_STR_ERR_ACT_DETAIL_INSTALL}};
    for (const auto &[error, text] : errors) {
        state.merge({{"status", "ERROR_INSTALL"}, {"error", error}});
        const InstallResult result = await(WaitUntilInstalled(cdid, cmid));
        EXPECT_EQ(GetErrorText(result.status, result.error), textOf(text));
    }

    // The error of the last round is still stored, but the status alone decides.
    state["status"].set("INSTALLED");
    EXPECT_EQ(await(WaitUntilInstalled(cdid, cmid)).status, "INSTALLED");

    state["status"].set("INSTALLING");
    cloud.forgetRequests();
    const InstallResult late = await(WaitUntilInstalled(cdid, cmid));
    EXPECT_TRUE(late.status.isEmpty() && !late.proc);
    // A round takes the pause of one second and the time of its request, so slightly fewer than 60
    // reads fit into the limit of 60 seconds.
    EXPECT_NEAR(cloud.requests().size(), 57, 3);

    // The trick is still being installed, so only the failed read can end this wait with an answer
    // to look at.
    cloud.switches.fail("contentList", 500);
    EXPECT_EQ(await(WaitUntilInstalled(cdid, cmid)).proc->status(), 500);
}

} // namespace
