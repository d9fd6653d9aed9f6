/*
 * Loads small QML screens, sends them keys and lets time pass, then checks which control has the
 * focus, what was clicked and where the screen reader stands. The reader is simulated: isHeard
 * makes Qt report one, SpokenPlace::moveTo() plays its own wandering, and a call of relations() on
 * an element plays its reading that element. SpokenPlace::heardAt() is infinite while something is
 * still to be told and finite once it has been asked for. Keyboard focus and the reader's place
 * are checked separately, since they may differ, above all at disabled controls.
 */
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/editors/birthday_edit_popup.h"
#include "ui/errors/error_popup.h"
#include "ui/loading/loading_icon.h"
#include "ui/loading/loading_popup.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/simple_popup.h"
#include "ui/screen/input_block.h"
#include "ui/screen/pointed_control.h"
#include "ui/testing/ui_fixture.h"

#include <QAccessible>
#include <QKeyEvent>

namespace {

// The answer of QAccessible::isActive() below. It is global and outlives a test, so whichever test
// sets it also clears it through a scope guard, even when an ASSERT leaves early.
bool isHeard = false;

// Adds questions about the focus and the screen reader to the fixture. focused() gives an empty
// string for an item without a text property, which is how a test can tell that no labelled
// control has the focus. Both focused() and showsRing() need some item to have the active focus.
class Keyboard : public UiTest {
public:
    QString focused() { return window.activeFocusItem()->property("text").toString(); }
    bool showsRing()
    {
        // The ring is found by the start of its class name, because Qt appends a suffix of its own
        // to the class names of types written in QML.
        return std::ranges::any_of(window.activeFocusItem()->childItems(), [](const QQuickItem *part) {
            return part->isVisible() && QString(part->metaObject()->className()).startsWith("FocusRing");
        });
    }

    // Where the screen reader is, and what it is told there.
    static QStringList heard()
    {
        const QList<QQuickItem *> items = SceneTree::all<QQuickItem>(world().root());
        const auto here = std::ranges::find_if(items, SpokenPlace::isAt);
        const auto *element = here == items.end() ? nullptr : QAccessible::queryAccessibleInterface(*here);
        if (!element)
            return {};
        // Name and description become one list: the name "Day 1" with the description "Meal
        // 4\nMeal 5" gives three entries. An empty description leaves an empty string as the last
        // entry.
        return (element->text(QAccessible::Name) + '\n' + element->text(QAccessible::Description)).split('\n');
    }

    // Takes the way of a reader's own press action, which involves neither a key event nor the
    // focus. What blocks events at the window can't stop it, so the control itself has to refuse.
    void pressByScreenReader(const QString &path)
    {
        QAccessible::queryAccessibleInterface(object(path))
            ->actionInterface()
            ->doAction(QAccessibleActionInterface::pressAction());
    }
};

} // namespace

// In place of Qt's own, which knows of no screen reader without a desktop.
bool QAccessible::isActive()
{
    return isHeard;
}

// The button gets the focus before each cover comes, so Return and Space would still go to it if
// nothing but the way there were barred. The screen reader's press needs no focus at all and is
// tried as well.
TEST_F(Keyboard, NeitherKeysNorTheScreenReaderReachWhatAFingerCannot)
{
    const std::pair<const char *, std::function<void()>> covers[] = {
        {"hidden page", [this] { item("Below")->parentItem()->setVisible(false); }},
        {"block", [] { UIDisabledManager::Enable(true); }},
        {"question",
         [this] { tasks().run([]() -> Task<> { co_await SimplePopupSquareManager::Instance().Ask({"Sure?"}); }); }},
        {"wait",
         [] {
             LoadingPopupManager::Instance().Setup(LoadingPopupManager::eType::Loading, true, true);
             LoadingPopupManager::Instance().Show();
         }},
        {"guard", TouchGardManager::ShowTouchGard},
    };
    // The order matters: the touch guard stays up across scenes, so a cover listed after it would
    // pass on the guard's account and prove nothing.
    for (const auto &[name, cover] : covers) {
        loadScreenWithButton();
        press(Qt::Key_Tab);
        cover();
        finishAnimation();
        press(Qt::Key_Return);
        press(Qt::Key_Space);
        pressByScreenReader("Below");
        EXPECT_EQ(tapsBelow(), 0) << name;
    }
}

// Tries the switch first and then a popup. The block has to be lifted in between, or it would
// swallow the Tab that is meant to reach the popup's button.
TEST_F(Keyboard, TabLeadsAScreenReaderToNothingThatIsBlockedOrCovered)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    UIDisabledManager::Enable(false);
    loadScreenWithButton();
    UIDisabledManager::Enable(true);
    press(Qt::Key_Tab);
    EXPECT_FALSE(item("Below")->hasActiveFocus());

    UIDisabledManager::Enable(false);
    // Spawned under the persistent root, the popup outlives the next loadScreenWithButton(). That
    // screen is thus covered from its very start, and Tab has to find OK rather than the button
    // below.
    world().spawn<ErrorPopup_Manager>("Processor_Error_Canvas", world().persistentRoot())->ShowGenericPopup("Failed");
    finishAnimation();
    loadScreenWithButton();
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "OK");
}

