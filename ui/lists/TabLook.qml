import QtQuick
import Mivo.Ui

// One tab, of Tabs or as a TabButton.
Pressable {
    id: tab

    property bool selected: false
    property bool marked: false

    horizontalPadding: Theme.gap - Theme.gapTiny
    radius: height / 2
    ringInside: true
    spokenRole: Accessible.PageTab
    Accessible.selected: selected

    contentItem: Label {
        text: tab.text
        size: Theme.textCaption + 2
        bold: true
        color: !tab.enabled ? Theme.inkDisabled : tab.selected ? Theme.inkOnAccent : Theme.inkSoft
        fontSizeMode: Text.HorizontalFit
        wrapMode: Text.NoWrap
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        anchors { fill: parent; margins: 6 }
        radius: height / 2
        color: tab.selected ? Theme.accent : tab.down ? Theme.line : Theme.surfaceMuted
    }

    Badge { x: tab.width - width - 12; y: 6; visible: tab.marked; border { width: 3; color: Theme.surface } }
}
