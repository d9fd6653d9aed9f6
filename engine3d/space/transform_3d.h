#pragma once

#include "engine3d/space/space.h"

#include <QObject>
#include <QPointer>
#include <QtQml/qqml.h>

// Where a 3D node stands, in the app's axes. Every change is mirrored into the drawn node, and what a scene file
// sets or animates on the node is seen here. A scene file may also place a node in the app's axes:
//     Node { Transform3D.localPosition: Qt.vector3d(0, 0.3, -1); Transform3D.localEulerAngles.x: 15 }
class Transform3D : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Transform3D is attached")
    QML_ATTACHED(Transform3D)
    Q_PROPERTY(QVector3D localPosition READ localPosition WRITE setLocalPosition NOTIFY changed)
    Q_PROPERTY(QVector3D localEulerAngles READ localEulerAngles WRITE setLocalEulerAngles NOTIFY changed)
public:
    // Made on first use, gone with the node. None for no node.
    static Transform3D *of(const QObject *node);
    static Transform3D *qmlAttachedProperties(QObject *node) { return new Transform3D(node); }
    QObject *object() const { return parent(); }

    QVector3D localPosition() const { return m_position; }
    QQuaternion localRotation() const { return m_rotation; }
    QVector3D localEulerAngles() const { return Space::eulerAngles(m_rotation); }
    QVector3D localScale() const { return m_scale; }
    void setLocalPosition(QVector3D position);
    void setLocalRotation(const QQuaternion &rotation);
    void setLocalEulerAngles(QVector3D angles) { setLocalRotation(Space::euler(angles)); }
    void setLocalScale(QVector3D scale);

    QVector3D position() const { return transformPoint({}); }
    QQuaternion rotation() const;
    QVector3D eulerAngles() const { return Space::eulerAngles(rotation()); }
    Pose pose() const { return {position(), rotation()}; }
    QVector3D worldScale() const;
    void setPosition(QVector3D position);
    void setRotation(const QQuaternion &rotation);
    void setPose(const Pose &pose);
    void setWorldScale(QVector3D scale);

    QVector3D right() const { return transformDirection(Space::right); }
    QVector3D up() const { return transformDirection(Space::up); }
    QVector3D forward() const { return transformDirection(Space::forward); }
    void lookAt(QVector3D point, QVector3D upwards = Space::up);

    // From the node's own space into the world, and back. Directions are turned but not scaled.
    QVector3D transformPoint(QVector3D point) const;
    QVector3D inverseTransformPoint(QVector3D point) const;
    QVector3D transformDirection(QVector3D direction) const { return rotation() * direction; }
    QVector3D inverseTransformDirection(QVector3D direction) const { return rotation().conjugated() * direction; }

    // A new empty node under this one, at its origin. To move a node under another, see SceneTree::reparent.
    Transform3D *addChild(const QString &name);

signals:
    void changed();

private slots:
    void takePosition();
    void takeRotation();
    void takeScale();
    void takeParent();

private:
    explicit Transform3D(QObject *node);
    QVector3D transformVector(QVector3D vector) const;
    template <class T> T read(int property) const;
    template <class T> void mirror(int property, T value);

    QVector3D m_position;
    QQuaternion m_rotation;
    QVector3D m_scale = Space::one;
    QPointer<Transform3D> m_outer;
    bool m_isNode = false;
    bool m_isMirroring = false;
};
