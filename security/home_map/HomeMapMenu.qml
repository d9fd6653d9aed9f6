import QtQuick
import Mivo.Ui
import Mivo.Security

// What can be done with the map, or with the chili peppers while those are edited.
SimplePopup {
    id: menu

    required property Quor1069HontaiMapSM logic

    Accessible.name: Texts.get("QUOR_STR_BTN_MAP_MENU")

    BottomSheet {
        spacing: 0
        buttons: PopupButtons {
            hasYes: false
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onNo: { SE.play(SE.No); menu.logic.OnClick_MenuClose() }
        }

        ListRow {
            objectName: "EditPeppers"
            visible: !menu.logic.isTerritoryEditMode
            enabled: menu.logic.isInNormalMode
            iconName: "warning"
            text: Texts.get("QUOR_STR_BTN_MAP_SET_WALL")
            detail: Texts.get("QUOR_STR_GUD_MAP_WALL_GUIDE_01")
            sound: SE.Yes
            onClicked: menu.logic.OnClick_TerritorySettingEnter()
        }
        ListRow {
            objectName: "RemoveAllPeppers"
            visible: menu.logic.isTerritoryEditMode
            iconName: "delete"
            text: Texts.get("QUOR_STR_BTN_MAP_DEL_ALL_REDCHILI")
            sound: SE.Yes
            onClicked: menu.logic.OnClick_RemoveAll()
        }
        ListRow {
            objectName: "SaveTurn"
            iconName: "map_north"
            text: Texts.get("QUOR_STR_BTN_MAP_SEND_TURN")
            sound: SE.Yes
            onClicked: menu.logic.OnClick_AdjustMapRotate()
        }
        ListRow {
            objectName: "Explore"
            visible: !menu.logic.isTerritoryEditMode
            enabled: menu.logic.isInNormalMode
            iconName: "map"
            text: Texts.get("QUOR_STR_BTN_MAP_CREATE_MAP")
            sound: SE.Yes
            onClicked: menu.logic.OnClick_MapCreate()
        }
    }
}
