import QtQuick
import Mivo.Engine
import Mivo.Ui

PlatformWebView {
    id: view

    objectName: "quor_webViewObject"
    anchors.fill: parent
    z: Layer.WebPage
    clip: true
    SceneObject.shown: false

    Rectangle {
        anchors.fill: parent
        visible: view.hasFailed
        color: Theme.background

        TouchShield {}
        FailedState { onRetry: view.retry() }
    }
    ProgressBar { width: parent.width; height: 6; radius: 0; visible: view.isLoading; value: view.progress }
}
