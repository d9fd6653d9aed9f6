/*
 * Drives the news panel and its badge in a small home scene against a test cloud whose answers can
 * be delayed, failed or replaced. Tests set the cloud and the app state first, then call gather(),
 * which reads the sources and waits, and then openList() to look at the rows. Tests of an item's
 * button go through act(), which needs no gathered list because it hands the item straight to the
 * panel. Read marks are kept outside the scene, so they outlast loadHome() and are used to see
 * what was remembered.
 */
#include "core/prefs/player_pref_manager.h"
#include "engine/scene/scroll.h"
#include "home/news/news_manager.h"
#include "home/news/news_row.h"
#include "home/testing/home_part_fixture.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

namespace {

using enum eStringID;
using Link = static_newsfeed_Data::Transition;
using Transition = NewsItem::Transition;

// Null, which is not the same as "" here. A TRANS1-1 item that links to play has a button when its
// url is null and none when its url is empty.
const QString absent;
const QString makersMessages = QString("/users/%1/messages").arg(Cloud::ownerId);

// Only a null screen leaves the item without a link. An empty string would still make a link, one
// with an empty screen name.
NewsItem fromMaker(const QString &category, const QString &url = absent, const QString &screen = absent)
{
    return {
        .type = category, .url = url, .transitionRaw = screen.isNull() ? std::nullopt : std::optional(Link{screen})};
}

// The code goes into the message field, which is where the button and the kind are decided from
// for robot items. The default robot is the one the tests have selected.
NewsItem fromRobot(const QString &type, const QString &code, const QString &url = absent,
                   const QString &cdid = "mivo-1")
{
    return {.type = type, .url = url, .isFromHontai = true, .message = code, .cdid = cdid};
}

class News : public HomePartTest {
protected:
    News()
    {
        // The data has to be in the cloud before the scene loads. The target screens are empty, so
        // a test can check by number which one was reached without needing its real content.
        cloud.load({"news", "shop"});
        emptyScreens(*this, {Screens::PlayRoom, Screens::Tricks, Screens::SystemUpdate, Screens::AutoWakeUp,
                             Screens::AutoWakeUpOnce, Screens::Feeding});
        loadHome();
    }

