pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine3d
import Mivo.Photos
import Mivo.Ui

// A child of the scene's root. It takes the album's place while a photo is open.
Item {
    id: detail

    required property PhotoFrameLoader frames
    required property PhotoMessage message
    property string robotName
    readonly property alias manager: manager
    readonly property string dateText: (before.x === 0 ? before : middle.x === 0 ? middle : after).logic.dateText

    component Slide: PhotoSlide {
        isExplorable: manager.isExplorable
        takesTaps: slider.isAtRest
        onEntered: challenge.logic.OnClickICSendButton()
    }
    component Action: FloatingButton { enabled: slider.isAtRest }

    anchors.fill: parent
    visible: manager.isShown

    Quor1012PhotoDetailManager {
        id: manager
        objectName: "quor_1012_photo_detail_Manager"
        slideView: slider
        loader: loader
        photoFrameLoader: detail.frames
        fishEyeViewer: fishEye.manager
        photoSphere: sphere.manager
        message: detail.message
        deletePopup: deleteQuestion.manager
        helpPopup: help.manager
    }
    PhotoDetailImageLoader { id: loader }
    PhotoDetailSlideGestureController {
        id: slider
        transformGesture: swipe
        frameRoot: strip
        frameItems: [before.logic, middle.logic, after.logic]
    }
    PhotoExport { id: exporter; photoDetailManager: manager; framePopup: frameQuestion.manager }

    Page {
        objectName: "PhotoDetailPage"
        visible: !manager.isViewerMode
        title: Texts.get("QUOR_STR_LBL_PHOTO_VIEW_SCRN_NAME")
        subtitle: detail.robotName
        sound: SE.No
        onBackClicked: manager.OnClickBackButton()
        action: HelpButton { onClicked: manager.OnClickHelpButton() }
        pinned: Tabs {
            options: [Texts.get("QUOR_STR_BTN_PHOTO_VIEW_FISHEYE"), Texts.get("QUOR_STR_BTN_PHOTO_VIEW_CYLINDER")]
            currentIndex: manager.isExplorable ? 1 : 0
            sound: SE.Yes
            onPicked: index => manager.OnValueChangedViewerMode(index === 1)
        }
        fill: Item {
            objectName: "SlideView"
            anchors.fill: parent
            clip: true

            Pressable { // For the keyboard and a screen reader; fingers find the layer above.
                objectName: "PhotoInView"
                anchors.fill: parent
                ringInside: true
                text: detail.dateText
                Keys.onLeftPressed: slider.step(-1)
                Keys.onRightPressed: slider.step(1)
                onClicked: manager.OnClickShowViewer()
            }
            TouchLayer {
                anchors.fill: parent

                ScreenTransformGesture { id: swipe }
                TapGesture { onTapped: manager.OnClickShowViewer() }
            }
            Item {
                id: strip

                width: parent.width
                height: parent.height

                Slide { id: before }
                Slide { id: middle }
                Slide { id: after }
            }
        }
        buttons: Row {
            anchors.horizontalCenter: parent.horizontalCenter
            bottomPadding: Theme.margin
            spacing: 120

            Action {
                objectName: "DeleteButton"
                iconName: "delete"
                text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_DEL_PHOTO")
                Accessible.description: detail.dateText // Which is the next photo's after a deletion.
                sound: SE.Yes
                onClicked: manager.OnClickDeleteButton()
            }
            Action {
                objectName: "SaveButton"
                primary: true
                iconName: "download"
                text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_SAVE")
                onClicked: manager.isExplorable ? exporter.OnClickSaveOriginalEquirectangularButton()
                                                : exporter.OnClickSaveOriginalFishEyeButton()
            }
            Action {
                objectName: "ShareButton"
                iconName: "share"
                text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_POST_SNS")
                onClicked: exporter.OnClickSNSButton()
            }
        }
    }
    Item { // For the keyboard and a screen reader, behind the viewers.
        anchors.fill: parent
        visible: manager.isViewerMode
        Accessible.role: Accessible.Heading
        Accessible.name: `${Texts.get("QUOR_STR_LBL_PHOTO_VIEW_SCRN_NAME")}\n${detail.dateText}`

        Pressable {
            objectName: "CloseViewerButton"
            anchors.fill: parent
            text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onClicked: manager.OnClickHideViewer()
        }
    }
    FishEyeViewer { id: fishEye; onTapped: detail.manager.OnClickHideViewer() }
    PhotoSphere { id: sphere; onTapped: detail.manager.OnClickHideViewer() }

    ChallengePopups { id: challenge; photoDetailManager: manager }
    Dialog {
        id: deleteQuestion

        emblem: "delete"
        message: Texts.get("QUOR_STR_GUD_PHOTO_VIEW_DEL_PHOTO")
        note: Texts.get("QUOR_STR_GUD_PHOTO_VIEW_DEL_PHOTO_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_DELETE_EXEC")
        destructive: true
    }
    Dialog {
        id: help

        title: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_HELP")
        note: manager.helpText
        centred: false
        hasNo: false
    }
    Dialog {
        id: frameQuestion

        emblem: exporter.isSharing ? "share" : "download"
        message: Texts.get(exporter.isSharing ? "QUOR_STR_GUD_PHOTO_POST_CONFIRM_POST" : "QUOR_STR_GUD_PHOTO_SAVE_CONFIRM_SAVE")
        hasYes: false

        Button {
            objectName: "WithFrameButton"
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_PHOTO_SAVE_FRAME_WITH")
            onClicked: exporter.chooseFrame(true)
        }
        Button {
            objectName: "WithoutFrameButton"
            width: parent.width
            primary: false
            text: Texts.get("QUOR_STR_BTN_PHOTO_SAVE_FRAME_WITHOUT")
            onClicked: exporter.chooseFrame(false)
        }
    }
}
