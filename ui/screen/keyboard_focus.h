#pragma once

#include "engine/scene/component.h"

// Leads the Tab key through a screen.
class KeyboardFocus : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    bool eventFilter(QObject *window, QEvent *event) override;
};
