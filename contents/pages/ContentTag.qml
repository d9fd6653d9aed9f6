import QtQuick
import Mivo.Ui

// A word about a content, on a pill. With an icon it stands out.
Rectangle {
    id: tag

    property alias text: label.text
    property alias iconName: icon.name

    implicitWidth: row.width + 2 * Theme.gap
    implicitHeight: 60
    radius: height / 2
    color: iconName ? Theme.calmSoft : Theme.surfaceMuted

    Row {
        id: row

        anchors.centerIn: parent
        spacing: Theme.gapTiny

        Icon { id: icon; anchors.verticalCenter: parent.verticalCenter; visible: name !== ""; size: 32; tint: Theme.calm }
        Label { id: label; size: Theme.textCaption; bold: true; color: tag.iconName ? Theme.calm : Theme.inkSoft }
    }
}
