/*
 * Runs small QML scenes through mouse input and simulated time, then checks what the widgets
 * report, show and remember. Most tests follow one path: load a scene, look up a component by
 * object name, act on it, let frames pass, and compare state or a shared log of event words.
 * Reading that log empties it, so every comparison covers just what happened since the previous
 * read. The IP address checks need no scene and call plain functions.
 */
#include "engine/scene/scroll.h"
#include "engine/testing/scene_fixture.h"
#include "ui/controls/control_values.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/screen/input_block.h"
#include "ui/screen/safe_area.h"
#include "ui/widgets/drag_handler_ui.h"
#include "ui/widgets/drawer_menu_animator.h"
#include "ui/widgets/ip_address_validator.h"
#include "ui/widgets/long_press_button.h"
#include "ui/widgets/popup_check.h"
#include "ui/widgets/robot_setting_header.h"
#include "ui/widgets/scrolling.h"
#include "ui/widgets/tab_scroll_view.h"
#include "ui/widgets/timed_pictures.h"
#include "ui/widgets/toggle_group_manager.h"
#include "ui/widgets/toggle_ui_controller.h"

#include <QAccessible>
#include <QTest>

namespace {

class Widgets : public SceneTest {
public:
    void show(const QString &widgets) { loadQml("import Mivo.Ui; AppScene { " + widgets + " }"); }

    void hold(QPoint from, double seconds, QPoint to, double frameSeconds = frameTime)
    {
        // The press lands at the start point and any move comes before time runs, so the whole
        // hold is spent at the end point. The frame length applies to the hold alone; the settling
        // time after release uses the default.
        QTest::mousePress(&window, Qt::LeftButton, {}, from);
        if (to != from)
            QTest::mouseMove(&window, to);
        advance(seconds, frameSeconds);
        QTest::mouseRelease(&window, Qt::LeftButton, {}, to);
        advance(0.2);
    }

    auto noting(const QString &what)
    {
        // The word is copied into the closure, which may outlive the caller's string. The fixture
        // is captured by pointer, so it must outlive the connection.
        return [this, what] { events.append(what); };
    }
    // Words are joined in the order they arrived, so a comparison checks order and count as well
    // as content.
    QString taken() { return std::exchange(events, {}).join(' '); }

    QStringList events;
};

} // namespace

TEST_F(Widgets, AToggleSliderFlipsOnceForATapAtAnyFrameRate)
{
    show("ToggleSlider { objectName: 'S'; name: 'Snacks' }");
    auto &toggle = component<ToggleUIController>("S");
    toggle.SetOnChangeSliderAction([this](bool on) { events.append(on ? "on" : "off"); });
    const QPoint offSide(30, 22);

    // Half a second is too long to count as a tap, so nothing is reported. The next two presses,
    // 0.12 s in short frames and 0.1 s in default ones, must each flip the switch exactly once.
    hold(offSide, 0.5, offSide);
    EXPECT_EQ(taken(), "");
    hold(offSide, 0.12, offSide, 1.0 / 144);
    EXPECT_EQ(taken(), "on");
    hold(offSide, 0.1, offSide);
    EXPECT_EQ(taken(), "off");

    toggle.SetSliderOn(true, false, true);
    EXPECT_TRUE(toggle.IsSliderOn() && toggle.showsOn);
    // The slider goes to 0 and, one frame later, back to 1. Only the first change counts: the log
    // holds a single "off" and the switch stays off. The same read proves that SetSliderOn above
    // reported nothing.
    Sliders::setValue(toggle.GetSliderObject(), 0, Notify::Yes);
    step();
    Sliders::setValue(toggle.GetSliderObject(), 1, Notify::Yes);
    EXPECT_EQ(taken(), "off");
    EXPECT_FALSE(toggle.IsSliderOn());

    step(2);
    // The accessible element is taken to be the last child item, so this lookup depends on the
    // child order inside the slider.
    QAccessibleInterface *spoken = QAccessible::queryAccessibleInterface(item("S")->childItems().last());
    spoken->actionInterface()->doAction(QAccessibleActionInterface::toggleAction());
    EXPECT_EQ(taken(), "on");
    EXPECT_EQ(spoken->text(QAccessible::Name) + ' ' + spoken->text(QAccessible::Description), "Snacks On");
}

