#pragma once

#include "engine/scene/component.h"

// Stands in a ListView. Tab and the screen reader go through its rows in the order in which they were made, spare ones
// included. This puts them in line from top to bottom, and hides those that wait to be used again.
class RowOrder : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, content)

public:
    Q_INVOKABLE void putInLine();

protected:
    void awake() override;
    void lateUpdate() override { putInLine(); }

private slots:
    void rowPooled() { showSendersRow(false); }
    void rowReused() { showSendersRow(true); }

private:
    void showSendersRow(bool shown);

    bool m_hasNewRows = false;
};
