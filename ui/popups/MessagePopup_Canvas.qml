import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "MessagePopup_Canvas"
    z: Layer.Notice
    hasBackdrop: false

    MessagePopupController { id: message; m_PopupManager: popup.manager }
    PopupCard {
        border { width: 2; color: Theme.line }

        PopupText { text: message.text; color: message.color; bold: true }
    }
}
