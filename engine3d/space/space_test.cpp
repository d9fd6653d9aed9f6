/*
 * Checks the maths, and how nodes, cameras, materials, tags and layers behave in a loaded scene.
 * The first test needs no scene; the others load one through the fixture, find its objects by
 * name, change them through the app's classes or straight through Qt's properties, and compare
 * what comes out on the other side. The app counts in metres with z forward and the QML nodes in
 * centimetres with z the other way, so expected numbers differ by a factor of 100 and a sign.
 */
#include "engine3d/space/camera_3d.h"
#include "engine3d/space/renderer.h"
#include "engine3d/space/tag.h"
#include "engine3d/space/view_layer.h"
#include "engine3d/testing/scene_3d_fixture.h"

#include <QSignalSpy>

using Space3D = Scene3DTest;

TEST(SpaceMaths, TurnsTheWayTheAppCounts)
{
    EXPECT_TRUE(isNear(Space::euler(0, 90, 0) * Space::forward, Space::right));
    EXPECT_TRUE(isNear(Space::euler(90, 0, 0) * Space::forward, -Space::up));
    EXPECT_TRUE(isNear(Space::eulerAngles(Space::euler(-20, -90, 10)), {340, 270, 10}, 0.01f));
    // Left and down in equal parts: a pitch of 45, and a yaw of -90 that is given as 270.
    EXPECT_TRUE(isNear(Space::eulerAngles(Space::lookRotation({-1, -1, 0})), {45, 270, 0}, 0.01f));
    // Straight up is parallel to the default `upwards`, so this goes through the fallback of
    // lookRotation().
    EXPECT_TRUE(isNear(Space::lookRotation(Space::up) * Space::forward, Space::up));
    // The short way from 350 to 40 is 50 degrees through 0, and 20 of them lead to 10.
    EXPECT_NEAR(Space::yaw(Space::rotateTowards(Space::euler(0, 350, 0), Space::euler(0, 40, 0), 20)), 10, 0.01);
    EXPECT_EQ(Space::wrap180(190), -170);
}

TEST_F(Space3D, PosesGoToTheDrawnNodesAndBack)
{
    load3D(R"(Node { objectName: "Outer"; Node { objectName: "Inner"; z: -50 } })");
    EXPECT_TRUE(isNear(transform("Inner").position(), {0, 0, 0.5f}));

    transform("Outer").setPose({{1, 2, 3}, Space::euler(30, 90, 0)});
    // Yaw 90 sends the half metre to the right, and pitch 30 tips it down: 0.5 * cos 30 is left
    // along x, and 0.5 * sin 30 = 0.25 is lost in height.
    const QVector3D expected(1 + 0.5f * std::sqrt(0.75f), 2 - 0.25f, 3);
    EXPECT_TRUE(isNear(transform("Inner").position(), expected));
    EXPECT_TRUE(isNear(object("Inner")->property("scenePosition").value<QVector3D>(),
                       QVector3D(expected.x(), expected.y(), -expected.z()) * 100, 0.01f));

    // Written to the node behind the transform's back. Qt's yaw runs the other way, so 90 here is
    // -90 in the app, and Inner ends up on the left. Height and depth keep what setPose() gave.
    object("Outer")->setProperty("eulerRotation", QVector3D(0, 90, 0));
    object("Outer")->setProperty("x", 0);
    EXPECT_TRUE(isNear(transform("Inner").position(), {-0.5f, 2, 3}));
}

TEST_F(Space3D, ReparentingKeepsTheWorldOrTheLocalPose)
{
    // The uneven scale is what makes this hard: a child's share of it depends on how the child is
    // turned.
    load3D(R"(Node { objectName: "Bone"; x: 100; eulerRotation.y: 40; scale: Qt.vector3d(2, 3, 4) }
              Node { objectName: "Toy"; Transform3D.localPosition: Qt.vector3d(0, 0.1, 0.2) })");
    Transform3D *point = transform("Bone").addChild("Point");
    point->setLocalEulerAngles({0, 90, 0});
    // A quarter turn lays the point's x along the bone's z, so its local scale has to become 1/4,
    // 1/3, 1/2.
    point->setWorldScale(Space::one);
    EXPECT_TRUE(isNear(point->transformPoint({1, 0, 0}), point->position() + point->right()));

    SceneTree::reparent(object("Toy"), point->object(), SceneTree::Keep::WorldPose);
    EXPECT_TRUE(isNear(transform("Toy").position(), {0, 0.1f, 0.2f}));
    EXPECT_TRUE(isNear(transform("Toy").forward(), Space::forward));
    EXPECT_TRUE(isNear(transform("Toy").worldScale(), Space::one));

    const QVector3D local = transform("Toy").localPosition();
    // Without WorldPose the local numbers stay, and directly in the view they are the world
    // position.
    SceneTree::reparent(object("Toy"), object("View"));
    EXPECT_TRUE(isNear(transform("Toy").position(), local));
}

