#include "engine/testing/scene_fixture.h"
#include "ui/accessibility/spoken_events.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/simple_popup.h"

#include <QAccessible>
#include <QMetaEnum>

namespace {

QStringList shown;

using SpokenControls = SceneTest;

} // namespace

// In place of Qt's own, which tells nobody without a desktop.
void QAccessible::updateAccessibility(QAccessibleEvent *event)
{
    const UpdateHandler handler = installUpdateHandler(nullptr);
    installUpdateHandler(handler);
    if (handler)
        handler(event);
    else if (event->type() == ObjectShow)
        shown.append(event->object()->property("text").toString());
}

TEST_F(SpokenControls, SayTheirNameAndValueAndPressTheRightButton)
{
    loadQml(R"(import Mivo.Ui; Item {
        Item {
            id: pair
            property bool on
            Label { text: 'Hint' }
            Label { objectName: 'Label'; text: 'Patrol' }
            Button { id: onButton; visible: pair.on; onClicked: pair.on = false }
            Button { id: offButton; visible: !pair.on; onClicked: pair.on = true }
            AccessibleToggleButton { objectName: 'Switch'; m_ToggleOnButton: onButton; m_ToggleOffButton: offButton }
        }
        Pressable {
            onClicked: c.text = 'June'
            Item { Label { text: 'Birthday' } }
            Label { id: a; text: '5' } Label { id: b } Label { id: c; text: 'May'; Accessible.ignored: true }
            AccessibleDropdownButton { objectName: 'List'; additionalNameLabels: [a, b, c] }
        }
        DropDown { objectName: 'Colour'; text: 'Colour'; options: ['Red', 'Blue']; currentIndex: 1 } })");
    const auto beforeAndAfterAPress = [&](const QString &path) {
        QAccessibleInterface *element = QAccessible::queryAccessibleInterface(object(path));
        const QString before = element->text(QAccessible::Name) + ": " + element->text(QAccessible::Description);
        element->actionInterface()->doAction(QAccessibleActionInterface::pressAction());
        return before + ", " + element->text(QAccessible::Description);
    };
    EXPECT_EQ(beforeAndAfterAPress("Switch"), "Patrol: Off, On");
    EXPECT_EQ(beforeAndAfterAPress("Switch"), "Patrol: On, Off");
    EXPECT_EQ(beforeAndAfterAPress("List"), "Birthday: 5 May, 5 June");
    EXPECT_EQ(beforeAndAfterAPress("Colour"), "Colour: Blue, 選択中\nBlue");
}

TEST_F(SpokenControls, TellTheirRoleAndStateAndLeaveTheTreeUnderAPopup)
{
    QAccessible::setActive(true);
    const auto quiet = qScopeGuard([] { QAccessible::setActive(false); });
    loadQml(R"(import Mivo.Ui; Item {
        Page {
            hasBack: false
            pinned: Tabs { options: ['Toys'] }
            RadioButton { text: 'Ball' }
            ChoiceRow { text: 'Bone'; selected: true }
            SwitchRow { text: 'Squeak'; checkable: false; checked: true }
            Button { text: 'Buy'; enabled: false }
        }
        Dialog { objectName: 'Question'; title: 'Sure?'; hasNo: false } })");
    const std::function<QStringList(QAccessibleInterface *)> spoken = [&](QAccessibleInterface *element) {
        QStringList found;
        const QString name = element->text(QAccessible::Name);
        if (!name.isEmpty() && qobject_cast<QQuickItem *>(element->object())) {
            found.append(name + ' ' + QMetaEnum::fromType<QAccessible::Role>().valueToKey(element->role())
                         + (element->state().disabled ? " disabled" : "") + (element->state().checked ? " on" : ""));
        }
        for (int i = 0; i < element->childCount(); ++i)
            found += spoken(element->child(i));
        return found;
    };
    const auto tree = [&] { return spoken(QAccessible::queryAccessibleInterface(&window)).join(", "); };
    EXPECT_EQ(tree(), "Toys PageTab, Ball RadioButton, Bone RadioButton on, Squeak CheckBox on, Buy Button disabled");
    component<SimplePopup_Manager>("Question").Show();
    advance(0.5);
    EXPECT_EQ(tree(), "Sure? Dialog, Sure? Heading, OK Button");
}

