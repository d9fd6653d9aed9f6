/*
 * Checks that a tap on empty ground leaves the ring invisible, while one on a button shows it
 * centred there and gone a second later.
 */
#include "engine/testing/scene_fixture.h"

using TapEffect = SceneTest;

TEST_F(TapEffect, ShowsWhereAFingerLandsOnAControl)
{
    loadQml("import Mivo.Ui; AppScene { Button { objectName: 'B'; x: 100; y: 200 } }");
    const QQuickItem *ring = item("CMN_TAP_vfx")->childItems().first();
    tapAt({300, 600});
    EXPECT_EQ(ring->opacity(), 0);
    tap("B");
    EXPECT_GT(ring->opacity(), 0);
    EXPECT_EQ(centreOf(item("CMN_TAP_vfx")), centreOf(item("B")));
    advance(1);
    EXPECT_EQ(ring->opacity(), 0);
}
