import QtQuick
import Mivo.Contents
import Mivo.Friends
import Mivo.Robot3d
import Mivo.Ui

AppScene {
    component Entry: Section {
        id: entry

        property alias text: row.text
        property alias detail: row.detail
        property alias picture: row.picture
        property alias icon: decoded.text

        signal clicked

        PictureRow {
            id: row

            bold: true
            hasDivider: false
            image: decoded.image
            avatar { size: 184; color: "transparent" }
            sound: SE.Yes
            onClicked: entry.clicked()

            Base64Image { id: decoded }
        }
    }

    ContentsMenu { id: menu; objectName: "ContentsMenu"; m_fasion: wardrobe }
    Fashion_Canvas {
        id: wardrobe

        m_selectFashion: fashionPage.chooser
        m_downloadConfirmProgress: downloads.manager
        m_headerCanvas: page
        m_furumai_contents: page
    }

    ContentsPage {
        id: page

        title: Texts.get("QUOR_STR_LBL_CONTENT_SCRN_NAME")
        onBackClicked: Screens.go(Screens.RobotPage)

        Entry { text: Texts.get("QUOR_STR_BTN_CONTENT_ACTION"); picture: "contents_trick"; onClicked: menu.onClick_Behaviour() }
        Entry {
            text: Texts.get("QUOR_STR_BTN_CONTENT_EYE_COLOR")
            detail: menu.eyesName
            picture: "contents_eyes"
            icon: menu.eyesIcon
            onClicked: menu.onClick_EyeTheme()
        }
        Entry {
            text: Texts.get("QUOR_STR_BTN_CONTENT_VOICE")
            detail: menu.voiceName
            picture: "contents_voice"
            icon: menu.voiceIcon
            onClicked: menu.onClick_Voice()
        }
        Entry { text: Texts.get("QUOR_STR_BTN_CONTENT_CUSTOMIZE"); picture: "contents_wearables"; onClicked: menu.onClick_Fashion() }
    }
    FashionChooserPage { id: fashionPage; downloads: downloads.manager }
    DownloadProgress_Canvas { id: downloads }
}
