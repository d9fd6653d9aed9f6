import QtQuick
import Mivo.Contents
import Mivo.Robot3d
import Mivo.Ui

AppScene {
    SharedTrickScreen { id: screen; hontaiListPopup: chooser.handle; robotList: robots; confirmPopup: confirmation.handle }

    Page {
        title: Texts.get("QUOR_STR_LBL_ACT_SHARE_INTRO_01")
        sound: SE.No
        onBackClicked: screen.leave()
        body.visible: screen.showsInformation
        buttons: [
            Button {
                width: parent.width
                visible: screen.showsInformation
                text: Texts.get("QUOR_STR_BTN_ACT_DETAIL_LEARN")
                sound: SE.Yes
                onClicked: screen.OnClick_BehaviorInfoOk()
            },
            Button {
                width: parent.width
                visible: screen.showsInformation
                primary: false
                text: Texts.get("QUOR_STR_BTN_GENERAL_CANSEL")
                sound: SE.No
                onClicked: screen.leave()
            }
        ]

        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_ACT_SHARE_INTRO_01") }
        ContentPortrait { size: 300; icon: screen.icon; picture: "contents_trick"; name: screen.pronunciation }
        Section {
            padded: true

            BodyText { text: screen.description }
        }
    }

    ContentDialog {
        id: chooser

        backKeyId: 1062002
        title: Texts.get("QUOR_STR_GUD_ACT_SHARE_INTRO_02")
        hasYes: false

        Column {
            width: parent.width
            spacing: Theme.gapSmall

            RobotList { id: robots; onPicked: index => { SE.play(SE.Yes); screen.OnClick_HontaiListItem(index) } }
        }
    }
    ContentDialog { id: confirmation; backKeyId: 1062003; title: screen.question; onYes: screen.OnClick_ConfirmOk() }
}
