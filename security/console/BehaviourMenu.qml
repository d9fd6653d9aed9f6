pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

SimplePopup {
    id: menu

    required property ConsoleCommands commands

    BottomSheet {
        spacing: 0
        buttons: PopupButtons { hasYes: false; noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE"); onNo: menu.manager.OnClickNoButton() }

        Repeater {
            model: [
                { command: ConsoleCommands.BehaviourBark, icon: "volume", name: "BARK" },
                { command: ConsoleCommands.BehaviourHowling, icon: "moon", name: "HOWLING" },
                { command: ConsoleCommands.BehaviourSaluteSit, icon: "star", name: "SALUTE" },
                { command: ConsoleCommands.BehaviourWhistle, icon: "bell", name: "ALERT" }
            ]

            ListRow {
                required property var modelData

                objectName: "Command" + modelData.command
                iconName: modelData.icon
                hasArrow: false
                text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_" + modelData.name)
                detail: Texts.get("QUOR_STR_GUD_STREAMING_SEC_" + modelData.name)
                onClicked: {
                    menu.commands.HontaiRequest(modelData.command)
                    menu.manager.OnClickYesButton()
                }
            }
        }
    }
}
