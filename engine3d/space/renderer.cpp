/*
 * Gives access to a model's materials and extent, and ties its visibility to the component's
 * enabled state. Renderers are made on demand, when of() first meets a model without one. For the
 * extent, corners() collects the box corners of the models in the node's subtree in world
 * coordinates, and bounds() and localBounds() each enclose them in one box.
 */
#include "engine3d/space/renderer.h"

#include "engine/scene/world.h"
#include "engine3d/space/axes.h"

#include <QQmlListReference>
#include <QQmlProperty>
#include <QQuick3DGeometry>

namespace {

bool isModel(const QObject *object)
{
    return object->inherits("QQuick3DModel");
}

// Qt measures a mesh only once it has drawn it, so whatever can be known without that is taken from elsewhere.
Bounds meshBounds(QObject *model)
{
    // fromQt() turns z round, so these go in as opposite corners rather than as least and
    // greatest: z from -50 to 50 becomes 0.5 to -0.5.
    const auto between = [](QVector3D low, QVector3D high) { return Bounds(Axes::fromQt(low), Axes::fromQt(high)); };
    if (const auto *geometry = model->property("geometry").value<QQuick3DGeometry *>())
        return between(geometry->boundsMin(), geometry->boundsMax());
    const QString source = model->property("source").toUrl().toString();
    if (source == "#Rectangle")
        return between({-50, -50, 0}, {50, 50, 0});
    // The cone stands on its origin, while the other built-in meshes lie about theirs.
    if (source == "#Cone")
        return between({-50, 0, -50}, {50, 100, 50});
    if (source.startsWith('#'))
        return between({-50, -50, -50}, {50, 50, 50});
    return between(QQmlProperty::read(model, "bounds.minimum").value<QVector3D>(),
                   QQmlProperty::read(model, "bounds.maximum").value<QVector3D>());
}

} // namespace

Renderer::Renderer(QObject *parent) : Component3D(parent)
{
    connect(this, &Component::enabledChanged, this, [this] { SceneObject::setShown(object(), isEnabled()); });
}

Renderer *Renderer::of(QObject *object)
{
    if (!object)
        return nullptr;
    if (auto *renderer = SceneTree::get<Renderer>(object))
        return renderer;
    return isModel(object) ? world().add<Renderer>(object) : nullptr;
}

// Goes through of(), so models below the node that had no renderer get one.
QList<Renderer *> Renderer::allIn(QObject *object)
{
    QList<Renderer *> found;
    for (QObject *inner : SceneTree::subtree(object)) {
        if (Renderer *renderer = of(inner))
            found.append(renderer);
    }
    return found;
}

Material3D Renderer::material(int slot) const
{
    // A list of its own goes before the model's. Either way a slot out of range, even a negative
    // one, gives an empty result.
    if (!m_materials.isEmpty())
        return m_materials.value(slot);
    const QQmlListReference ofModel(object(), "materials");
    return slot >= 0 && slot < ofModel.count() ? ofModel.at(slot) : nullptr;
}

Bounds Renderer::bounds() const
{
    Bounds bounds;
    for (QVector3D corner : corners())
        bounds.add(corner);
    return bounds;
}

// Starts from the corners again, since turning the box of bounds() back would make it too large
// for a rotated node.
Bounds Renderer::localBounds() const
{
    Bounds bounds;
    for (QVector3D corner : corners())
        bounds.add(transform()->inverseTransformPoint(corner));
    return bounds;
}

QList<QVector3D> Renderer::corners() const
{
    QList<QVector3D> corners;
    for (const Renderer *part : allIn(object())) {
        if (!isModel(part->object()))
            continue;
        // Every corner is needed, as rotation changes which lies outermost: a cube of 1 m turned
        // by 45 degrees about y reaches 0.71 m from its middle, not 0.5.
        for (QVector3D corner : meshBounds(part->object()).corners())
            corners.append(part->transform()->transformPoint(corner));
    }
    return corners;
}

#include "moc_renderer.cpp"
