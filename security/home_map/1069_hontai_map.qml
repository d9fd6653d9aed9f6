import QtQuick
import Mivo.Ui
import Mivo.Security

AppScene {
    Quor1069HontaiMapSM {
        id: manager

        objectName: "quor_1069_hontai_map_SM"
        m_map: view.map
        territoryEditor: peppers
        menu: menuSheet.manager
        m_help_Popup: help.manager
        m_noHasNode_Popup: noMapYet.manager
        m_MessagePopup: news.manager
    }
    TerritoryEditor { id: peppers; hontaiMap: manager; yesNoDialog: question.manager }

    Page {
        title: Texts.get(manager.isTerritoryEditMode ? "QUOR_STR_BTN_MAP_SET_WALL" : "QUOR_STR_LBL_MAP_SCRN_NAME")
        hasBack: !manager.isTerritoryEditMode
        sound: SE.No
        onBackClicked: manager.GoToScene(Screens.RobotPage)
        action: [
            HelpButton { visible: !manager.isTerritoryEditMode; onClicked: manager.OnClick_Help() },
            HomeButton { visible: !manager.isTerritoryEditMode; onClicked: manager.GoToScene(Screens.Home) }
        ]
        fill: MapView {
            id: view

            anchors.fill: parent

            MapSymbol {
                x: manager.goalPlace.x - width / 2
                y: manager.goalPlace.y - height / 2
                visible: manager.m_isSetPointedSemantic
                category: "pointed"
            }
            MapHint {
                text: manager.isTerritoryEditMode ? Texts.get("QUOR_STR_GUD_MAP_WALL_GUIDE_02")
                    : manager.m_isSetPointedSemantic ? Texts.get("QUOR_STR_GUD_MAP_DESTINATION_MOVING")
                    : manager.isDestinationMode ? Texts.get("QUOR_STR_GUD_MAP_DESTINATION_GUIDE_01") : ""
            }
            HintBubble {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: mapButtons.top; bottomMargin: Theme.gapSmall }
                visible: manager.isTerritoryEditMode
                text: peppers.pointCountText
                maximumWidth: parent.width / scale
                scale: 0.86
                transformOrigin: Item.Bottom
                Accessible.role: Accessible.StaticText
            }
            MapButtons { id: mapButtons; map: view.map }
            PepperButtons { editor: peppers; cellSize: view.cellSize }
            FailedState { visible: manager.hasFailed; onRetry: manager.retry() }
            NoMapPlacard {
                visible: manager.hasNoMap
                isCreating: manager.m_isCreatingMap

                Button {
                    objectName: "CreateMap"
                    anchors.horizontalCenter: parent.horizontalCenter
                    visible: !manager.m_isCreatingMap
                    enabled: manager.isInNormalMode
                    primary: false
                    text: Texts.get("QUOR_STR_BTN_MAP_CREATE_MAP")
                    sound: SE.Yes
                    onClicked: manager.OnClick_MapCreate()
                }
            }
        }
        buttons: Row {
            width: parent.width
            spacing: Theme.gapSmall

            IconButton {
                id: menuButton

                objectName: "MenuButton"
                width: Theme.buttonHeight
                height: width
                enabled: !manager.isDestinationMode
                raised: true
                iconName: "menu"
                text: Texts.get("QUOR_STR_BTN_MAP_MENU")
                sound: SE.Yes
                onClicked: manager.OnClick_MenuOpen()
            }
            Button {
                objectName: "MainButton"
                width: parent.width - menuButton.width - parent.spacing
                primary: !manager.isDestinationMode
                text: Texts.get(manager.isTerritoryEditMode ? "QUOR_STR_BTN_GENERAL_CLOSE"
                              : manager.isDestinationMode ? "QUOR_STR_BTN_GENERAL_CANCEL" : "QUOR_STR_BTN_MAP_SET_DESTINATION")
                sound: SE.Yes
                onClicked: manager.isTerritoryEditMode ? manager.OnClick_TerritorySettingExit()
                         : manager.isDestinationMode ? manager.OnClick_ToViewMode() : manager.OnClick_ToEditMode()
            }
        }
    }

    HomeMapMenu { id: menuSheet; logic: manager }
    Dialog {
        id: question

        emblem: destructive ? "delete" : "warning"
        destructive: peppers.asksToDelete
        message: peppers.question
        yesText: peppers.yesText
    }
    Dialog {
        id: noMapYet

        emblem: "map"
        hasNo: false
        message: Texts.get("QUOR_STR_GUD_SECURITY_CONF_NO_MAP_DATA")
        note: Texts.get("QUOR_STR_GUD_MAP_NO_MAP_DATA_NOTE")
    }
    Dialog { id: news; picture: "mivo_face"; hasYes: false; hasNo: false; message: manager.m_MessagePopupText }
    Dialog {
        id: help

        title: Texts.get("QUOR_STR_LBL_SECURITY_CONF_HELP_EDIT_MAP")
        hasYes: false
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")

        MapLegend { hasDestination: true }
        NoteText { text: Texts.get(manager.isTerritoryEditMode ? "QUOR_STR_GUD_MAP_HELP_MENU_MAPWALL" : "QUOR_STR_GUD_MAP_HELP_MENU_MAPTOP") }
        NoteText { text: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_02") }
        NoteText { text: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_04") }
        NoteText { text: Texts.get("QUOR_STR_GUD_MAP_HELP_REDCHILI_05") }
    }
}