TEST_F(SpokenControls, TheWordsThatNoTabLeadsToAreToldBesides)
{
    loadQml(R"(import Mivo.Ui; Item {
        Page {
            objectName: 'Shop'
            title: 'Toys'
            action: IconButton { objectName: 'Home'; iconName: 'home'; text: 'Home' }
            HeadingText { text: 'New' }
            ValueRow { text: 'Only'; value: 'today' }
            BodyText { objectName: 'Advice' }
            BodyText { text: 'Sold out'; visible: false }
            Button { objectName: 'Buy'; text: 'Buy' }
            Section { footnote: 'Washable'; ListRow { objectName: 'Coat'; text: 'Coat' } }
            HeadingText { text: 'Old' }
            ListRow { objectName: 'Ball'; text: 'Ball'; value: '5' }
            HintBubble { text: 'Why not take one?' }
            BodyText { text: 'Bone' }
            Button { objectName: 'Bone'; text: 'Bone' }
            BodyText { text: 'No returns' }
            BodyText { text: 'Sorry' }
            BodyText { text: 'No returns' }
        }
        Toast { text: 'Sold' }
        Dialog { objectName: 'Question'; title: '中止'; message: 'Until: ' } })");
    advance(0.1);
    const auto headings = SpokenWords::introduction(&window);
    ASSERT_FALSE(headings.isEmpty());
    EXPECT_EQ(headings.first()->text(QAccessible::Name), "Toys");
    const auto told = [&](const QString &name, QAccessible::Text kind) {
        return QAccessible::queryAccessibleInterface(object(name))->text(kind);
    };
    EXPECT_EQ(told("Home", QAccessible::Description), "");
    SpokenPlace::moveTo(headings.first()->object());
    EXPECT_EQ(headings.first()->text(QAccessible::Description), "New\nOnly today");
    EXPECT_EQ(told("Buy", QAccessible::Description), "");
    EXPECT_EQ(told("Coat", QAccessible::Description), "Washable");
    EXPECT_EQ(told("Ball", QAccessible::Description), "5\nOld");
    EXPECT_EQ(told("Bone", QAccessible::Description), "No returns\nSorry\nNo returns");
    component<SimplePopup_Manager>("Question").Show();
    advance(0.5);
    EXPECT_EQ(told("Question", QAccessible::Name), "中止\nUntil: ");
    EXPECT_EQ(told("YesButton", QAccessible::Description), "");
    const QAccessibleInterface *question = SpokenWords::introduction(&window).first();
    SpokenPlace::moveTo(question->object());
    question->text(QAccessible::Description);
    component<SimplePopup_Manager>("Question").Hide();
    advance(0.5);
    EXPECT_EQ(told("Buy", QAccessible::Description), "");
    SpokenPlace::moveTo(item("Buy"));
    object("Advice")->setProperty("text", "Only tomorrow");
    headings.first()->text(QAccessible::Description);
    EXPECT_EQ(told("Buy", QAccessible::Description), "Only tomorrow");
}

TEST_F(SpokenControls, ACardTellsItsNameWithItsOnlyControl)
{
    loadQml(R"(import Mivo.Ui; Item {
        Page { title: 'My mivo'
            Section { Button { objectName: 'Icon'; text: 'Change' } HeadingText { text: 'Mochi' } BodyText { text: 'Girl' } }
            Button { text: 'Photos' } } })");
    advance(0.1);
    EXPECT_EQ(QAccessible::queryAccessibleInterface(item("Icon"))->text(QAccessible::Description), "Mochi\nGirl");
}

