import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "SimplePopupSquare_Canvas"
    z: Layer.SharedPopup

    SimplePopupSquareController { id: dialog; m_PopupManager: popup.manager }
    DialogCard { controller: dialog; minimumHeight: 420 }
}
