/*
 * Checks paths, nearest points and sliding moves on a small furnished floor, built through the
 * same NavSurface and NavAgent that scenes use.
 */
#include "engine3d/testing/scene_3d_fixture.h"
#include "engine3d/ways/nav_agent.h"

namespace {

class Ways : public Scene3DTest {
protected:
    // Nodes are placed in hundredths of a metre with z reversed, while colliders and the mesh use
    // metres: the Walker's z of 100 is -1 there. The floor's top is at 0, half its thickness above
    // -0.05.
    void SetUp() override
    {
        // A floor of 3 by 3 metres with a sofa in its middle, a screen that shuts off one corner, a rug and a lamp.
        load3D(R"(
            Node { objectName: "Floor"; y: -5; BoxCollider { size: Qt.vector3d(3, 0.1, 3) }
                   NavSurface { walkerRadius: 0.1 } }
            Node { y: 20; BoxCollider { size: Qt.vector3d(1, 0.4, 0.6) } }
            Node { x: 110; z: -110; eulerRotation.y: -45; BoxCollider { size: Qt.vector3d(1.3, 1, 0.02) } }
            Node { x: -100; CylinderCollider { radius: 0.3; height: 0.02 } }
            Node { x: -100; y: 80; SphereCollider { radius: 0.3 } }
            Node { objectName: "Walker"; z: 100; NavAgent {} RigidBody { isKinematic: true }
                   SphereCollider { radius: 0.2 } })");
    }

    const NavMesh &mesh() { return NavSurface::find()->mesh(); }
};

} // namespace

TEST_F(Ways, APathGoesRoundFurnitureButNotRoundRugsAndLamps)
{
    const QList<QVector3D> corners = component<NavAgent>("Walker").pathTo({0.1f, 0, 1});
    ASSERT_GE(corners.size(), 4);
    EXPECT_TRUE(isNear(corners.first(), {0, 0, -1}));
    EXPECT_TRUE(isNear(corners.last(), {0.1f, 0, 1}));
    // The sofa's half sizes 0.5 and 0.3, grown by 0.06. That is less than the walker's 0.1, which
    // leaves slack for the rounding to cells.
    const Bounds sofa({-0.56f, -1, -0.36f}, {0.56f, 1, 0.36f});
    float length = 0;
    for (qsizetype i = 1; i < corners.size(); ++i) {
        length += corners[i].distanceToPoint(corners[i - 1]);
        for (float t = 0; t < 1; t += 0.05f)
            EXPECT_FALSE(sofa.contains(Space::lerp(corners[i - 1], corners[i], t)));
    }
    EXPECT_LT(length, 2.5);
    // This line runs over the rug and under the lamp, and needs no corner between its ends.
    EXPECT_EQ(mesh().findPath({-1, 0, -1.2f}, {-1, 0, 1.2f}).size(), 2);
}

TEST_F(Ways, TheNearestPointIsOneThatCanBeReached)
{
    EXPECT_TRUE(isNear(mesh().nearestPoint({1, 0.03f, -1}, 0.05f).value(), {1, 0, -1}));
    // The sofa ends at -0.3, and the walker's radius of 0.1 moves the nearest place to -0.4, which
    // is 0.3 away and so out of reach below.
    EXPECT_TRUE(isNear(mesh().nearestPoint({0, 0, -0.1f}, 1).value(), {0, 0, -0.4f}, 0.03f));
    EXPECT_FALSE(mesh().nearestPoint({0, 0, -0.1f}, 0.2f));
    EXPECT_FALSE(mesh().nearestPoint({1, 0.5f, -1}, 0.2f));
    // Behind the screen there is floor, but no way to it.
    EXPECT_FALSE(mesh().nearestPoint({1.35f, 0, 1.35f}, 0.2f));
}

TEST_F(Ways, AMoveSlidesAlongWhatIsInItsWay)
{
    // Unhindered, the steps would add up to 0.2 in x and 1 in z. The sofa stops z at -0.4 while x
    // goes on, and the height stays.
    for (int i = 0; i < 100; ++i)
        component<NavAgent>("Walker").move({0.002f, 0.01f, 0.01f});
    EXPECT_TRUE(isNear(transform("Walker").position(), {0.2f, 0, -0.4f}, 0.03f));
}
