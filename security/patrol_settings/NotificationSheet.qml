pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

SimplePopup {
    id: popup

    readonly property alias logic: logic

    objectName: "NotificationSheet"

    PatrolNotification { id: logic; popup: popup.manager }
    BottomSheet {
        buttons: PopupButtons {
            yesText: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            yesEnabled: logic.canApply
            onYes: { SE.play(SE.Yes); logic.OnClick_Apply() }
            onNo: { SE.play(SE.No); logic.Hide() }
        }

        HeldSwitchRow {
            objectName: "NotificationSwitch"
            iconName: "bell"
            bold: true
            text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_CONF_PATROL_PP")
            detail: Texts.get("QUOR_STR_GUD_CONFIG_NOTICE_CONF_PATROL_PP")
            isOn: logic.isEnable
            onClicked: logic.OnClick_PushSlider()
        }
        Column {
            width: parent.width
            visible: logic.isEnable

            NoteText { x: Theme.gap; bold: true; text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_PATROL_DATE") }
            Repeater {
                model: logic.periods

                ChoiceRow {
                    required property int index
                    required property string modelData

                    text: modelData
                    selected: index === logic.idxPeriod
                    sound: SE.Yes
                    onClicked: logic.OnClick_PeriodButton(index)
                }
            }
        }
    }
}
