#pragma once

#include "engine/scene/component.h"

// Stands in a popup, and is enabled while that covers the screen. By it the input block, the loading icon and the back
// key know that the owner is being asked something.
class OpenPopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool atRest READ isAtRest WRITE setAtRest)
    // For a popup on which the back key does what it did before the popup opened.
    SCENE_FIELD(bool, passesBackKey, false)

public:
    // The one that the owner sees on top, if any.
    static const OpenPopup *topmost();
    static const QList<const OpenPopup *> &all();

    bool isAtRest() const { return m_isAtRest; }
    void setAtRest(bool atRest);
    quint64 openedInFrame() const { return m_openedInFrame; }
    // When it opened or came to rest, counted like the guards of UIDisabledManager.
    quint64 turn() const { return m_turn; }

protected:
    void switched(bool on) override;
    void removed() override { switched(false); }

private:
    bool m_isAtRest = true;
    quint64 m_openedInFrame = 0;
    quint64 m_turn = 0;
};
