import QtQuick
import Mivo.Home
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias notice: notice

    signal policyClicked

    objectName: "BackupBioInfoPopup"

    BackupNotice { id: notice; backupBioInfoPopup: popup.manager }

    PopupCard {
        buttons: PopupButtons { hasNo: false; onYes: popup.manager.OnClickYesButton() }

        PopupEmblem { name: "lock" }
        PopupTitle { text: Texts.get("QUOR_STR_LBL_HOME_ANNOUNCE_03") }
        PopupText { text: Texts.get("QUOR_STR_GUD_HOME_ANNOUNCE_03"); horizontalAlignment: Text.AlignLeft }
        LinkButton {
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_HOME_PRIVACY_POLICY")
            sound: SE.Yes
            onClicked: popup.policyClicked()
        }
    }
}
