import QtQuick
import Mivo.Ui
import Mivo.Shop

// The owner's coins, as a button that leads to what there is to know about them.
Pressable {
    id: button

    property alias amount: coins.amount

    objectName: "CoinButton"
    text: Texts.get("QUOR_STR_LBL_WALLET_SCRN_NAME") + " " + amount
    sound: SE.Yes
    implicitWidth: Math.max(168, coins.width + 2 * Theme.gapSmall + Theme.gapTiny)
    radius: height / 2
    background: Rectangle {
        y: Theme.gapTiny
        height: button.height - 2 * y
        radius: height / 2
        color: button.down ? Theme.surfaceMuted : Theme.surface
        border { width: 3; color: Theme.sunny }
    }

    CoinAmount { id: coins; anchors.centerIn: parent; Accessible.ignored: true }
}
