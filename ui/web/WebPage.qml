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
        Column {
            anchors.centerIn: parent
            anchors.verticalCenterOffset: -Theme.gapLarge
            width: Math.min(parent.width, 810) - 2 * Theme.margin
            spacing: Theme.gap

            Icon { anchors.horizontalCenter: parent.horizontalCenter; name: "offline"; size: 160; tint: Theme.inkDisabled }
            HyphenationTextLite {
                width: parent.width
                text: Texts.get("QUOR_STR_ERR_GENERAL_CLOUD_ERR")
                horizontalAlignment: Text.AlignHCenter
            }
            Button {
                objectName: "RetryPage"
                anchors.horizontalCenter: parent.horizontalCenter
                width: 400
                text: Texts.get("QUOR_STR_BTN_WIFI_CONF_RETRY")
                sound: SE.Yes
                onClicked: view.retry()
            }
        }
    }
    ProgressBar { width: parent.width; height: 6; radius: 0; visible: view.isLoading; value: view.progress }
}
