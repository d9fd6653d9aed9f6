import QtQuick
import Mivo.Core
import Mivo.Setup
import Mivo.Ui

AppScene {
    Quor1033HontaiAddSM {
        id: manager

        codePopup: codeInput.manager
        scanPopup: scanner.manager
        camera: picture
        completedPopup: completed.manager
    }

    PuppyPage {
        visible: manager.isAuthCodeInput
        title: Texts.get("QUOR_STR_LBL_REGST_REG_OZLE")
        sound: SE.No
        vignette: "vignette_key"
        message: manager.explanation
        onBackClicked: manager.goBack()
        buttons: WideButton {
            enabled: manager.canSubmit
            caption: manager.isRegionUs ? "QUOR_STR_BTN_GENERAL_NEXT" : "QUOR_STR_BTN_REGST_REGISTER"
            onClicked: manager.OnClickSubmitAuthCode()
        }

        Section {
            footnote: Texts.get("QUOR_STR_LBL_REGST_PRODUCTKEY_NOTE")

            ListRow {
                iconName: "edit"
                text: Texts.get("QUOR_STR_LBL_REGST_PRODUCTKEY")
                value: manager.authCode
                sound: SE.Yes
                onClicked: manager.ShowAuthCodePopup()
            }
            ListRow { iconName: "qr"; text: Texts.get("QUOR_STR_BTN_REGST_READ_QR_CODE"); sound: SE.Yes; onClicked: manager.ShowScanQRCodePopup() }
        }
    }
    PuppyPage {
        visible: !manager.isAuthCodeInput
        title: Texts.get("QUOR_STR_LBL_REGST_REG_OZLE")
        sound: SE.No
        vignette: "vignette_home"
        heading: Texts.get("QUOR_STR_GUD_REGST_ZIPCODE")
        onBackClicked: manager.goBack()
        buttons: [
            WideButton { enabled: manager.canSubmit; caption: "QUOR_STR_BTN_REGST_REGISTER"; onClicked: manager.OnClickSubmitZipCode() },
            LinkButton {
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_REGION_CONF_REGION_CONF")
                sound: SE.Yes
                onClicked: manager.OnClickGoBackToStart()
            }
        ]

        Section {
            footnote: Texts.get("QUOR_STR_LBL_REGST_ZIPCODE_INPUT_NOTE")

            ListRow {
                iconName: "pin"
                text: Texts.get("QUOR_STR_LBL_REGST_ZIPCODE_INPUT")
                value: manager.zipCode
                sound: SE.Yes
                onClicked: manager.ShowZipCodePopup()
            }
        }
    }

    NameEditPopup { id: codeInput }
    Dialog {
        id: scanner

        message: Texts.get("QUOR_STR_GUD_REGST_READ_QR_CODE")
        hasYes: false
        onNo: manager.ReturnToTop()

        Rectangle {
            width: parent.width
            height: width
            color: Theme.ink

            CameraPicture { id: picture; anchors.fill: parent }
            Rectangle {
                anchors { fill: parent; margins: 100 }
                radius: Theme.radius
                color: "transparent"
                border { width: 6; color: Theme.surface }
            }
        }
    }
    CompletedDialog { id: completed }
}
