import QtQuick
import QtQuick.Layouts
import Mivo.Ui
import Mivo.Owner

// A page of the first run: picture, title, message, its own children, and the buttons under the thumb.
// The picture gives way when the rest needs the room. Children and buttons take `width: parent.width`.
WarmBackdrop {
    id: page

    default property alias content: body.data
    property alias buttons: footer.data
    property alias picture: vignette.name
    property string title
    property string message

    readonly property SafePanel panel: SafePanel {
        parent: page

        ColumnLayout {
            anchors { fill: parent; margins: Theme.margin }
            spacing: 0

            Item { Layout.fillHeight: true }
            Vignette {
                id: vignette

                Layout.fillWidth: true
                Layout.fillHeight: true
                Layout.preferredHeight: 540
                Layout.maximumHeight: 540
            }
            HyphenationTextLite {
                Layout.fillWidth: true
                Layout.topMargin: Theme.gap
                visible: text !== ""
                text: page.title
                size: Theme.textTitle
                bold: true
                horizontalAlignment: Text.AlignHCenter
                Accessible.role: Accessible.Heading
            }
            HyphenationTextLite {
                Layout.fillWidth: true
                Layout.topMargin: Theme.gapSmall
                visible: text !== ""
                text: page.message
                color: Theme.inkSoft
                horizontalAlignment: Text.AlignHCenter
            }
            Column { id: body; Layout.fillWidth: true; Layout.topMargin: Theme.gap; spacing: Theme.gapSmall }
            Item { Layout.fillHeight: true }
            Column { id: footer; Layout.fillWidth: true; Layout.topMargin: Theme.gap; spacing: Theme.gapSmall }
        }
    }
}
