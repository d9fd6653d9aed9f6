/*
 * Counts the triangles of a model and strips it down to the food. The count covers the whole
 * subtree, while hiding looks only at the root's direct children, each of which takes its own
 * subtree along. Hiding changes the model itself, so it lowers later counts.
 */
#include "shop/catalogue/model_utility.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/scene_tree.h"

#include <QQuick3DGeometry>
#include <QUrl>

namespace Util::ModelUtility {

namespace {

int trianglesOf(const QQuick3DGeometry &geometry)
{
    using Attribute = QQuick3DGeometry::Attribute;
    for (int i = 0; i < geometry.attributeCount(); ++i) {
        // Three indices make a triangle: 72 bytes of 16-bit indices are 36 indices, hence 12
        // triangles. Without an index buffer, every three vertices count as one.
        if (const Attribute attribute = geometry.attribute(i); attribute.semantic == Attribute::IndexSemantic)
            return int(geometry.indexData().size() / (attribute.componentType == Attribute::U16Type ? 2 : 4) / 3);
    }
    return geometry.stride() > 0 ? int(geometry.vertexData().size() / geometry.stride() / 3) : 0;
}

int trianglesOf(const QObject &node)
{
    if (const auto *geometry = node.property("geometry").value<QQuick3DGeometry *>())
        return trianglesOf(*geometry);
    // Qt doesn't say what its own shapes are made of, so they were counted.
    static const QHash<QString, int> builtInShapes = {
        {"#Rectangle", 2}, {"#Cube", 12}, {"#Cone", 78}, {"#Cylinder", 316}, {"#Sphere", 4900},
    };
    // A source that isn't in the table adds 0 to the count.
    return builtInShapes.value(node.property("source").toUrl().toString());
}

bool IsFeedModelParts(const FeedModelStages &feedModel, const QObject *parts)
{
    for (int stage = 0; stage < feedModel.GetModelObjectNum(); ++stage) {
        if (feedModel.getGameObject(stage) == parts)
            return true;
    }
    return false;
}

} // namespace

int CountPolygons(QObject *model)
{
    int count = 0;
    for (const QObject *node : SceneTree::subtree(model))
        count += SceneObject::isActive(node) ? trianglesOf(*node) : 0;
    return count;
}

void HideNonfoodParts(QObject *model)
{
    const auto *feedModel = SceneTree::get<FeedModelStages>(model);
    // Without the component nothing tells food from trimmings, so the model stays as it is.
    if (!feedModel)
        return;
    for (QObject *part : SceneTree::children(model)) {
        const QString name = part->objectName();
        if (!IsFeedModelParts(*feedModel, part) && !name.startsWith("PartsOfFood") && !name.startsWith("ZukanDogBowl"))
            SceneObject::setActive(part, false);
    }
}

} // namespace Util::ModelUtility
