import QtQuick
import Mivo.Ui

PopupFrame {
    id: popup

    objectName: "quorLoadingPopup_Canvas"
    z: Layer.Progress
    hasBackdrop: loading.hasBackground || loading.hasPanel
    backdropColor: loading.hasBackground ? Theme.scrim : "transparent"
    onVisibleChanged: focusGroup.enabled = visible

    QuorLoadingPopupController { id: loading; m_PopupAnimController: popup.animator }
    BackKeyListener { entryId: 999905; enabled: popup.visible && loading.hasPanel; onPressed: loading.OnClickNoButton() }
    PopupCard {
        width: loading.hasPanel || loading.usesProgress ? 810 - 2 * Theme.margin : ring.width + 2 * Theme.gapLarge
        buttons: PopupButtons { hasYes: false; hasNo: loading.hasPanel; onNo: loading.OnClickNoButton() }

        PopupText { text: loading.hasPanel ? loading.explanation : "" }
        Item {
            width: parent.width
            height: loading.usesProgress ? Theme.gapLarge : ring.height

            LoadingRing {
                id: ring

                objectName: "LoadingVfx"
                anchors.centerIn: parent
                visible: loading.showsIndicator && !loading.usesProgress
            }
            ProgressBar {
                objectName: "Progress"
                anchors.centerIn: parent
                width: parent.width
                visible: loading.showsIndicator && loading.usesProgress
                value: loading.progress
            }
        }
    }
}
