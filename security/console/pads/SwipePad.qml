pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

Rectangle {
    id: pad

    property alias commands: logic.commands
    property bool showsGuide: true

    color: Theme.calmSoft
    clip: true

    ConsoleSwipePad { id: logic }
    // The borders between the orders.
    Repeater {
        model: pad.showsGuide ? [30, 90, 150] : []

        Rectangle { required property int modelData; anchors.centerIn: parent; width: 4; height: 2 * pad.width; rotation: modelData; color: Theme.surface }
    }
    Item {
        id: arrow

        anchors.centerIn: parent
        rotation: logic.touchAngle

        Rectangle { x: -10; y: -height + 10; width: 20; height: logic.touchScale + 10; radius: 10; color: Theme.accent }
        Rectangle { anchors.centerIn: parent; width: 44; height: 44; radius: 22; color: Theme.accent }
    }
    ImageTimer { id: fading; targetImage: arrow; timerSec: 0.3; fadeTimerSec: 0.3 }
    FrameAnimation { running: area.pressed || logic.isOrderPending; onTriggered: fading.Show() }
    PadArea {
        id: area

        onBegan: place => logic.move(place)
        onMoved: place => logic.move(place)
        onReleased: if (!logic.release()) fading.Hide()
    }
    IconButton { iconName: "help"; text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_HELP"); onClicked: pad.showsGuide = !pad.showsGuide }
}
