#pragma once

#include "engine/scene/scene_tree.h"
#include "engine3d/space/component_3d.h"

namespace quor_06_play {

// Keeps its node flat on the floor, below the toy that it is in.
class FloorShadow : public Component3D {
    Q_OBJECT
    QML_ELEMENT

protected:
    void lateUpdate() override
    {
        const QVector3D toy = Transform3D::of(SceneTree::parent(object()))->position();
        transform()->setPose({Space::flat(toy), {}});
    }
};

} // namespace quor_06_play
