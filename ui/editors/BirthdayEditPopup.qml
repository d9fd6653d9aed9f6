import QtQuick
import Mivo.Ui

PopupFrame {
    id: popup

    readonly property alias manager: editor
    property string title: Texts.get("QUOR_STR_LBL_USER_CONF_BIRTHDAY")

    QuorBirthdayEditPopup { id: editor; m_Animator: popup.animator }
    PopupCard {
        buttons: PopupButtons {
            yesEnabled: editor.canConfirm
            onYes: editor.OnClickOK()
            onNo: editor.OnClickCancel()
        }

        PopupTitle { text: popup.title }
        Item {
            width: parent.width
            height: 7 * Theme.touchTarget

            DateWheel {
                objectName: "Year"
                column: editor.year
                among: editor.columnCount
                Accessible.name: Texts.get("QUOR_STR_LBL_USER_CONF_YEAR")
            }
            DateWheel {
                objectName: "Month"
                column: editor.month
                among: editor.columnCount
                Accessible.name: Texts.get("QUOR_STR_LBL_USER_CONF_MONTH")
            }
            DateWheel {
                objectName: "Day"
                column: editor.day
                among: editor.columnCount
                Accessible.name: Texts.get("QUOR_STR_LBL_USER_CONF_DAY")
            }
        }
        PopupText {
            text: editor.canConfirm ? "" : Texts.get("QUOR_STR_ERR_USER_CONF_INVALID_DATE")
            size: Theme.textCaption
            color: Theme.danger
        }
    }
}
