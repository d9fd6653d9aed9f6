/*
 * Checks the nearest point, and the corners and touches whose y is turned to count upwards.
 */
#include "ui/screen/scene_utilities.h"

#include "engine3d/testing/scene_3d_fixture.h"

#include <QTest>

namespace {

using SceneUtilities = Scene3DTest;

TEST_F(SceneUtilities, FindsTheNearestPointOfALine)
{
    EXPECT_TRUE(isNear(MathUtility::GetNearestPointInLine({1, 1, 0}, {0, 0, 5}, {7, 7, -2}), {1, 1, -2}));
    EXPECT_TRUE(isNear(MathUtility::GetNearestPointInLine({1, 1, 0}, {}, {7, 7, -2}), {1, 1, 0}));
}

TEST_F(SceneUtilities, CornersAndTouchesCountUpwards)
{
    loadQml("Item { objectName: 'Canvas'; Item { objectName: 'Box'; x: 100; y: 1200; width: 200; height: 40 } }");
    // The screen has half a pixel per unit and is 1440 units high: x 100 becomes 50, and the
    // bottom edge at 1240 lies 200 units up, or 100 pixels.
    EXPECT_EQ(RectTransformHelper::GetWorldCorner(item("Box"), 0), QPointF(50, 100));
    EXPECT_EQ(RectTransformHelper::GetWorldCorner(item("Box"), 2), QPointF(150, 120));
    EXPECT_EQ(RectTransformHelper::GetWorldCorner(item("Box"), -1), QPointF());

    EXPECT_FALSE(Util::TouchUtility::GetTouchScreenPos(item("Canvas")));
    QTest::mousePress(&window, Qt::LeftButton, {}, {300, 60});
    step();
    // The press is at (600, 120) in units, seen from the centre at (405, 720).
    EXPECT_EQ(Util::TouchUtility::GetTouchScreenPos(item("Canvas")), QPointF(195, 600));
    QTest::mouseRelease(&window, Qt::LeftButton, {}, {300, 60});
}

} // namespace
