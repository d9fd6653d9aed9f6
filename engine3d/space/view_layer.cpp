/*
 * Tells an object's layer by looking above it for a ViewLayer, and changes it by reparenting the
 * object under the layer that bears the name.
 */
#include "engine3d/space/view_layer.h"

#include "engine/scene/world.h"

QString ViewLayer::of(QObject *object)
{
    const auto *layer = SceneTree::above<ViewLayer>(object);
    return layer ? layer->m_name : "Default";
}

bool ViewLayer::put(QObject *object, const QString &name)
{
    // Coming first, this lets "Default" succeed for an object under no layer, though no ViewLayer
    // may bear that name.
    if (of(object) == name)
        return true;
    for (const ViewLayer *layer : SceneTree::all<ViewLayer>(world().root(), SceneTree::Inactive::Included)) {
        if (layer->m_name == name) {
            SceneTree::reparent(object, layer->object(), SceneTree::Keep::WorldPose);
            return true;
        }
    }
    return false;
}

#include "moc_view_layer.cpp"
