#pragma once

#include "engine/scene/component.h"

// Takes each press on a greyed control, which Qt would pass on to whatever lies below. A list still scrolls from there.
class GreyedControls : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    QScopedPointer<QQuickItem, QScopedPointerDeleteLater> m_cover; // While a finger is on one.
};
