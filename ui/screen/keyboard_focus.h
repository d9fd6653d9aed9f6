#pragma once

#include "engine/scene/component.h"

// Leads the Tab key through a screen, and leaves the ring where it was while another window has the keyboard.
class KeyboardFocus : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    QPointer<QQuickItem> m_marked;
};
