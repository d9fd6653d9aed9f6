/*
 * Drives the name page in a small scene with typed text, taps and keys, and checks what Ask()
 * hands back. Each test calls Setup() with empty callbacks, starts Ask() as a task and lets the
 * animation finish before it types. The results are collected by the task, so a test can tell an
 * editing that is still open from one that ended without a text.
 */
#include "setup/name/robot_name_page.h"

#include "ui/testing/ui_fixture.h"

namespace {

class NamePage : public UiTest {};

TEST_F(NamePage, EndsEachEditingOnce)
{
    const std::function<void()> enter = [&] { press(Qt::Key_Return); }, ok = [&] { tap("CompleteButton"); },
                                beside =
                                    [&] {
                                        tapAt({200, 650});
                                    },
                                close = [&] { tap("CloseButton"); }, back = [&] { pressBack(); };
    // An empty `result` stands for an editing that ended without a text. " Rex 2! " loses its
    // outer spaces and the exclamation mark, eleven kana are cut to ten, and "aもbチ" keeps its two
    // kana. "Zo" is a reading of two letters, one short of the minimum, so Enter ends it with
    // nothing.
    const struct {
        bool japanese, isName;
        QString typed;
        std::function<void()> end;
        std::optional<QString> result;
    } cases[] = {
        {false, true, " Rex 2! ", enter, "Rex 2"},
        {false, true, "   ", beside, {}},
        {false, true, "Rex", close, {}},
        {false, true, "Rex", back, {}},
        {false, false, "Say-dee", ok, "Say-dee"},
        {false, false, "Zo", enter, {}},
        {true, true, "あいうえおかきくけこさ", beside, "あいうえおかきくけこ"},
        {true, false, "aもbチ", ok, "もチ"},
        {true, false, "ab", enter, {}},
    };
    loadQml("import Mivo.Ui; import Mivo.Setup; AppScene { RobotNamePage { objectName: 'Page' } }");
    auto &page = component<quor_1056_edit_page>("Page");
    for (const auto &each : cases) {
        SCOPED_TRACE(each.typed.toStdString());
        page.Setup({}, {}, {}, "Name", {}, "A guide", each.japanese, each.isName, true);
        // A list, not a single value, so that an Ask() that never ends or ends twice fails the
        // comparison as well.
        QList<std::optional<QString>> results;
        tasks().run([&]() -> Task<> { results.append(co_await page.Ask(1)); });
        finishAnimation();
        type(each.typed);
        each.end();
        finishAnimation();
        EXPECT_EQ(results, QList{each.result});
        EXPECT_FALSE(item("Page")->isVisible());
    }
}

TEST_F(NamePage, AReadingThatIsTooShortSaysSoAndAGreyOkLeavesItOpen)
{
    loadQml("import Mivo.Ui; import Mivo.Setup; AppScene { RobotNamePage { objectName: 'Page' } }");
    auto &page = component<quor_1056_edit_page>("Page");
    // `begun` is one character short of the rule and `rest` supplies it: "Jo" becomes "Joy" with 3
    // letters, and one kana becomes two.
    const struct {
        bool japanese;
        QString begun, rest, rule;
    } cases[] = {{false, "Jo", "y", "Use 3 to 30 letters."}, {true, "も", "も", "Use 2 to 20 kana characters."}};
    for (const auto &[japanese, begun, rest, rule] : cases) {
        std::optional<QString> result;
        page.Setup({}, {}, {}, "Name", {}, "A guide", japanese, false, true);
        tasks().run([&]() -> Task<> { result = co_await page.Ask(1); });
        finishAnimation();
        EXPECT_TRUE(isOnScreen("A guide"));
        type(begun);
        EXPECT_TRUE(isOnScreen(rule));
        // The button must not end the editing here. If it did, Ask() would already have returned
        // and `rest` could not complete the same text.
        tap("CompleteButton");
        finishAnimation();
        type(rest);
        EXPECT_TRUE(isOnScreen("A guide"));
        tap("CompleteButton");
        finishAnimation();
        EXPECT_EQ(result, begun + rest);
    }
}

TEST_F(NamePage, AHalfTypedNameWaitsForItsRestAndAnUntouchedOneStays)
{
    loadQml("import Mivo.Ui; import Mivo.Setup; AppScene { RobotNamePage { objectName: 'Page' } }");
    auto &page = component<quor_1056_edit_page>("Page");
    QList<std::optional<QString>> results;
    const auto open = [&](const QString &text) {
        page.Setup(text, {}, {}, "Name", {}, {}, true, false, true);
        tasks().run([&]() -> Task<> { results.append(co_await page.Ask(1)); });
        finishAnimation();
    };
    open({});
    type("こむ");
    // Two kana are already long enough for a reading, yet Tab gives no result. SelectInputField()
    // then goes back to the same text, so the next kana completes こむぎ.
    press(Qt::Key_Tab);
    finishAnimation();
    EXPECT_TRUE(results.isEmpty());
    page.SelectInputField();
    type("ぎ");
    press(Qt::Key_Return);
    finishAnimation();

    // Nothing is typed this time, so the tap beside the field has to return the preset text whole,
    // kanji included.
    open("小麦こむぎ");
    tapAt({200, 650});
    finishAnimation();
    EXPECT_EQ(results, (QList<std::optional<QString>>{"こむぎ", "小麦こむぎ"}));
}

} // namespace
