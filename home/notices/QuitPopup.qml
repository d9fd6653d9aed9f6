import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias question: question

    objectName: "ApplicationQuitCheck_popup_Canvas"

    QuitQuestion { id: question; m_AppQuitCheckPopup: popup.manager }

    PopupCard {
        buttons: PopupButtons {
            yesText: Texts.get("QUOR_STR_BTN_HOME_QUIT")
            onYes: question.OnClick_AppQuit()
            onNo: { SE.play(SE.No); question.OnClick_CancelAppQuitCheckPopup() }
        }

        Picture { anchors.horizontalCenter: parent.horizontalCenter; width: 200; height: 200; name: "mivo_face" }
        PopupTitle { text: Texts.get("QUOR_STR_GUD_HOME_CONFIRM_QUIT") }
    }
}