TEST_F(Widgets, AToggleGroupReportsEachChoiceOfTheOwnerOnce)
{
    show("Column { objectName: 'Group'; CheckBox { id: a; text: 'A' } CheckBox { id: b; text: 'B' }"
         "ToggleGroupManager { ToggleItem { toggle: a; value: 'a' } ToggleItem { toggle: b; value: 'b' } } }");
    auto &group = component<ToggleGroupManager>("Group");
    // A null value is logged as "none" because an empty word would join to an empty string and
    // look like no event.
    QObject::connect(&group, &ToggleGroupManager::valueChanged,
                     [this](const QString &value) { events.append(value.isNull() ? "none" : value); });
    group.Setup("unknown");
    EXPECT_EQ(group.GetSelectedItem(), nullptr);
    // Setup selects without reporting, and the second tap on B leaves the choice as it is, so two
    // taps and a setup give just one "b".
    group.Setup("a");
    tapText("B");
    tapText("B");
    EXPECT_EQ(taken(), "b");
    EXPECT_EQ(group.GetSelectedItemValue(), "b");

    group.SetSelectedItem("a");
    EXPECT_EQ(group.GetSelectedItemValue(), "a");
    // With this flag set, tapping the selected item clears the selection, which is reported as a
    // null value. The lone "none" also shows that SetSelectedItem was silent.
    group._arrowToggleOff = true;
    tapText("A");
    EXPECT_EQ(taken(), "none");
}

TEST_F(Widgets, ALongPressSwallowsItsClickUnlessAskedNotTo)
{
    show("Button { objectName: 'B'; LongPressButton {} }");
    auto &button = component<LongPressButton>("B");
    QObject::connect(&button, &LongPressButton::click, noting("click"));
    QObject::connect(&button, &LongPressButton::longPress, noting("long"));
    const QPoint on = centreOf(item("B"));

    // 0.9 s is still a click, 2.5 s gives one long press and no click, and 1.2 s spent 200 pixels
    // lower gives neither. With the flag set below, a 1.1 s hold reports the long press first and
    // the click on release as well.
    hold(on, 0.9, on);
    hold(on, 2.5, on);
    hold(on, 1.2, on + QPoint(0, 200));
    EXPECT_EQ(taken(), "click long");
    button.m_InvokeClickWhenLongPress = true;
    hold(on, 1.1, on);
    EXPECT_EQ(taken(), "long click");
}

TEST_F(Widgets, ScrollsAnItemToTheBottomTopOrCentreAsFarAsTheContentAllows)
{
    show("ScrollView { objectName: 'View'; width: 810; height: 500;"
         "Repeater { model: 10; Item { objectName: 'Row' + index; width: 1; height: 100 } } }");
    // Alignment 0 puts the row at the bottom of the view, 1 at the top and 0.5 in the centre. Ten
    // rows of 100 in a view of 500 leave 500 to scroll, and position is 1 - contentY / 500. Row6
    // ends at 700, so contentY is 700 - 500 = 200 and position 0.6. Row0 at the bottom would need
    // -400 and is held at 0; Row9 at the top would need 900 and is held at 500.
    const struct {
        const char *row;
        double align, position, contentY;
    } cases[] = {
        {"Row6", 0, 0.6, 200}, {"Row3", 1, 0.4, 300}, {"Row3", 0.5, 0.8, 100}, {"Row0", 0, 1, 0}, {"Row9", 1, 0, 500},
    };
    for (const auto &[row, align, position, contentY] : cases) {
        EXPECT_NEAR(ScrollRectExtension::ScrollToCore(item("View"), item(row), align), position, 1e-9) << row;
        EXPECT_NEAR(item("View")->property("contentY").toDouble(), contentY, 1e-6) << row;
    }
    // The view is now as tall as its content, so there is no scroll range left to divide by, and
    // the result must be 0.
    item("View")->setHeight(1000);
    EXPECT_EQ(ScrollRectExtension::ScrollToBeTop(item("View"), item("Row0")), 0);
}

TEST_F(Widgets, AViewStartsAtTheTopForEachShowingAndEachNewText)
{
    show("ResetScrollRectVerticalPos { m_canvas: view; m_scrollRect: view }"
         "ScrollView { id: view; objectName: 'View'; width: 810; height: 20;"
         "Label { objectName: 'Text'; text: 'a'; RichTextHeightAdjuster { scrollRectNeedToTop: view } } }");
    // Scrolls to the bottom, which is position 0, applies the change and returns the position
    // three frames later. The frames beforehand let earlier resets finish, so they can't be
    // mistaken for an effect of this change.
    const auto scrollDownThen = [&](auto change) {
        step(3);
        Scroll::setVerticalPosition(item("View"), 0);
        change();
        step(3);
        return Scroll::verticalPosition(item("View"));
    };
    const qreal line = item("Text")->height();
    // The empty change is the control case: without a new text or a new showing, the view stays at
    // the bottom.
    EXPECT_EQ(scrollDownThen([] {}), 0);
    EXPECT_EQ(scrollDownThen([&] { item("Text")->setProperty("text", "a\n\n"); }), 1);
    EXPECT_NEAR(item("Text")->height(), 3 * line, 2);
    const auto showAgain = [&] {
        SceneObject::setShown(item("View"), false);
        step();
        SceneObject::setShown(item("View"), true);
    };
    EXPECT_EQ(scrollDownThen(showAgain), 1);
}

