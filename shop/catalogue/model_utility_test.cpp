/*
 * Builds a small cake with a stage, a named food part and a trimming, and compares its triangle
 * count before and after hiding.
 */
#include "shop/catalogue/model_utility.h"

#include "engine3d/testing/scene_3d_fixture.h"

namespace {

using FoodModels = Scene3DTest;

struct Cake : Component, FeedModelStages {
    int GetModelObjectNum() const override { return 1; }
    QObject *getGameObject(int) const override { return SceneTree::find(object(), "Whole"); }
};

TEST_F(FoodModels, CountsOnlyTheFoodOnceItsTrimmingsAreHidden)
{
    load3D(R"(Node { objectName: "Cake"
        Model { objectName: "Whole"; source: "#Cube" }
        Model { objectName: "PartsOfFood_Cherry"; source: "#Rectangle" }
        Node { objectName: "Candles"; Model { source: "#Cube" } }
    })");
    world().add<Cake>(object("Cake"));
    // 12 for the cake, 2 for the cherry and 12 for the candles; hiding the candles' parent leaves
    // 14.
    EXPECT_EQ(Util::ModelUtility::CountPolygons(object("Cake")), 26);
    Util::ModelUtility::HideNonfoodParts(object("Cake"));
    EXPECT_EQ(Util::ModelUtility::CountPolygons(object("Cake")), 14);
}

} // namespace
