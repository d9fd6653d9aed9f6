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
        background: Rectangle { radius: height / 2; color: Theme.surfaceMuted }
        handle: Rectangle {
            x: controller.showsOn ? slider.width / 2 : 0
            width: slider.width / 2
            height: slider.height
            radius: height / 2
            color: controller.showsOn ? Theme.accent : Theme.inkSoft

            Behavior on x { NumberAnimation { duration: Theme.quick } }
        }
        Keys.onSpacePressed: if (InputGate.isOpenTo(slider)) controller.SwitchSlider()
        Accessible.ignored: true
        onMoved: controller.OnChangedSlider(value)
        // The arrow keys press a slider too, but are no tap.
        onPressedChanged: if (!visualFocus) pressed ? controller.OnPointerDownSlider() : controller.OnPointerUpSlider()

        Caption { text: Texts.get("QUOR_STR_BTN_GENERAL_OFF"); marked: !controller.showsOn; z: 1 }
        Caption { x: width; text: Texts.get("QUOR_STR_BTN_GENERAL_ON"); marked: controller.showsOn; z: 1 }
    }
    AccessibleToggleSlider { slider: slider; name: control.name }
}
