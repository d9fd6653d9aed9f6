import QtQuick
import Mivo.Contents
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

    ContentsMenu { id: menu; objectName: "ContentsMenu" }
    ContentsPage {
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
    }
}
