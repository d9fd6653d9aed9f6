#pragma once

#include "engine/scene/component.h"

// A page that is shown again by the way back looks as the owner left it: read as far, and with the keyboard's focus on
// the control that led away.
class ReturningPlace : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, view) // A Flickable.

protected:
    void awake() override;
    void start() override;
    void update() override;
    void removed() override;

private:
    void arrive();
    void leave();
    bool hasReadAsFar();
    bool hasFocusBack();

    QString m_scene;
    bool m_isArriving = true;
    qreal m_wanted = 0;
    std::optional<qreal> m_shown; // As near to it as the page has room.
    QString m_control;            // The last that had the focus.
    double m_patienceEnd = 0;
};