// B is disabled. Without a reader, three Tabs go A, C, A; with one, four go A, B, C, A. Return is
// pressed at every stop, and as B ignores it, both ways end with the clicks "ACA".
TEST_F(Keyboard, OnlyAScreenReaderIsLedToWhatIsDisabled)
{
    const auto quiet = qScopeGuard([] { isHeard = false; });
    const QString buttons = "Repeater { model: ['A', 'B', 'C'];"
                            "Button { objectName: modelData; text: modelData; enabled: text !== 'B';"
                            "onClicked: row.clicked += text } }";
    // Once with a plain screen and once inside a group, which leads Tab round by itself.
    for (const QString &group : {"", "AccessibleUIGroupRoot {}"}) {
        for (const auto &[reader, way] : {std::pair(false, "ACA"), std::pair(true, "ABCA")}) {
            isHeard = reader;
            loadScreen("Row { id: row; objectName: 'Row'; property string clicked; " + group + buttons + " }");
            for (const char name : std::string_view(way)) {
                press(Qt::Key_Tab);
                const QQuickItem *button = item(QString(QChar(name)));
                // A disabled item can't have the active focus, so for B the reader's place is what
                // counts.
                EXPECT_TRUE(button->isEnabled() ? button->hasActiveFocus() : SpokenPlace::isAt(button)) << way << name;
                press(Qt::Key_Return);
            }
            EXPECT_EQ(object("Row")->property("clicked"), "ACA") << way;
        }
    }
}

// What happens when the control is enabled depends on where the reader is by then. If it is still
// there, the control takes the focus and is told anew. If it has gone on to B, it stays there, the
// focus isn't moved, and a notification with the control's name is read out instead.
TEST_F(Keyboard, AScreenReaderThatFoundAControlGreyIsToldWhenItCanBeUsed)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    // Looks for an element with the role of a notification at or below the control, since that is
    // what speaks without moving the reader.
    const auto isReadOut = [&] {
        return std::ranges::any_of(SceneTree::all<QQuickItem>(item("Ball")), [](QQuickItem *part) {
            const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(part);
            return element && element->role() == QAccessible::Notification
                   && element->text(QAccessible::Name) == "Ball";
        });
    };
    for (const auto &[control, isElsewhere] : {std::pair{"Button { text: 'Ball';", false},
                                               {"Button { text: 'Ball';", true},
                                               {"Slider { name: 'Ball';", true}}) {
        // The inserted text opens the control's brace and the format string closes it.
        loadScreen(QString("Row { %1 objectName: 'Ball'; enabled: false } Button { objectName: 'B' } }").arg(control));
        advance(1);
        while (!SpokenPlace::isAt(item("Ball")))
            press(Qt::Key_Tab);
        // Counts as having heard the control while it was grey. The later news is about a change
        // from just that.
        QAccessible::queryAccessibleInterface(item("Ball"))->relations();
        if (isElsewhere) {
            press(Qt::Key_Tab);
            SpokenPlace::moveTo(window.activeFocusItem());
        }
        advance(1);
        EXPECT_FALSE(item("Ball")->hasActiveFocus());
        item("Ball")->setEnabled(true);
        advance(1);
        EXPECT_EQ(item("Ball")->hasActiveFocus(), !isElsewhere);
        EXPECT_EQ(isReadOut(), isElsewhere);
        EXPECT_TRUE(SpokenPlace::isAt(item(isElsewhere ? "B" : "Ball")) && std::isinf(SpokenPlace::heardAt()));
    }
}

// The heading goes from "Play" to "Welcome" in the first round and keeps its text in the second.
// So the reader is first led to the heading, and then stays at the button, whose new name is due
// instead.
TEST_F(Keyboard, AScreenReaderHearsANewPageBeforeTheNewNameOfTheButtonThatLedThere)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { objectName: 'Heading'; text: 'Play' } Button { objectName: 'B'; text: 'Next' }");
    advance(1);
    // Installing a null handler returns the present one, which the next line puts back. The test
    // can then call it directly with events of its own.
    const QAccessible::UpdateHandler tell = QAccessible::installUpdateHandler(nullptr);
    QAccessible::installUpdateHandler(tell); // Without a desktop, Qt tells nothing.
    for (const char *heading : {"Welcome", "Welcome"}) {
        const bool isNew = object("Heading")->property("text") != heading;
        SpokenPlace::moveTo(item("B"));
        QCoreApplication::processEvents();
        QAccessible::queryAccessibleInterface(item("B"))->relations();
        object("Heading")->setProperty("text", heading);
        QAccessibleEvent renamed(item("B"), QAccessible::NameChanged);
        tell(&renamed);
        QCoreApplication::processEvents();
        // The rename alone must not make the button due yet. It waits, so that a new heading,
        // noticed a little later, can be told before it.
        EXPECT_FALSE(std::isinf(SpokenPlace::heardAt())) << "The button isn't told at once";
        advance(1);
        EXPECT_TRUE(SpokenPlace::isAt(item(isNew ? "Heading" : "B")) && std::isinf(SpokenPlace::heardAt()));
    }
}

// The move to the button and its rename come before the reader asks for anything, so one reading
// covers both. Were the rename treated as further news, heardAt() would be infinite again after
// the second that follows.
TEST_F(Keyboard, WhatGetsTheFocusWithItsNewWordsIsToldOnce)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Button { objectName: 'B'; text: 'B' }");
    advance(1);
    const QAccessible::UpdateHandler tell = QAccessible::installUpdateHandler(nullptr);
    QAccessible::installUpdateHandler(tell);
    SpokenPlace::moveTo(item("B"));
    QAccessibleEvent renamed(item("B"), QAccessible::NameChanged);
    tell(&renamed);
    QCoreApplication::processEvents();
    QAccessible::queryAccessibleInterface(item("B"))->relations();
    advance(1);
    EXPECT_FALSE(std::isinf(SpokenPlace::heardAt()));
}

// The FocusOut event tells the window that another has the focus. The button is disabled, so Tab
// can move nothing but the reader's place, and that must work without the window's focus too.
TEST_F(Keyboard, AWindowCanTakeTabWithoutHavingTheFocus)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Button { objectName: 'B'; text: 'B'; enabled: false }");
    QFocusEvent away(QEvent::FocusOut);
    QCoreApplication::sendEvent(&window, &away);
    press(Qt::Key_Tab); // Without a window manager, keys go where the mouse is.
    EXPECT_TRUE(SpokenPlace::isAt(item("B")));
}

