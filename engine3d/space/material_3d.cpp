/*
 * Reads and writes a material by property name through Qt's property system, so one handle fits
 * any kind of material. Whatever concerns a texture first goes through texture(), which turns the
 * name into the texture object or null. The setters then hand their source to fill().
 */
#include "engine3d/space/material_3d.h"

#include "engine3d/space/picture_data.h"

#include <QQmlProperty>

namespace {

// setProperty() would quietly add a dynamic property for an unknown name, so undeclared names are
// dropped here. A null object is allowed.
void setDeclared(QObject *object, const char *name, const QVariant &value)
{
    if (object && object->metaObject()->indexOfProperty(name) >= 0)
        object->setProperty(name, value);
}

// Writes all three sources each time, so that the one set before doesn't stay beside the new one.
void fill(QObject *texture, const QUrl &source, QQuickItem *item, QQuick3DTextureData *data)
{
    setDeclared(texture, "source", source);
    setDeclared(texture, "sourceItem", QVariant::fromValue(item));
    setDeclared(texture, "textureData", QVariant::fromValue(data));
}

} // namespace

QColor Material3D::color(const char *name) const
{
    return m_material ? m_material->property(name).value<QColor>() : QColor();
}

void Material3D::setColor(const char *name, const QColor &color) const
{
    setDeclared(m_material, name, color);
}

void Material3D::setTexture(const char *name, const QUrl &source) const
{
    fill(texture(name), source, nullptr, nullptr);
}

void Material3D::setTexture(const char *name, const QImage &image) const
{
    QObject *slot = texture(name);
    if (!slot || image.isNull())
        return clearTexture(name);

    // An earlier one is used again, as each new one would stay a child of the texture for as long
    // as that lives.
    auto *data = slot->findChild<PictureData *>();
    if (!data)
        data = new PictureData(static_cast<QQuick3DObject *>(slot));
    data->setImage(image);
    fill(slot, {}, nullptr, data);
}

void Material3D::setTexture(const char *name, QQuickItem *item) const
{
    // The texture would make a layer of its own otherwise, and touch it after the view has gone.
    if (item)
        QQmlProperty::write(item, "layer.enabled", true);
    fill(texture(name), {}, item, nullptr);
}

void Material3D::clearTexture(const char *name) const
{
    fill(texture(name), {}, nullptr, nullptr);
}

bool Material3D::hasTexture(const char *name) const
{
    const QObject *slot = texture(name);
    return slot && slot->property("filled").toBool();
}

QVector2D Material3D::textureOffset(const char *name) const
{
    const QObject *slot = texture(name);
    return slot ? slot->property("offset").value<QVector2D>() : QVector2D();
}

void Material3D::setTextureOffset(const char *name, QVector2D offset) const
{
    setDeclared(texture(name), "offset", offset);
}

void Material3D::apply(const QVariantMap &values) const
{
    // The material's declaration decides what a value means: under a texture's name it is an image
    // or else a URL, so the string "qrc:/dots.png" is loaded there, while under any other name it
    // is set as it is.
    for (const auto &[key, value] : values.asKeyValueRange()) {
        const QByteArray name = key.toUtf8();
        if (!texture(name))
            setDeclared(m_material, name, value);
        else if (value.typeId() == QMetaType::QImage)
            setTexture(name, value.value<QImage>());
        else
            setTexture(name, value.toUrl());
    }
}

QObject *Material3D::texture(const char *name) const
{
    // The conversion gives null for a colour or a number, so this also tells whether a name stands
    // for a texture at all, as apply() needs.
    QObject *slot = m_material ? m_material->property(name).value<QObject *>() : nullptr;
    // A TextureInput only holds the texture, so this goes one step further in.
    if (slot && slot->inherits("QQuick3DShaderUtilsTextureInput"))
        slot = slot->property("texture").value<QObject *>();
    return slot && slot->inherits("QQuick3DTexture") ? slot : nullptr;
}
