pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Shop

// The shop, over the whole screen. A scene gets it through ShopPopups.
Rectangle {
    id: popup

    readonly property alias controller: shop

    signal coinsClicked

    function close() {
        SE.play(SE.No)
        shop.OnClickReturn()
    }

    objectName: "PurchasePopup"
    anchors.fill: parent
    color: Theme.background
    SceneObject.shown: shop.isShown

    PurchasePopupController {
        id: shop

        purchaseCationPopupManager: notices.manager
        purchaseItemPopupController: confirmation.controller
    }
    AccessibleUIGroupRoot { enabled: popup.visible }
    BackKeyListener { entryId: 905001; enabled: popup.visible; onPressed: popup.close() }
    TouchShield {}
    Page {
        header: ScreenHeader {
            width: coins.x + Theme.headerHeight - Theme.gapSmall
            title: shop.title
            onBackClicked: popup.close()

            CoinButton {
                id: coins

                x: 810 - width - Theme.gap
                anchors.verticalCenter: parent.verticalCenter
                amount: shop.currencyText
                onClicked: popup.coinsClicked()
            }
        }
        pinned: Row {
            visible: shop.hasPulldowns
            spacing: Theme.gapSmall

            Chooser {
                objectName: "SortPulldown"
                width: 420
                text: Texts.get("QUOR_STR_BTN_GENERAL_SORT")
                caption: currentIndex === options.length - 1 ? text : ""
                sound: SE.Yes
                options: Array.from(shop.sortOptions)
                onPicked: index => shop.ReloadItemList(index)

                Binding on currentIndex { value: shop.sortType }
            }
            Chooser {
                objectName: "FilterPulldown"
                width: 310
                visible: options.length > 0
                iconName: "filter"
                text: Texts.get("QUOR_STR_BTN_GENERAL_FILTER")
                marked: currentIndex > 0
                sound: SE.Yes
                options: Array.from(shop.filterOptions)
                onPicked: index => shop.ChangeItemFilter(index)
                onPickedAgain: shop.ChangeItemFilter(currentIndex)

                Binding on currentIndex { value: shop.filterType }
            }
        }
        fill: [
            ScrollList {
                id: list

                property real placeOnFloor: 0

                objectName: "Products"
                anchors.fill: parent
                leftMargin: Theme.gap
                topMargin: Theme.gapTiny
                bottomMargin: Theme.gap
                spacing: Theme.gapSmall
                model: shop.rows

                Connections {
                    target: shop
                    function onLeavesFloor() { list.placeOnFloor = list.contentY }
                    function onIsBackOnFloor() { list.forceLayout(); list.contentY = list.placeOnFloor }
                }

                delegate: Column {
                    id: row

                    required property int index
                    required property var entry

                    width: list.width - 2 * Theme.gap

                    PurchaseContentLabel { height: 64; visible: row.entry.kind === "label"; text: row.entry.name }
                    ProductRow {
                        width: parent.width
                        visible: row.entry.kind !== "label"
                        name: row.entry.name
                        detail: row.entry.detail ?? ""
                        icon: { void [row.entry, shop.hasPackIcons]; return shop.iconOf(row.index) }
                        price: row.entry.price ?? ""
                        priceType: row.entry.priceType ?? 0
                        costsCoins: row.entry.kind === "item"
                        onBought: shop.OnClickPurchase(row.index)
                    }
                }
            },
            EmptyState { visible: text !== ""; text: shop.emptyMessage; iconName: "bag" },
            FailedState { visible: shop.hasFailed; onRetry: shop.OnClickRetry() }
        ]
        buttons: [
            LinkButton {
                objectName: "LegalNoticesButton"
                width: parent.width
                visible: shop.hasLegalNotices
                text: Texts.get("QUOR_STR_BTN_SHOP_SHOP_LOW_01") + "\n" + Texts.get("QUOR_STR_BTN_SHOP_SHOP_LOW_02")
                size: Theme.textCaption
                sound: SE.Yes
                onClicked: shop.OpenCationPopup()
            },
            Button {
                objectName: "DepartButton"
                width: parent.width
                visible: shop.hasDepartButton
                primary: false
                text: Texts.get("QUOR_STR_BTN_SHOP_MALL")
                sound: SE.Yes
                onClicked: shop.OnClickDepart()
            }
        ]
    }
    PurchaseItemPopup { id: confirmation }
    LegalNotices { id: notices; shop: shop }
}
