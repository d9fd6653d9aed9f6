#pragma once

#include "engine/scene/component.h"

namespace quor_06_play {

// The robot's eyes: their animations, and the pattern they show where their picture is a grid of several.
class OZLEEye : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, gridX, 1)
    SCENE_FIELD(int, gridY, 1)
    // Of the patterns, row by row from the top left.
    SCENE_FIELD(QStringList, names, {})

public:
    // A state of the animator's eye layer, from its beginning.
    void PlayEye(const QString &name);
    void PlayAutoBlink() { PlayEye("eye_auto_blink"); }

    void SetEye(const QString &name);
    void SetOffset(int xIndex, int yIndex);

protected:
    void start() override;
};

} // namespace quor_06_play
