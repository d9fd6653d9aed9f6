pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `sheet`.
SimplePopup {
    id: root

    readonly property alias sheet: sheet

    objectName: "ChoiceSheet"

    ChoiceSheet {
        id: sheet
        popup: root.manager
        onOpening: {
            wheel.currentIndex = Math.max(0, picked)
            const body = card.body
            const centred = (picked + 1) * Theme.rowHeight - body.height / 2
            body.contentY = Math.max(0, Math.min(centred, body.contentHeight - body.height))
        }
    }
    BottomSheet {
        id: card

        buttons: PopupButtons {
            hasYes: sheet.needsOk
            onYes: root.manager.OnClickYesButton()
            onNo: root.manager.OnClickNoButton()
        }

        HeadingText { centred: true; text: sheet.title }
        Item { width: 1; height: Theme.gapSmall }
        WheelPicker {
            id: wheel

            objectName: "Wheel"
            width: parent.width
            height: 5 * Theme.touchTarget
            visible: sheet.needsOk
            name: sheet.title
            options: sheet.needsOk ? sheet.texts : []
            size: 42
            selectedSize: 50
            color: Qt.rgba(0.196, 0.196, 0.196, 0.39)
            selectedColor: Qt.rgba(0.196, 0.196, 0.196, 1)
            onPicked: index => sheet.pick(index)
        }
        Repeater {
            model: sheet.needsOk ? [] : sheet.texts

            ChoiceRow {
                required property string modelData
                required property int index

                text: modelData
                selected: index === sheet.picked
                onClicked: sheet.pick(index)
            }
        }
    }
}
