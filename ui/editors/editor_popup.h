#pragma once

#include "engine/animation/animator.h"

// A popup in which the owner enters something. It blocks no input while it moves, but takes only one answer.
class EditorPopup : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Animator, m_Animator)
    VIEW_STATE(bool, canConfirm, false)

public:
    TaskHandle Show();
    TaskHandle Hide();
    bool IsOpen() const { return m_isOpen; }
    bool IsHideComplete() const { return !m_isOpen && !m_motion.isRunning(); }

    Q_INVOKABLE void OnClickOK();
    Q_INVOKABLE void OnClickCancel();

protected:
    virtual void prepare() = 0;
    virtual void report() = 0;
    // Ends when the popup has closed or gone. Meanwhile the back key cancels it.
    Task<> showUntilClosed();

private:
    TaskHandle m_motion;
    bool m_isOpen = false;
};
