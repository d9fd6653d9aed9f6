/*
 * Checks the configuration and pictures behind the puppy's looks, and the weight of its meshes.
 * Rows are read from JSON lists, and the pictures they name have to load. Coats and icons are
 * matched by their position in two separate lists, so both lists must keep the same order. The
 * last test sculpts the meshes itself and counts their triangles.
 */
#include "engine/support/resources.h"
#include "robot3d/body/puppy_sculpture.h"

#include <QImage>
#include <QJsonArray>
#include <QJsonObject>
#include <gtest/gtest.h>

namespace {

QJsonArray rowsOf(const QString &config, const QString &list)
{
    return Resources::readJson("OZLE/" + config).value(list).toArray();
}

QImage pictureNamed(const QJsonValue &name)
{
    return QImage(Resources::find(name.toString(), Resources::pictureEndings));
}

} // namespace

TEST(PuppyLooks, EveryCoatHasAnIconAndLidsThatMatchItsFace)
{
    const QJsonArray coats = rowsOf("OZLEBodyColorConfig", "bodyColorMaterialSets");
    const QJsonArray icons = rowsOf("OZLEIconConfig", "icons");
    // A missing list reads as an empty one, and the loop would then pass without checking a thing.
    ASSERT_FALSE(coats.isEmpty());
    for (int index = 0; index < coats.size(); ++index) {
        const QJsonValue coat = coats[index];
        SCOPED_TRACE(qPrintable(coat["bodyColorName"].toString()));
        // QColor::name() gives lower-case "#rrggbb", so the configured colours must be written
        // that way to match.
        EXPECT_TRUE(pictureNamed(coat["leftEyelidTexture"]).pixelColor(1, 1).name() == coat["headMaterial"]["_Color"]);
        EXPECT_TRUE(pictureNamed(coat["rightEyelidTexture"]).pixelColor(1, 1).name()
                    == coat["headMaterial"]["patchColor"]);
        EXPECT_TRUE(icons.at(index)["bodyColorName"] == coat["bodyColorName"]);
        EXPECT_FALSE(pictureNamed(icons.at(index)["iconSprite"]).isNull());
    }
}

TEST(PuppyLooks, EveryEyeDesignHasItsPictures)
{
    const QJsonArray designs = rowsOf("OZLEEyeColorConfig", "eyeColors");
    ASSERT_FALSE(designs.isEmpty());
    for (const QJsonValue design : designs) {
        for (const char *picture : {"texLeft", "texRight", "maskLeft", "maskRight"})
            EXPECT_FALSE(pictureNamed(design[picture]).isNull()) << qPrintable(design["skinId"].toString());
    }
}

TEST(PuppyLooks, ItStaysLightEnoughToDrawInSoftware)
{
    using namespace PuppySculpture;
    size_t corners = 0;
    for (const Mesh &mesh : {head(), body(), earsAndTail(), leftEye(), rightEye(), shadow()})
        corners += mesh.triangles.size();
    // Three corners make a triangle, so the limit is 54,000 corners. The body is counted with its
    // collar, the heavier variant.
    EXPECT_LT(corners / 3, 18'000u);
}
