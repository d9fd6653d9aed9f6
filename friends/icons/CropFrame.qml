import QtQuick
import Mivo.Ui

// A picture behind a round window. The owner drags it, and zooms with two fingers, the wheel or the slider.
Column {
    id: frame

    property alias image: picture.image
    property size imageSize
    // All in the picture's pixels.
    property point centre
    readonly property real side: Math.min(imageSize.width, imageSize.height) / zoom.value
    readonly property rect selection: Qt.rect(startAt(centre.x, imageSize.width), startAt(centre.y, imageSize.height), side, side)

    function startAt(middle: real, length: real): real { return Math.max(0, Math.min(middle - side / 2, length - side)) }
    function reset() {
        zoom.value = 1
        centre = Qt.point(imageSize.width / 2, imageSize.height / 2)
    }

    width: parent.width
    spacing: Theme.gapSmall
    onImageSizeChanged: reset()

    MouseArea {
        id: window

        readonly property real unitsPerPixel: width / Math.max(1, frame.side)
        property point last

        objectName: "CropWindow"
        width: frame.width
        height: width
        clip: true
        onPressed: last = Qt.point(mouseX, mouseY)
        onPositionChanged: {
            frame.centre = Qt.point(frame.selection.x + frame.side / 2 - (mouseX - last.x) / unitsPerPixel,
                                    frame.selection.y + frame.side / 2 - (mouseY - last.y) / unitsPerPixel)
            last = Qt.point(mouseX, mouseY)
        }
        onWheel: wheel => zoom.value *= Math.pow(1.001, wheel.angleDelta.y)

        PinchHandler {
            property real zoomBefore: 1

            target: null
            onActiveChanged: zoomBefore = zoom.value
            onActiveScaleChanged: if (active) zoom.value = zoomBefore * activeScale
        }
        LargeImage {
            id: picture
            x: -frame.selection.x * window.unitsPerPixel
            y: -frame.selection.y * window.unitsPerPixel
            width: frame.imageSize.width * window.unitsPerPixel
            height: frame.imageSize.height * window.unitsPerPixel
        }
        Rectangle {
            anchors { fill: parent; margins: -border.width }
            radius: width / 2
            color: "transparent"
            border { width: window.width / 4; color: Qt.alpha(Theme.surface, 0.8) }
        }
    }
    Slider { id: zoom; width: frame.width; from: 1; to: 5; Accessible.name: Texts.get("QUOR_STR_BTN_ICON_EDIT_CROP") }
}
