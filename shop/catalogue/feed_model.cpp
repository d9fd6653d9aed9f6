/*
 * Keeps at most one stage of a food active by setting them all on each call, so an index outside
 * the list hides the food; the shadow meshes are switched apart from the stages, all together.
 */
#include "shop/catalogue/feed_model.h"

#include "engine3d/templates/template_component.h"

namespace {

const TemplateComponent<FeedModel> inTemplates("FeedModel", {"modelObjects", "shadowMeshRenderers"});

} // namespace

void FeedModel::ShowObject(int index)
{
    for (int stage = 0; stage < GetModelObjectNum(); ++stage)
        SceneObject::setActive(modelObjects[stage], stage == index);
}

bool FeedModel::IsShowObject() const
{
    return std::ranges::any_of(modelObjects, &SceneObject::isActiveSelf);
}

void FeedModel::ShowShadowMeshEnable(bool enable)
{
    for (QObject *shadow : std::as_const(shadowMeshRenderers))
        SceneObject::setShown(shadow, enable);
}

#include "moc_feed_model.cpp"