    void loadHome() { loadScreen("NewsPanel { id: news } NewsBadge { manager: news.manager }"); }
    quor_1009_news_NewsManager &news() { return component<quor_1009_news_NewsManager>("quor_09_news_NewsManager"); }
    quor_09_news_NewsDetailManager &detail() { return *news().m_NewsDetailManager; }
    // Waits for the pictures as well as the list, so that screenshots don't depend on timing. The
    // ASSERT ends only this helper when it fails; the calling test goes on.
    void gather()
    {
        news().Setup();
        ASSERT_TRUE(runUntil([&] { return news().isSetupComplete && !news().IsThumbnailLoading(); }));
    }
    // This is a toggle, so the list must be closed when it is called. A second call would close it
    // again.
    void openList()
    {
        news().toggle();
        advance(0.4);
    }
    void back()
    {
        pressBack();
        advance(0.4);
    }
    // Opens the item's page on a fresh home screen and presses its button.
    void act(const NewsItem &item)
    {
        // A fresh scene has the list closed, which openList() relies on, and drops any page or
        // popup left by an earlier act() in the same test.
        loadHome();
        openList();
        news().DispNewsDetail(item);
        advance(0.4);
        tap("ActionButton");
        advance(0.5);
    }
    // Makes Item 0 the newest and each further item one second older: offer(3) gives times ending
    // in 000, then 999 and 998 of the second before. The robot's messages are emptied so that the
    // badge and the list hold exactly `count` items.
    void offer(int count)
    {
        List messages;
        for (int number = 0; number < count; ++number) {
            const Object payload{{"notification", Object{{"title", QString("Item %1.").arg(number)}}}};
            messages.append(Object{{"createdAt", 1'700'000'000 - number},
                                   {"body", Object{{"messageId", QString::number(number)}, {"payload", payload}}}});
        }
        cloud.data("news").set(messages);
        cloud.data("robots/mivo-1/messages").set(List());
    }
    // A hidden badge reads as "", whatever text it still holds.
    QString badge() { return item("NewsBadge")->isVisible() ? item("NewsBadge")->property("text").toString() : ""; }
    QStringList ids()
    {
        QStringList ids;
        for (const NewsItem &item : news().items())
            ids << item.messageId;
        return ids;
    }
};

TEST_F(News, ListsBothSourcesNewestFirstAndRemembersWhatWasRead)
{
    // Holds back the maker's answer so that the loading state is still on screen for the picture.
    // gather() then starts a second Setup() while the first may be waiting.
    cloud.switches.delay("GET " + makersMessages, 3, 1);
    news().Setup();
    openList();
    shot("news_loading");
    gather();
    EXPECT_EQ(ids().mid(0, 3), (QStringList{"report-1", "news-picnic", "news-gift"}));
    EXPECT_EQ(badge(), "11");

    choose("Come to the Mivo picnic");
    advance(1.5);
    shot("news_detail");
    choose("Details");
    EXPECT_EQ(fakePhone.asked.browserPages.size(), 1);
    back();
    shot("news_list");
    // Opening the page was enough to mark the item read, so 11 unread become 10.
    EXPECT_EQ(badge(), "10");
    // The first back went from the page to the list; this one closes the list.
    back();
    EXPECT_FALSE(isOnScreen("Notifications"));

    // A new panel has no memory of its own, so a badge of 10 shows that the mark was stored and
    // not just kept in the old panel.
    loadHome();
    gather();
    EXPECT_EQ(badge(), "10");
}

TEST_F(News, EveryItemOfTheStandInOpensInJapanese)
{
    speakJapanese();
    gather();
    openList();
    shot("news_list_ja");
    ASSERT_FALSE(news().items().isEmpty());
    // Goes through a copy, because opening a page marks its item as read and the panel's own list
    // may change meanwhile.
    for (const NewsItem &item : QList(news().items())) {
        news().DispNewsDetail(item);
        advance(1.6);
        shot("news_ja_" + item.messageId);
        // A bracket left in the text would be a placeholder such as [MIVO_NAME] that was never
        // filled in.
        EXPECT_FALSE(detail().detailText->contains('['));
        EXPECT_EQ(detail().detailImage->state(), AsyncImageBase::eState::Success) << item.messageId;
        back();
    }
    // Each item has been opened, so none is unread and the badge hides.
    EXPECT_EQ(badge(), "");
}

TEST_F(News, SignedOutTheMakersMessagesStillComeAndOfflineNothingDoes)
{
    // Without a user the robots' reports are left out, but the maker's messages don't depend on
    // it.
    app().setCuid("");
    gather();
    EXPECT_TRUE(ids().contains("news-picnic"));
    EXPECT_EQ(ids().filter("report"), QStringList());

    fakePhone.state.network = Phone::Network::None;
    gather();
    openList();
    // The text for an empty list would claim there is no news, and a read that failed can't tell.
    EXPECT_FALSE(item("NoNews")->isVisible()) << "nobody knows";
}

TEST_F(News, AnEmptyListThatCouldntBeReadOffersAnotherTry)
{
    offer(0);
    // No count is given, so this keeps failing until clear(). With the robot's list empty as well,
    // the panel has no items and one source without an answer.
    cloud.switches.fail("GET " + makersMessages, 500);
    gather();
    openList();
    shot("news_unread");
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_STU_NOTICE_READ)));
    // Must come before the tap, or the second read would fail like the first.
    cloud.switches.clear();
    tap("RetryButton");
    // The button starts a read by itself. Calling gather() here would start another and hide a
    // button that does nothing.
    ASSERT_TRUE(runUntil([&] { return *news().isSetupComplete; }));
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_STU_NOTICE_READ)));
    shot("news_empty");
}

