/*
 * Builds scene nodes from JSON, each parent before its children. geometryOf() settles whether a
 * node draws anything, and material() picks out the values that Material3D::apply() then sets.
 * Keys that aren't read here have no effect.
 */
#include "engine3d/space/model_template.h"

#include "engine/scene/world.h"
#include "engine3d/space/axes.h"
#include "engine3d/space/renderer.h"

#include <QJsonArray>

namespace {

// An empty result means a node that is only a place. A known shape wins over an outline, and an
// unknown one is never passed on as a source.
QVariantMap geometryOf(const QJsonObject &model)
{
    const QString shape = model["shape"].toString();
    if (QStringList{"Sphere", "Cube", "Cylinder", "Cone", "Rectangle"}.contains(shape))
        return {{"source", QUrl('#' + shape)}};

    QList<qreal> outline;
    for (const QJsonValue &metres : model["outline"].toArray())
        outline.append(metres.toDouble() * Axes::unitsPerMetre);
    if (outline.isEmpty())
        return {};
    return {{"arc", model["arc"].toDouble(360)}, {"outline", QVariant::fromValue(outline)}};
}

} // namespace

QObject *ModelTemplate::instantiate(const QJsonObject &model, const Pictures &pictures, QObject *parent)
{
    const QVariantMap geometry = geometryOf(model);
    QObject *node = world().spawn(geometry.isEmpty() ? "EmptyNode" : "Solid", parent, geometry);
    node->setObjectName(model["name"].toString());

    Transform3D *place = Transform3D::of(node);
    place->setLocalPosition(Space::fromJson(model["position"]));
    place->setLocalEulerAngles(Space::fromJson(model["rotation"]));
    // An array scales each axis by itself, a number all three alike, and a missing scale counts as
    // 1.
    place->setLocalScale(model["scale"].isArray() ? Space::fromJson(model["scale"])
                                                  : Space::one * float(model["scale"].toDouble(1)));
    if (const Renderer *renderer = Renderer::of(node))
        renderer->material().apply(material(model["material"].toObject(), pictures));

    // A child that isn't an object is read as an empty one, and becomes a bare place.
    for (const QJsonValue &child : model["children"].toArray())
        instantiate(child.toObject(), pictures, node);
    return node;
}

QVariantMap ModelTemplate::material(const QJsonObject &material, const Pictures &pictures)
{
    QVariantMap values;
    // Named one by one, because apply() would set any property that the material declares.
    for (const QString key : {Material3D::mainColor, "roughness", "metalness"}) {
        if (material.contains(key))
            values.insert(key, material[key].toVariant());
    }
    if (material.contains("tiles"))
        values.insert("tiles", Space::fromJson(material["tiles"]).toVector2D());
    // The name is exchanged for an image here, so apply() never reads the string from the data as
    // a URL. A null image leaves the material without a texture.
    if (material.contains(Material3D::mainTexture))
        values.insert(Material3D::mainTexture, pictures(material[Material3D::mainTexture].toString()));
    return values;
}