// Takes the focus away in two ways: first another window has it, then the control is disabled for
// a moment. The focus returns with a reason other than Tab, and still the ring has to show.
TEST_F(Keyboard, TheRingIsStillThereWhenItsControlHasTheFocusAgain)
{
    loadScreenWithButton();
    press(Qt::Key_Tab);
    for (const QEvent::Type change : {QEvent::FocusOut, QEvent::FocusIn}) {
        QFocusEvent focus(change, Qt::ActiveWindowFocusReason);
        QCoreApplication::sendEvent(&window, &focus);
    }
    EXPECT_TRUE(showsRing()) << "another window had it";
    for (const bool isEnabled : {false, true})
        item("Below")->setEnabled(isEnabled);
    EXPECT_TRUE(showsRing());
}

// The first Tab brings the reader to the disabled button but can't give it the focus; the second,
// after it is enabled, does. Then the reader wanders to the words while the focus stays. With just
// one stop the focus has nowhere to go, yet Tab must fetch the reader back.
TEST_F(Keyboard, TabLeadsAScreenReaderBackToTheOnlyButtonWhichTakesTheFocusOnceItCan)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Label { objectName: 'Words' } Button { objectName: 'B'; text: 'B'; enabled: false }");
    press(Qt::Key_Tab);
    item("B")->setEnabled(true);
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "B");
    SpokenPlace::moveTo(item("Words"));
    press(Qt::Key_Tab);
    EXPECT_TRUE(SpokenPlace::isAt(item("B")));
}

// Two Tabs lead to B, and Return disables it by its own click. The next Tab must go on to C, as
// B's place in the order still counts. Starting over would give A.
TEST_F(Keyboard, TabGoesOnFromAControlThatItsOwnActionHasDisabled)
{
    const auto quiet = qScopeGuard([] { isHeard = false; });
    for (const bool reader : {false, true}) {
        isHeard = reader;
        loadScreen("HeadingText { objectName: 'Heading'; text: 'Letters' } Row { Repeater { model: ['A', 'B', 'C'];"
                   "Button { text: modelData; onClicked: enabled = false } } }");
        press(Qt::Key_Tab);
        press(Qt::Key_Tab);
        press(Qt::Key_Return);
        // The reader may drift to the heading once its button is disabled. That must not make Tab
        // count from the heading.
        SpokenPlace::moveTo(item("Heading"));
        press(Qt::Key_Tab);
        EXPECT_EQ(focused(), "C");
    }
}

// A's click disables the whole row, A included, while A has the focus. A control that is merely
// enabled again gets its focus back, as other tests here expect. Once Tab has taken the reader on
// to B, that claim has to be gone.
TEST_F(Keyboard, AControlThatAScreenReaderHasLeftDoesNotTakeTheFocusBackOnceItCanBeUsed)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Row { id: row; objectName: 'Row'; Repeater { model: ['A', 'B', 'C'];"
               "Button { objectName: modelData; text: modelData; onClicked: row.enabled = false } } }");
    press(Qt::Key_Tab);
    press(Qt::Key_Return);
    press(Qt::Key_Tab);
    EXPECT_TRUE(SpokenPlace::isAt(item("B")));
    item("Row")->setEnabled(true);
    EXPECT_FALSE(item("A")->hasActiveFocus());
}

// The last heading has no control after it, so keyboard focus alone would never lead to its words.
// Tab goes Bow, then the heading with "None yet" as its description, then round to Bow again.
TEST_F(Keyboard, TabLeadsAScreenReaderToASectionWithoutControlsAfterTheLastOne)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { text: 'Tricks' } Button { objectName: 'Bow'; text: 'Bow' }"
               "HeadingText { objectName: 'Others'; text: 'From others' } BodyText { text: 'None yet' }");
    const auto told = [&](const char *name) {
        return QAccessible::queryAccessibleInterface(item(name))->text(QAccessible::Description);
    };
    press(Qt::Key_Tab);
    EXPECT_EQ(told("Bow"), "");
    press(Qt::Key_Tab);
    EXPECT_TRUE(SpokenPlace::isAt(item("Others")) && !item("Others")->hasActiveFocus());
    // Asks for hasFocus(), not the active focus: the button must not even keep a claim to it while
    // the reader is at the heading.
    EXPECT_FALSE(item("Bow")->hasFocus());
    EXPECT_EQ(told("Others"), "None yet");
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "Bow");
}

// A wait may be over in an instant, and a reader sent there would be interrupted for nothing.
// After 0.1 seconds the reader must still be elsewhere; after another second it must have come to
// the popup.
TEST_F(Keyboard, AScreenReaderIsNotToldOfAPopupThatMayBeGoneAtOnce)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Button { text: 'B' }");
    LoadingPopupManager &waiting = LoadingPopupManager::Instance();
    waiting.Setup(LoadingPopupManager::eType::Loading, true, true);
    QQuickItem *popup = item("quorLoadingPopup_Canvas");
    const QAccessible::UpdateHandler tell = QAccessible::installUpdateHandler(nullptr);
    QAccessible::installUpdateHandler(tell);
    // Connected before Show(), so that the focus event arrives in the very moment the popup
    // becomes visible, which is the earliest it could be told.
    QObject::connect(popup, &QQuickItem::visibleChanged, [=] { // As Qt does on a desktop.
        QAccessibleEvent focus(popup, QAccessible::Focus);
        tell(&focus);
    });
    waiting.Show();
    advance(0.1);
    EXPECT_FALSE(SpokenPlace::isAt(popup));
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(popup));
}

