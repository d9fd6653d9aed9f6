/*
 * Holds the caption with a dance's name and the manager through which it is shown and hidden.
 */
#pragma once

#include "engine/scene/component.h"

// The caption under a dancing robot.
class OzleDanceNameItemController : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(QString, nameText, {})

public:
    void Show(const QString &name);
    void Hide();
};

class OzleDanceNameManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(OzleDanceNameItemController, nameItem)

public:
    void ShowDanceName(const QString &name) { nameItem->Show(name); }
    void HideDanceName() { nameItem->Hide(); }

protected:
    // A scene begins without a caption, whatever state the item was given before.
    void start() override { HideDanceName(); }
};
