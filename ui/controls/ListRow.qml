import QtQuick
import QtQuick.Layouts
import Mivo.Ui

// A row that leads somewhere: a caption, with an icon, a second line and a present value if it has them.
Pressable {
    id: row

    property string iconName
    property string detail
    property string value
    property bool hasArrow: true
    property bool hasDivider: true
    property bool marked: false

    implicitHeight: Math.max(Theme.rowHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.gap
    verticalPadding: Theme.gapSmall
    Accessible.description: `${detail} ${value}`.trim()

    contentItem: RowLayout {
        spacing: Theme.gapSmall
        opacity: row.enabled ? 1 : Theme.disabledOpacity

        Icon { visible: row.iconName; name: row.iconName; tint: Theme.accent; Layout.rightMargin: Theme.gapTiny }
        ColumnLayout {
            spacing: 0

            HyphenationTextLite { Layout.fillWidth: true; text: row.text; Accessible.ignored: true }
            HyphenationTextLite {
                Layout.fillWidth: true
                visible: row.detail
                text: row.detail
                size: Theme.textCaption
                color: Theme.inkSoft
                Accessible.ignored: true
            }
        }
        Label {
            Layout.maximumWidth: row.width * 0.4
            visible: row.value
            text: row.value
            color: Theme.inkSoft
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            Accessible.ignored: true
        }
        Badge { visible: row.marked }
        Icon { visible: row.hasArrow; name: "forward"; size: 36; tint: Theme.inkDisabled }
    }
    background: Rectangle {
        radius: row.radius
        color: row.down ? Theme.surfaceMuted : "transparent"

        Divider { x: Theme.gap; y: parent.height - height; width: parent.width - 2 * x; visible: row.hasDivider }
    }
}
