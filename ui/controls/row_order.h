#pragma once

#include "engine/scene/component.h"

// Stands in a ListView. Tab and the screen reader go through its rows in the order in which they were made, which
// after scrolling up is no longer from top to bottom; this puts them back in line.
class RowOrder : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, content)

protected:
    void awake() override;
    void lateUpdate() override;

private:
    bool m_hasNewRows = false;
};
