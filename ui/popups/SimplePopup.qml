import Mivo.Ui

// A screen's own popup. Its logic holds `manager`, and its buttons call that or the screen's logic:
//
//     SimplePopup {
//         id: note
//         PopupCard {
//             PopupText { text: Texts.get("...") }
//             buttons: PopupButtons { hasNo: false; onYes: note.manager.OnClickYesButton() }
//         }
//     }
PopupFrame {
    id: popup

    readonly property alias manager: manager

    SimplePopup_Manager { id: manager; m_PopupAnimController: popup.animator }
}
