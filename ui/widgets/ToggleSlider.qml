import QtQuick
import Mivo.Ui

// An on/off switch that names both of its states. Logic holds its `controller`.
Item {
    id: control

    // Spoken.
    property string name
    readonly property alias controller: controller

    implicitWidth: 300
    implicitHeight: Theme.touchTarget

    component Caption: Label {
        property bool marked

        width: parent.width / 2
        height: parent.height
        bold: true
        color: marked ? Theme.inkOnAccent : Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }

    ToggleUIController { id: controller; sliderObject: slider }

    Slider {
        id: slider

        anchors.fill: parent
        stepSize: 1
        opacity: enabled ? 1 : Theme.disabledOpacity
        background: Rectangle { radius: height / 2; color: Theme.surfaceMuted; border { width: Theme.edge; color: Theme.outline } }
        handle: Rectangle {
            x: slider.value * slider.width / 2
            width: slider.width / 2
            height: slider.height
            radius: height / 2
            color: slider.value ? Theme.accent : Theme.inkSoft

            Behavior on x { NumberAnimation { duration: Theme.quick } }
        }
        Keys.onSpacePressed: if (InputGate.isOpenTo(slider)) controller.SwitchSlider()
        Accessible.ignored: true
        onMoved: controller.OnChangedSlider(value)

        Caption { text: Texts.get("QUOR_STR_BTN_GENERAL_OFF"); marked: !controller.showsOn; z: 1 }
        Caption { x: width; text: Texts.get("QUOR_STR_BTN_GENERAL_ON"); marked: controller.showsOn; z: 1 }
    }
    // Nothing happens on the press itself, which may still become a scroll.
    MouseArea {
        property real pressedAt

        anchors.fill: parent
        onPressed: mouse => {
            pressedAt = mouse.x
            preventStealing = false
            controller.OnPointerDownSlider()
        }
        onPositionChanged: mouse => {
            preventStealing = preventStealing || Math.abs(mouse.x - pressedAt) > Theme.gap
            if (preventStealing)
                slider.set(mouse.x > width / 2 ? 1 : 0)
        }
        onReleased: mouse => {
            slider.set(mouse.x > width / 2 ? 1 : 0)
            controller.OnPointerUpSlider()
        }
    }
    AccessibleToggleSlider { slider: slider; name: control.name }
}
