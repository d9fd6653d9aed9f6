#pragma once

#include "ui/popups/scene_popup.h"
#include "ui/popups/simple_popup.h"

#include <QColor>

// One message, with no answer.
class SimplePopupMessageController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, text, {})

public:
    void Setup(const QString &message);
};

class MessagePopupController : public SimplePopupMessageController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QColor, color, {})
    VIEW_STATE(bool, isDone, false)

public:
    // Dark grey, or red.
    void Setup(const QString &message, bool isBlack);
};

// The app-wide notice that goes away by itself: Setup(), then ShowHide(). The screen stays in use below it.
class MessagePopupManager : public Service<MessagePopupManager> {
public:
    MessagePopupController *Setup(const QString &text, bool isBlack);
    bool Show() { return m_controller.call(&MessagePopupController::Show); }
    bool Hide() { return m_controller.call(&MessagePopupController::Hide); }
    bool IsOpen() const { return m_controller && m_controller->IsOpen(); }
    // Each call hides after its own time, whatever is shown by then.
    void ShowHide(double shownSeconds = 3) { run(ShowHideCoroutine(shownSeconds)); }
    // That something has worked. It sets itself up.
    void TellDone(const QString &text);

private:
    Task<> ShowHideCoroutine(double shownSeconds);

    ScenePopup<MessagePopupController> m_controller{"prefab/00_common/ui/MessagePopup_Canvas", "MessagePopup"};
};

namespace Util::Utility {

// Shows a screen's own popup for three seconds, with the back key off.
Task<> ShowMessagePopupCoroutine(QPointer<SimplePopup_Manager> popup);

} // namespace Util::Utility
