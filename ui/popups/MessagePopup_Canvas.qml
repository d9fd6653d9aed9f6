import QtQuick
import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "MessagePopup_Canvas"
    z: Layer.Notice
    hasBackdrop: false
    Accessible.ignored: true // A screen reader reads out the toast by itself.

    MessagePopupController { id: message; m_PopupManager: popup.manager }
    Toast { text: message.text; ink: message.color; iconName: message.isDone ? "check" : "" }
}
