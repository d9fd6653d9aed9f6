/*
 * Checks the lists, grids and pages on small scenes: that rows are made sparingly and used again,
 * that paging, scrolling and focus hold their place, and that a touch scroll doesn't flip a
 * switch. Views are laid out through centreOf where a test needs their geometry without drawing. A
 * vertical position of 1 is the top and 0 is the end.
 */
#include "engine/scene/scroll.h"
#include "engine/testing/scene_fixture.h"
#include "ui/lists/row_model.h"

#include <QTest>

using Lists = SceneTest;

TEST_F(Lists, AGridOfFiveThousandMakesOnlyWhatIsInViewAndUsesItAgain)
{
    loadQml(R"(import Mivo.Ui; Item { TileGrid {
        id: grid; objectName: 'Grid'; anchors.fill: parent; model: RowModel {}
        property int made
        property int tapped
        delegate: Tile {
            required property int index
            required property var entry
            text: entry.name
            onClicked: grid.tapped = index
            Component.onCompleted: ++grid.made
        }
    } })");
    QQuickItem *grid = item("Grid");
    auto *rows = grid->property("model").value<RowModel *>();
    QList<RowModel::Row> foods;
    for (int number = 0; number < 5000; ++number)
        foods.append({{"name", QString("No. %1.").arg(number)}});
    rows->reset(foods);
    // Scrolls in small steps, so that tiles leave the view and come back with other rows.
    for (int y = 0; y <= 15000; y += 250)
        grid->setProperty("contentY", y);
    step(2);
    EXPECT_LT(grid->property("made").toInt(), 30);

    // Each later row moves up by one, so "No. 153." is now at 152 and the change at 153 turns "No.
    // 154." into Salmon. The taps show that tiles already in use learn their new index and entry.
    rows->remove(0);
    rows->change(153, {{"name", "Salmon"}});
    tapText("No. 153.");
    EXPECT_EQ(grid->property("tapped"), 152);
    tapText("Salmon");
    EXPECT_EQ(grid->property("tapped"), 153);

    // The local list still starts with "No. 0.", so these are the first two of the original rows.
    // The reset also has to bring the view back to the top.
    rows->reset(foods.first(2));
    EXPECT_TRUE(isOnScreen("No. 1."));
    EXPECT_FALSE(isOnScreen("No. 2.") || isOnScreen("Salmon"));
    EXPECT_EQ(grid->property("contentY"), 0);
}

TEST_F(Lists, AListAsksForAPageAtItsEndAndStaysWhereItIs)
{
    loadQml(R"(import Mivo.Ui; Item { PagedList {
        objectName: 'List'; anchors.fill: parent; model: RowModel {}
        property int asked
        onWantsMore: ++asked
        delegate: ListRow { required property var entry; text: entry.name }
    } })");
    QQuickItem *list = item("List");
    auto *rows = list->property("model").value<RowModel *>();
    // Gives the number of requests so far, not those of this page alone.
    const auto askedAfterAPageOf = [&](int count) {
        rows->append(QList<RowModel::Row>(count, {{"name", "Mochi"}}));
        centreOf(list); // Lays it out, as drawing would.
        advance(0.3);
        return list->property("asked").toInt();
    };
    EXPECT_EQ(askedAfterAPageOf(5), 1); // Too short to fill the view.
    // The 45 rows reach beyond the view, so its end is out of sight and nothing more is asked.
    EXPECT_EQ(askedAfterAPageOf(40), 1);
    Scroll::setVerticalPosition(list, 0);
    // A page of no rows changes nothing in the model; the call only gives the view time to notice
    // its end.
    EXPECT_EQ(askedAfterAPageOf(0), 2);
    const QVariant place = list->property("contentY");
    // The new rows go below the view, so the end is far off again and the place must not move.
    EXPECT_EQ(askedAfterAPageOf(40), 2);
    EXPECT_EQ(list->property("contentY"), place);
}

TEST_F(Lists, RowsThatWaitToBeUsedAgainAreOutOfReach)
{
    loadQml(R"(import Mivo.Ui; Item { PagedList {
        objectName: 'List'; anchors.fill: parent; model: RowModel {}
        delegate: ListRow { required property var entry; text: entry.name }
    } })");
    auto *rows = item("List")->property("model").value<RowModel *>();
    const auto showsAfter = [&](const QList<RowModel::Row> &names, const QString &name) {
        rows->update(names);
        centreOf(item("List"));
        step();
        return isOnScreen(name);
    };
    EXPECT_TRUE(showsAfter({{{"name", "Mochi"}}, {{"name", "Yuzu"}}}, "Yuzu"));
    // The view may keep the removed row's item for later use, but it must not be found on the
    // screen.
    EXPECT_FALSE(showsAfter({{{"name", "Mochi"}}}, "Yuzu"));
    EXPECT_TRUE(showsAfter({{{"name", "Mochi"}}, {{"name", "Nana"}}}, "Nana"));
}

