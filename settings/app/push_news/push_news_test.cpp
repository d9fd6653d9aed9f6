/*
 * Starts the app with a pushed message waiting in the link manager, then follows where the news
 * scene leads. A message that can be shown has to appear, be marked read and lead home when left;
 * one that cannot has to give way to home by itself.
 */
#include "home/news/news_sources.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/testing/empty_screens.h"

namespace {

class PushedNews : public SessionTest {
public:
    PushedNews()
    {
        cloud.load({"news"});
        emptyScreens(*this, {Screens::Home});
        rememberOwner();
    }

    void launchBy(const QString &messageId, const QString &cdid)
    {
        DeepLinkManager::Instance().News = {messageId, cdid};
        load("1001_101_boot_logo");
        ASSERT_TRUE(runUntilScene("1070_push_notification_news"));
    }
};

TEST_F(PushedNews, TheItemOpensAsAPageIsMarkedReadAndLeadsHome)
{
    // An empty cdid stands for news without a robot and is left by the button on the page; the
    // message of mivo-1 is left by the back key.
    for (const auto &[id, cdid, words] :
         {std::tuple{"news-picnic", "", "Come to the Mivo picnic"}, {"report-1", "mivo-1", "learned"}}) {
        launchBy(id, cdid);
        ASSERT_TRUE(runUntil([&, words = words] { return isOnScreen(words); }));
        advance(0.4);
        shot(QString("pushed_") + id);
        EXPECT_TRUE(NewsSources::LoadReadMessageIds().contains(id));
        *cdid ? pressBack() : tap("BackButton");
        EXPECT_TRUE(runUntilScene("1004_home"));
    }
}

TEST_F(PushedNews, WhatCannotBeShownLeadsOnIntoTheApp)
{
    for (const auto &[id, cdid] : {std::pair{"gone", ""}, {"gone", "mivo-1"}, {"report-1", "somebody-elses"}}) {
        launchBy(id, cdid);
        EXPECT_TRUE(runUntilScene("1004_home")) << id << cdid;
    }

    // HTML cannot be read as a message list, so this error has to be confirmed before home is
    // reached.
    cloud.switches.answer("GET /robots/mivo-1/messages", Response("<html>", "text/html"));
    launchBy("report-1", "mivo-1");
    ASSERT_TRUE(confirm(eStringID::QUOR_STR_ERR_GENERAL_CLOUD_ERR));
    EXPECT_TRUE(runUntilScene("1004_home"));

    // Earlier rounds asked for the same messages, so the record is cleared before checking that a
    // hospitalized robot is not asked.
    cloud.forgetRequests();
    cloud.robot().data("hospitalized").set(true);
    launchBy("report-1", "mivo-1");
    EXPECT_TRUE(runUntilScene("1004_home"));
    EXPECT_TRUE(cloud.requests("/robots/mivo-1/messages").isEmpty());
}

} // namespace
