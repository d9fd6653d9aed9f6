/*
 * Checks steps, angles and sizes with numbers small enough to work out by hand.
 */
#include "core/util/approach.h"

#include <gtest/gtest.h>

using namespace Util::Utility;

TEST(Approach, StepsAreCappedAndTheLastOneSnaps)
{
    EXPECT_EQ(AdjustLeap(0, 10, 0.5, 1, 3), 3);
    EXPECT_EQ(AdjustLeap(0, -4, 0.5, 1, 3), -2);
    // Each axis is judged alone: x would move 0.25, below 1, and snaps to 10, while y would move
    // -5 and is held to -3.
    EXPECT_EQ(AdjustLeap({9.5, 10}, {10, 0}, 0.5, 1, 3), QVector2D(10, 7));
    // The turn is 30 and half of it 15, capped at 10; the result passes 360 without wrapping.
    EXPECT_EQ(AdjustAngleLeap(355, 25, 0.5, 1, 10), 365);
}

TEST(Approach, AnglesTakeTheShorterWay)
{
    const float cases[][3] = {{350, 10, 20}, {10, 350, -20}, {0, 180, 180}, {180, 0, 180}, {720, 0, 0}, {0, 541, -179}};
    for (const auto &[from, to, turn] : cases)
        EXPECT_EQ(NearLeapAngle(from, to), turn) << from << " to " << to;
}

TEST(Approach, SizesShrinkButNeverGrow)
{
    EXPECT_EQ(AdjustWidthWithinMaxSize({400, 100}, 200), QSizeF(200, 50));
    EXPECT_EQ(AdjustHeightWithinMaxSize({400, 100}, 50), QSizeF(200, 50));
    EXPECT_EQ(AdjustHeightWithinMaxSize({400, 100}, 200), QSizeF(400, 100));
}
