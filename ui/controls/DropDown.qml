import QtQuick
import Mivo.Ui

// Shows one of its options and opens the list of them. `picked` is the owner's choice; writing `currentIndex` is
// silent. Its `text` is the spoken name, and stands in while nothing is chosen.
Pressable {
    id: control

    property list<string> options
    // For options with pictures: a function that gives the QImage for an index.
    property var imageAt: null
    property int currentIndex: -1
    property bool open: false
    property int indexBefore: -1
    property string iconName
    property int size: Theme.textBody
    // Shown in place of the current option.
    property string caption
    // Stands out, as a filter that hides something does.
    property bool marked: false
    property bool closesOnCurrent: true
    readonly property string currentText: options[currentIndex] ?? ""

    signal picked(int index)
    // A tap on the option that is current already.
    signal pickedAgain

    function pick(index: int) {
        if (index < 0 || index >= options.length || index === currentIndex)
            return
        currentIndex = index
        picked(index)
    }

    implicitWidth: 400
    implicitHeight: Theme.buttonHeight
    leftPadding: iconName ? Theme.gap + 40 : Theme.gap
    rightPadding: Theme.gap + 36
    Keys.onUpPressed: pick(currentIndex - 1)
    Keys.onDownPressed: pick(currentIndex + 1)
    spokenRole: Accessible.ComboBox
    Accessible.description: currentText
    Accessible.selected: open // So the option is told as the list opens.
    onClicked: open = !open
    onOpenChanged: if (open) indexBefore = currentIndex
    onVisibleChanged: open = false
    onActiveFocusChanged: open = false

    contentItem: Label {
        text: control.caption || control.currentText || control.text
        size: control.size
        color: !control.enabled ? Theme.inkDisabled : control.currentText ? Theme.ink : Theme.inkSoft
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        radius: control.radius
        color: !control.enabled || control.down ? Theme.surfaceMuted : control.marked ? Theme.selected : Theme.surface
        border.width: Theme.edge
        border.color: control.open ? Theme.calm : control.marked ? Theme.accent : Theme.outline
    }

    Icon { x: Theme.gapSmall + Theme.gapTiny; anchors.verticalCenter: parent.verticalCenter; name: control.iconName; size: 36 }
    Icon {
        x: parent.width - width - Theme.gapSmall - Theme.gapTiny
        anchors.verticalCenter: parent.verticalCenter
        name: "forward"
        size: 36
        rotation: control.open ? -90 : 90
        tint: Theme.inkSoft
    }
    DropDownList {
        below: control
        open: control.open
        options: control.options
        imageAt: control.imageAt
        currentIndex: control.currentIndex
        sound: control.sound
        onClosed: index => {
            const isCurrent = index >= 0 && index === control.currentIndex
            control.open = isCurrent && !control.closesOnCurrent
            if (index < 0 && control.sound !== SE.None)
                SE.play(SE.No)
            if (isCurrent)
                control.pickedAgain()
            control.pick(index)
        }
    }
    BackKeyListener { entryId: 999903; enabled: control.open; onPressed: { control.pick(control.indexBefore); control.open = false } }
}