TEST_F(News, ForgetsOldReadMarksOnlyWhenEverySourceHasAnswered)
{
    EXPECT_EQ(NewsSources::LoadReadMessageIds(), QStringList{""});
    // "gone" is offered by no source and "report-1" is there twice, so the test can see both
    // whether old marks are dropped and whether doubles are.
    const QStringList marks{"gone", "report-1", "news-picnic", "report-1"};
    NewsSources::SaveReadMessageIds(marks);
    // Fails the word templates and then the maker's messages, once each. After either, the marks
    // must be exactly as saved, even the double one.
    for (const QString &source : {QString("/newsfeed/"), makersMessages}) {
        cloud.switches.fail("GET " + source, 500, 1);
        gather();
        EXPECT_EQ(NewsSources::LoadReadMessageIds(), marks) << source;
    }

    // A failing robot brings up the error popup, and the load isn't complete while that waits for
    // OK. So this calls Setup() directly and answers the popup by hand.
    cloud.switches.fail("GET /robots/mivo-1/messages", 500, 1);
    news().Setup();
    advance(1);
    shot("news_refused");
    EXPECT_FALSE(news().isLoadComplete());
    choose("OK");
    EXPECT_TRUE(ids().contains("news-picnic"));

    // A robot on patrol can't give its news, so its messages are missing from the list without
    // being gone. The marks have to stay.
    app().SetPatrolling({{"mivo-1", true}});
    gather();
    EXPECT_EQ(NewsSources::LoadReadMessageIds(), marks);

    app().SetPatrolling({});
    app().RegisterRobot({.cdid = "mivo-2", .hospitalized = true});
    gather();
    EXPECT_EQ(NewsSources::LoadReadMessageIds(), marks) << "its news comes back with it";
    // Now each source answers. "gone" is dropped, the second "report-1" too, and the order of the
    // rest is kept.
    app().SetHospitalized({});
    gather();
    EXPECT_EQ(NewsSources::LoadReadMessageIds(), (QStringList{"report-1", "news-picnic"}));
}

// The position runs from 1.0 at the top, the newest item, to 0.0 at the bottom. With 105 items
// numbered from 0 to 104, position 0.5 is at Item 52. The steps mix long jumps with a short one
// from 0.5 to 0.48, since rows have to be filled anew in both cases.
TEST_F(News, TenRowsServeAnyNumberOfItems)
{
    offer(105);
    gather();
    openList();
    // More than 99 unread are not counted out: 105 shows as +99.
    EXPECT_EQ(badge(), "+99");
    for (const auto &[position, title] :
         {std::pair{0.0, "Item 104."}, {0.5, "Item 52."}, {0.48, "Item 56."}, {1.0, "Item 0."}}) {
        Scroll::setVerticalPosition(item("NewsList"), position);
        choose(title);
        EXPECT_EQ(*detail().detailTitleText, title);
        back();
    }
    // The same ten rows were reused at each position; none were added for the 105 items.
    EXPECT_EQ(SceneTree::all<quor_09_news_NewsContent>(object("NewsList")).size(), 10);
    shot("news_without_pictures");
}

TEST_F(News, TabGoesRoundThroughAllItems)
{
    // More items than the ten rows, so the focus has to move on to items that had no row when the
    // list opened.
    offer(13);
    gather();
    openList();
    // The limit of 20 presses ends the loop when the title is never reached; the check after it
    // then fails instead of the test hanging.
    const auto pressTabUntilAt = [&](const QString &title) {
        for (int i = 0; i < 20 && window.activeFocusItem()->property("text") != title; ++i)
            press(Qt::Key_Tab);
    };
    pressTabUntilAt("Item 12.");
    pressTabUntilAt(textOf(QUOR_STR_BTN_NOTICE_SUBMENU));
    // After the last item and the submenu button, Tab starts over at the first item.
    press(Qt::Key_Tab);
    EXPECT_EQ(window.activeFocusItem()->property("text"), "Item 0.");
}

TEST_F(News, MarksAllAsReadAfterAsking)
{
    offer(12);
    gather();
    openList();
    tap("SubMenuButton");
    advance(0.4);
    shot("news_sub_menu");
    choose("Mark all as read");
    choose("Cancel");
    EXPECT_EQ(badge(), "12");
    choose("Mark all as read");
    // The question is already open when a new, slow read begins, so the answer is given while the
    // list is still loading. Marking has to wait for or survive that read, and the runUntil below
    // allows for the delay.
    cloud.switches.delay("GET " + makersMessages, 3, 1);
    news().Setup(); // The app was left and has come back.
    choose("All read");
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_GUD_NOTICE_FINISH_ALL_READ)); }));
    shot("news_all_read");
    EXPECT_EQ(badge(), "");
    EXPECT_FALSE(item("UnreadMark")->isVisible());

    // By now the submenu has closed by itself after the message.
    advance(3.5);
    EXPECT_FALSE(isOnScreen("Mark all as read"));
    tap("SubMenuButton");
    advance(0.4);
    tapText("Mark all as read");
    advance(0.4);
    EXPECT_FALSE(isOnScreen("Are you sure")) << "nothing is left to mark";
    // Back closes just the submenu. The list under it stays open, as Item 0 shows.
    back();
    EXPECT_FALSE(isOnScreen("Mark all as read"));
    EXPECT_TRUE(isOnScreen("Item 0."));
    // A new read must not bring the unread marks back.
    gather();
    EXPECT_EQ(badge(), "");
}

