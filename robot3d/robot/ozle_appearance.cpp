/*
 * Dresses a robot model by writing values from the shared colour configs into the materials of its
 * named parts. InitModelMaterial applies a body colour's set and then hands over to SetEyeColor,
 * which lays an eye design over both eyes. Both reach the parts through materialOf, which searches
 * below the robot by name.
 */
#include "robot3d/robot/ozle_appearance.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine3d/space/renderer.h"
#include "robot3d/helpers/transform_helper.h"
#include "robot3d/robot/ozle_color_config.h"

namespace quor_06_play {
namespace {

constexpr auto eyeMask = "_MainTex2";
constexpr auto eyelid = "_MainTex3";

void paintEye(const Material3D &eye, const QColor &color, const QUrl &texture, const QUrl &mask)
{
    eye.setColor(Material3D::mainColor, color);
    eye.setTexture(Material3D::mainTexture, texture);
    eye.setTexture(eyeMask, mask);
}

} // namespace

void OZLEAppearance::InitModelMaterial(const QString &bodyColor)
{
    if (const BodyColorMaterialSet *set = shared<OZLEBodyColorConfig>().GetBodyColorMaterialSet(bodyColor)) {
        const Material3D leftEye = materialOf(object(), leftEyeName);
        const Material3D rightEye = materialOf(object(), rightEyeName);
        materialOf(object(), "ozle_head").apply(set->headMaterial);
        materialOf(object(), "ozle_tail").apply(set->earMaterial);
        leftEye.apply(set->leftEyeMaterial);
        rightEye.apply(set->rightEyeMaterial);
        // Eyelids go with the body colour, not the eye design, and have a texture slot of their
        // own that paintEye leaves alone.
        leftEye.setTexture(eyelid, set->leftEyelidTexture);
        rightEye.setTexture(eyelid, set->rightEyelidTexture);
        materialOf(object(), "ozle_body").apply(set->bodyMaterial);
    }
    // Must follow the eye materials above, so that the design's colour and textures end up on top.
    // With no designs loaded, value(0) gives an empty id that matches nothing, and the eyes stay
    // as they are.
    SetEyeColor(shared<OZLEEyeColorConfig>().eyeColors.value(0).skinId);
}

void OZLEAppearance::SetEyeColor(const QString &skinId)
{
    const QList<EyeSkinColor> &skins = shared<OZLEEyeColorConfig>().eyeColors;
    const auto skin = std::ranges::find(skins, skinId, &EyeSkinColor::skinId);
    if (skin == skins.end())
        return;
    Log::debug("[SetEyeColor] " + skinId);
    paintEye(materialOf(object(), leftEyeName), skin->colorLeft, skin->texLeft, skin->maskLeft);
    paintEye(materialOf(object(), rightEyeName), skin->colorRight, skin->texRight, skin->maskRight);
}

QStringList OZLEAppearance::GetBodyColors()
{
    return shared<OZLEBodyColorConfig>().GetBodyColors();
}

Material3D OZLEAppearance::materialOf(QObject *robot, const QString &rendererName)
{
    const Renderer *renderer = Renderer::of(TransformHelper::FindRecursive(robot, rendererName));
    // Callers set values on the returned object and then drop it, so it has to act as a handle to
    // the renderer's material.
    return renderer ? renderer->material() : Material3D();
}

} // namespace quor_06_play

#include "moc_ozle_appearance.cpp"
