#pragma once

#include <QColor>
#include <QImage>
#include <QPointer>
#include <QQuickItem>
#include <QUrl>
#include <QVariantMap>
#include <QVector2D>

// A handle on one material of a scene file. Each object made from a template has materials of its own, so a change
// never reaches its siblings. Colours and textures go by the names of the material's properties: `Surface` has
// "_Color" and "_MainTex", and any other material may declare more, a texture as a `TextureSlot` or as a TextureInput
// that holds one. What a material doesn't declare is ignored, and so is everything on a handle without a material.
class Material3D {
public:
    static constexpr const char *mainColor = "_Color";
    static constexpr const char *mainTexture = "_MainTex";

    Material3D(QObject *material = nullptr) : m_material(material) {}
    explicit operator bool() const { return !m_material.isNull(); }
    QObject *object() const { return m_material; }

    QColor color(const char *name = mainColor) const;
    void setColor(const char *name, const QColor &color) const;

    // An empty source, image or item clears the texture.
    void setTexture(const char *name, const QUrl &source) const;
    void setTexture(const char *name, const QImage &image) const;
    // Live: whatever the item draws, such as a video or the camera's picture. Qt wants one that has children
    // to be a FocusScope.
    void setTexture(const char *name, QQuickItem *item) const;
    void clearTexture(const char *name) const;
    bool hasTexture(const char *name) const;

    // In widths and heights of the picture, from its bottom left.
    QVector2D textureOffset(const char *name) const;
    void setTextureOffset(const char *name, QVector2D offset) const;

    // Takes on a stored material, such as {"_Color": "#f4f1ea", "roughness": 0.4, "_MainTex": "qrc:/dots.png"}.
    void apply(const QVariantMap &values) const;

private:
    QObject *texture(const char *name) const;

    QPointer<QObject> m_material;
};
