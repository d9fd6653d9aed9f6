/*
 * Scrolls a row to the middle of a Flickable from three places on its diagonal, and converts one
 * point of the screen to a canvas.
 */
#include "ui/screen/view_positions.h"

#include "engine/testing/scene_fixture.h"

using namespace Util::Utility;
using ViewPositions = SceneTest;

TEST_F(ViewPositions, AnItemIsScrolledToTheMiddleAsFarAsTheContentAllows)
{
    loadQml(R"(Item { Flickable {
        objectName: "View"; width: 300; height: 400; contentWidth: 1000; contentHeight: 1000
        Item { objectName: "Row"; width: 100; height: 100 }
    } })");
    QQuickItem *view = item("View"), &row = *item("Row");
    // At 500 the row's centre is 550, which less half the view is 400 across and 350 down. At 900
    // the content's ends stop it, at 1000 - 300 and 1000 - 400.
    for (const auto &[place, across, down] : {std::tuple(0, 0, 0), {500, 400, 350}, {900, 700, 600}}) {
        row.setPosition(QPointF(place, place));
        SetScrollRectVerticalPos(view, row);
        SetScrollRectHorizonalPos(view, row);
        EXPECT_EQ(view->property("contentY"), down);
        EXPECT_EQ(view->property("contentX"), across);
        EXPECT_EQ(GetScrollRectHorizonalPos(view, row), -across);
    }
    // The view is now higher than its content, which leaves no room to move.
    view->setHeight(1200);
    EXPECT_EQ(GetScrollRectVerticalPos(view, row), 0);
}

TEST_F(ViewPositions, CanvasPositionsCountFromTheMiddleWithYUp)
{
    EXPECT_EQ(ScreenPosToCanvasPos(world().root(), {405, 540}), QPointF(405, 360));
}
