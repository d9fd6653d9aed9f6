/*
 * Drives the controls as their user would, by touch, keys, input method and screen reader, and
 * checks what they tell and where the focus goes. Most tests build a small scene with show(),
 * whose controls write their events into one string on the root, act on it, and compare that
 * string through said(). Reading it empties it, so each expectation covers only what happened
 * since the one before, and an empty answer proves that nothing was told.
 */
#include "engine/testing/scene_fixture.h"
#include "ui/controls/control_values.h"
#include "ui/controls/input_field.h"
#include "ui/screen/input_block.h"

#include <QAccessible>
#include <QClipboard>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QTest>

namespace {

class Controls : public SceneTest {
public:
    // The controls note their events with say().
    void show(const QString &controls)
    {
        // The controls stand in a Column, so their order in the string is their order on the
        // screen.
        loadQml("import Mivo.Ui; Item { objectName: 'Root'; property string said; function say(what) { said += what + "
                "' ' } Column { "
                + controls + "} }");
    }

    QString said()
    {
        // say() puts a space after each word, and the last one is cut off here.
        const QString words = object("Root")->property("said").toString().trimmed();
        object("Root")->setProperty("said", "");
        return words;
    }

    void actByScreenReader(const QString &path, const QString &action)
    {
        QAccessible::queryAccessibleInterface(object(path))->actionInterface()->doAction(action);
    }
};

QChar digitsOnly(const QString &, int, QChar added)
{
    // A null QChar refuses the character.
    return added.isDigit() ? added : QChar();
}

} // namespace

TEST_F(Controls, AButtonAnswersFingerKeyboardAndScreenReaderUnlessDisabled)
{
    show("Button { objectName: 'B'; text: 'Go'; onClicked: say('go') }");
    tap("B");
    // The focus has to be on the button before Space and Return can reach it. With the tap and the
    // reader's action that makes four times "go".
    press(Qt::Key_Tab);
    press(Qt::Key_Space);
    press(Qt::Key_Return);
    actByScreenReader("B", QAccessibleActionInterface::pressAction());
    EXPECT_EQ(said(), "go go go go");
    EXPECT_EQ(QAccessible::queryAccessibleInterface(object("B"))->text(QAccessible::Name), "Go");

    item("B")->setEnabled(false);
    tap("B");
    actByScreenReader("B", QAccessibleActionInterface::pressAction());
    EXPECT_EQ(said(), "");
}

TEST_F(Controls, APressOnAGreyOneEndsThereAndCanStillScroll)
{
    // Each entry leaves one brace open, which the common end of the scene closes after naming and
    // disabling it. In the last, that is the Column, so its Button is grey only through its
    // parent.
    const QStringList all{"Button {",      "IconButton { iconName: 'add';",
                          "ListRow {",     "Toggle {",
                          "RadioButton {", "DropDown {",
                          "Slider {",      "ToggleSlider {",
                          "TextField {",   "WheelPicker {",
                          "Tile {",        "Column { Button { width: 300 }"};
    for (const QString &control : all) {
        SCOPED_TRACE(control.toStdString());
        // The MouseArea lies beneath the whole row and tells of each press that gets through. The
        // Label is disabled too, but is no control, so a tap on it must get through.
        loadQml(
            "import Mivo.Ui; AppScene { objectName: 'Root'; property string said; function say(what) { said += what }"
            "Item { y: 400; width: 300; height: 200; MouseArea { anchors.fill: parent; onPressed: say('below') }"
            "Row { width: 300; Label { text: 'Words'; enabled: false; height: 100 }"
            + control + " objectName: 'Grey'; enabled: false; width: 150 } } } }");
        const QPoint place = centreOf(item("Grey"));
        tapAt(place);
        QTest::mouseDClick(&window, Qt::LeftButton, {}, place);
        EXPECT_EQ(said(), "");
        // Whatever catches the press must not take up room in the Row and push the control aside.
        EXPECT_EQ(centreOf(item("Grey")), place);
        tapText("Words");
        EXPECT_EQ(said(), "below");
        // What can't be seen must not hold up a touch, though it is still there and disabled.
        item("Grey")->setOpacity(0);
        tapAt(place);
        EXPECT_EQ(said(), "below") << "out of sight";
    }
    loadQml("import Mivo.Ui; AppScene { ScrollView { objectName: 'View'; anchors.fill: parent;"
            "Button { objectName: 'Grey'; enabled: false } Item { width: 1; height: 3000 } } }");
    // The drag begins on the grey button itself, and the view has to take it over to scroll.
    const QPoint place = centreOf(item("Grey"));
    drag(place, place - QPoint(0, 20), 5);
    EXPECT_GT(object("View")->property("contentY").toReal(), 0);
}

