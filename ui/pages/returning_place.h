#pragma once

#include "engine/scene/component.h"

// A page that is opened again by the way back shows where the owner left it.
class ReturningPlace : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, view) // A Flickable.

protected:
    void start() override;
    void update() override;
    void removed() override;

private:
    QString m_scene;
    qreal m_wanted = 0;
    std::optional<qreal> m_shown; // As near to it as the page has room.
};