// One true press and two repeats, as the system sends them while a key is held, must count as a
// single tap.
TEST_F(Keyboard, AHeldEnterKeyClicksOnce)
{
    loadScreenWithButton();
    press(Qt::Key_Tab);
    for (const bool isRepeat : {false, true, true}) {
        QKeyEvent enter(QEvent::KeyPress, Qt::Key_Return, {}, {}, isRepeat);
        QCoreApplication::sendEvent(&window, &enter);
    }
    EXPECT_EQ(tapsBelow(), 1);
}

// First a popup is answered alone, and the focus and its ring return to the button. Then two are
// open at once, and what decides is which is drawn on top, not which opened last: the first answer
// closes the error, the second the question.
TEST_F(Keyboard, ThePopupOnTopIsAnsweredFirstAndThenTheRingIsBackWhereItWas)
{
    loadScreenWithButton();
    press(Qt::Key_Tab);
    ErrorPopup_Manager &error = *Util::Utility::GetErrorPopupManager();
    SimplePopupSquareManager &question = SimplePopupSquareManager::Instance();
    // Names no popup: Tab finds the button of whichever popup has the keys, and Return presses it.
    const auto answer = [&] {
        press(Qt::Key_Tab);
        press(Qt::Key_Return);
        finishAnimation();
    };
    error.ShowGenericPopup("Failed");
    finishAnimation();
    answer();
    EXPECT_TRUE(item("Below")->hasActiveFocus() && showsRing());

    error.ShowGenericPopup("Failed");
    finishAnimation();
    question.SetupOKOnly("Opened later, but below", {});
    question.Show();
    finishAnimation();
    answer();
    EXPECT_TRUE(error.IsHideComplete() && question.IsOpen());
    answer();
    EXPECT_TRUE(question.IsHideComplete());
    // Return was pressed three times in all, and none of these may have gone through to the button
    // below.
    EXPECT_EQ(tapsBelow(), 0);
}

// Tab reaches the drop-down, Space opens it and Down moves from Red to Green, which is already the
// current text. Back then closes the list and restores Red, without running the screen's own back
// action.
TEST_F(Keyboard, TheBackKeyClosesAnOpenListBeforeItLeavesTheScreen)
{
    loadScreen("DropDown { objectName: 'D'; options: ['Red', 'Green', 'Blue']; currentIndex: 0 } Button { y: 900 }");
    int backs = 0;
    BackKeyManager::BackKeySetAction(1, [&] { ++backs; });
    for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_Space, Qt::Key_Down})
        press(key);
    EXPECT_EQ(object("D")->property("currentText"), "Green");
    EXPECT_TRUE(isOnScreen("Blue"));
    pressBack();
    EXPECT_EQ(object("D")->property("currentText"), "Red") << "it was there when the list opened";
    EXPECT_FALSE(isOnScreen("Blue") || backs);

    // Tab closes the list as well. With no list open, the next back key gets through to the
    // screen, so the count is 1 at the end and not 2.
    press(Qt::Key_Space);
    press(Qt::Key_Tab);
    EXPECT_FALSE(isOnScreen("Blue"));
    pressBack();
    EXPECT_EQ(backs, 1);
}

// Nothing has been chosen by key yet when Down is pressed. It goes neither to Close, the first
// control, nor to Red, the first option, but to the selected one, Green, and from there to Blue.
TEST_F(Keyboard, TheArrowKeysGoToTheOptionsOfAQuestionThatOpens)
{
    loadScreen("Column { AccessibleUIGroupRoot {} Button { text: 'Close' } Repeater { model: ['Red', 'Green', 'Blue'];"
               "ChoiceRow { text: modelData; selected: text === 'Green' } } }");
    press(Qt::Key_Down);
    EXPECT_EQ(focused(), "Green");
    press(Qt::Key_Down);
    EXPECT_EQ(focused(), "Blue");
}

// Thirty rows don't fit into a height of 600, and the list makes rows as they come in sight. So
// Tab can't rely on the next row being there already; it has to bring it into being, in both
// directions, with and without a group.
TEST_F(Keyboard, TabGoesDownAndUpALongListRowByRow)
{
    const QString list = "ScrollList { width: 810; height: 600; model: 30;"
                         "delegate: ListRow { required property int index; width: 810; text: index } }";
    for (const QString &scene : {list, "Item { AccessibleUIGroupRoot {} " + list + " }"}) {
        loadScreen(scene);
        for (int row = 0; row < 30; ++row) {
            press(Qt::Key_Tab);
            // Stops at the first miss, because one skipped row would shift all that follow.
            ASSERT_EQ(focused(), QString::number(row)) << scene;
        }
        // Starts at 28, since the way down ended on row 29.
        for (int row = 28; row >= 0; --row) {
            // Qt reports Shift and Tab as a key of its own, Key_Backtab, with the Shift modifier.
            press(Qt::Key_Backtab, Qt::ShiftModifier);
            ASSERT_EQ(focused(), QString::number(row)) << scene;
        }
    }
}

// From Back, Shift+Tab goes round to row 29 while the list stands at its top, and Tab comes to row
// 0 while it still stands at its end. The rows in sight are the wrong ones each time, so the list
// has to be moved to the end asked for. The second round shows that the first left nothing behind.
TEST_F(Keyboard, TabComesToALongListAtItsEndsWhereverItStands)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    // Each piece leaves its delegate open. The common text below adds the index and closes the
    // delegate, and then gives the list its place, size and model.
    for (const QString list : {"ScrollList { delegate: ListRow { width: 810;", "TileGrid { delegate: Tile {"}) {
        loadScreen("Item { Button { objectName: 'Back'; text: 'Back' }" + list
                   + "required property int index; text: index } y: 200; width: 810; height: 600; model: 30 } }");
        press(Qt::Key_Tab);
        for (int round = 0; round < 2; ++round) {
            press(Qt::Key_Backtab, Qt::ShiftModifier);
            EXPECT_EQ(focused(), "29") << list;
            press(Qt::Key_Tab);
            EXPECT_EQ(focused(), "Back");
            press(Qt::Key_Tab);
            EXPECT_EQ(focused(), "0") << list;
            press(Qt::Key_Backtab, Qt::ShiftModifier);
            EXPECT_EQ(focused(), "Back");
        }
    }
}

