import QtQuick
import Mivo.Feeding
import Mivo.Ui

// A switch over a room or the camera's picture, to tap or to push. Unless told otherwise it is the one for the AR mode.
Pressable {
    id: control

    property bool isOn: false
    property string iconWhenOff: "bowl"
    property string iconWhenOn: "camera"
    readonly property real travel: width - height

    signal flipped

    implicitWidth: 196
    implicitHeight: 100
    radius: height / 2
    text: Texts.get("QUOR_STR_BTN_FOOD_TOP_ARMODE")
    sound: SE.Yes
    spokenRole: Accessible.CheckBox
    spokenChecked: isOn
    containmentMask: caption.touchArea
    onClicked: flipped()
    background: Rectangle {
        radius: control.radius
        color: control.isOn ? Theme.accent : Theme.dark

        Icon { x: (parent.height - width) / 2 + 4; y: x - 4; name: control.iconWhenOff; tint: Theme.inkOnDark }
        Icon { x: control.travel + y - 4; y: (parent.height - height) / 2; name: control.iconWhenOn; tint: Theme.inkOnDark }
    }

    ArModeSlider { id: slider; nowARMode: control.isOn; onFlipped: control.flipped() }
    Rectangle {
        x: y + Math.max(0, Math.min(control.travel, (control.isOn ? control.travel : 0) + slider.push))
        y: 6
        width: control.height - 2 * y
        height: width
        radius: width / 2
        color: Theme.surface

        Behavior on x { enabled: !finger.pressed; NumberAnimation { duration: Theme.quick } }
        Icon { anchors.centerIn: parent; name: control.isOn ? control.iconWhenOn : control.iconWhenOff }
    }
    FloatingCaption { id: caption; text: control.text }
    MouseArea {
        id: finger

        property bool isDragging

        anchors.fill: parent
        preventStealing: true
        onPressed: mouse => {
            isDragging = false
            slider.PointerDownARModeSlider(mouse.x)
        }
        onPositionChanged: mouse => {
            slider.DragARModeSlider(mouse.x)
            isDragging = isDragging || Math.abs(slider.push) > Theme.gap
        }
        onReleased: isDragging ? slider.EndDragARModeSlider() : slider.PointerUpARModeSlider()
        onCanceled: slider.letGo()
    }
}
