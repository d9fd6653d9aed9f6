#pragma once

#include "ui/navigation/back_key_manager.h"

// A BackEntry for a control that has no logic of its own: it is on the stack while this is enabled.
class BackKeyListener : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, entryId, 0)

signals:
    void pressed();

protected:
    void switched(bool on) override;

private:
    std::optional<BackEntry> m_entry;
};