TEST_F(SpokenControls, APageLeavesTheSignOfWaitingToTellItself)
{
    loadQml(
        "import Mivo.Ui; AppScene { HeadingText { objectName: 'Heading'; text: 'Food' } BodyText { text: 'Tasty' } }");
    Util::Utility::ShowLoadingIcon(true);
    advance(0.1);
    SpokenPlace::moveTo(object("Heading"));
    EXPECT_EQ(QAccessible::queryAccessibleInterface(object("Heading"))->text(QAccessible::Description), "Tasty");
    Util::Utility::HideLoadingIcon(true);
}

TEST_F(SpokenControls, ARowOfAListTellsWhatItIsAndThePageDoesNot)
{
    loadQml(R"(import Mivo.Ui; Page {
        title: 'Gifts'
        hasBack: false
        fill: ScrollList {
            anchors.fill: parent
            model: ['Cake', 'Milk']
            delegate: Column {
                required property string modelData
                BodyText { text: modelData }
                Button { objectName: modelData; text: 'Receive' }
            }
        } })");
    advance(0.1);
    const QAccessibleInterface *heading = SpokenWords::introduction(&window).value(0);
    ASSERT_TRUE(heading);
    SpokenPlace::moveTo(heading->object());
    EXPECT_EQ(heading->text(QAccessible::Description), "");
    for (const char *gift : {"Cake", "Milk"})
        EXPECT_EQ(QAccessible::queryAccessibleInterface(object(gift))->text(QAccessible::Description), gift);
}

TEST_F(SpokenControls, APageIsNotToldAgainOnTheWayBackToIt)
{
    loadQml(R"(import Mivo.Ui; Item {
        Column {
            objectName: 'Friend'
            HeadingText { text: 'Azuki' }
            BodyText { text: 'From Tokyo' }
            Button { objectName: 'Dances'; text: 'Dances' }
        }
        Column {
            objectName: 'Steps'
            visible: false
            HeadingText { text: 'Dances' }
            BodyText { text: 'Twirl' }
        } })");
    const auto turnTo = [&](const char *page) {
        for (const QString name : {"Friend", "Steps"})
            item(name)->setVisible(name == page);
        advance(0.1);
    };
    for (const char *page : {"Friend", "Steps"}) {
        turnTo(page);
        const QAccessibleInterface *heading = SpokenWords::introduction(&window).value(0);
        ASSERT_TRUE(heading);
        SpokenPlace::moveTo(heading->object());
        EXPECT_NE(heading->text(QAccessible::Description), "");
    }
    turnTo("Friend");
    EXPECT_EQ(QAccessible::queryAccessibleInterface(object("Dances"))->text(QAccessible::Description), "");
}

TEST_F(SpokenControls, AListReadsItsWordsOnlyWhenNoneOfItsRowsHasTheFocus)
{
    loadQml(R"(import Mivo.Ui; ScrollList {
        objectName: 'Foods'
        width: 300
        height: 300
        model: 1
        delegate: Column {
            BodyText { text: 'Treats' }
            Button { objectName: 'Cake'; text: 'Cake' }
        } })");
    const auto toldWithFocusAt = [&](const char *name) {
        item(name)->forceActiveFocus();
        return QAccessible::queryAccessibleInterface(object("Foods"))->text(QAccessible::Name);
    };
    EXPECT_EQ(toldWithFocusAt("Foods"), "Treats");
    EXPECT_EQ(toldWithFocusAt("Cake"), "");
}

TEST_F(SpokenControls, APopupOfMereChoicesGoesByTheFirst)
{
    loadQml(R"(import Mivo.Ui; Item {
        objectName: 'Sheet'
        Accessible.role: Accessible.Dialog
        ListRow { text: 'See the list' }
        ListRow { text: 'Close' } })");
    EXPECT_EQ(QAccessible::queryAccessibleInterface(object("Sheet"))->text(QAccessible::Name), "See the list");
}

