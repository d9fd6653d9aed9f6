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
        Repeater {
            model: sheet.rows

            ChoiceRow {
                required property var entry
                required property int index

                text: entry.text
                selected: index === sheet.picked
                onClicked: sheet.pick(index)
            }
        }
    }
}
