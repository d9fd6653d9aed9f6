import QtQuick
import Mivo.Ui

ListRow {
    id: row

    required property var entry

    text: entry.title
    detail: `${entry.levelText}  ·  ${entry.date}`
    bold: true
    leftPadding: 144
    minimumHeight: 152
    sound: SE.Yes
    background: Card { color: row.down ? Theme.surfaceMuted : Theme.surface }

    Item {
        width: row.leftPadding
        height: row.height

        PopupEmblem {
            anchors.verticalCenter: parent.verticalCenter
            size: 88
            name: "info"
        }
    }
}
