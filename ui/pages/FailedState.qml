import QtQuick
import Mivo.Ui

// What was to be shown didn't come.
EmptyState {
    id: state

    property alias canRetry: again.visible
    property alias sound: again.sound

    signal retry

    iconName: "offline"
    text: Texts.get("QUOR_STR_ERR_GENERAL_CLOUD_ERR")

    Button {
        id: again

        objectName: "RetryButton"
        anchors.horizontalCenter: parent.horizontalCenter
        width: 400
        text: Texts.get("QUOR_STR_BTN_WIFI_CONF_RETRY")
        sound: SE.Yes
        onClicked: state.retry()
    }
}