// Every fourth of the 120 rows shows a heading, so the list's headings are rows 0, 4, 8 up to 116,
// for 30 days. Tab goes from day to day rather than from row to row, and round to Back after the
// last.
TEST_F(Keyboard, TabLeadsAScreenReaderThroughAListOfMereWordsByItsHeadings)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Item { HeadingText { text: 'Meals' } Button { text: 'Back' }"
               "ScrollList { y: 200; width: 810; height: 600; model: 120; reuseItems: true;"
               "headings: Array.from({ length: 30 }, (_, day) => 4 * day);"
               "delegate: Column { id: meal; required property int index; width: 810;"
               "HeadingText { visible: meal.index % 4 === 0; text: 'Day ' + meal.index / 4 }"
               "BodyText { height: 150; text: 'Meal ' + meal.index } } } }");
    press(Qt::Key_Tab);
    // Day 2 must be told with Meal 8 to Meal 11. Four meals of 150 already fill the height of 600,
    // and the heading comes on top, so the words of a day reach beyond what is in sight. As items
    // are reused, words left from another day would show up here too.
    const auto expectDay = [&](int day) {
        // Gives the list a moment to make the rows of the day it was moved to.
        advance(0.1);
        QStringList words{QString("Day %1").arg(day)};
        for (int meal = 4 * day; meal < 4 * day + 4; ++meal)
            words.append(QString("Meal %1").arg(meal));
        EXPECT_EQ(heard(), words);
    };
    for (int day = 0; day < 30; ++day) {
        press(Qt::Key_Tab);
        expectDay(day);
    }
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "Back");
    for (int day = 29; day >= 0; --day) {
        press(Qt::Key_Backtab, Qt::ShiftModifier);
        expectDay(day);
    }
}

// "Crisps" stands under all three days and must be told each time, not left out as a repetition.
TEST_F(Keyboard, AScreenReaderIsToldTheSameWordsOfEachDay)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Button { text: 'Back' }"
               "ScrollList { id: list; objectName: 'List'; property bool hasFriends; width: 810; height: 900; model: 3;"
               "headings: hasFriends ? [] : [0, 1, 2]; delegate: Column { id: day; required property int index;"
               "width: 810; HeadingText { text: 'Day ' + day.index } BodyText { text: 'Crisps' }"
               "Button { visible: list.hasFriends; objectName: 'Friend ' + day.index } } }");
    press(Qt::Key_Tab);
    for (int day = 0; day < 3; ++day) {
        press(Qt::Key_Tab);
        advance(0.1);
        EXPECT_EQ(heard(), (QStringList{QString("Day %1").arg(day), "Crisps"}));
    }
    // With buttons in its rows the list is no longer one of mere words, and it names no headings.
    // The day and its words then have to come with the button instead, as its description.
    object("List")->setProperty("hasFriends", true);
    advance(0.1);
    EXPECT_EQ(QAccessible::queryAccessibleInterface(item("Friend 1"))->text(QAccessible::Description), "Day 1\nCrisps");
}

// Scrolling to a row brings new headings into sight, which could be taken for a new page. The
// reader must stay at the row all the same, in a list that makes its rows as needed as well as in
// a page that has them all from the start.
TEST_F(Keyboard, AScreenReaderStaysAtItsRowWhenScrollingBringsOtherHeadings)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    QString sections;
    for (int i = 0; i < 30; ++i)
        sections += QString("HeadingText { text: 'Part %1' } ListRow { text: '%1' } ").arg(i);
    const QString list = "fill: ScrollList { anchors.fill: parent; model: 30;"
                         "delegate: Column { required property int index;"
                         "HeadingText { text: 'Shelf ' + parent.index } ListRow { width: 810; text: parent.index } } }";
    for (const QString &content : {list, sections}) {
        loadScreen("Page { title: 'Shop'; " + content + "}");
        finishAnimation();
        // Passes whatever other controls the page has before its first row.
        while (focused() != "0")
            press(Qt::Key_Tab);
        for (int row = 1; row < 30; ++row) {
            press(Qt::Key_Tab);
            ASSERT_EQ(focused(), QString::number(row));
            // Plays a reader that follows the focus. The time after it lets the scrolling end and
            // gives any wrong move to a heading the chance to happen.
            SpokenPlace::moveTo(window.activeFocusItem());
            finishAnimation();
            ASSERT_TRUE(SpokenPlace::isAt(window.activeFocusItem())) << row;
        }
    }
}

// The second heading is empty at first. When it gets its words, the reader hasn't yet asked about
// the page, so it stays and finds them in the description. After it has asked, a further change is
// news to it, and it is led to the late heading.
TEST_F(Keyboard, AScreenReaderHearsAHeadingThatComesLateOnce)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { objectName: 'Page'; text: 'Eyes' } HeadingText { objectName: 'Late' }");
    finishAnimation();
    advance(2);
    ASSERT_TRUE(SpokenPlace::isAt(item("Page")));
    const auto listen = [&] {
        return QAccessible::queryAccessibleInterface(object("Page"))->text(QAccessible::Description);
    };
    object("Late")->setProperty("text", "Current eyes");
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("Page"))); // The reader has asked for nothing yet.
    EXPECT_EQ(listen(), "Current eyes");
    object("Late")->setProperty("text", "All eyes");
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("Late")));
}