TEST_F(SpokenControls, ATextFieldTellsWhatItHoldsButForAPassword)
{
    loadQml("import Mivo.Ui; Item { TextField { objectName: 'Name'; text: 'Mochi' } }");
    auto *field = object("Name")->property("editor").value<QQuickItem *>();
    QAccessibleTextInterface *text = QAccessible::queryAccessibleInterface(field)->textInterface();
    ASSERT_TRUE(text);
    int start = -1, end = -1;
    text->attributes(0, &start, &end);
    EXPECT_EQ(text->text(start, end), "Mochi");
    object("Name")->setProperty("secret", true);
    text = QAccessible::queryAccessibleInterface(field)->textInterface();
    EXPECT_EQ(text->text(0, 5), "•••••");
    EXPECT_EQ(text->textAtOffset(0, QAccessible::LineBoundary, &start, &end), "•••••");
}

TEST_F(SpokenControls, ANoticeIsReadOutOnceAndNotWhenItsPageCloses)
{
    loadQml(R"(import Mivo.Ui; Item { Item { objectName: 'Page'
        HintBubble { objectName: 'Notice' }
        Toast { objectName: 'Empty'; text: ''; visible: false }
        Item { objectName: 'Hidden'; visible: false; Toast { text: 'Deleted' } } } })");
    const auto heardAfter = [&](auto change) {
        shown.clear();
        change();
        advance(0.1);
        return shown.join(", ");
    };
    const auto say = [&](const char *words) { return [=, this] { item("Notice")->setProperty("text", words); }; };
    const auto show = [&](const char *path, bool on) { return [=, this] { item(path)->setVisible(on); }; };
    EXPECT_EQ(heardAfter(say("Looking for the food...")), "Looking for the food...");
    EXPECT_EQ(heardAfter(say("Eating")), "Eating");
    EXPECT_EQ(heardAfter(say("")), "");
    EXPECT_EQ(heardAfter(show("Empty", true)), "");
    EXPECT_EQ(heardAfter(show("Hidden", true)), "Deleted");
    EXPECT_EQ(heardAfter(show("Hidden", false)), "");
    EXPECT_EQ(heardAfter([&] { delete item("Page"); }), "");
}

TEST_F(SpokenControls, ANoticeThatCameUpBelowAPopupIsReadOutAfterIt)
{
    loadQml("import Mivo.Ui; Item { HintBubble { objectName: 'Notice' } Dialog { objectName: 'Popup' } }");
    const auto heard = [&] {
        shown.clear();
        advance(0.5);
        SpokenEvents::tellUncoveredNotices();
        advance(0.1);
        return shown.count("Tap the map");
    };
    component<SimplePopup_Manager>("Popup").Show();
    advance(0.5);
    item("Notice")->setProperty("text", "Tap the map");
    EXPECT_EQ(heard(), 0);
    component<SimplePopup_Manager>("Popup").Hide();
    EXPECT_EQ(heard(), 1);
    EXPECT_EQ(heard(), 0);
}

TEST_F(SpokenControls, AFreshAppDoesNotBeginWhereTheReaderWasInTheOneBefore)
{
    loadQml("import Mivo.Ui; HeadingText { objectName: 'Heading'; text: 'Food' }");
    SpokenPlace::moveTo(object("Heading"));
    QAccessible::queryAccessibleInterface(object("Heading"))->relations();
    ASSERT_FALSE(std::isinf(SpokenPlace::heardAt()));
    restartApp();
    EXPECT_TRUE(std::isinf(SpokenPlace::heardAt()));
}

TEST_F(SpokenControls, TabWhereThereIsNothingTellsTheNoticeAgain)
{
    loadQml("import Mivo.Ui; AppScene { HintBubble { text: 'Watch them eat' } }");
    advance(0.1);
    for (int i = 0; i < 2; ++i) {
        shown.clear();
        press(Qt::Key_Tab);
        advance(0.1);
        EXPECT_EQ(shown, QStringList{"Watch them eat"});
    }
}
