import QtQuick
import Mivo.Ui
import Mivo.Security

// The pads that the console could carry in place of its buttons: ./run --developer --scene ConsolePadGallery
AppScene {
    ConsoleCommands { id: orders }
    Page {
        title: Texts.get("QUOR_STR_BTN_STREAMING_SEC_MANUAL")
        hasBack: false
        pinned: Tabs { id: tabs; options: ["Road", "Swipe", "Touch"]; onPicked: index => currentIndex = index }
        fill: [
            RoadPad { id: road; objectName: "RoadPad"; anchors.fill: parent; visible: tabs.currentIndex === 0; commands: orders },
            SwipePad { objectName: "SwipePad"; anchors.fill: parent; visible: tabs.currentIndex === 1; commands: orders },
            TouchPad { anchors.fill: parent; visible: tabs.currentIndex === 2; commands: orders }
        ]
        buttons: PadOrders { onOrdered: command => road.visible ? road.order(command) : orders.HontaiRequest(command) }
    }
}