TEST_F(Widgets, TheDrawerBlocksInputOnlyWhileItSlides)
{
    show("Item { id: canvas; objectName: 'Canvas'; anchors.fill: parent;"
         "Item { id: drawer; objectName: 'Drawer'; height: 400 }"
         "DrawerMenuAnimator { animateRectTransform: drawer; drawerMenuCanvas: canvas } }");
    auto &drawer = component<DrawerMenuAnimator>("Canvas");
    EXPECT_FALSE(item("Drawer")->isVisible());
    drawer.Show();
    // At 0.3 s the drawer is still sliding, so input is blocked and the back key is off; by 0.4 s
    // the slide is over. Here UIDisabledManager::Enable() being true means that input is blocked.
    advance(0.3);
    EXPECT_TRUE(UIDisabledManager::Enable() && !BackKeyManager::GetEnable());
    advance(0.1);
    EXPECT_FALSE(UIDisabledManager::Enable());
    EXPECT_EQ(item("Drawer")->y(), 1040);

    drawer.Hide(false);
    step();
    // No frame runs after this call, so it must hide the drawer and release the input block at
    // once, even straight after Hide(false).
    drawer.Hide(true);
    EXPECT_FALSE(UIDisabledManager::Enable() || item("Drawer")->isVisible());
}

TEST_F(Widgets, ATimedImageStaysThenFadesThenGoes)
{
    show("ImageTimer { objectName: 'Timer'; targetImage: image; timerSec: 1; fadeTimerSec: 1 } Item { id: image }");
    auto &timer = component<ImageTimer>("Timer");
    timer.Show();
    // One second of full display plus half of the one-second fade leaves opacity near 0.5; the
    // tolerance absorbs frame rounding. The next 0.6 s passes the two-second end.
    advance(1.5);
    EXPECT_NEAR(timer.GetRectTransform()->opacity(), 0.5, 0.03);
    advance(0.6);
    EXPECT_FALSE(timer.GetRectTransform()->isVisible());
}

TEST_F(Widgets, ASwitchsWordsCanChangeWithoutItsKnob)
{
    // The knob position is exposed as a property of the switch so that the test can read it by
    // name.
    show("ToggleSlider { objectName: 'Switch'; readonly property real knob: children[0].handle.x }");
    component<ToggleUIController>("Switch").SetSliderOn(true, true, true);
    // Half a second gives a knob animation time to show itself, so a position of 0 means the knob
    // really stayed put while the words changed.
    advance(0.5);
    EXPECT_TRUE(component<ToggleUIController>("Switch").showsOn);
    EXPECT_EQ(item("Switch")->property("knob"), 0);
}

TEST_F(Widgets, ATappedTabIsTheOnlySelectedOne)
{
    show("Row { id: row; objectName: 'Tabs'; TabScrollView { contentsRoot: row }"
         "TabButton { objectName: 'A' } TabButton { objectName: 'B' } TabButton { SceneObject.active: false }"
         "Repeater { model: 1; TabButton {} } }");
    tap("A");
    tap("B");
    EXPECT_FALSE(component<TabButtonContent>("A").isSelected);
    EXPECT_TRUE(component<TabButtonContent>("B").isSelected);
    // Four tabs exist, counting the one made by the Repeater, and passing true leaves out the
    // inactive one. Index 4 is past the end even when all four are counted.
    EXPECT_EQ(component<TabScrollView>("Tabs").GetTabNum(true), 3);
    EXPECT_EQ(component<TabScrollView>("Tabs").GetTab(4), nullptr);
}

TEST_F(Widgets, ACheckBoxComesBackAsItWasAppliedNotAsItWasLeft)
{
    const QString box = "CheckBox { objectName: 'C'; CheckPopupBoolToggle { m_PlayerPrefText: 'Seen' } }";
    show(box);
    tap("C");
    // The first tap turns the box on and this stores it. The second tap turns it off without
    // applying, so the value after the restart must be the stored one.
    component<CheckPopupBoolToggle>("C").ApplyValue();
    tap("C");
    restartApp();
    show(box);
    EXPECT_TRUE(Toggles::isOn(object("C")));
}

