import QtQuick
import Mivo.Ui
import Mivo.Feeding

SimpleArView {
    id: room

    required property ZukanManager manager
    readonly property alias flatRoot: flat.flatRoot

    z: Layer.SlidePanel + 1
    onCloseAsked: manager.CloseARMode()
    onPhotoAsked: controller.TakeScreenshot()

    FeedOverlay { id: flat; parent: room.overlay; anchors.fill: parent }
    FloatingSwitch {
        objectName: "DishSwitch"
        anchors { left: parent.left; leftMargin: 64; bottom: parent.bottom; bottomMargin: 122 }
        isOn: room.manager.showsARDogBowl
        iconWhenOff: "remove"
        iconWhenOn: "bowl"
        text: Texts.get(isOn ? "QUOR_STR_BTN_FOOD_BOOK_FOODDISH_OFF" : "QUOR_STR_BTN_FOOD_BOOK_FOODDISH_ON")
        onFlipped: room.manager.SetARDogBowlEnable(!isOn)
    }
}
