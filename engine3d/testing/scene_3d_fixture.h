#pragma once

#include "engine/testing/scene_fixture.h"
#include "engine3d/space/transform_3d.h"

void PrintTo(const QVector3D &vector, std::ostream *out);
testing::AssertionResult isNear(QVector3D actual, QVector3D expected, float tolerance = 1e-4f);

// A scene of 3D nodes in a view that fills the screen. "Camera_3D_default" stands a metre behind the origin and looks
// at it; a TouchLayer gives the touches to the nodes, and to the node "Background" that holds them all.
class Scene3DTest : public SceneTest {
public:
    // `overlay` is items above the view. QtQuick3D and Mivo.Engine3d are imported already, and so are `imports`.
    void load3D(const QString &nodes, const QString &overlay = {});
    Transform3D &transform(const QString &path) { return *Transform3D::of(object(path)); }
    // Where a point of the world is seen in the window.
    QPoint windowPoint(QVector3D point);
    // One frame with the fingers at these points of the window. Those missing from the frame before are lifted.
    void touch(const QList<QPoint> &fingers);

    QString imports;

private:
    QList<QPoint> m_fingers;
};