TEST_F(Lists, AViewThatNoLongerScrollsKeepsTheFocusUntilItMovesOn)
{
    loadQml(R"(import Mivo.Ui; Item {
        ScrollView { objectName: 'View'; anchors.fill: parent; Item { objectName: 'Long'; width: 1; height: 3000 } }
        Button { text: 'OK' }
    })");
    centreOf(item("View"));
    item("View")->forceActiveFocus();
    // The content now fits, so the view has no more need of the focus. It still holds it until Tab
    // moves on, and only then has to stop being a stop for the Tab key.
    item("Long")->setHeight(10);
    centreOf(item("View"));
    press(Qt::Key_Tab);
    EXPECT_FALSE(item("View")->activeFocusOnTab());
}

TEST_F(Lists, APageThatWasReadToItsEndIsStillThereWhenItIsShownAgain)
{
    loadQml("import Mivo.Ui; Item { Page { objectName: 'Page'; title: 'Notes'; Item { width: 1; height: 3000 } } }");
    QQuickItem *page = item("Page"), *body = item("PageBody");
    Scroll::setVerticalPosition(body, 0);
    const QVariant end = body->property("contentY");
    // Hidden first and then shown again, with time in each state for a layout that could reset the
    // place.
    for (const bool isShown : {false, true}) {
        page->parentItem()->setVisible(isShown);
        advance(0.2);
    }
    EXPECT_EQ(body->property("contentY"), end);
}

TEST_F(Lists, APageThatHasBecomeShorterStillObeysTheKeysOnTheWayBack)
{
    const auto place = [this] { return item("PageBody")->property("contentY").toReal(); };
    QList<qreal> ends;
    for (const char *height : {"3000", "2000"}) {
        defineQml(
            "notes" + QString(height),
            QString("import Mivo.Ui; Item { Page { title: 'Notes'; Item { width: 1; height: %1 } } }").arg(height));
        // Both rounds load under the same scene name, so the second page takes over the place of
        // the first.
        world().loadScene("notes", "notes" + QString(height));
        step(2);
        // Only the first page is scrolled by the test. The second has to find its place by itself.
        if (ends.isEmpty())
            Scroll::setVerticalPosition(item("PageBody"), 0);
        ends.append(place());
    }
    // The page is 1000 shorter, so the remembered place has to be drawn in to the new end. A place
    // beyond it would swallow the first key presses.
    EXPECT_EQ(ends[1], ends[0] - 1000);
    item("PageBody")->forceActiveFocus();
    press(Qt::Key_PageUp);
    step(2);
    EXPECT_LT(place(), ends[1]);
}

TEST_F(Lists, ATouchScrollThatStartsOnASwitchLeavesItAlone)
{
    loadQml(R"(import Mivo.Ui; Item { Page { id: page; objectName: 'Page'
        property int flips
        Item { width: 1; height: 600 }
        Section { SwitchRow { objectName: 'Row'; text: 'Snacks'; onToggled: ++page.flips } }
        ToggleSlider { objectName: 'Slider'; readonly property bool on: controller.showsOn; onOnChanged: ++page.flips }
        Item { width: 1; height: 2000 }
    } })");
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    for (const char *name : {"Row", "Slider"}) {
        Scroll::setVerticalPosition(item("PageBody"), 1);
        QPoint finger = centreOf(item(name)) + QPoint(30, 0);
        QTest::touchEvent(&window, screen.get()).press(0, finger);
        // Six moves of 20 drag the finger up by 120 in all, with a frame before each, as a real
        // scroll would.
        for (int i = 0; i < 6; ++i) {
            step();
            QTest::touchEvent(&window, screen.get()).move(0, finger -= QPoint(0, 20));
        }
        step();
        QTest::touchEvent(&window, screen.get()).release(0, finger);
        advance(2);
        // The page has to have moved, or the check for no flips would prove nothing.
        EXPECT_GT(item("PageBody")->property("contentY").toReal(), 0) << name;
        EXPECT_EQ(item("Page")->property("flips"), 0) << name;
    }
    Scroll::setVerticalPosition(item("PageBody"), 1);
    // Tab moves the focus before each tap, and each of the four taps has to flip the slider
    // exactly once.
    for (int i = 0; i < 4; ++i) {
        press(Qt::Key_Tab);
        tap("Slider");
        advance(0.3);
    }
    EXPECT_EQ(item("Page")->property("flips"), 4);
}
