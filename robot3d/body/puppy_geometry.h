#pragma once

#include <QQuick3DGeometry>
#include <QQuick3DTextureData>
#include <QtQml/qqmlregistration.h>

class PuppyRig;

// One of the puppy's meshes. It is sculpted when it is first drawn, once for all puppies.
class PuppyGeometry : public QQuick3DGeometry {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Part part MEMBER m_part REQUIRED)

public:
    enum Part { Head, Body, BodyWithoutCollar, EarsAndTail, LeftEye, RightEye, Shadow };
    Q_ENUM(Part)

    explicit PuppyGeometry(QQuick3DObject *parent = nullptr);

protected:
    QSSGRenderGraphObject *updateSpatialNode(QSSGRenderGraphObject *node) override;

private:
    Part m_part = Head;
};

// Carries a frame's bones and eyes to the shaders as one row of numbers: a node for each bone would cost far more.
class PuppyPoseTexture : public QQuick3DTextureData {
    Q_OBJECT
    QML_ELEMENT

public:
    explicit PuppyPoseTexture(QQuick3DObject *parent = nullptr);

    void show(const PuppyRig &rig);
};
