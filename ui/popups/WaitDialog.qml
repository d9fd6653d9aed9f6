import QtQuick
import Mivo.Ui

// A wait that has something to say. With `hasNo` it can be cancelled.
Dialog {
    id: popup

    // From 0 to 1, where it is known.
    property real progress: -1

    hasYes: false
    hasNo: false

    LoadingRing { anchors.horizontalCenter: parent.horizontalCenter; visible: popup.progress < 0 }
    ProgressBar { width: parent.width; visible: popup.progress >= 0; value: popup.progress }
}
