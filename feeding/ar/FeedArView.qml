import QtQuick
import Mivo.Feeding
import Mivo.Ui

// Logic holds its `mode`.
SimpleArView {
    id: room

    required property FeedModeManager screen
    required property FeedControls feedControls
    required property DishStates dishStates
    readonly property alias mode: mode

    function close() {
        SE.play(SE.Yes)
        mode.CloseARMode()
    }

    objectName: "ARUI"

    FeedArMode { id: mode; screen: room.screen; view: room.controller }
    BackKeyListener { entryId: 1071021; enabled: room.visible; onPressed: room.close() }

    IconButton {
        objectName: "CloseARButton"
        x: Theme.gap
        y: Theme.gapSmall
        raised: true
        iconName: "close"
        text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
        onClicked: room.close()
    }
    HintBubble {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: cancel.top; bottomMargin: Theme.gapSmall }
        text: room.feedControls.isGuideShown ? room.feedControls.guideText : ""
    }
    Button {
        id: cancel
        anchors { horizontalCenter: parent.horizontalCenter; bottom: shutter.top; bottomMargin: Theme.gap }
        visible: room.feedControls.isCancelShown
        primary: false
        small: true
        text: Texts.get(room.feedControls.isDrink ? "QUOR_STR_BTN_FOOD_TOP_CANCEL_OK" : "QUOR_STR_BTN_FOOD_TOP_CANCEL")
        sound: SE.Yes
        onClicked: room.dishStates.CancelFeed()
    }
    FloatingButton {
        id: shutter

        objectName: "SSButton"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 96 }
        width: 152
        height: width
        primary: true
        hasCaption: false
        iconName: "camera"
        text: Texts.get("QUOR_STR_BTN_FOOD_TOP_SCREENSHOT")
        onClicked: mode.TakeScreenshot()
    }
}
