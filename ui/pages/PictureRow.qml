import QtQuick
import Mivo.Ui

// A row that begins with an Avatar: a built-in `picture`, or an `image` once there is one.
ListRow {
    id: row

    property alias picture: avatar.name
    property var image
    readonly property alias avatar: avatar

    leftPadding: avatar.x + avatar.width + Theme.gapSmall + Theme.gapTiny
    minimumHeight: avatar.height + 2 * Theme.gapSmall

    Avatar {
        id: avatar

        x: Theme.gap
        anchors.verticalCenter: parent.verticalCenter
        image: row.image
        opacity: row.enabled ? 1 : Theme.disabledOpacity
    }
}