TEST_F(News, ShowsOnlyTheKindsItKnows)
{
    // A null category is shown while an empty one is not, and xTRANS9 counts as known although
    // TRANS isn't at its start. The numbers matter too: N1-1 is shown and N1-4 is not.
    for (const QString &category : QStringList{"N1-1", "N2-6", "N3-8", "COUPON1-1", "xTRANS9", "ACTIVATION1-1", absent})
        EXPECT_TRUE(NewsSources::IsDispNews(fromMaker(category))) << category;
    for (const QString category : {"", "N1-4", "N3-10", "ACTIVATION1-2"})
        EXPECT_FALSE(NewsSources::IsDispNews(fromMaker(category))) << category;
    EXPECT_TRUE(NewsSources::IsDispNews(fromRobot(absent, "TIPS-001")));
    // For robot items a null type is let through, but a type that is given must be a known one.
    EXPECT_FALSE(NewsSources::IsDispNews(fromRobot("other", "TIPS-001")));
    // The type holds both "fota" and "error"; the error decides.
    EXPECT_EQ(fromRobot("fota_error_level_1", "").GetHontaiInfoType(), NewsItem::HontaiInfoType::Error);
}

// With the screen reader on, the buttons that lead to play, the gift box, LEARNING-001 and
// TIPS-001 disappear, while site addresses and FOTA-002 keep theirs. An address only counts when
// it is a real one: "shop" gives a coupon no button. An empty url, unlike a null one, also takes
// the button from TRANS1-1 and PURCHASE1-1.
TEST_F(News, TheButtonGoesByCategoryLinkAndAddress)
{
    const QString site = "https://localhost/";
    const struct {
        NewsItem item;
        QString label, labelForScreenReader;
    } cases[] = {
        {fromMaker("N1-1"), "", ""},
        {fromMaker("N1-1", site), "Details", "Details"},
        {fromMaker("N1-1", absent, "play"), "", ""},
        {fromMaker("TRANS1-1"), "", ""},
        {fromMaker("TRANS1-1", absent, "play"), "Details", ""},
        {fromMaker("TRANS1-1", absent, "nowhere"), "", ""},
        {fromMaker("TRANS1-1", "", "play"), "", ""},
        {fromMaker("COUPON1-1", site), "Go to site", "Go to site"},
        {fromMaker("COUPON1-1", "shop"), "", ""},
        {fromMaker("PURCHASE1-1"), "Go to gift box", ""},
        {fromMaker("PURCHASE1-1", ""), "", ""},
        {fromMaker("PURCHASE1-1", absent, "play"), "", ""},
        {fromRobot("fota", "FOTA-002"), "Details", "Details"},
        {fromRobot("fota", "FOTA-003"), "", ""},
        {fromRobot("error_level_2", "MEC-004-0001"), "", ""},
        {fromRobot("error_level_2", "MEC-004-0001", site), "Details", "Details"},
        {fromRobot("learning", "LEARNING-001"), "Details", ""},
        {fromRobot("tips", "TIPS-001"), "Details", ""},
        {fromRobot("tips", "TIPS-002"), "", ""},
        {fromRobot("training", "TRINING-QUIET-001"), "", ""},
    };
    for (const auto &[item, label, labelForScreenReader] : cases) {
        for (const bool screenReader : {false, true}) {
            // Set before Setup(), which runs anew for each setting so that the label is worked out
            // under it.
            app().isTalkBackRunning = screenReader;
            detail().Setup(item);
            EXPECT_EQ(*detail().actionButtonText, screenReader ? labelForScreenReader : label)
                << item.type << ' ' << item.message << ' ' << item.url;
        }
    }
}

TEST_F(News, ALinkLeadsToItsScreenUnlessTheRobotIsBusyOrMissing)
{
    const auto resolve = [](const QString &screen, const QString &cdid) {
        return NewsSources::ToNewContentTransition(Link{screen}, cdid);
    };
    // A screen can be named or given by number, and both lead to 1071. The empty id on the next
    // line means the selected robot.
    EXPECT_EQ(resolve("food_home", "mivo-1").sceneId, 1071);
    EXPECT_EQ(resolve("1071", "").sceneId, 1071);
    EXPECT_FALSE(resolve("1234", "mivo-1").isValid());
    // The screen is known, but no robot mivo-2 is registered in this test.
    EXPECT_FALSE(resolve("play", "mivo-2").isValid());

    act(fromMaker("TRANS1-1", absent, "play"));
    EXPECT_EQ(transitionManager::goToScene_number(), 1006);

    app().SetPatrolling({{"mivo-1", true}});
    act(fromMaker("TRANS1-1", absent, "play"));
    EXPECT_TRUE(isOnScreen("Mochi is patrolling."));
    choose("OK");

    // With no robots and none selected there is nothing to go to a screen for, so the error shows
    // and the app stays at home.
    app().InitRobotInfoList();
    app().setCdid("");
    act(fromMaker("TRANS1-1", absent, "play"));
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_NOTICE_FROM_PUSH_NO_OZLE)));
    EXPECT_EQ(world().sceneName(), "1004_home");
}

