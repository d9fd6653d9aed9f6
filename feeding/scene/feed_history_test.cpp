/*
 * Checks the meal history from the feeding screen: its sentences name fillings and card messages,
 * a friend's icon leads to the friends' scene, and without the cards it does not open.
 */
#include "feeding/scene/feed_history.h"
#include "feeding/testing/feeding_fixture.h"

namespace {

using enum eStringID;
using Diary = FeedingTest;

TEST_F(Diary, NamesCardsAndFillingsAndLeadsToAFriend)
{
    cloud.load({"diary"});
    emptyScreens(*this, {Screens::Friends});
    enter();
    look("dock");
    choose("HistoryButton");
    choose("PrevMonthButton");
    auto &history = *screen().history->popup;
    QString sentences;
    int rowWithFriend = -1;
    for (int index = 0; const auto &row : history.diary.rows()) {
        sentences += row.text;
        // Keeps the last row that belongs to this friend; -1 would mean that there is none.
        rowWithFriend = row.image && row.image->TransitionId == "friend-1" ? index : rowWithFriend;
        ++index;
    }
    EXPECT_TRUE(sentences.contains(QRegularExpression("The filling was \\w")));
    EXPECT_TRUE(sentences.contains(QRegularExpression("with the message \"\\w")));

    history.OnIconClick(rowWithFriend);
    ASSERT_TRUE(runUntilScene("1072_friend"));
    EXPECT_TRUE(app().HashContainsKey(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT));
}

TEST_F(Diary, StaysShutWithoutTheCards)
{
    // Set before entering, so that the download is declined when the screen first asks.
    agreesToDownloads = false;
    enter();
    screen().history->OnOpenHistory();
    EXPECT_TRUE(waitFor(QUOR_STR_ERR_BAG_MSG_SELECT_NO_IMAGE, 1));
    EXPECT_FALSE(screen().history->IsOpenHistory());
}

} // namespace
