import QtQuick
import Mivo.Contents
import Mivo.Ui

ContentsPage {
    id: page

    required property SkinInformation information
    property alias defaultPicture: portrait.picture

    buttons: [
        Button {
            objectName: "ChangeButton"
            width: parent.width
            visible: !page.information.isInUse
            text: Texts.get("QUOR_STR_BTN_GENERAL_CHANGE")
            sound: SE.Yes
            onClicked: page.information.Change()
        },
        Button {
            width: parent.width
            visible: page.information.offersUpdate
            text: Texts.get("QUOR_STR_BTN_EYE_DETAIL_UPDATE")
            sound: SE.Yes
            onClicked: page.information.VerisonUpdate()
        }
    ]

    ContentPortrait { id: portrait; size: 420; icon: page.information.icon; name: page.information.name }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: Theme.gapSmall

        ContentTag { text: page.information.genre }
        ContentTag {
            objectName: "CheckIcon"
            visible: page.information.isInUse
            iconName: "check"
            text: Texts.get("QUOR_STR_LBL_EYE_DETAIL_APPLY_EYE")
        }
    }
    Section {
        padded: true

        BodyText { text: page.information.description }
        NoteText { text: page.information.credits }
    }
}
