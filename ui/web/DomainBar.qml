import QtQuick
import Mivo.Ui

// Tells the owner whose page this is.
Rectangle {
    id: bar

    property string domain
    property bool isSecure: false

    implicitHeight: 56
    radius: height / 2
    color: Theme.surfaceMuted

    Row {
        anchors.centerIn: parent
        spacing: Theme.gapTiny

        Icon {
            objectName: "SecureMark"
            anchors.verticalCenter: parent.verticalCenter
            visible: bar.isSecure
            name: "lock"
            size: 32
            tint: Theme.calm
        }
        Label {
            width: Math.min(implicitWidth, bar.width - 2 * Theme.margin)
            text: bar.domain
            size: Theme.textCaption
            color: Theme.inkSoft
            wrapMode: Text.NoWrap
            elide: Text.ElideLeft // It is the end of a host name that says who owns it.
        }
    }
}
