import Mivo.Ui
import Mivo.Server
import Mivo.Robot3d
import Mivo.Contents

AppScene {
    ContentsMenu { id: menu; objectName: "ContentsMenu"; m_fasion: wardrobe; eyesButton: eyes.button; voiceButton: voice.button }
    Fashion_Canvas {
        id: wardrobe

        chooserTemplate: "FashionChooserPage"
        m_downloadConfirmProgress: downloads.manager
        m_headerCanvas: page
        m_furumai_contents: page
    }

    ContentsPage {
        id: page

        title: Texts.get("QUOR_STR_LBL_CONTENT_SCRN_NAME")
        onBackClicked: Screens.go(Screens.RobotPage)

        ContentsEntry { text: Texts.get("QUOR_STR_BTN_CONTENT_ACTION"); picture: "contents_trick"; onClicked: menu.onClick_Behaviour() }
        ContentsEntry {
            id: eyes

            text: Texts.get("QUOR_STR_BTN_CONTENT_EYE_COLOR")
            picture: "contents_eyes"
            onClicked: menu.onClick_EyeTheme()
        }
        ContentsEntry {
            id: voice

            text: Texts.get("QUOR_STR_BTN_CONTENT_VOICE")
            picture: "contents_voice"
            onClicked: menu.onClick_Voice()
        }
        ContentsEntry { text: Texts.get("QUOR_STR_BTN_CONTENT_CUSTOMIZE"); picture: "contents_wearables"; onClicked: menu.onClick_Fashion() }
    }
    DownloadProgress_Canvas { id: downloads }
}
