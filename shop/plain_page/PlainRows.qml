pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Shop

// One list of the plain page, with the same button in each row.
Column {
    id: list

    property alias title: heading.text
    property alias rows: repeater.model
    property string action

    signal chosen(int row)

    width: parent.width
    spacing: Theme.gapSmall
    visible: repeater.count > 0

    PurchaseContentLabel { id: heading }
    Repeater {
        id: repeater

        Card {
            id: row

            required property int index
            required property var modelData

            width: list.width
            height: words.height + 2 * Theme.gapSmall + Theme.gapSmall

            Column {
                id: words

                anchors { left: parent.left; right: button.left; margins: Theme.gap; verticalCenter: parent.verticalCenter }

                Label { width: parent.width; text: row.modelData.name; bold: true }
                Label { width: parent.width; text: row.modelData.detail; size: Theme.textCaption; color: Theme.inkSoft }
                Label { visible: !price.visible && !!row.modelData.amount; text: "x " + row.modelData.amount }
                Row {
                    id: price

                    visible: row.modelData.priceType !== undefined
                    spacing: Theme.gapSmall

                    CoinAmount { amount: row.modelData.amount ?? "" }
                    PriceMark { anchors.verticalCenter: parent.verticalCenter; priceType: row.modelData.priceType ?? 0 }
                }
            }
            Button {
                id: button

                objectName: list.objectName + " " + row.modelData.name
                anchors { right: parent.right; rightMargin: Theme.gapSmall; verticalCenter: parent.verticalCenter }
                width: 220
                height: Theme.touchTarget
                primary: false
                text: list.action
                sound: SE.Yes
                onClicked: list.chosen(row.index)
            }
        }
    }
}
