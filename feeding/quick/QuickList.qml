pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Feeding
import Mivo.Ui

SimplePopup {
    id: popup

    required property FeedModeManager screen
    readonly property alias controller: controller

    objectName: "QuickList"
    backdropColor: "transparent"
    passesBackKey: true // The controller has had its entry since before the items came.

    UserItemListShortcutController { id: controller; screen: popup.screen; sheet: popup.manager }
    MouseArea { anchors.fill: parent; onClicked: controller.CloseUserItemListShortcut() }
    BottomSheet {
        buttons: PopupButtons {
            hasYes: false
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onNo: { SE.play(SE.No); controller.CloseUserItemListShortcut() }
        }

        BodyText { visible: controller.isEmpty; centred: true; text: Texts.get("QUOR_STR_GUD_BAG_NO_DATA") }
        TileGrid {
            id: grid

            // As wide as in the belongings, so that the names fit.
            x: -Theme.gap
            width: parent.width - 2 * x
            // A row that is cut off shows that there are more.
            height: Math.min(Math.ceil(count / columns), 2.35) * cellHeight
            leftMargin: 0
            cellHeight: 248
            model: controller.items
            delegate: ItemTile {
                required property var modelData

                content: modelData
                onUse: controller.ProcUserItemUse(content)
                onBuy: popup.screen.actions.ProcUserItemPurchase(content)
            }
        }
    }
}
