pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine3d
import Mivo.Ui
import Mivo.Security

// The robot's map of the home. Logic holds its `map`; its children lie over it.
Rectangle {
    id: view

    readonly property alias map: logic
    // Of a cell as it is shown now.
    readonly property real cellSize: logic.cellSize * logic.zoom

    objectName: "MapView"
    color: Theme.surfaceMuted
    clip: true

    Quor1063HontaiSecurityMap {
        id: logic

        m_tapGesture: tap
        m_pressGesture: press
        m_transGesture: fingers
        floorColor: Theme.surface
        roughColor: Theme.warningSoft
        wallColor: Theme.outline
        selectableColor: Theme.calm
    }
    Item {
        x: logic.origin.x
        y: logic.origin.y
        scale: logic.zoom
        rotation: logic.turn

        LargeImage {
            x: logic.floorRect.x
            y: logic.floorRect.y
            width: logic.floorRect.width
            height: logic.floorRect.height
            image: logic.floor

            LargeImage {
                anchors.fill: parent
                visible: logic.isBlinking
                image: logic.selectableCells

                SequentialAnimation on opacity {
                    running: logic.isBlinking
                    loops: Animation.Infinite

                    NumberAnimation { from: 0.55; to: 0.15; duration: 800; easing.type: Easing.InOutSine }
                    NumberAnimation { to: 0.55; duration: 800; easing.type: Easing.InOutSine }
                }
            }
        }
    }
    Item {
        Repeater {
            model: logic.markers

            MapPin { required property MapMarker modelData; marker: modelData; cellSize: view.cellSize; viewWidth: view.width }
        }
    }
    Pressable { // For the keyboard and a screen reader; fingers find the layer above.
        property alias dimmed: spot.isRefused

        objectName: "MapSpot"
        x: spot.place.x - width / 2
        y: spot.place.y - height / 2
        width: 50
        height: width
        radius: width / 2
        visible: spot.isOnMap
        text: spot.whatIsHere
        spokenRole: spot.takesTaps ? Accessible.Button : Accessible.Graphic
        Accessible.description: spot.whatIsNear
        Keys.onLeftPressed: spot.move(-1, 0)
        Keys.onRightPressed: spot.move(1, 0)
        Keys.onUpPressed: spot.move(0, 1)
        Keys.onDownPressed: spot.move(0, -1)
        Keys.onPressed: event => {
            event.accepted = event.key === Qt.Key_PageDown || event.key === Qt.Key_PageUp
            if (event.accepted)
                spot.goToSign(event.key === Qt.Key_PageDown ? 1 : -1)
        }
        onClicked: spot.tap()

        MapSpot { id: spot; map: logic }
    }
    TouchLayer {
        anchors.fill: parent

        TapGesture { id: tap }
        PressGesture { id: press }
        ScreenTransformGesture { id: fingers }
    }
}
