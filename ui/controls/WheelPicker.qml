pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// A wheel of texts. `picked` is the owner's choice; writing `currentIndex` turns the wheel silently.
Item {
    id: picker

    property list<string> options
    // Spoken.
    property string name
    property int currentIndex: 0
    property int size: Theme.textHeading
    property int selectedSize: size
    property color color: Theme.inkSoft
    property color selectedColor: Theme.ink
    readonly property string currentText: options[currentIndex] ?? ""
    // A screen reader tells a change by the number alone. A month's name has that of its place.
    readonly property real value: isNaN(parseFloat(currentText)) ? currentIndex + 1 : parseFloat(currentText)

    signal picked(int index)

    function pick(index: int) {
        // While the list moves, it alone picks: a slow drag ends as a tap on the row that it began on.
        if (wheel.moving && index !== wheel.currentIndex)
            return
        if (index < 0 || index >= options.length || index === currentIndex)
            return
        currentIndex = index
        picked(index)
    }

    function showCurrent() {
        if (wheel.moving)
            return
        if (Math.abs(currentIndex - wheel.currentIndex) * Theme.touchTarget > height / 2)
            jumpToCurrent() // To a row that is out of sight.
        else
            wheel.currentIndex = currentIndex
    }

    // Other options start the list afresh, which mustn't look like a turn of the wheel.
    function jumpToCurrent() {
        wheel.cancelFlick()
        wheel.currentIndex = currentIndex
        wheel.positionViewAtIndex(currentIndex, ListView.Center)
    }

    implicitWidth: 220
    implicitHeight: 3 * Theme.touchTarget
    activeFocusOnTab: true
    opacity: enabled ? 1 : Theme.disabledOpacity
    Keys.onUpPressed: pick(currentIndex - 1)
    Keys.onDownPressed: pick(currentIndex + 1)
    Accessible.role: Accessible.SpinBox
    Accessible.name: name || currentText
    Accessible.description: Number(currentText) === value ? "" : currentText
    Accessible.onIncreaseAction: if (InputGate.isOpenTo(picker)) pick(currentIndex + 1)
    Accessible.onDecreaseAction: if (InputGate.isOpenTo(picker)) pick(currentIndex - 1)
    onCurrentIndexChanged: showCurrent()

    Rectangle {
        anchors.centerIn: parent
        width: parent.width
        height: Theme.touchTarget
        radius: Theme.radiusSmall
        color: Theme.accentSoft

        FocusRing { visible: picker.activeFocus }
    }
    ListView {
        id: wheel

        anchors.fill: parent
        clip: true
        model: picker.options
        snapMode: ListView.SnapToItem
        highlightRangeMode: ListView.StrictlyEnforceRange
        preferredHighlightBegin: (height - Theme.touchTarget) / 2
        preferredHighlightEnd: (height + Theme.touchTarget) / 2
        highlightMoveDuration: Theme.quick
        onCurrentIndexChanged: if (moving || flicking) soon.restart()
        onModelChanged: picker.jumpToCurrent()
        Component.onCompleted: picker.jumpToCurrent()

        // By then a list that has just started afresh is back at its row.
        Timer { id: soon; interval: 0; onTriggered: picker.pick(wheel.currentIndex) }

        WheelHandler { // A notch is a row; the list would take it for a flick, and end anywhere.
            property int turned

            onWheel: event => {
                for (turned += event.angleDelta.y; Math.abs(turned) >= 120; turned -= 120 * Math.sign(turned))
                    picker.pick(picker.currentIndex - Math.sign(turned))
            }
        }

        delegate: Label {
            id: option

            required property int index
            required property string modelData

            width: wheel.width
            height: Theme.touchTarget
            text: modelData
            size: ListView.isCurrentItem ? picker.selectedSize : picker.size
            bold: ListView.isCurrentItem
            color: ListView.isCurrentItem ? picker.selectedColor : picker.color
            fontSizeMode: Text.HorizontalFit
            wrapMode: Text.NoWrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            Accessible.ignored: true

            TapHandler { onTapped: picker.pick(option.index) }
        }
    }
}
