#pragma once

#include "engine/scene/component.h"

// Stands in a button, and tells a click from a press that is held for a second. Listen here, not to the button.
class LongPressButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(bool, m_InvokeClickWhenLongPress, false)

signals:
    void click();
    void longPress();

protected:
    void awake() override;
    void switched(bool) override { stopWaiting(); }

private slots:
    void startWaiting();
    void stopWaiting() { m_longPressCoroutine.stop(); }
    void buttonClicked();

private:
    Task<> awaitLongPress();

    TaskHandle m_longPressCoroutine;
    bool m_IsLongPressInvoked = false;
};
