import QtQuick
import QtQuick.Layouts
import Mivo.Ui

// A row that leads somewhere: a caption, with an icon, a second line and a present value if it has them.
Pressable {
    id: row

    property string iconName
    property string detail
    property color detailColor: Theme.inkSoft
    property string value
    property bool hasArrow: true
    property bool hasDivider: !Positioner.isLastItem
    property bool marked: false
    property bool bold: false
    // Stands before the arrow.
    property Item trailing
    property real disabledOpacity: Theme.disabledOpacity
    property real minimumHeight: Theme.rowHeight
    property real captionWidth: 0

    width: parent?.width ?? 0
    implicitHeight: Math.max(minimumHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: Theme.gap
    verticalPadding: Theme.gapSmall
    radius: Theme.radius
    ringInside: true
    Accessible.description: `${detail} ${value}`.trim()

    contentItem: RowLayout {
        spacing: Theme.gapSmall
        opacity: row.enabled ? 1 : row.disabledOpacity

        Icon { visible: row.iconName; name: row.iconName; tint: Theme.accent; Layout.rightMargin: Theme.gapTiny }
        ColumnLayout {
            spacing: 0
            onImplicitWidthChanged: row.captionWidth = implicitWidth // An id here would make the row's content at once.

            HyphenationTextLite { Layout.fillWidth: true; text: row.text; bold: row.bold; Accessible.ignored: true }
            HyphenationTextLite {
                Layout.fillWidth: true
                visible: row.detail
                text: row.detail
                size: Theme.textCaption
                color: row.detailColor
                Accessible.ignored: true
            }
        }
        Label {
            // Beside a short caption there is room for a long name.
            Layout.maximumWidth: Math.max(row.width * 0.4, row.width * (row.hasArrow || row.iconName || row.trailing ? 0.7 : 0.88) - row.captionWidth)
            visible: row.value
            text: row.value
            color: Theme.inkSoft
            wrapMode: Text.NoWrap
            maximumLineCount: 1 // It may come from anywhere, such as a scanned code.
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignRight
            Accessible.ignored: true
        }
        Row { children: row.trailing ? [row.trailing] : []; visible: row.trailing }
        Badge { visible: row.marked }
        Icon { visible: row.hasArrow; name: "forward"; size: 36; tint: Theme.outline }
    }
    background: Rectangle {
        radius: row.radius
        color: row.down ? Theme.surfaceMuted : "transparent"

        Divider { x: Theme.gap; y: parent.height - height; width: parent.width - 2 * x; visible: row.hasDivider }
    }
}
