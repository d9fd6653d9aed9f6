import QtQuick
import Mivo.Ui

// Stands in the middle of its parent while what belongs there is on its way.
Column {
    property alias text: words.text

    anchors.centerIn: parent
    anchors.verticalCenterOffset: -Theme.gap
    width: Math.min(parent.width, 810) - 2 * Theme.margin
    spacing: Theme.gap

    LoadingRing { anchors.horizontalCenter: parent.horizontalCenter; Accessible.ignored: true }
    BodyText { id: words; centred: true; color: Theme.inkSoft; text: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT") }
}
