import QtQuick
import Mivo.Home
import Mivo.Robot3d
import Mivo.Ui

SimplePopup {
    id: popup

    required property Quor1009NewsManager news
    readonly property alias picker: picker

    objectName: "quor_1032_Hontai_Change_Canvas"

    RobotPicker {
        id: picker
        popup: popup.manager
        currentRobot: current.robot
        otherRobots: others
        m_NewsManager: popup.news
    }

    PopupCard {
        buttons: Button {
            width: parent.width
            primary: false
            text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            sound: SE.No
            onClicked: picker.HideHontaiChangePopup()
        }

        PopupTitle { text: Texts.get("QUOR_STR_BTN_HOME_SWITCH") }
        RobotRow { id: current; objectName: "CurrentHontai"; sound: SE.No; onClicked: picker.HideHontaiChangePopup() }
        Column {
            objectName: "OtherRobots"
            width: parent.width
            spacing: Theme.gapSmall

            RobotList { id: others; onPicked: index => picker.onClick_HontaiChangeItem(index) }
        }
    }
}
