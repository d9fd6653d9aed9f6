import QtQuick
import Mivo.Photos
import Mivo.Ui

Item {
    id: slide

    readonly property alias logic: logic
    property bool isExplorable
    property bool takesTaps

    signal entered

    width: parent.width
    height: parent.height
    visible: !logic.isEmpty && (x === 0 || !takesTaps) // Tab would lead to a neighbour.

    PhotoDetailSlideViewItem { id: logic }
    Column {
        anchors.centerIn: parent
        spacing: Theme.gapSmall

        Label { anchors.horizontalCenter: parent.horizontalCenter; text: logic.dateText; color: Theme.inkSoft; Accessible.ignored: true }
        FramedPhoto {
            width: Math.min(slide.width - 2 * Theme.gap, slide.height - 2 * Theme.touchTarget)
            height: width
            radius: Theme.radius
            fillsCard: slide.isExplorable
            image: logic.image
            frame: logic.frame
        }
        Button {
            objectName: "ICSendButton"
            anchors.horizontalCenter: parent.horizontalCenter
            visible: logic.isICHeld
            enabled: slide.takesTaps && !logic.isICSent
            dimmed: logic.isICSent
            small: true
            primary: false
            iconName: "trophy"
            text: Texts.get(logic.isICSent ? "QUOR_STR_BTN_PHOTO_VIEW_CI_POSTED_CI" : "QUOR_STR_BTN_PHOTO_VIEW_CI_POST_CI")
            sound: SE.Yes
            onClicked: slide.entered()
        }
    }
}
