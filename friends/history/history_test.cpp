/*
 * Feeds the meal diary with served cloud answers and checks what the owner would see: rows with
 * their marks, sentences, month borders, paging, filters, failures and friends' pictures. Some
 * tests call writeDiary, HistoryData::from or a loader directly; the others load a scene and tap
 * through it. A scene must hold the popup before history() or showLastMonth is called, since both
 * look it up there.
 */
#include "friends/history/history_popup.h"
#include "shop/testing/shop_fixture.h"
#include "ui/errors/error_popup.h"

namespace {

using namespace RiRode::History;
using enum History::SubCategory;
using Filter = History::SubCategoryFilter;

class MealHistory : public ShopTest {
public:
    MealHistory() { cloud.load({"friends", "diary"}); }

    HistoryPopupController &loadHistory()
    {
        loadQml("import Mivo.Ui; import Mivo.Shop; import Mivo.Friends\nAppScene { HistoryPopup_Canvas {} }");
        return history();
    }
    static HistoryPopupController &history() { return *world().findByType<HistoryPopupController>(); }
    // In January this is December of the year before, which is why callers pass the year along
    // with the month.
    static QDate lastMonth() { return world().clock().local().date().addMonths(-1); }
    void showLastMonth(const QString &friendId = {})
    {
        history().Setup(lastMonth().year(), lastMonth().month(), Filter::All, friendId, "Biscuit");
        history().Show();
        settleDown();
    }
    // Matches on the picture's TransitionName, and a row without a picture counts as an empty
    // name. Without a match the result is rows().size(), one past the last row, so the name must
    // be in the diary.
    static int rowWith(const QString &friendName)
    {
        const auto &rows = history().diary.rows();
        return int(
            std::ranges::find(rows, friendName,
                              [](const DiaryRow &row) { return row.image.value_or(HistoryImage()).TransitionName; })
            - rows.begin());
    }
    // Every record falls on the same day, so that a test's records share one date row.
    static HistoryData at(const char *time, History::SubCategory kind = UserUse)
    {
        const QDateTime when({2024, 3, 5}, QTime::fromString(time));
        return {"", kind, when, when, {}};
    }
    // Adds the two outer layers of the GraphQL answer; callers give just a body with records or a
    // failure response.
    void serveLifelog(const QJsonObject &lifelog)
    {
        cloud.switches.answer("robotLifelog", Response(QJsonObject{{"data", QJsonObject{{"robotLifelog", lifelog}}}}));
    }
};

// The scene has no popup of its own, so the tap takes the branch that spawns one. It opens with
// OnlyMe, for which filterIndex has to be -1.
TEST_F(MealHistory, ADebugSceneOpensItWithOneCall)
{
    loadQml("import Mivo.Ui; import Mivo.Shop; import Mivo.Friends\nAppScene { HistoryTest { id: trial }"
            "Button { text: 'Meals'; onClicked: trial.OnInstantiateHistory() } }");
    tapText("Meals");
    settleDown();
    EXPECT_TRUE(history().IsOpen());
    EXPECT_EQ(*history().filterIndex, -1);
}

// The first two cases sit on both sides of the borders at 04:00, 11:00, 16:00 and 19:30. A mark
// appears only where the time of day differs from that of the row before: 02:00 and 21:00 share
// one night mark, but with a meal at 12:00 between them the night is marked twice. Evening and
// night have the same colour, so at 19:30 the mark alone shows the change.
TEST_F(MealHistory, EachTimeOfDayHasItsColourAndOneMark)
{
    const std::pair<MonthHistoryData, const char *> cases[] = {
        {{at("03:59"), at("04:00"), at("10:59"), at("11:00")}, "night#006d99 morning#c45b51 #c45b51 day#e0c21a"},
        {{at("15:59"), at("16:00"), at("19:29:59"), at("19:30")}, "day#e0c21a evening#006d99 #006d99 night#006d99"},
        {{at("02:00"), at("21:00")}, "night#006d99 #006d99"},
        {{at("02:00"), at("12:00"), at("21:00")}, "night#006d99 day#e0c21a night#006d99"},
    };
    for (const auto &[records, expected] : cases) {
        QStringList looks;
        // The date row is skipped. A row without a mark gives an empty section, which leaves just
        // its colour in the expected text.
        for (const DiaryRow &row : writeDiary(records).mid(1))
            looks.append(row.mark.section('_', 1) + row.color.name());
        EXPECT_EQ(looks.join(' '), expected);
    }
}

// However many drinks there are, the day gets its date row and one line. In these cases one or
// three drinks give an A sentence and four a B sentence, while the digit goes with the seconds of
// the first drink: 19 gives 0, 20 gives 1 and 45 gives 2.
TEST_F(MealHistory, TheDaysWaterIsOneLineAtItsEnd)
{
    const HistoryData late = at("09:00:45", DeviceUseDrinking), early = at("08:00:19", DeviceUseDrinking);
    const std::pair<MonthHistoryData, eStringID> cases[] = {
        {{early, late, late}, QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_A0},
        {{at("08:00:20", DeviceUseDrinking)}, QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_A1},
        {{late, late, late, late}, QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_B2},
    };
    for (const auto &[records, words] : cases) {
        const QList<DiaryRow> rows = writeDiary(records);
        // An assertion that stops the test, because the next lines index both rows.
        ASSERT_EQ(rows.size(), 2);
        EXPECT_EQ(rows[0].text, "3/5/2024");
        EXPECT_EQ(rows[1].text, textOf(words));
    }
}

// A card ("c") brings its message into the sentence, and with one the filling goes unmentioned, as
// the Cake of DEVICE_USE shows. Without a card, a filling of type 2 adds a sentence of its own,
// while the USER_USE meal with type 1 keeps the message as it was sent.
TEST_F(MealHistory, CardsAndFillingsMakeTheirOwnSentences)
{
    const QString filled = R"({"eatRandom": {"limitedDataType": 2, "model": "plum"}})";
    const struct {
        const char *kind;
        AppSync::Friend::LifelogOriginalData meal;
        const char *sentence;
    } cases[] = {
        {"USER_USE", {"", R"({"eatRandom": {"limitedDataType": 1, "model": "plum"}})", {}, "Rice"}, "As sent."},
        {"DEVICE_USE", {"c", filled, {}, "Cake"}, "Ate Cake with the message \"Hello\"."},
        {"TOGETHER_TO", {"c", "", {}, "Cake"}, "[MIVO_NAME] treated your mivo to Cake, with the message \"Hello\"."},
        {"TOGETHER_FROM", {"", filled, {"Yuzu"}, "Rice"}, "Ate Rice with Yuzu. The filling was plum!"},
    };
    // Both lookups give the same answer for any id, so the sentence shows which of them was used.
    const HistoryNames names{[](auto) { return "Hello"; }, [](auto) { return "plum"; }};
    for (const auto &[kind, meal, sentence] : cases)
        EXPECT_EQ(HistoryData::from({"FEEDING", kind, "As sent.", meal, {}}, names).Message, sentence);
}

// Of the five times only `first` and `next - 0.5` lie in February. They are served in the wrong
// order, so records[1] also proves the sorting, and its half second is cut off: 23:59:59.5 becomes
// 23:59:59. The time 1e300 fits no date and has to be dropped. The request itself ends at `next -
// 1`, a whole second before March.
TEST_F(MealHistory, AMonthRunsFromItsFirstLocalSecondToItsLast)
{
    const double first = double(QDate(2024, 2, 1).startOfDay().toSecsSinceEpoch());
    const double next = double(QDate(2024, 3, 1).startOfDay().toSecsSinceEpoch());
    QJsonArray body;
    for (const double time : {next, next - 0.5, first, first - 0.5, 1e300})
        body.append(QJsonObject{{"createdAt", time}});
    serveLifelog({{"body", body}});

    HistoryDataLoader loader;
    const auto month =
        await(loader.GetMonthHistoryData({2024, 2, 9}, Filter::All, History::SortOrder::AscendingOrder, {}, {}));
    ASSERT_EQ(month.records.size(), 2);
    EXPECT_EQ(month.records[1].CreateAt, QDateTime({2024, 2, 29}, {23, 59, 59}));
    EXPECT_EQ(cloud.requests("robotLifelog").last().json["variables"]["toTimestamp"].toDouble(), next - 1);
}

TEST_F(MealHistory, TheOwnerLeafsAndFilters)
{
    speakJapanese();
    loadHistory().open();
    settleDown();
    shot("history_ja");
    speakEnglish();
    loadHistory().open();
    settleDown();
    EXPECT_FALSE(*history().hasNextMonth);
    cloud.forgetRequests();
    for (const char *button : {"PrevMonthButton", "NextMonthButton", "PrevMonthButton"})
        choose(button);
    shot("history_en");
    // Three steps between two months cost two requests, so one step has to be served from what is
    // already held.
    EXPECT_EQ(cloud.requests("robotLifelog").size(), 2);

    choose("CategoryPulldown");
    shot("history_filters");
    answer("Feed mivo now");
    // Without a meal row the loop below would pass without checking anything.
    EXPECT_GT(history().diary.rows().size(), 1);
    for (const DiaryRow &row : history().diary.rows())
        EXPECT_TRUE(row.kind == DiaryRow::Date || row.text.endsWith("right away.")) << row.text;

    // The first back key closes just the month picker; the second reaches the popup.
    choose("MonthPicker");
    pressBack();
    settleDown();
    EXPECT_TRUE(history().IsOpen());
    pressBack();
    EXPECT_FALSE(history().IsOpen());
}

// Two error codes mean a month without meals, which shows its text and no error popup. Another
// code, a GraphQL error list and an HTTP 500 do the opposite: a popup, and an empty text, so that
// a failed load isn't taken for an empty month.
TEST_F(MealHistory, OnlyNotFoundIsAMonthWithoutMeals)
{
    const auto failure = [](const char *code) {
        return QJsonObject{{"response", QJsonObject{{"result", "FAILURE"}, {"errorCode", code}}}};
    };
    const std::pair<std::function<void()>, bool> cases[] = {
        {[&] { serveLifelog(failure("404")); }, false},
        {[&] { serveLifelog(failure("ZRC-E040400")); }, false},
        {[&] { serveLifelog(failure("ZRCF-E50001")); }, true},
        {[&] {
             cloud.switches.answer("robotLifelog", Response(QJsonObject{{"errors", QJsonArray{"x"}}}));
         },
         true},
        {[&] { cloud.switches.fail("robotLifelog", 500); }, true},
    };
    for (const auto &[misbehave, isFailure] : cases) {
        misbehave();
        loadHistory().open();
        advance(1);
        EXPECT_EQ(
            std::ranges::any_of(SceneTree::all<ErrorPopup_Manager>(world().root()), &ErrorPopup_Manager::IsShowPopup),
            isFailure);
        EXPECT_EQ(*history().noRecordText, isFailure ? "" : textOf(QUOR_STR_GUD_FOOD_RECORD_NO_DATA));
    }
    pressBack(); // The notice of the last failure.
    advance(1);
    shot("history_unread");
    // Cleared before the new answer is set, as clearing afterwards would drop that answer too.
    cloud.switches.clear();
    serveLifelog(failure("404"));
    tap("RetryButton");
    advance(1);
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_FOOD_RECORD_NO_DATA)));
    shot("history_empty");
}