// The text changes within an open popup, under the same title. Each time the popup's heading must
// become due again with the new rule as its description, and no longer be due once the reader has
// asked for it.
TEST_F(Keyboard, AScreenReaderIsToldEachPageOfAPopupOnce)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Dialog { objectName: 'Guide'; title: 'Rules'; hasNo: false;"
               "BodyText { objectName: 'Rule'; text: 'Be here' } }");
    component<SimplePopup_Manager>("Guide").Show();
    advance(1);
    for (const char *rule : {"Be kind", "Be quick", "Be brave"}) {
        object("Rule")->setProperty("text", rule);
        advance(1);
        // value(0) gives null if there is no introduction, so the assertion below covers that case
        // too.
        const QAccessibleInterface *heading = SpokenWords::introduction(&window).value(0);
        ASSERT_TRUE(heading && SpokenPlace::isAt(heading->object()));
        EXPECT_TRUE(std::isinf(SpokenPlace::heardAt())) << rule;
        EXPECT_EQ(heading->text(QAccessible::Description), rule);
        heading->relations();
        // Long enough for a wrong repetition to show: heardAt() would then be infinite again.
        advance(1);
        EXPECT_FALSE(std::isinf(SpokenPlace::heardAt())) << rule;
    }
}

// The text goes from nothing to "A girl", then to "A boy", then stays. It changes while the page
// is hidden, so the page has to be compared with what it said when last seen. New words lead the
// reader to the heading; the same words leave it at the button that led back.
TEST_F(Keyboard, AScreenReaderIsToldWhatAPageSaysAnewAfterTheWayBack)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Column { objectName: 'Page'; HeadingText { objectName: 'Heading'; text: 'Found' }"
               "BodyText { objectName: 'Wanted' } Button { objectName: 'Search'; text: 'Search' } }");
    finishAnimation();
    advance(1);
    for (const char *wanted : {"A girl", "A boy", "A boy"}) {
        const bool isNew = object("Wanted")->property("text") != wanted;
        item("Page")->setVisible(false);
        advance(1);
        object("Wanted")->setProperty("text", wanted);
        item("Page")->setVisible(true);
        SpokenPlace::moveTo(item("Search"));
        advance(1);
        EXPECT_TRUE(SpokenPlace::isAt(item(isNew ? "Heading" : "Search")));
    }
}

// In the first round the app stalls right after the reader has asked, so the words may have been
// lost and are due again. In the second the reader had half a second before the stall, and nothing
// is repeated.
TEST_F(Keyboard, AScreenReaderIsToldAgainWhatItMissedWhileTheAppStoodStill)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { objectName: 'Heading'; text: 'Eyes' }");
    advance(1);
    for (const double readingTime : {0.0, 0.5}) {
        QAccessible::queryAccessibleInterface(item("Heading"))->relations();
        advance(readingTime);
        // Plays a second in which the app doesn't run, unlike advance(), which lets it go on.
        clock.skip(1);
        advance(0.1);
        const bool isToldAgain = std::isinf(SpokenPlace::heardAt());
        EXPECT_EQ(isToldAgain, readingTime == 0);
    }
}

// The answer starts a purchase that blocks input for another second. Keyboard focus is back at the
// button while that lasts, but the reader is to be told of the button only after the block has
// ended, hence the two checks a second apart.
TEST_F(Keyboard, AScreenReaderComesBackOnlyWhenWhatItsAnswerBeganIsOver)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Button { objectName: 'B'; text: 'Buy' }");
    press(Qt::Key_Tab);
    tasks().run([]() -> Task<> {
        co_await SimplePopupSquareManager::Instance().Ask({"Sure?"});
        // Begins once the question is answered and ends with the coroutine, one second later.
        const InputBlock buying;
        co_await seconds(1);
    });
    finishAnimation();
    tap("YesButton");
    advance(1);
    EXPECT_TRUE(item("B")->hasActiveFocus() && SpokenPlace::isUntold());
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("B")) && !SpokenPlace::isUntold());
}

// The reader must find its way back to the button at whatever frame the popup closes.
TEST_F(Keyboard, AScreenReaderComesBackFromAPopupWheneverThatCloses)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { text: 'Profile' } Button { objectName: 'B'; text: 'Date of birth' }");
    auto &editor = *world().spawn<quor_birthday_edit_popup>("BirthdayEditPopup");
    advance(1);
    press(Qt::Key_Tab);
    for (int frame = 0; frame < 12; ++frame) { // At each twelfth HeadingReader looks: once just as this closes.
        editor.Show();
        // The additional frame shifts each round. At 60 frames a second a round takes 121 frames,
        // which is ten times twelve and one more, so twelve rounds close the popup at every
        // position within the twelve.
        advance(1 + 1.0 / 60);
        editor.OnClickCancel();
        advance(1);
        EXPECT_TRUE(SpokenPlace::isAt(item("B"))) << frame;
    }
}

// Between the closing of the popup and the change of scene the first page is uncovered for a
// moment. The reader must not be sent to it, since it is about to go.
TEST_F(Keyboard, AScreenReaderIsNotTakenToAPageThatIsNeverSeen)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    for (int frame = 0; frame < 12; ++frame) { // At each twelfth HeadingReader looks: once just as the popup has gone.
        loadScreen(
            "HeadingText { objectName: 'Page'; text: 'Wi-Fi' } Dialog { objectName: 'Joined'; title: 'Joined' }");
        EXPECT_FALSE(SpokenPlace::isAt(item("Page"))) << "Screens turn to their first page in start().";
        // The popup comes in as a parameter and not as a capture: the lambda is a temporary and is
        // gone when the coroutine resumes, whereas parameters live in the coroutine's own frame.
        tasks().run([](SimplePopup_Manager &popup) -> Task<> {
            co_await popup.Ask();
            Util::Utility::GoToScene(Screens::FirstSetupLanguage);
        }(component<SimplePopup_Manager>("Joined")));
        advance(1 + frame / 60.0);
        EXPECT_TRUE(SpokenPlace::isAt(item("Joined")));
        tap("Joined/YesButton");
        ASSERT_TRUE(runUntil(transitionManager::isLeaving));
        advance(0.25);
        // Without this the check below could pass simply because the scene had already changed.
        ASSERT_TRUE(transitionManager::isLeaving());
        EXPECT_FALSE(SpokenPlace::isAt(item("Page"))) << frame;
    }
}

