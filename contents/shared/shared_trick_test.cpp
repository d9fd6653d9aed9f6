/*
 * Drives the shared trick screen from link to result against a simulated phone and cloud. The
 * tests cover a single robot that learns at once, a choice between two with a failure and a second
 * attempt, and a table of refusals that end at home. followLink gives the last two their way in,
 * while the first goes through the boot scene.
 */
#include "contents/testing/tricks_fixture.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/session_helpers.h"

namespace {

using enum eStringID;

class SharedTrick : public TricksTest {
public:
    // Registers the link as a start of the app would, then asks for home, which leads to the
    // shared trick while a link is registered.
    void followLink()
    {
        fakePhone.state.launch = {.link = "https://m.example/#/tricks/peekaboo/?cdid=neighbour-1"};
        DeepLinkManager::Instance().RegisterOnBootup();
        Util::Utility::GoToHomeOrGuidanceScene();
        settle();
    }
    static bool isAtHome() { return world().sceneName() == "1004_home"; }
};

TEST_F(SharedTrick, TheOnlyRobotLearnsItWithoutAQuestionAndTheCatalogueOpensOnIt)
{
    rememberOwner();
    fakePhone.state.launch = {.link = "https://m.example/#/tricks/peekaboo/?cdid=neighbour-1"};
    load("1000_bootup");
    ASSERT_TRUE(runUntilScene("1062_install_shared_behavior"));
    settle();
    look("shared_trick");
    // The download count fails here, and the trick must still be learnt and opened.
    cloud.switches.fail("/downloadCount", 500);
    choose(textOf(QUOR_STR_BTN_ACT_DETAIL_LEARN));
    EXPECT_EQ(screen().m_SelectedBehavior->cmid, "peekaboo");
    EXPECT_TRUE(*page().ownership == page().SharedReceived && *page().likeCount == 48);
    // The link has to be forgotten, or going home would lead back to this screen.
    EXPECT_FALSE(DeepLinkManager::Instance().IsAnyRegistered());
}

TEST_F(SharedTrick, OfTwoRobotsTheChosenOneLearnsItOnceItHasRoom)
{
    const standin::Data kuro = cloud.data("robots/mivo-2");
    // Completes the second robot's setup, so that it becomes a candidate and the list has
    // something to choose from.
    kuro["status"].merge({{"userSetupCompleted", true}, {"dateOfBirth", "2025-01-05T03:00:00Z"}});
    kuro.at("setting/general").merge({{"name", "Kuro"}, {"gender", "male"}});
    // Makes the robot report a failed installation for the first attempt.
    kuro["installError"].set("CON-001-0005");
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    followLink();
    const auto teachKuro = [&] {
        choose("Teach mivo");
        look("shared_trick_robots");
        choose("Kuro");
        // The question must carry the name of the robot chosen, not of the current one.
        EXPECT_TRUE(isOnScreen("have Kuro learn"));
        choose("OK");
    };
    teachKuro();
    // The failed attempt withdraws its wish exactly once, and the current robot stays as it was.
    EXPECT_EQ(cloud.requests("DELETE /desiredContents").size(), 1);
    EXPECT_TRUE(isTold(QUOR_STR_ERR_ACT_SHARE_INSTALL_LIMIT));
    EXPECT_EQ(app().cdid(), "mivo-1");

    // With the error gone, the same screen must allow a second attempt, which switches the robot
    // and opens the trick.
    kuro["installError"].remove();
    teachKuro();
    EXPECT_TRUE(app().cdid() == "mivo-2" && !openTrick().isEmpty());
}

TEST_F(SharedTrick, WhatCannotBeShownOrLearntIsToldAndLeadsHome)
{
    // A web page in place of JSON, as a network's login page would answer. It must be told as a
    // cloud error, not as sharing that has stopped.
    const Response portal("<html>", "text/html");
    const struct {
        QString request;
        Response answer;
        eStringID told;
    } cases[] = {
        {"/permission/public_share", Object{{"permit", false}}, QUOR_STR_ERR_ACT_SHARE_SHARE_STOP},
        {"/permission/public_share", portal, QUOR_STR_ERR_GENERAL_CLOUD_ERR},
        {"/contents/search", standin::List(), QUOR_STR_ERR_ACT_SHARE_SHARE_STOP},
        {"PUT /permission", Response::failure(403, "FORBIDDEN", ""), QUOR_STR_ERR_ACT_SHARE_SHARE_STOP},
        {"PUT /permission", Response::failure(403), QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION},
    };
    // The two 403 rows differ only in their error code, and yet must be told differently.
    for (const auto &[request, answer, told] : cases) {
        SCOPED_TRACE(qPrintable(request));
        cloud.switches.answer(request, answer, 1);
        followLink();
        // Only the permission is requested after the click; the other cases fail before the trick
        // is shown.
        if (request.startsWith("PUT"))
            choose("Teach mivo");
        EXPECT_TRUE(isTold(told) && isAtHome());
    }
}

} // namespace
