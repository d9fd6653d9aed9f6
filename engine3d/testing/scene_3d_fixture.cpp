/*
 * Builds a small 3D scene from QML text and plays fingers on it for tests. Set imports, if needed,
 * before load3D; windowPoint then turns a point of that scene into a window pixel to hand to
 * touch. A touch is compared with the fingers of the one before, kept in m_fingers, and ends by
 * running a frame.
 */
#include "engine3d/testing/scene_3d_fixture.h"

#include "engine/scene/stage.h"
#include "engine3d/space/camera_3d.h"

#include <QTest>

void PrintTo(const QVector3D &vector, std::ostream *out)
{
    *out << '(' << vector.x() << ", " << vector.y() << ", " << vector.z() << ')';
}

// The tolerance bounds the straight distance, not each axis: (0, 0, 0) against (3, 4, 0) is 5 off.
testing::AssertionResult isNear(QVector3D actual, QVector3D expected, float tolerance)
{
    return testing::AssertionResult(actual.distanceToPoint(expected) <= tolerance)
           << testing::PrintToString(actual) << " against " << testing::PrintToString(expected);
}

void Scene3DTest::load3D(const QString &nodes, const QString &overlay)
{
    // The three texts go in with one arg call, so a "%1" inside nodes or overlay is left as it is.
    loadQml(QString(R"(import QtQuick3D; import Mivo.Engine3d; %1
        Rectangle {
            color: "#fdf6ec"
            TouchLayer { anchors.fill: parent; camera: camera; background: background }
            SceneView {
                objectName: "View"
                SceneCamera { id: camera; objectName: "Camera_3D_default"; z: 100 }
                DirectionalLight { eulerRotation.x: -45; ambientColor: "#808080" }
                Node { id: background; objectName: "Background"; %2 }
            }
            %3
        })")
                .arg(imports, nodes, overlay));
}

QPoint Scene3DTest::windowPoint(QVector3D point)
{
    const QVector3D onScreen = component<Camera3D>("Camera_3D_default").worldToScreenPoint(point);
    return world().stage().flipped(onScreen.toPointF()).toPoint();
}

void Scene3DTest::touch(const QList<QPoint> &fingers)
{
    static const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    auto event = QTest::touchEvent(&window, screen.get(), false);
    // A finger's id is its index in the list. After {a, b}, a call with {c} moves finger 0 to c
    // and lifts finger 1 at b; an empty list lifts them all.
    for (int id = 0; id < std::max(fingers.size(), m_fingers.size()); ++id) {
        if (id >= m_fingers.size())
            event.press(id, fingers[id]);
        else if (id >= fingers.size())
            event.release(id, m_fingers[id]);
        else
            event.move(id, fingers[id]);
    }
    event.commit();
    m_fingers = fingers;
    step();
}