TEST_F(Controls, AFloatingButtonsNameBelongsToIt)
{
    // The area behind would say "below" if the name let the tap through.
    show("Item { x: 300; width: 200; height: 300; MouseArea { anchors.fill: parent; onClicked: say('below') }"
         "FloatingButton { iconName: 'bag'; text: 'Belongings'; onClicked: say('bag') } }");
    tapText("Belongings");
    EXPECT_EQ(said(), "bag");
}

TEST_F(Controls, TogglesTellOfTheOwnersChangesAndOfCodesOnlyOnRequest)
{
    for (const QString type : {"Toggle", "CheckBox"}) {
        show(type + " { objectName: 'T'; onToggled: say(checked) }");
        Toggles::setOn(object("T"), true, Notify::No);
        EXPECT_TRUE(Toggles::isOn(object("T")));
        // It is on already, so even Notify::Yes has nothing to tell.
        Toggles::setOn(object("T"), true, Notify::Yes);
        EXPECT_EQ(said(), "");

        // Off by code, on by the tap, off by the reader: "false true false".
        Toggles::setOn(object("T"), false, Notify::Yes);
        tap("T");
        actByScreenReader("T", QAccessibleActionInterface::toggleAction());
        EXPECT_EQ(said(), "false true false");
    }
}

TEST_F(Controls, SlidersTellOfTheOwnersChangesAndOfCodesOnlyOnRequest)
{
    show("Slider { objectName: 'S'; width: 600; to: 4; stepSize: 1; onMoved: say(value) }");
    Sliders::setValue(object("S"), 3, Notify::No);
    EXPECT_EQ(Sliders::value(object("S")), 3);
    // 9 is cut to the upper end, 4, and told. Setting 4 again changes nothing, and the tap in the
    // middle gives 2.
    Sliders::setValue(object("S"), 9, Notify::Yes);
    Sliders::setValue(object("S"), 4, Notify::Yes);
    tap("S");
    EXPECT_EQ(said(), "4 2");
}

