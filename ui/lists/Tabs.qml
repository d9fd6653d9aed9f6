pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// Tabs that share the width, and scroll when they need more. `picked` is the owner's tap on another one; the logic, or
// the handler, then sets `currentIndex`.
Flickable {
    id: tabs

    property list<string> options
    property int currentIndex: 0
    // The indexes of those with something new.
    property var marked: []
    property int sound: SE.None
    // What the captions need, all together and at most.
    readonly property real needed: Array.from(row.children).reduce((sum, tab) => sum + tab.implicitWidth, 0)
    readonly property real widest: Array.from(row.children).reduce((most, tab) => Math.max(most, tab.implicitWidth), 0)

    signal picked(int index)

    function reveal(tab: Item) {
        contentX = Math.max(0, Math.min(contentWidth - width, tab.x + (tab.width - width) / 2))
    }

    width: parent.width
    height: Theme.touchTarget
    contentWidth: row.width
    interactive: contentWidth > width + 1
    flickableDirection: Flickable.HorizontalFlick
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    Accessible.role: Accessible.PageTabList

    Rectangle { anchors.fill: row; radius: height / 2; color: Theme.surfaceMuted }
    Row {
        id: row

        Repeater {
            model: tabs.options

            TabLook {
                id: tab

                required property int index
                required property string modelData

                width: tabs.widest * tabs.options.length <= tabs.width
                       ? tabs.width / tabs.options.length
                       : implicitWidth + Math.max(0, tabs.width - tabs.needed) / tabs.options.length
                text: modelData
                selected: index === tabs.currentIndex
                marked: tabs.marked.indexOf(index) >= 0
                sound: tabs.sound
                onClicked: if (!selected) tabs.picked(index)
                onSelectedChanged: if (selected) tabs.reveal(tab)
                onActiveFocusChanged: if (activeFocus) tabs.reveal(tab)
            }
        }
    }
}
