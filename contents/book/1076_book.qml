import QtQuick
import Mivo.Contents
import Mivo.Engine
import Mivo.Robot3d
import Mivo.Ui

AppScene {
    Quor1076BookSM {
        id: manager

        chooser: robotChooser
        bookOperator: stage.bookOperator
        devCam: stage.camera
        photoLayers: [stage.room, stage.flatView, stage.deepView]
        onFlashed: flash.restart()
    }
    Quor1076RobotSelectPopupController { id: robotChooser; list: robots }

    Page {
        visible: !manager.isViewOpen
        title: Texts.get("QUOR_STR_LBL_PICTURE_BOOK_SCRN_NAME")
        onBackClicked: robotChooser.GoToHomeScene()

        PopupEmblem { name: "book"; size: 176 }
        BodyText { visible: robotChooser.isShown; centred: true; text: Texts.get("QUOR_STR_GUD_PICTURE_BOOK_INTRO_02") }
        Column {
            width: parent.width
            visible: robotChooser.isShown
            spacing: Theme.gapSmall

            RobotList { id: robots; onPicked: index => { SE.play(SE.Yes); robotChooser.OnClick_HontaiListItem(index) } }
        }
    }

    BookStage { id: stage; SceneObject.shown: manager.isViewOpen }
    SafePanel {
        visible: manager.isViewOpen

        Item { // Only a screen reader needs to be told what the picture shows.
            width: parent.width
            height: Theme.headerHeight
            Accessible.role: Accessible.Heading
            Accessible.name: Texts.get("QUOR_STR_LBL_PICTURE_BOOK_SCRN_NAME")
        }
        FloatingButton {
            x: Theme.gap
            y: Theme.gap
            iconName: "home"
            text: Texts.get("QUOR_STR_BTN_HEADER_HOME")
            hasCaption: false
            sound: SE.No
            onClicked: manager.OnClickHome()
        }
        FloatingButton {
            x: parent.width - width - Theme.gap
            y: Theme.gap
            iconName: "help"
            text: Texts.get("QUOR_STR_LBL_PICTURE_BOOK_HELP")
            hasCaption: false
            sound: SE.Yes
            onClicked: manager.showHelp()
        }
        FloatingButton {
            id: shutter

            objectName: "SSButton"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; margins: Theme.margin }
            iconName: "camera"
            text: Texts.get("QUOR_STR_BTN_FOOD_TOP_SCREENSHOT")
            hasCaption: false
            onClicked: manager.TakeScreenshot()
        }
        Button {
            objectName: "EndButton"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: shutter.top; margins: Theme.gap }
            width: 480
            visible: stage.bookOperator.showsEndButton
            text: Texts.get("QUOR_STR_BTN_REGST_TO_HOME")
            sound: SE.Yes
            onClicked: manager.OnClickHome()
        }
        Label { x: Theme.gap; y: parent.height - height - Theme.gap; size: Theme.textCaption; text: manager.debugText }
    }
    Rectangle {
        id: glare

        anchors.fill: parent
        opacity: 0

        NumberAnimation { id: flash; target: glare; property: "opacity"; from: 0.9; to: 0; duration: 400 }
    }
}
