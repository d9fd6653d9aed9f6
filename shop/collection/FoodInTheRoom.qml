import QtQuick
import Mivo.Ui
import Mivo.Feeding
import Mivo.Shop

SimpleArView {
    id: room

    required property ZukanManager manager
    readonly property alias flatRoot: flat.flatRoot

    function close() {
        SE.play(SE.No)
        manager.CloseARMode()
    }

    z: Layer.SlidePanel + 1

    BackKeyListener { entryId: 1081002; enabled: room.visible; onPressed: room.close() }
    FeedOverlay { id: flat; parent: room.overlay; anchors.fill: parent }
    IconButton {
        objectName: "CloseARButton"
        anchors { right: parent.right; top: parent.top; margins: Theme.gapSmall }
        raised: true
        iconName: "close"
        text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
        onClicked: room.close()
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
        onClicked: room.controller.TakeScreenshot()
    }
    FloatingButton {
        objectName: "DishSwitch"
        anchors { left: parent.left; leftMargin: 96; verticalCenter: shutter.verticalCenter }
        iconName: "bowl"
        text: Texts.get(room.manager.showsARDogBowl ? "QUOR_STR_BTN_FOOD_BOOK_FOODDISH_OFF" : "QUOR_STR_BTN_FOOD_BOOK_FOODDISH_ON")
        sound: SE.Yes
        onClicked: room.manager.SetARDogBowlEnable(!room.manager.showsARDogBowl)
    }
}