TEST_F(Widgets, ADragIsMeasuredPerFrameInScreenPixels)
{
    show("Item { objectName: 'Area'; anchors.fill: parent; DragHandlerUI {} }");
    auto &handler = component<DragHandlerUI>("Area");
    QTest::mousePress(&window, Qt::LeftButton, {}, {100, 100});
    QTest::mouseMove(&window, {104, 100});
    QTest::mouseMove(&window, {110, 95});
    step();
    // Both moves fall in one frame and are summed: x is 110 - 100 = 10, and y is 100 - 95 = 5
    // because upward counts as positive. A frame without movement gives zero while the drag goes
    // on.
    EXPECT_EQ(handler.DragDelta(), QPointF(10, 5));
    step();
    EXPECT_TRUE(handler.IsDragging() && handler.DragDelta().isNull());
    QTest::mouseRelease(&window, Qt::LeftButton, {}, {110, 95});
    EXPECT_FALSE(handler.IsDragging());
}

TEST_F(Widgets, TheRobotHeaderShowsOneButtonASideWithItsLatestAction)
{
    using Header = Hontai_setting_menu_header_Canvas;
    show("RobotSettingHeader { header.m_eRightButtonKind: HontaiSettingMenuHeaderCanvas.E_RIGHT_BUTTON_KIND.Close }");
    auto &header = component<Header>("Hontai_setting_menu_header_Canvas");
    EXPECT_TRUE(header.IsEnableCloseButton() && world().find("LeftHome"));
    header.setHomeButton(Header::E_LEFT_BUTTON_KIND::Back, noting("first"));
    // This overload replaces the action but keeps the Back kind, so a tap reports "second" alone.
    // The empty action on the next line turns the close button off.
    header.setHomeButton(noting("second"));
    header.setCloseButton({});
    tap("LeftBack");
    EXPECT_EQ(taken(), "second");
    EXPECT_FALSE(header.IsEnableCloseButton() || world().find("LeftHome"));
}

TEST_F(Widgets, ThePanelIsACentredColumnInsideTheSafeArea)
{
    show("SafePanel { objectName: 'Panel' }");
    // Margins are left, top, right, bottom, so the second case loses 40 above and 10 below: 780 -
    // 50 = 730. In the third the width is capped at 9/16 of the height, 512 * 9 / 16 = 288, and
    // centred at (384 - 288) / 2 = 48.
    const struct {
        QSize screen;
        QMargins notch;
        QRect panel;
    } cases[] = {
        {{360, 780}, {}, {0, 0, 360, 780}},
        {{360, 780}, {0, 40, 0, 10}, {0, 40, 360, 730}},
        {{384, 512}, {}, {48, 0, 288, 512}},
    };
    for (const auto &[screen, notch, panel] : cases) {
        fakePhone.state.safeAreaMargins = notch;
        window.resize(screen);
        step(2);
        EXPECT_EQ(item("Panel")->mapRectToScene(item("Panel")->boundingRect()).toRect(), panel);
        // The safe area's y is measured from the bottom edge, unlike the panel rectangle, so it
        // equals the bottom margin.
        EXPECT_EQ(AdjustCanvasRectTransform::GetSafeArea().y(), notch.bottom());
    }
}

TEST(IPAddresses, AreCheckedWholeAndWhileTyped)
{
    using namespace IPAddressValidator;
    // The first flag is for a complete address, the second for text that could still grow into
    // one. Leading zeros, values above 255, empty parts, a fifth part, a trailing newline and
    // full-width digits fail both.
    const std::tuple<QString, bool, bool> cases[] = {
        {"192.168.1.255", true, true}, {"0.0.0.0", true, true},
        {"192.168.1.", false, true},   {"", false, true},
        {"010.0.0.1", false, false},   {"256", false, false},
        {"1..2", false, false},        {"1.2.3.4.5", false, false},
        {"1.2.3.4\n", false, false},   {"１", false, false},
    };
    for (const auto &[text, whole, partial] : cases) {
        EXPECT_EQ(IsValidIPv4Address(text), whole) << text;
        EXPECT_EQ(IsValidPartialIPv4Adderss(text), partial) << text;
    }
    // A null character means the key is refused. Typing 6 at the end would make 256, while 1 at
    // index 10 goes before "25" and makes 125, which is allowed.
    EXPECT_TRUE(OnValidateInput("192.168.1.25", 12, u'6').isNull());
    EXPECT_TRUE(OnValidateInput("192.168.1.25", 10, u'1') == u'1');
}