TEST_F(News, AReportLeadsToItsScreenAfterSwitchingToItsRobot)
{
    // Only a registered robot can be switched to. "sold", further down, is not registered and
    // gives the error instead.
    app().RegisterRobot({.cdid = "mivo-2", .name = "Kinako", .userSetupCompleted = true});
    NewsItem trick = fromRobot("learning", "LEARNING-001", absent, "mivo-2");
    trick.parameters = R"({"cmid": "c1", "behaviorId": "b1"})";
    act(trick);
    EXPECT_TRUE(isOnScreen("Switch to Kinako."));
    shot("news_switch");
    // The selection has changed while the popup is still up; the screen follows only after it,
    // hence the longer wait.
    EXPECT_EQ(app().cdid(), "mivo-2");
    advance(3.5);
    EXPECT_EQ(transitionManager::goToScene_number(), 1044);
    // The ids from the item's parameters are handed over through the shared hash, where the next
    // screen can pick them up.
    EXPECT_EQ(app().HashGet<QString>("TargetCmid"), "c1");
    EXPECT_EQ(app().HashGet<QString>("TargetBehaviorId"), "b1");
    EXPECT_EQ(app().HashGet<QString>("TargetBehaviorListType"), "learn");

    act(fromRobot("fota", "FOTA-001", absent, "mivo-2"));
    EXPECT_EQ(transitionManager::goToScene_number(), 1031);
    // The first round finds no auto wake-up flag for mivo-2 and leads to 1068. The flag is set at
    // the end of the round, so the second leads to 1067.
    for (const int screen : {1068, 1067}) {
        act(fromRobot("tips", "TIPS-001", absent, "mivo-2"));
        EXPECT_EQ(transitionManager::goToScene_number(), screen);
        PlayerPref_Manager::SetBool("HontaiAutoWakeupmivo-2", true);
    }

    act(fromRobot("fota", "FOTA-001", absent, "sold"));
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_NOTICE_FROM_PUSH_NO_OZLE)));
    EXPECT_EQ(app().cdid(), "mivo-2");
    EXPECT_EQ(world().sceneName(), "1004_home");
}

TEST_F(News, ACouponIsCopiedBeforeItsSiteOpens)
{
    NewsItem coupon = fromMaker("COUPON1-1", "https://localhost/photos");
    coupon.code = "PAW-42";
    act(coupon);
    EXPECT_EQ(fakePhone.state.clipboard, "PAW-42");
    // The code is in the clipboard already, but the site waits for the OK, so the user learns of
    // the copy before leaving the app.
    EXPECT_EQ(fakePhone.asked.browserPages.size(), 0);
    choose("OK");
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{QUrl(coupon.url)});
}

TEST_F(News, AGiftOpensTheBoxOrSaysWhyNot)
{
    const NewsItem gift = fromMaker("PURCHASE1-1");
    act(gift);
    EXPECT_EQ(transitionManager::goToScene_number(), 1071);
    EXPECT_EQ(app().reservedInitOpenFeedModeMenuType, 1);

    // Answers with success but without any gifts, so this is the empty box and not a failed
    // request.
    cloud.switches.answer("GET /presents", Object{{"statusInfo", Object{{"isSuccess", 1}, {"code", 0}}}});
    act(gift);
    EXPECT_TRUE(isOnScreen("There are no gifts to receive"));
    choose("OK");
    advance(0.5);
    // After OK both the page and the list are closed, and the input must not stay blocked.
    EXPECT_FALSE(item("ActionButton")->isVisible());
    EXPECT_FALSE(isOnScreen("Notifications"));
    EXPECT_FALSE(UIDisabledManager::Enable());

    app().setCdid("");
    act(gift);
    EXPECT_TRUE(isOnScreen("Your mivo has not yet been added."));
}

} // namespace
