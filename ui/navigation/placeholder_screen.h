#pragma once

#include "engine/scene/component.h"

// Stands in for a screen that has no scene file: its title and the way back.
class PlaceholderScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, screen, 0)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(int, parentScreen, 0)

public:
    Q_INVOKABLE void goBack();

protected:
    void awake() override;
};