// While input is blocked, a changed heading says what the wait is for. A short wait isn't worth
// telling: after one second the reader is still left alone, after two it is at the heading.
TEST_F(Keyboard, AScreenReaderIsToldWhatALongWaitIsFor)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { objectName: 'Heading'; text: 'Password' } Button { objectName: 'B'; text: 'Connect' }");
    finishAnimation();
    SpokenPlace::moveTo(item("B"));
    UIDisabledManager::Enable(true);
    const auto free = qScopeGuard([] { UIDisabledManager::Enable(false); });
    object("Heading")->setProperty("text", "Connecting...");
    advance(1);
    EXPECT_FALSE(SpokenPlace::isAt(item("Heading")));
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("Heading")));

    // The reader has heard the heading before each key. An ordinary key changes nothing, but Tab
    // in either direction makes the heading due again, so that whoever presses it learns that the
    // wait goes on.
    for (const int key : {Qt::Key_A, Qt::Key_Tab, Qt::Key_Backtab}) {
        QAccessible::queryAccessibleInterface(item("Heading"))->relations();
        press(Qt::Key(key));
        EXPECT_TRUE(SpokenPlace::isAt(item("Heading")));
        EXPECT_EQ(std::isinf(SpokenPlace::heardAt()), key != Qt::Key_A) << "Whether it is told again";
    }
}

// While B is pointed at, the reader presses A, B and C in turn and only B responds. Then Tab and
// Return twice give two more clicks at B, which makes "BBB". The words outside it must stay
// readable, for the blocked keys are no reason to hide them.
TEST_F(Keyboard, KeysReachOnlyTheControlPointedAtAndAScreenReaderAllWordsAroundIt)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Column { objectName: 'Column'; property string clicked;"
               "BodyText { objectName: 'Words'; text: 'Sunny' } Repeater { model: ['A', 'B', 'C'];"
               "Button { objectName: modelData; text: modelData; onClicked: parent.clicked += text } } }"
               "Item { z: 1; PointedControl { objectName: 'Pointer'; words: 'Try this' } }"
               "Dialog { z: 2; objectName: 'Failure'; message: 'Offline'; hasNo: false }");
    component<PointedControl>("Pointer").pointAt(item("B"));
    for (const char *name : {"A", "B", "C"})
        pressByScreenReader(name);
    for (int i = 0; i < 2; ++i) {
        press(Qt::Key_Tab);
        press(Qt::Key_Return);
        EXPECT_TRUE(SpokenPlace::isAt(item("B")));
    }
    EXPECT_EQ(object("Column")->property("clicked"), "BBB");
    EXPECT_FALSE(QAccessible::queryAccessibleInterface(item("Words"))->state().invisible);
    EXPECT_EQ(QAccessible::queryAccessibleInterface(item("B"))->text(QAccessible::Description), "Try this");

    // The dialog lies above the pointer, at z 2 against 1, so now its button has to get the keys,
    // although B is still the one pointed at.
    component<SimplePopup_Manager>("Failure").Show();
    advance(1);
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "OK");
    component<SimplePopup_Manager>("Failure").Hide();
    advance(1);

    // With nothing pointed at, Tab is free again and goes on from B to C.
    component<PointedControl>("Pointer").pointAt(nullptr);
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "C");
}

// First the button is hidden, so the reader has lost its place when the wait begins; it goes to
// the loading icon, and afterwards to the heading for want of the button. Then the button is there
// and focused. The reader stays with it during the first second, is at the icon after three, and
// returns to the button.
TEST_F(Keyboard, AScreenReaderIsNotSentBackToThePageWhileThatWaits)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("HeadingText { objectName: 'Heading'; text: 'Sign in' } Button { objectName: 'B'; text: 'OK' }");
    finishAnimation();
    SpokenPlace::moveTo(item("B"));
    item("B")->setVisible(false);
    Util::Utility::ShowLoadingIcon(true);
    advance(3);
    EXPECT_TRUE(SpokenPlace::isAt(LoadingIcon_Manager::ofScene()->GetAntenCanvas()));
    Util::Utility::HideLoadingIcon(true);
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("Heading")));

    item("B")->setVisible(true);
    item("B")->forceActiveFocus(Qt::TabFocusReason);
    SpokenPlace::moveTo(item("B"));
    Util::Utility::ShowLoadingIcon(true);
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("B")));
    advance(2);
    EXPECT_TRUE(SpokenPlace::isAt(LoadingIcon_Manager::ofScene()->GetAntenCanvas()));
    Util::Utility::HideLoadingIcon(true);
    advance(1);
    EXPECT_TRUE(SpokenPlace::isAt(item("B")));
}

// The icon has to be told even though a popup is open, and Tab during the wait must not draw the
// reader back into that popup. Afterwards the reader returns to the control it came from, whether
// or not the popup has a heading to go by.
TEST_F(Keyboard, AScreenReaderIsToldOfALongWaitInsideAPopup)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    for (const char *part : {"title", "message"}) { // With a heading and without.
        loadScreen(QString("HeadingText { text: 'Shop' } Dialog { objectName: 'Offer'; %1: 'Trade?' }").arg(part));
        component<SimplePopup_Manager>("Offer").Show();
        advance(1);
        press(Qt::Key_Tab);
        const QQuickItem *control = window.activeFocusItem();
        Util::Utility::ShowLoadingIcon(true);
        advance(3);
        press(Qt::Key_Tab);
        EXPECT_TRUE(SpokenPlace::isAt(LoadingIcon_Manager::ofScene()->GetAntenCanvas())) << part;
        Util::Utility::HideLoadingIcon(true);
        advance(1);
        EXPECT_TRUE(SpokenPlace::isAt(control)) << part;
    }
}

