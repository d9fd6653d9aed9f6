import QtQuick
import Mivo.Devtools
import Mivo.Ui

SafePanel {
    id: meter

    // At the end of the app it goes first.
    required property GDebugSystemManager manager

    component Figures: Label { size: 20; font.family: "monospace"; wrapMode: Text.NoWrap; color: "#ff6666" }
    component CornerButton: Button { small: true; primary: false; opacity: 0.85 }

    z: Layer.InputBlock + 1

    Rectangle {
        anchors { right: buttons.right; bottom: buttons.top; bottomMargin: Theme.gapTiny }
        width: 500
        height: alert.y + (alert.text ? alert.height : 0) + Theme.gapSmall
        visible: meter.manager?.isShown ?? false
        color: "#d0000000"

        Rectangle {
            id: budget

            width: parent.width
            height: 14
            color: "black"

            Rectangle { objectName: "LoadBar"; width: budget.width * Math.min(1, meter.manager?.load ?? 0); height: budget.height; color: "red" }
        }
        Figures { id: labels; x: Theme.gapSmall; y: budget.height + Theme.gapTiny; text: meter.manager?.labels ?? ""; color: "#66ff66" }
        Figures {
            objectName: "Figures"
            anchors { left: labels.left; right: parent.right; rightMargin: labels.x; top: labels.top }
            horizontalAlignment: Text.AlignRight
            text: meter.manager?.figures ?? ""
        }
        Figures { id: alert; x: labels.x; y: labels.y + labels.height; text: meter.manager?.dropAlert ?? "" }
    }
    Row {
        id: buttons

        anchors { right: parent.right; bottom: parent.bottom; margins: Theme.gapSmall }
        spacing: Theme.gapTiny

        CornerButton { objectName: "DebugInfo"; text: "Debug\nInfo"; onClicked: meter.manager.ShowHidePerformanceMeter() }
        CornerButton { objectName: "Panels"; text: "Panels"; onClicked: meter.manager.showOrHidePanels() }
        CornerButton { text: "GoToDebugScreenOnly"; onClicked: meter.manager.openDebugScene() }
    }
}
