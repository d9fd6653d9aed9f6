#pragma once

#include "engine/scene/component.h"

// Stands in for a screen that has no scene file: its title, the way back, and the ways to the screens below it.
class PlaceholderScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, screen, 0)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(int, parentScreen, 0)
    VIEW_STATE(QVariantList, onwardScreens, {})

public:
    Q_INVOKABLE void goTo(int other);

protected:
    void awake() override;
    void start() override;
};
