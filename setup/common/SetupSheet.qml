import QtQuick
import Mivo.Setup
import Mivo.Ui

// Some rows under a title, which rise from the lower edge. Logic holds its `controller`.
SimplePopup {
    id: sheet

    default property alias rows: rows.data
    property alias title: title.text
    property alias backKeyId: controller.backKeyId
    readonly property alias controller: controller

    readonly property BottomSheet card: BottomSheet {
        parent: sheet
        buttons: WideButton { caption: "QUOR_STR_BTN_GENERAL_CLOSE"; primary: false; sound: SE.No; onClicked: controller.close() }

        PopupTitle { id: title }
        Column { id: rows; width: parent.width; SetupSheetController { id: controller; popup: sheet.manager } }
    }
}
