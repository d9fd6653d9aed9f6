#include "benchmarks/owner.h"
#include "engine/tasks/outside_work.h"
#include "feeding/collection/zukan_manager.h"
#include "friends/history/history_popup.h"

namespace {

using standin::List;
using standin::Object;

// In milliseconds. The stand-in shares the thread, and its work is left out.
double longestFrameUntil(Bench &bench, const std::function<bool()> &condition)
{
    constexpr int framesAfterwards = 10;
    double longest = 0;
    // The condition is checked after each frame and adds 1 while it holds, so ten frames are
    // measured from when it comes true, to catch late layout work. After 600 frames the loop gives
    // up and still returns a number, which is why callers check the result themselves.
    for (int frame = 0, after = 0; frame < 600 && after < framesAfterwards; ++frame, after += condition()) {
        // Answers are brought in outside the timed step, at least one round of events even when
        // nothing is pending.
        do
            QCoreApplication::processEvents();
        while (OutsideWork::isPending());
        longest = std::max(longest, Bench::time([&] { bench.step(); }, 1));
    }
    return longest;
}

// Recognises a diary row by its "axis" property, as an item without one gives an invalid value.
// Inactive items count too.
int diaryLines()
{
    const auto items = SceneTree::all<QQuickItem>(world().root(), SceneTree::Inactive::Included);
    return int(std::ranges::count_if(items, [](QQuickItem *item) { return item->property("axis").isValid(); }));
}

} // namespace

BENCHMARK(mealHistory)
{
    Owner owner(bench);
    const QDate today = bench.clock.local().date();
    // The first of last month: 15 March gives 1 February. Going back from the first avoids the
    // shorter month's end.
    const QDate month = QDate(today.year(), today.month(), 1).addMonths(-1);
    List meals;
    for (const QDate first : {month.addMonths(-1), month}) {
        // Meals are 2,400 seconds apart, so the last starts 999 * 2400 s = 27.75 days in, which
        // fits even a February of 28 days.
        for (int meal = 0; meal < 1000; ++meal)
            meals.append(Object{{"itemId", "ITEM_010010000000001"},
                                {"eatenAt", first.startOfDay().toSecsSinceEpoch() + meal * 2400}});
    }
    owner.cloud.robot().data("diary").remove();
    owner.cloud.robot().data("meals").set(meals);

    auto &history = *world().spawn<RiRode::History::HistoryPopupController>("HistoryPopup_Canvas");
    history.Setup(month.year(), month.month(), RiRode::History::History::SubCategoryFilter::All);
    history.Show();
    bench.report("a month of 1,000 meals, its longest frame",
                 longestFrameUntil(bench, [&] { return history.diary.rowCount() > 0; }), 50, "ms");
    bench.require(history.diary.rowCount() > 1000, "the month was listed");

    const auto leafBackAndForth = [&] {
        history.OnClickPrevMonthButton();
        owner.wait(0.5);
        bench.draw();
        history.OnClickNextMonthButton();
        owner.wait(0.5);
        bench.draw();
    };
    bench.window.show();
    // A first round for warming up: rows made on the first visit to a month are not counted.
    leafBackAndForth();
    int made = 0;
    QQuickItem *list = world().find<QQuickItem>("Diary")->property("contentItem").value<QQuickItem *>();
    QObject::connect(list, &QQuickItem::childrenChanged, list, [&] { ++made; });
    leafBackAndForth();
    // The handler writes to a local variable, so it is cut off before that goes out of scope.
    list->disconnect(list);
    // An empty list would make no rows either and pass with 0.
    bench.require(diaryLines() > 0, "rows were in sight");
    bench.report("rows made by leafing back and forth", made, 0, "rows");
}

BENCHMARK(foodCollection)
{
    Owner owner(bench);
    List foods;
    for (int food = 0; food < 500; ++food)
        foods.append(
            Object{{"itemId", "ITEM_010010000000001"}, {"hasObtained", food % 3 != 2}, {"eatenLevel", food % 4}});
    owner.cloud.switches.answer("GET /encyclopediaFoods$", standin::Response(Object{{"items", foods}}));
    owner.enter("1081_zukan");
    auto &question = *world().findByType<DownloadConfirmProgress>();
    owner.secondsUntil([&] { return *question.isAsking; });
    question.OnClickConfirmOK();
    auto &screen = *world().findByType<ZukanManager>();
    // The catalogue is waited for first, so that the download is not part of the grid's longest
    // frame.
    owner.secondsUntil([&] { return screen.catalogue->hasAllItems; });
    bench.report("a grid of 500 foods, its longest frame",
                 longestFrameUntil(bench, [&] { return screen.foods.count() == 500; }), 50, "ms");
    bench.require(screen.foods.count() == 500, "the foods were listed");

    // Food 0 is among the obtained ones, as 0 % 3 is not 2.
    screen.OnClickFood(0);
    owner.secondsUntil([&] { return screen.dogBowlController->IsPutFeed(); });
    bench.window.show();
    owner.wait(0.5);
    bench.draw();
    const double frame = Bench::time([&] {
        // Turned a little before each drawing, so that no frame repeats the last picture.
        SimpleArViewController::turnByFinger(screen.detailPopup->dishTransform, {3, 0});
        bench.draw();
    });
    bench.report("the turning dish, a frame drawn", frame, 1000.0 / 25, "ms");
}
