pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Engine
import Mivo.Friends
import Mivo.Shop
import Mivo.Ui

// The template of a Fashion_Canvas, which hands it the scene's download popup.
Item {
    id: root

    property alias downloads: shop.downloads
    readonly property bool showsItems: chooser.itemsTitle !== ""

    objectName: "FashionChooser"
    anchors.fill: parent
    z: Layer.SlidePanel

    SelectFashionController { id: chooser; stage: stage; shop: shop.manager }

    Rectangle {
        anchors.fill: parent
        color: Theme.background
        SceneObject.shown: chooser.isOpen

        TouchShield {}
        Page {
            title: chooser.itemsTitle || Texts.get("QUOR_STR_LBL_CUSTOMIZE_SCRN_NAME")
            sound: SE.No
            onBackClicked: chooser.OnClick_Back()
            action: HomeButton { onClicked: chooser.OnClick_Home() }
            pinned: [
                Rectangle {
                    id: stage

                    width: parent.width
                    height: 560
                    radius: Theme.radiusLarge
                    color: Theme.backgroundDeep
                },
                BodyText {
                    centred: true
                    bold: root.showsItems
                    text: root.showsItems ? chooser.selectedName : Texts.get("QUOR_STR_GUD_CUSTOMIZE_INTRO_02")
                }
            ]
            fill: [
                TileGrid {
                    anchors.fill: parent
                    visible: !root.showsItems
                    cellHeight: cellWidth + 2 * Theme.gapLarge
                    model: chooser.parts
                    delegate: Tile {
                        id: part

                        required property var entry
                        required property int index

                        objectName: "Part" + index
                        image: entry.icon
                        text: entry.title
                        detail: entry.name
                        sound: SE.Yes
                        onClicked: chooser.OnClick_Part(index)

                        Icon { anchors.centerIn: part.art; visible: !part.art.hasImage; size: 72; name: "add"; tint: Theme.outline }
                        Badge { x: part.width - width - 20; y: 20; visible: part.entry.newCount > 0; text: part.entry.newCount }
                    }
                },
                TileGrid {
                    anchors.fill: parent
                    visible: root.showsItems
                    model: chooser.items
                    delegate: Tile {
                        id: tile

                        required property var entry
                        required property int index

                        objectName: "Item" + index
                        image: entry.icon
                        text: entry.name
                        selected: entry.isSelected
                        marked: entry.isNew
                        sound: SE.Yes
                        onClicked: entry.itemId ? chooser.OnClick_Item(entry.itemId) : chooser.OnClick_ItemPurchase()

                        Icon { anchors.centerIn: tile.art; visible: !tile.entry.itemId; size: 96; name: "shirt"; tint: Theme.accent }
                    }
                }
            ]
            buttons: PopupButtons {
                hasNo: root.showsItems
                yesEnabled: root.showsItems ? chooser.isAnySelected : chooser.isChanged
                noEnabled: chooser.isAnySelected
                yesText: Texts.get(root.showsItems ? "QUOR_STR_BTN_CUSTOMIZE_SETUP" : "QUOR_STR_BTN_GENERAL_SETUP")
                noText: Texts.get("QUOR_STR_BTN_CUSTOMIZE_NOTSET")
                onYes: { SE.play(SE.Yes); root.showsItems ? chooser.OnClick_ItemOk() : chooser.OnClick_Apply() }
                onNo: { SE.play(SE.No); chooser.OnClick_ItemTakeOff() }
            }
        }
    }
    ShopPopups { id: shop }
}
