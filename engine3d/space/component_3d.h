/*
 * Looks up the Transform3D of the component's node on first use and keeps the pointer for later
 * calls.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine3d/space/transform_3d.h"

// Logic placed on a 3D node.
class Component3D : public Component {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using Component::Component;

    Transform3D *transform() const
    {
        if (!m_transform)
            m_transform = Transform3D::of(object());
        return m_transform;
    }

private:
    mutable Transform3D *m_transform = nullptr;
};
