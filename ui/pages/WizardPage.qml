import QtQuick
import Mivo.Ui

// One step of several: how far the owner has come, a picture, what to do, and then its own children.
Page {
    // Counted from 1.
    property alias step: steps.step
    property alias stepCount: steps.count
    property alias picture: illustration.name
    property alias pictureHeight: illustration.height
    property alias heading: heading.text
    property alias message: message.text

    onStepChanged: body.contentY = 0
    pinned: StepDots { id: steps; anchors.horizontalCenter: parent.horizontalCenter; visible: count > 1 }

    Illustration { id: illustration }
    HeadingText { id: heading; centred: true }
    BodyText { id: message; centred: true }
}