// The wait begins, is interrupted by a question and goes on after the answer. The place to return
// to is the control from before all this, not something in the question, which has closed by then.
TEST_F(Keyboard, AScreenReaderComesBackFromAWaitInWhichItWasAsked)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Dialog { objectName: 'Offer'; title: 'Trade?' }");
    component<SimplePopup_Manager>("Offer").Show();
    advance(1);
    press(Qt::Key_Tab);
    const QQuickItem *control = window.activeFocusItem();
    for (int frame = 0; frame < 12; ++frame) { // At each twelfth HeadingReader looks: once just as the wait ends.
        tasks().run([](double rest) -> Task<> {
            const LoadingGuard loading;
            co_await SimplePopupSquareManager::Instance().Ask({"Sure?"});
            // The rest lasts between 3 seconds and 3 and 11/60. The reader is looked for at the
            // icon 3 seconds after the tap, and at the control 2 seconds later, when the wait is
            // over in every round.
            co_await seconds(rest);
        }(3 + frame / 60.0));
        advance(1);
        tap("SimplePopupSquare_Canvas/YesButton");
        advance(3);
        EXPECT_TRUE(SpokenPlace::isAt(LoadingIcon_Manager::ofScene()->GetAntenCanvas())) << frame;
        advance(2);
        EXPECT_TRUE(SpokenPlace::isAt(control)) << frame;
    }
}

// The row keeps its claim to the focus while its page is hidden, so its return needs no new key.
// The reader has to leave with the page and come back with it.
TEST_F(Keyboard, AScreenReaderComesBackToTheControlThatHasKeptTheFocus)
{
    isHeard = true;
    const auto quiet = qScopeGuard([] { isHeard = false; });
    loadScreen("Page { objectName: 'List'; title: 'Eyes'; ListRow { objectName: 'Row'; text: 'Starry' } }"
               "Page { objectName: 'Detail'; title: 'About these eyes'; visible: false }");
    advance(1);
    item("Row")->forceActiveFocus(Qt::TabFocusReason);
    for (const bool isSliding : {false, true}) {
        item("Detail")->setVisible(true);
        // The flag serves as a number of frames: with 0 the pages change places at once, with 1
        // both are visible for a frame, as when one slides over the other.
        step(isSliding);
        item("List")->setVisible(false);
        advance(1);
        EXPECT_FALSE(SpokenPlace::isAt(item("Row")));
        item("List")->setVisible(true);
        step(isSliding);
        item("Detail")->setVisible(false);
        advance(1);
        EXPECT_TRUE(SpokenPlace::isAt(item("Row"))) << isSliding;
    }
}

// The item of height 2000 makes sure that the page scrolls. Tab goes through the rows 0 to 19 and
// straight on to OK, so the scrolling part never takes the focus as a stop of its own.
TEST_F(Keyboard, TabComesToEveryRowOfAPageAndNeverToItsScrolling)
{
    const QString page = "Page { title: 'Rules'; hasBack: false; buttons: Button { text: 'OK' }"
                         "Repeater { model: %1; ListRow { text: index } } Item { width: 1; height: 2000 } }";
    loadScreen(page.arg(20));
    for (int row = 0; row < 20; ++row) {
        press(Qt::Key_Tab);
        ASSERT_EQ(focused(), QString::number(row));
        // Takes the row's top left corner in the coordinates of the page's body. If it lies
        // inside, Tab has scrolled the row into sight and not merely focused it.
        const QPointF place = window.activeFocusItem()->mapToItem(item("PageBody"), QPointF());
        EXPECT_TRUE(item("PageBody")->contains(place)) << row;
    }
    press(Qt::Key_Tab);
    EXPECT_EQ(focused(), "OK");

    loadScreen(page.arg(0)); // Mere words can only be scrolled by keys if the page itself takes them.
    press(Qt::Key_Tab);
    EXPECT_TRUE(item("PageBody")->hasActiveFocus());
}

// Checks the way back between scenes and then between two pages of one scene. Going back to the
// menu restores row 15 with its ring, while the setting, opened anew, has forgotten row 3.
TEST_F(Keyboard, TheWayBackLeadsToTheControlThatLedAway)
{
    const QString rows = "Repeater { model: 20; ListRow { text: index } }";
    defineQml("menu", "import Mivo.Ui; AppScene { Page { objectName: 'Menu'; " + rows
                          + " }"
                            "Page { objectName: 'Notes'; visible: false; "
                          + rows + " } }");
    defineQml("setting", "import Mivo.Ui; AppScene { Page { title: 'Setting'; " + rows + " } }");
    const auto tabTo = [this](const QString &row) {
        while (focused() != row)
            press(Qt::Key_Tab);
    };
    load("menu");
    tabTo("15");
    load("setting");
    tabTo("3");
    load("menu");
    EXPECT_EQ(focused(), "15");
    EXPECT_TRUE(showsRing());
    load("setting");
    EXPECT_EQ(focused(), "") << "a page that is opened anew begins at its top";

    load("menu");
    // Four rounds, with and without a frame in which both pages show. The menu must remember row
    // 15 every time, so its memory may not be used up by the first return.
    for (const bool isSliding : {false, true, false, true}) {
        item("Notes")->setVisible(true);
        step(isSliding);
        item("Menu")->setVisible(false);
        step(2);
        // Although the round before left the notes at row 7, opening them again starts at the top,
        // and so the first Tab comes to Back.
        press(Qt::Key_Tab);
        EXPECT_EQ(focused(), "Back");
        tabTo("7");
        item("Menu")->setVisible(true);
        step(isSliding);
        item("Notes")->setVisible(false);
        step(2);
        EXPECT_EQ(focused(), "15");
    }
}
