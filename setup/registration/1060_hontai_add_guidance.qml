import QtQuick
import Mivo.Ui
import Mivo.Owner
import Mivo.Setup

AppScene {
    Quor1060HontaiAddGuidanceSM { id: manager }

    WelcomePage {
        picture: "vignette_home"
        title: Texts.get("QUOR_STR_LBL_REGST_LINK_OZLE")
        message: Texts.get("QUOR_STR_GUD_REGST_LINK_OZLE")
        buttons: [
            WideButton { caption: "QUOR_STR_BTN_REGST_LINK_OZLE"; onClicked: manager.OnClick_Next() },
            LinkButton {
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_REGST_NOT_LINK")
                sound: SE.No
                onClicked: Screens.go(Screens.Home)
            }
        ]

        NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_REGST_LINK_OZLE_NOTE") }
    }
}