TEST_F(Space3D, CameraConvertsBothWays)
{
    load3D({});
    Camera3D &camera = component<Camera3D>("Camera_3D_default");
    camera.setFieldOfView(90);
    // At 90 degrees the view reaches as far up as it is deep. The point is 2 ahead of the camera
    // and 1 up, half of the upper half, hence 0.75. The third number is this depth along the view,
    // not the straight distance.
    EXPECT_TRUE(isNear(camera.worldToViewportPoint({0, 1, 1}), {0.5f, 0.75f, 2}));
    // Without a graphics card a view lies half a pixel aside.
    EXPECT_TRUE(isNear(camera.worldToScreenPoint({0.5f, -0.5f, 0}), {202.5f + 180, 180, 1}, 0.5f));

    // An uneven pose, so that a swapped axis or a wrong sign can't cancel out on the way there and
    // back.
    camera.transform()->setPose({{1, 1, 1}, Space::euler(25, 130, 0)});
    const QVector3D point = camera.screenToWorldPoint({40, 600, 0.7f});
    EXPECT_TRUE(isNear(camera.worldToScreenPoint(point), {40, 600, 0.7f}, 0.01f));
    const Ray ray = camera.screenPointToRay({40, 600});
    // The ray is measured by straight distance, which is more than the depth of 0.7 for a pixel
    // off the middle.
    EXPECT_TRUE(isNear(ray.at(point.distanceToPoint(ray.origin)), point));

    // The view has no other camera to draw with, and hides.
    camera.setEnabled(false);
    EXPECT_FALSE(item("View")->isVisible());
}

TEST_F(Space3D, EachCopyHasItsOwnMaterials)
{
    // The built-in cube is 100 units wide, so this box measures 20 by 30 by 10 centimetres.
    defineQml("Box", R"(import QtQuick3D; import Mivo.Engine3d
        Model { source: "#Cube"; scale: Qt.vector3d(0.2, 0.3, 0.1); materials: Surface {} })");
    load3D({});
    Renderer *left = Renderer::of(world().spawn("Box", object("View"), {{"x", -12}}));
    Renderer *right = Renderer::of(world().spawn("Box", object("View"), {{"x", 12}}));

    // A name that the material doesn't know must not disturb the ones that it does.
    left->material().apply({{"_Color", "#ff8080"}, {"unknown", 1}});
    QImage picture(2, 2, QImage::Format_RGB32);
    picture.fill(Qt::white);
    picture.setPixelColor(0, 0, Qt::blue);
    right->material().setTexture("_MainTex", picture);
    shot("materials");

    EXPECT_EQ(left->material().color(), QColor("#ff8080"));
    EXPECT_EQ(right->material().color(), Qt::white);
    // Both boxes come from one definition, so a shared material would show the right one's picture
    // here too.
    EXPECT_FALSE(left->material().hasTexture("_MainTex"));
    EXPECT_TRUE(right->material().hasTexture("_MainTex"));
    // The box has one material, so slot 1 is empty and tests as false.
    EXPECT_FALSE(right->material(1));
    // 12 centimetres aside plus half of the box's 20 make 0.22.
    EXPECT_TRUE(isNear(right->bounds().max(), {0.22f, 0.15f, 0.05f}));
}

