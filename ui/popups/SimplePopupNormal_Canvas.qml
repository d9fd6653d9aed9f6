import Mivo.Ui

SimplePopup {
    id: popup

    objectName: "SimplePopupNormal_Canvas"
    z: Layer.SharedPopup

    SimplePopupNormalController { id: dialog; m_PopupManager: popup.manager }
    DialogCard { controller: dialog; centred: false }
}
