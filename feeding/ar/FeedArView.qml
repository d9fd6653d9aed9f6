import QtQuick
import Mivo.Feeding
import Mivo.Ui

// Logic holds its `mode`.
SimpleArView {
    id: room

    required property FeedModeManager screen
    required property FeedControls feedControls
    readonly property alias mode: mode

    objectName: "ARUI"
    onCloseAsked: mode.CloseARMode()
    onPhotoAsked: mode.TakeScreenshot()

    FeedArMode { id: mode; screen: room.screen; view: room.controller }
    HintBubble {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 272 }
        text: room.feedControls.isGuideShown ? room.feedControls.guideText : ""
    }
}
