#pragma once

#include "engine/scene/component.h"

// Lets the 3D view it stands in rest while nobody can see it: hidden, or under an opaque rectangle such as a page.
// All in it goes on moving, but isn't drawn.
class ViewRest : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, rests, false)

public:
    using Component::Component;

protected:
    void awake() override;
    void lateUpdate() override;

private:
    QPointer<QObject> m_sceneManager;
};
