import QtQuick
import Mivo.Devtools
import Mivo.Ui

SafePanel {
    id: meter

    // At the end of the app it goes first.
    required property GDebugSystemManager manager

    component Figures: Label { size: 20; font.family: "monospace" }
    component CornerButton: Button { small: true; primary: false; opacity: 0.85 }

    z: Layer.InputBlock + 1

    Column {
        anchors { right: parent.right; bottom: parent.bottom; margins: Theme.gapSmall }

        Rectangle {
            width: 500
            height: figures.height + 2 * Theme.gapSmall
            visible: meter.manager?.isShown ?? false
            color: "#c0000000"

            Rectangle { width: parent.width; height: 14; color: "black" }
            Rectangle { width: parent.width * (meter.manager?.load ?? 0); height: 14; color: "red" }
            Column {
                id: figures

                x: Theme.gapSmall
                y: x

                Row {
                    spacing: Theme.gapSmall

                    Figures { text: meter.manager?.labels ?? ""; color: "#66ff66" }
                    Figures { text: meter.manager?.values ?? ""; color: "#ff6666" }
                }
                Figures { text: meter.manager?.dropAlert ?? ""; color: "#ff6666" }
            }
        }
        Row {
            anchors.right: parent.right

            CornerButton { objectName: "DebugInfo"; text: "Debug\nInfo"; onClicked: meter.manager.ShowHidePerformanceMeter() }
            CornerButton { text: "GoToDebugScreenOnly"; onClicked: meter.manager.openDebugScene() }
        }
    }
}
