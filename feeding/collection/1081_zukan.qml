pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Server
import Mivo.Shop
import Mivo.Feeding

AppScene {
    ZukanManager {
        id: manager

        objectName: "ZukanManager"
        detailPopup: detail.controller
        flatRoot: room.flatRoot
        helpPopup: help.manager
        catalogue: catalogue
        dogBowlController: detail.dish
        arView: room.controller
    }
    FeedCatalogue { id: catalogue; m_downloadConfirmProgress: downloads.manager }

    Page {
        visible: !detail.controller.isShown
        title: Texts.get("QUOR_STR_LBL_FOOD_BOOK_SCRN_NAME")
        sound: SE.No
        onBackClicked: manager.GotoFeed()
        action: HelpButton { text: Texts.get("QUOR_STR_LBL_FOOD_BOOK_HELP"); onClicked: manager.OnClick_Help() }
        pinned: HeadingText { objectName: "Counter"; centred: true; text: manager.counterText; color: Theme.calm }
        fill: [
            TileGrid {
                id: grid

                objectName: "Foods"
                anchors.fill: parent
                cellHeight: cellWidth + Theme.gapTiny
                model: manager.foods

                delegate: Pressable {
                    id: cell

                    required property int index
                    required property var entry

                    objectName: "Food " + index
                    width: grid.cellWidth
                    height: grid.cellHeight
                    radius: Theme.radius
                    ringInside: true
                    scale: down ? 0.97 : 1
                    text: (index + 1) + (entry.hasObtained ? "" : " " + Texts.get("QUOR_STR_VAL_FOOD_BOOK_UNOPENED"))
                    Accessible.description: entry.rank ? Texts.get("QUOR_STR_TKB_FOOD_BOOK_STARS", { "[COUNT]": entry.rank }) : ""
                    sound: SE.Yes
                    onClicked: manager.OnClickFood(index)

                    RankFrame {
                        anchors { fill: parent; margins: Theme.gapTiny; bottomMargin: Theme.gapSmall }
                        rank: cell.entry.rank
                        isKnown: cell.entry.hasObtained

                        Avatar {
                            anchors { fill: parent; margins: Theme.gap }
                            radius: 0
                            color: "transparent"
                            crop: false
                            name: "collection_unknown"
                            image: manager.iconOf(cell.index)
                        }
                    }
                }
            },
            // Under the question about the download.
            Grid {
                anchors { fill: parent; margins: Theme.gap; topMargin: 0 }
                visible: manager.counterText === "" && !manager.hasFailed
                opacity: Theme.disabledOpacity
                columns: 3
                spacing: Theme.gapSmall

                Repeater {
                    model: 12

                    RankFrame {
                        width: (grid.width - 2 * (Theme.gap + Theme.gapSmall)) / 3
                        height: width
                        isKnown: false

                        Picture { anchors { fill: parent; margins: Theme.gap } name: "collection_unknown" }
                    }
                }
            },
            FailedState { visible: manager.hasFailed; onRetry: manager.OpenUserItemList() }
        ]
    }
    FoodDetail { id: detail; isSetAside: room.visible; onArClicked: manager.OpenARMode() }
    FoodInTheRoom { id: room; manager: manager }
    Dialog {
        id: help

        emblem: "book"
        title: Texts.get("QUOR_STR_LBL_FOOD_BOOK_HELP")
        message: Texts.get("QUOR_STR_GUD_FOOD_BOOK_HELP")
        hasNo: false
    }
    BackKeyListener { entryId: 1081003; enabled: help.visible; onPressed: help.manager.OnClickNoButton() }
    DownloadProgress_Canvas { id: downloads }
}
