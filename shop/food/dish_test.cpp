/*
 * Builds small 3D scenes and checks what the shop puts into them: the figures on the shared cake,
 * the glow of a dish, and how tags and models answer to the camera's distance. The cake is put
 * together by hand in the order of parts that the drawing code goes by, and its colours are read
 * back from the materials of the figures' heads.
 */
#include "shop/food/dog_bowl.h"

#include "core/state/global_params.h"
#include "engine3d/space/renderer.h"
#include "engine3d/testing/scene_3d_fixture.h"
#include "robot3d/robot/ozle_color_config.h"
#include "shop/food/shared_cake.h"
#include "shop/tags/billboard.h"
#include "shop/tags/name_tag.h"

namespace {

class DishTest : public Scene3DTest {
public:
    DishTest() { imports = "import Mivo.Feeding; import Mivo.Shop\nimport Mivo.Robot3d\n"; }

    // The colours of a cake's three figures, or "fixed".
    QString coloursOfCake(const QStringList &markers, int &seed)
    {
        QString barred;
        for (const QString &name : markers)
            barred += "Node { objectName: '" + name + "' }\n";
        // The order counts: three fillers take places 0 to 2, the old body is at 3, the figures,
        // still inactive, at 4, and the markers at 5.
        load3D("Node { objectName: 'Cake'; Node {} Node {} Node {} Node { objectName: 'cake_ozle_color' }"
               "Node { objectName: 'Drawn'; SceneObject.active: false;"
               + QString("Node { OZLEAppearance {} Solid { objectName: 'ozle_head'; source: '#Cube' } }\n").repeated(3)
               + "} Node {" + barred + "} }");
        FeedCakeForSharingColor::TestAndChangeMiniOzleColor(object("Cake"), clock.local(), seed);
        // A cake that was drawn has its old body switched off, so finding it still means that
        // nothing was changed.
        if (world().find("cake_ozle_color"))
            return "fixed";
        QStringList colours;
        for (const Renderer *head : Renderer::allIn(object("Drawn"))) {
            for (const auto &set : shared<quor_06_play::OZLEBodyColorConfig>().entries) {
                if (head->material().color() == QColor(set.headMaterial["_Color"].toString()))
                    colours.append(set.bodyColorName);
            }
        }
        return colours.join(' ');
    }
};

TEST_F(DishTest, TheSharedCakesFiguresTakeTheColoursOnOfferButNotTheRobotsOwn)
{
    app().InitRobotInfoList();
    app().RegisterRobot({.cdid = "own", .bodyColor = "WHITE"});
    app().setCdid("own");

    int seed = 0;
    const QString drawn = coloursOfCake({}, seed);
    // The order depends on the seed, which is drawn by chance here, so only the set of colours can
    // be compared.
    QStringList sorted = drawn.split(' ');
    sorted.sort();
    EXPECT_EQ(sorted.join(' '), "BLACK BROWN GRAY");
    EXPECT_NE(seed, 0);
    EXPECT_EQ(coloursOfCake({}, seed), drawn);

    // Brown is barred for good and black until 2030, while gray has been free since 2024. That
    // leaves gray and the robot's own white, which is stepped over each time.
    EXPECT_EQ(coloursOfCake({"brown", "black_2030_0101_0000", "gray_2024_0101_0900"}, seed), "GRAY GRAY GRAY");
    // Without a time of day the date can't be read, so gray is barred for good. Only white is
    // left, and stepping over it comes back to it.
    EXPECT_EQ(coloursOfCake({"brown", "black", "gray_2024_0101"}, seed), "WHITE WHITE WHITE");
    EXPECT_EQ(coloursOfCake({"brown", "black", "gray", "white"}, seed), "fixed");
}

TEST_F(DishTest, OnlyTheDishThatWasToldToBlinks)
{
    load3D("Dish { objectName: 'One' } Dish { objectName: 'Other' }");
    const auto glow = [&](const QString &dish) {
        return Renderer::of(object(dish + "/FeedBowl"))->material().color("_EmissionColor").redF();
    };
    component<DogBowlController>("One").StartEmission();
    advance(1);
    // One second after the start the cosine is at -1, so the glow is at its full 0.4.
    EXPECT_NEAR(glow("One"), 0.4, 0.01);
    EXPECT_EQ(glow("Other"), 0);
    component<DogBowlController>("One").StopEmission();
    step();
    EXPECT_EQ(glow("One"), 0);
}

TEST_F(DishTest, ATagKeepsItsSizeOnScreenAndAModelHidesFromACameraInsideIt)
{
    load3D(R"(NameTag { objectName: "Tag" }
              Node { objectName: "Guest"; BoundingSphere {} Solid { objectName: "Fur"; source: "#Cube" } })");
    auto &sphere = component<BoundingSphere>("Guest");
    sphere.SetCamera(world().find<Camera3D>("Camera_3D_default"));
    sphere.SetRadius(0.75f);
    sphere.UpdateMeshRenderersInChildren();
    const auto sizeFrom = [&](float distance) {
        transform("Camera_3D_default").setPosition({0, 0, -distance});
        step();
        return Transform3D::of(component<UINameController>("Tag").rectTransLocal)->localScale().x();
    };
    // The camera is now 0.5 from the model, within the radius of 0.75. The check of the fur must
    // come before the next sizeFrom(), which moves the camera out to 1.
    const float near = sizeFrom(0.5f);
    EXPECT_FALSE(object("Fur")->property("visible").toBool());
    EXPECT_NEAR(sizeFrom(1), 2 * near, 1e-5);
    EXPECT_TRUE(object("Fur")->property("visible").toBool());
}

} // namespace
