import QtQuick
import Mivo.Ui
import Mivo.Shop

// A product with its price, which is the button that buys it.
Card {
    id: row

    property string name
    property string detail
    property alias icon: icon.image
    property string price
    property bool costsCoins: true
    property int priceType: 0

    readonly property string spokenPrice: costsCoins ? `${Texts.get("QUOR_STR_BTN_SHOP_COIN")} ${price}` : price

    signal bought

    height: Math.max(176, words.height + 2 * Theme.gap)

    Rectangle {
        id: plate

        x: Theme.gapSmall
        anchors.verticalCenter: parent.verticalCenter
        width: 144
        height: width
        radius: Theme.radiusSmall + Theme.gapTiny
        color: Theme.background

        Bitmap { id: icon; anchors { fill: parent; margins: Theme.gapTiny } }
    }
    Column {
        id: words

        anchors { left: plate.right; right: buy.left; margins: Theme.gapSmall + Theme.gapTiny / 2; verticalCenter: parent.verticalCenter }

        HyphenationTextLite { width: parent.width; text: row.name; bold: true; Accessible.ignored: true } // The button says it.
        HyphenationTextLite { width: parent.width; text: row.detail; size: Theme.textCaption; color: Theme.inkSoft }
        PriceMark { priceType: row.priceType }
    }
    Pressable {
        id: buy

        objectName: "Buy " + row.name
        anchors { right: parent.right; rightMargin: Theme.gapSmall + Theme.gapTiny; verticalCenter: parent.verticalCenter }
        width: Math.max(164, (row.costsCoins ? coins.width : money.width) + Theme.gap)
        radius: height / 2
        text: `${row.name}, ${row.spokenPrice}, ` + Texts.get(row.costsCoins ? "QUOR_STR_BTN_SHOP_SWAP" : "QUOR_STR_BTN_SHOP_PURCHASE")
        sound: SE.Yes
        onClicked: row.bought()
        background: Rectangle { radius: buy.radius; color: buy.down ? Theme.accentPressed : Theme.accent }

        CoinAmount {
            id: coins

            anchors.centerIn: parent
            visible: row.costsCoins
            amount: row.price
            color: Theme.inkOnAccent
            Accessible.ignored: true
        }
        Label {
            id: money

            anchors.centerIn: parent
            visible: !row.costsCoins
            text: row.price
            color: Theme.inkOnAccent
            bold: true
            Accessible.ignored: true
        }
    }
}