TEST_F(Space3D, TagsAndLayersHoldForAllThatIsInside)
{
    load3D(R"(Node { objectName: "Robot"; x: 30; Tag.name: "Mivo"; Node { objectName: "Ear" } })",
           R"(SceneView { layerName: "AR" })");
    EXPECT_EQ(Tag::of(object("Ear")), "Mivo");
    EXPECT_EQ(Tag::of(object("Background")), "Untagged");

    // A layer that doesn't exist is refused, and the robot stays where it was.
    EXPECT_FALSE(ViewLayer::put(object("Robot"), "Missing"));
    EXPECT_EQ(ViewLayer::of(object("Ear")), "Default");
    EXPECT_TRUE(ViewLayer::put(object("Robot"), "AR"));
    EXPECT_EQ(ViewLayer::of(object("Ear")), "AR");
    // The move to another layer takes the inner node along and leaves its place in the world
    // alone.
    EXPECT_TRUE(isNear(transform("Ear").position(), {0.3f, 0, 0}));
}

TEST_F(Space3D, AnItemThatIsShownOnAModelMayGoBeforeOrAfterTheView)
{
    load3D(R"(Solid { objectName: "Screen"; source: "#Rectangle" })");
    QQuickItem *picture = world().newObject("Picture");
    picture->stackBefore(picture->parentItem()->childItems().first());
    Renderer::of(object("Screen"))->material().setTexture(Material3D::mainTexture, picture);
    shot("item_texture");
    EXPECT_TRUE(picture->isTextureProvider());
    // Nothing is compared after this: the test holds if the model and the item it shows can be
    // taken down.
    load3D({});
}

// Tells most on a display, where ./test runs this folder too.
TEST_F(Space3D, AViewRestsWhileItIsHiddenOrCoveredAndComesBackUpToDate)
{
    // The page comes after the room and so lies over it. The wall is unlit, so its pixels have
    // exactly the colour that was set.
    loadQml(R"(import QtQuick3D; import Mivo.Engine3d; Item {
        Item { objectName: "Room"; anchors.fill: parent; visible: false
            SceneView {
                SceneCamera { z: 50 }
                Solid { objectName: "Wall"; source: "#Rectangle"; surface.unlit: true }
                Repeater3D { objectName: "Toys"; Painted { z: -9; size: Qt.size(9, 9); picture: "mivo_face" } }
            }
        }
        Rectangle { objectName: "Page"; anchors.fill: parent; visible: false }
    })");
    // Without a graphics API there are no 3D pixels to compare, and those checks pass unseen.
    const bool draws3D = QSGRendererInterface::isApiRhiBased(window.rendererInterface()->graphicsApi());
    QSignalSpy frames(&window, &QQuickWindow::beforeSynchronizing);
    // Lets the window come to rest, changes the scene and tells whether a new frame begins within
    // half a second.
    const auto isRedrawnWhenPainted = [&](QColor color) {
        step();
        window.grabWindow();
        // Runs until 300 milliseconds pass without a frame, so that a late one isn't put down to
        // the change below.
        while (frames.wait(300)) {
        }
        frames.clear();
        object("Wall")->setProperty("color", color);
        // The count goes from 0 to 2, 1, 0 and round again, so nodes also come and go while
        // nothing is drawn.
        object("Toys")->setProperty("model", (object("Toys")->property("count").toInt() + 2) % 3);
        step();
        return !frames.isEmpty() || frames.wait(500);
    };
    const auto expectToSee = [&](QColor color) {
        step();
        EXPECT_TRUE(!draws3D || window.grabWindow().pixelColor(200, 360) == color) << color.name();
    };

    EXPECT_FALSE(isRedrawnWhenPainted(Qt::red));
    item("Room")->setVisible(true);
    expectToSee(Qt::red);

    item("Page")->setVisible(true);
    EXPECT_FALSE(isRedrawnWhenPainted(Qt::green));
    window.resize(400, 730);
    isRedrawnWhenPainted(Qt::blue); // Whenever the display tells of the new size.
    // Only full opacity counts as covering, so the view wakes. At 0.001 the page is too faint to
    // alter the blue pixel.
    item("Page")->setOpacity(0.001);
    expectToSee(Qt::blue);
    EXPECT_TRUE(!draws3D || isRedrawnWhenPainted(Qt::red));

    item("Page")->setOpacity(1);
    isRedrawnWhenPainted(Qt::green); // The scene ends with changes that were never drawn.
    load3D({});
    window.grabWindow();
}
