#pragma once

#include "engine3d/space/component_3d.h"
#include "engine3d/space/material_3d.h"

#include <QQmlListProperty>

// The drawn side of an object. On a Model it needs no settings. A part made of several models gets one on a node of
// its own, naming the materials that they share:  Node { objectName: "ozle_tail"; Renderer { materials: [fur] } }
// Switched off, its object is not drawn, and everything else about it goes on.
class Renderer : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlListProperty<QObject> materials READ materialList)
public:
    explicit Renderer(QObject *parent = nullptr);

    // The object's renderer; a plain Model gets one on first use. None for anything else.
    static Renderer *of(QObject *object);
    // Those of the object and of all that is active in it, outermost first.
    static QList<Renderer *> allIn(QObject *object);

    Material3D material(int slot = 0) const;
    // Around the object's models, in the world and in the object's own space.
    Bounds bounds() const;
    Bounds localBounds() const;

private:
    QQmlListProperty<QObject> materialList() { return {this, &m_materials}; }
    QList<QVector3D> corners() const;

    QList<QObject *> m_materials;
};
