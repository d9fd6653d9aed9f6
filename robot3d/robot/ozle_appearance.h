#pragma once

#include "engine/scene/component.h"
#include "engine3d/space/material_3d.h"

namespace quor_06_play {

// Gives the robot model that it stands in its body colour and eye design.
class OZLEAppearance : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    // An unknown colour gives the default one. The eyes go back to the default design.
    void InitModelMaterial(const QString &bodyColor);
    // An unknown design changes nothing.
    void SetEyeColor(const QString &skinId);
    static QStringList GetBodyColors();

    // The material of one named part of a robot; none when it has no such part.
    static Material3D materialOf(QObject *robot, const QString &rendererName);
    static constexpr auto leftEyeName = "ozle_eye_L";
    static constexpr auto rightEyeName = "ozle_eye_R";
};

} // namespace quor_06_play