TEST_F(MealHistory, AFriendsPictureIsAskedForOnceAndAGoneFriendsNever)
{
    loadHistory();
    showLastMonth();
    EXPECT_EQ(cloud.requests("robotFriendProfilePhoto").size(), 2);
    EXPECT_EQ(history().pictureOf(rowWith("Biscuit"))["image"].value<QImage>().width(), 256);
    history().OnIconClick(rowWith("Momo"));
    EXPECT_TRUE(acknowledge("Momo's profile was not found."));

    showLastMonth("friend-1");
    for (const DiaryRow &row : history().diary.rows())
        EXPECT_TRUE(row.kind == DiaryRow::Date || row.text.contains("Biscuit")) << row.text;
    // Replaces the opening of the profile. It reports success for friend-1 alone, after which the
    // history has to be closed with CallByHistory set.
    history().showProfile = [](QString cdid) -> Task<bool> { co_return cdid == "friend-1"; };
    choose("Friend Biscuit");
    EXPECT_TRUE(!history().IsOpen() && history().CallByHistory);
}

// While the answers are held back, the third request must not go out. It has to follow after the
// release, which shows that it was waiting and not lost.
TEST_F(MealHistory, AsksForTwoPicturesAtATime)
{
    HistoryImageLoader pictures;
    cloud.switches.hold("robotFriendProfilePhoto");
    for (const char *friendId : {"friend-1", "friend-2", "friend-3"})
        tasks().run(pictures.GetImage({.ImageId = friendId, .TransitionId = friendId}));
    advance(1);
    EXPECT_EQ(cloud.requests("robotFriendProfilePhoto").size(), 2);
    cloud.switches.release();
    advance(1);
    EXPECT_EQ(cloud.requests("robotFriendProfilePhoto").size(), 3);
}

} // namespace
