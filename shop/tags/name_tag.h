#pragma once

#include "engine3d/space/camera_3d.h"

#include <QColor>

// Words that stand in a 3D scene: the name over a friend's robot, or the text of a card. NameTag.qml draws them.
class UINameController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, rectTransWorld) // Is turned towards the camera.
    SCENE_REF(QObject, rectTransLocal) // Is placed and scaled.
    // At this distance the tag has the size that it began with.
    SCENE_FIELD(float, scaleBaseDistance, 0.5f)
    SCENE_FIELD(bool, isBillboard, true)
    SCENE_FIELD(bool, autoScale, true)
    VIEW_STATE(QString, text, {})
    VIEW_STATE(QColor, color, {})

public:
    // The scene's default camera, unless one is set before the start.
    void SetCamera(Camera3D *camera) { m_camera = camera; }
    void SetLocalOffset(float x, float y, float z);
    void SetAutoScale(bool on) { autoScale = on; }
    void SetName(const QString &name) { text = name; }
    void SetNameColor(const QColor &textColor) { color = textColor; }
    void LookAt(const Transform3D &target);

protected:
    void start() override;
    void lateUpdate() override;

private:
    QPointer<Camera3D> m_camera;
    QVector3D m_scaleBase = Space::one;
};
