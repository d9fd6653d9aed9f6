pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Diagnostics
import Mivo.Ui

AppScene {
    Quor1300NetworkDiagnosticToolSM { id: manager; objectName: "quor_1300_network_diagnostic_tool_SM"; header: bar.header }

    Page {
        id: page

        // The run goes on below the screen's edge, and the list follows it.
        function follow(row: Item) {
            const bottom = row.mapToItem(body.contentItem, 0, row.height).y + Theme.gap
            if (!body.moving)
                body.contentY = Math.max(0, bottom - body.height)
        }

        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_NETWORK_DIAGNOSTIC_TITLE") }
        buttons: Button {
            objectName: manager.isRunning ? "CancelButton" : "StartButton"
            width: parent.width
            primary: !manager.isRunning
            text: Texts.get(manager.isRunning ? "QUOR_STR_BTN_GENERAL_CANCEL" : "QUOR_STR_BTN_NETWORK_DIAGNOSTIC_START")
            sound: manager.isRunning ? SE.No : SE.Yes
            onClicked: manager.isRunning ? manager.OnClickCancelButton() : manager.OnClickStartButton()
        }

        Repeater {
            model: manager.sections

            Section {
                id: section

                required property var modelData

                caption: modelData.caption

                Repeater {
                    model: section.modelData.rows

                    ValueRow {
                        id: row

                        required property var modelData
                        readonly property int outcome: manager.states[modelData.index]
                        readonly property bool hasFailed: outcome === Quor1300NetworkDiagnosticToolSM.Failed
                        readonly property bool isDone: hasFailed || outcome === Quor1300NetworkDiagnosticToolSM.Success

                        objectName: text
                        minimumHeight: Theme.touchTarget
                        text: modelData.title
                        value: manager.stateTexts[modelData.index]
                        bold: outcome === Quor1300NetworkDiagnosticToolSM.Processing
                        trailing: Icon {
                            opacity: row.isDone ? 1 : 0
                            name: row.hasFailed ? "warning" : "check"
                            tint: row.hasFailed ? Theme.danger : Theme.success
                        }
                        onBoldChanged: if (bold) page.follow(row)
                    }
                }
            }
        }
    }
}
