pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui

// The open list of a DropDown. It lies in the scene's root, so that no scroll view or popup cuts it off, and in the
// layer of its control, so that whatever opens over that one lies over the list too.
MouseArea {
    id: list

    required property Item below
    property bool open: false
    property list<string> options
    property var imageAt: null
    property int currentIndex: -1
    property int sound: SE.None
    readonly property point corner: below.mapToItem(parent, 0, 0)
    readonly property Item level: {
        let item = below
        while (item.parent?.parent && item.parent.parent !== Stage)
            item = item.parent
        return item
    }

    // With -1 after a tap beside the list.
    signal closed(int index)

    parent: open ? level.parent : below
    visible: open
    width: Stage.width
    height: Stage.height
    z: open ? level.z : 0
    onClicked: closed(-1)
    onWheel: wheel => wheel.accepted = true

    Card {
        id: card

        // From 0 to 1 as it slides in.
        property real arrival

        opacity: 0.4 + 0.6 * arrival
        transform: Translate { y: (card.arrival - 1) * Theme.gap }
        // In line with the control's left edge, or with its right one where the left half has the room.
        x: list.corner.x + (list.corner.x + width > Stage.safeArea.right - Theme.gapSmall ? list.below.width - width : 0)
        y: Math.min(list.corner.y + list.below.height + Theme.gapTiny, Stage.safeArea.bottom - height - Theme.gap)
        width: Math.max(list.below.width, 460)
        height: Math.min(list.options.length, 6.5) * Theme.touchTarget + 2 * Theme.gapTiny
        radius: Theme.radiusSmall
        border.width: 3
        border.color: Theme.outline

        NumberAnimation on arrival { running: list.open; from: 0; to: 1; duration: Theme.quick; easing.type: Easing.OutCubic }
        ScrollList {
            anchors.fill: parent
            anchors.margins: Theme.gapTiny
            model: list.open ? list.options : []
            onCountChanged: positionViewAtIndex(list.currentIndex, ListView.Center)
            currentIndex: list.currentIndex

            delegate: Pressable {
                id: option

                required property int index
                required property string modelData
                readonly property bool chosen: index === list.currentIndex

                width: ListView.view.width
                leftPadding: list.imageAt ? picture.width + 2 * picture.x : Theme.gap - Theme.gapTiny
                rightPadding: Theme.touchTarget
                focusPolicy: Qt.NoFocus // The arrow keys choose, on the DropDown itself.
                text: modelData
                sound: list.sound
                onClicked: list.closed(index)
                contentItem: Label {
                    text: option.text
                    bold: option.chosen
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 22
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                    verticalAlignment: Text.AlignVCenter
                    Accessible.ignored: true
                }
                background: Rectangle {
                    visible: option.chosen || option.down
                    radius: Theme.radiusSmall - Theme.gapTiny
                    color: Theme.selected
                }

                Bitmap {
                    id: picture

                    x: Theme.gapSmall
                    y: Theme.gapTiny
                    width: height
                    height: option.height - 2 * y
                    Component.onCompleted: if (list.imageAt) image = list.imageAt.call(list, option.index)
                }
                Icon { x: option.width - 68; y: 24; visible: option.chosen; name: "check"; size: 40; tint: Theme.accent }
            }
        }
    }
}