TEST_F(Controls, AFieldsFilterAndLimitHoldForTypedPastedAndComposedTextButNotForCode)
{
    show("TextField { objectName: 'F'; characterLimit: 6 }");
    auto &field = component<InputField>("F");
    field.onValidateInput = digitsOnly;
    tap("F");
    type("1a2");
    EXPECT_EQ(field.text(), "12");

    QInputMethodEvent composed;
    // An input method hands over a whole string at once, not key by key, and only the 3 in it may
    // stay.
    composed.setCommitString("あ3い");
    QCoreApplication::sendEvent(window.activeFocusItem(), &composed);
    EXPECT_EQ(field.text(), "123");

    press(Qt::Key_Home);
    // The digits are 456789, but with 123 there already the limit of 6 leaves room for three,
    // which go in at the cursor: 456123.
    QGuiApplication::clipboard()->setText("call 45-67-89");
    press(Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(field.text(), "456123");

    // Code may set letters, and more than 6 of them. The next key must not cut the text to the
    // limit either, but take away only its last letter.
    field.setText("from the server");
    press(Qt::Key_Backspace);
    EXPECT_EQ(field.text(), "from the serve");
}

TEST_F(Controls, NothingEntersAFieldWhileInputIsBlocked)
{
    show("TextField { objectName: 'F' }");
    auto &field = component<InputField>("F");
    field.select();
    const auto compose = [&](const QString &text) {
        QInputMethodEvent event;
        event.setCommitString(text);
        QCoreApplication::sendEvent(window.activeFocusItem(), &event);
    };
    compose("小");
    {
        // Input is blocked until this object goes at the closing brace. Neither the composed nor
        // the typed text may turn up afterwards, and the field then takes input again without
        // another select().
        const InputBlock saving;
        compose("麦");
        type("a");
    }
    EXPECT_EQ(field.text(), "小");
    compose("麦");
    EXPECT_EQ(field.text(), "小麦");
}

TEST_F(Controls, WhatIsTypedReplacesTheTextThatAFieldOpensWith)
{
    show("TextField { objectName: 'F'; text: 'mivo' }");
    auto &field = component<InputField>("F");
    // select() has to leave the old text selected, or the letters would be added to "mivo".
    field.select();
    type("Momo");
    EXPECT_EQ(field.text(), "Momo");
}

TEST_F(Controls, OnlyTheEnterKeySubmitsAField)
{
    show("TextField { objectName: 'F'; onSubmitted: say('submitted') }");
    auto &field = component<InputField>("F");
    field.select();
    type("a");
    // Leaving the field with text in it is not yet submitting it.
    field.deselect();
    EXPECT_EQ(said(), "");
    field.select();
    press(Qt::Key_Return);
    EXPECT_EQ(said(), "submitted");
}

TEST_F(Controls, PickersTellOnlyOfTheOwnersChoice)
{
    show("DropDown { objectName: 'D'; options: ['Red', 'Green']; currentIndex: 0; onPicked: say(currentText) }"
         "WheelPicker { objectName: 'W'; options: ['1', '2', '3', '4']; currentIndex: 1; onPicked: say(currentText) }");
    tap("D");
    tapText("Green");
    // The list needs this time to close, after which its other choice must be gone.
    advance(0.5);
    EXPECT_FALSE(isOnScreen("Red"));
    tapText("3");
    advance(0.5);
    EXPECT_EQ(said(), "Green 3");

    // Code turns the wheel back to "1" without a word, which is also where the drag below starts.
    object("W")->setProperty("currentIndex", 0);
    advance(0.5);
    EXPECT_EQ(said(), "");
    const QPoint middle = centreOf(item("W"));
    // Dragging up brings on the next choice, told once when the wheel has come to rest.
    drag(middle, middle - QPoint(0, 60), 90);
    advance(2);
    EXPECT_EQ(said(), "2");
}

TEST_F(Controls, TheArrowKeysGoFromChoiceToChoice)
{
    show("Button { objectName: 'Before' } ChoiceRow { objectName: 'Newest' } ChoiceRow { objectName: 'Name' }"
         "RadioButton { objectName: 'Red' } Button {}");
    const auto reach = [&](std::initializer_list<Qt::Key> keys) {
        for (const Qt::Key key : keys)
            press(key);
        return window.activeFocusItem()->objectName();
    };
    // Down does nothing on a plain button. From Newest it goes to Name, Right goes on to Red, and
    // there the next Down stays, since a plain button follows. The way back ends at Newest
    // likewise.
    EXPECT_EQ(reach({Qt::Key_Tab, Qt::Key_Down}), "Before");
    EXPECT_EQ(reach({Qt::Key_Tab, Qt::Key_Down, Qt::Key_Right, Qt::Key_Down}), "Red");
    EXPECT_EQ(reach({Qt::Key_Up, Qt::Key_Left, Qt::Key_Up}), "Newest");
}

TEST_F(Controls, ARowShowsOneLineOfItsValue)
{
    // The long value has paragraphs and line breaks, each of which could make the row higher.
    show("ListRow { objectName: 'Short'; width: 700; text: 'Key'; value: '1234' }"
         "ListRow { objectName: 'Long'; width: 700; text: 'Key'; value: '<p>\\n<b>1234</b>\\n</p>\\n<p>\\n5678</p>' }");
    EXPECT_EQ(item("Long")->height(), item("Short")->height());
}

TEST_F(Controls, ALongValueTakesTheRoomBesideAShortCaption)
{
    show("ValueRow { objectName: 'Row'; width: 700; text: 'From'; value: 'x'.repeat(100) }");
    // This counts on the order of the row's parts, with the caption at 1 and the value at 2. The
    // value has to begin within 40 of where the caption's own width ends.
    const QList<QQuickItem *> parts = item("Row")->property("contentItem").value<QQuickItem *>()->childItems();
    EXPECT_LT(parts[2]->x() - parts[1]->implicitWidth(), 40);
}

TEST_F(Controls, TabGoesToTheNextControlOfAListHoweverFarItIs)
{
    // Only B0 and B6 are visible. B6 begins at 1200, while the list shows 600, so its row may not
    // have been made when Tab is pressed.
    show("ScrollList { width: 810; height: 600; model: 10; delegate: Item { width: 810; height: 200; "
         "Button { objectName: 'B' + index; visible: index % 6 === 0 } } }");
    press(Qt::Key_Tab);
    advance(0.5);
    press(Qt::Key_Tab);
    // Without a focused item the next line would read through null.
    ASSERT_TRUE(window.activeFocusItem());
    EXPECT_EQ(window.activeFocusItem()->objectName(), "B6");
}

TEST_F(Controls, TheKeyboardScrollsAViewAndBringsTheFocusedControlIntoSight)
{
    show("ScrollView { objectName: 'V'; width: 810; height: 400; Item { width: 1; height: 1000 } Button {} }");
    // The first Tab stops at the view itself, so that the arrow keys can scroll it.
    press(Qt::Key_Tab);
    press(Qt::Key_Down);
    EXPECT_EQ(object("V")->property("contentY"), 88);
    press(Qt::Key_Tab);
    // The view now ends at 704 + 400 = 1104, below the 1000 of empty room that stands before the
    // button.
    EXPECT_EQ(object("V")->property("contentY"), 704);
}
