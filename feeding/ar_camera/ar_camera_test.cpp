/*
 * Checks in the loaded scene that one and the same kind of drag moves the object at first, and
 * turns it once the mode is changed.
 */
#include "engine3d/space/transform_3d.h"
#include "ui/testing/ui_fixture.h"

namespace {

using ArCamera = UiTest;

TEST_F(ArCamera, ASwipeMovesOrTurnsTheObjectAsTheModeSays)
{
    load("1099_ar_camera");
    const Transform3D &placed = *Transform3D::of(object("Placed"));
    const Pose first = placed.pose();
    drag({200, 300}, {300, 300});
    const Pose moved = placed.pose();
    EXPECT_GT(moved.position.x(), first.position.x() + 0.1);
    EXPECT_LT(Space::angle(moved.rotation, first.rotation), 0.1);

    tapText("Turn");
    drag({300, 300}, {200, 300});
    // Compared exactly, since turning doesn't write the position at all; moving goes through
    // screen coordinates and gets a tolerance.
    EXPECT_EQ(placed.position(), moved.position);
    EXPECT_GT(Space::angle(placed.rotation(), moved.rotation), 20);
    shot("ar_camera");
}

} // namespace
