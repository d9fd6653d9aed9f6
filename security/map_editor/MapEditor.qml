import QtQuick
import Mivo.Ui
import Mivo.Setup
import Mivo.Security

// The map's page of the patrol screen, with its popups.
Item {
    id: root

    required property Quor1063HontaiSecuritySM service
    required property Quor1056EditPage namePage
    readonly property alias logic: editor

    anchors.fill: parent

    PatrolMapEditor {
        id: editor

        service: root.service
        m_map: view.map
        m_editName: root.namePage
        m_help_Popup: help.manager
        m_confirmRemoval_Popup: removal.manager
    }
    Page {
        objectName: "MapEditorPage"
        visible: editor.isShown
        title: Texts.get(editor.m_fromMainScreen ? "QUOR_STR_BTN_SECURITY_MAP" : "QUOR_STR_LBL_SECURITY_CONF_PATROL_POINT")
        hasBack: !editor.isEditMode
        sound: SE.No
        onBackClicked: editor.goBack()
        action: HelpButton { onClicked: editor.OnClick_Help() }
        fill: MapView {
            id: view

            anchors.fill: parent

            IconButton {
                readonly property point spot: editor.destination?.place ?? Qt.point(0, 0)
                readonly property bool isInSight: spot.x > 0 && spot.x < view.width && spot.y > 0 && spot.y < view.height
                readonly property Item pin: editor.destination?.tapTarget ?? null
                readonly property real below: spot.y + (pin ? pin.y + pin.height : 0) + Theme.gap
                readonly property real above: spot.y + (pin?.y ?? 0) - height - Theme.gapTiny

                objectName: "DeleteDestination"
                x: Math.max(Theme.gapSmall, Math.min(spot.x - width / 2, view.width - width - Theme.gapSmall))
                y: below + height < mapButtons.y ? below : above
                width: 80
                height: 80
                visible: editor.isEditMode && editor.destination !== null && isInSight
                raised: true
                iconName: "delete"
                tint: Theme.danger
                text: Texts.get("QUOR_STR_BTN_SECURITY_CONF_DELETE")
                sound: SE.Yes
                onClicked: editor.OnClick_EditModeDelete()
            }
            MapButtons { id: mapButtons; map: view.map; expanded: editor.m_fromMainScreen }
            NoMapPlacard {
                visible: editor.hasNoMap
                isCreating: editor.m_isCreatingMap
                note: Texts.get("QUOR_STR_GUD_SECURITY_CONF_NO_MAP_DATA_NOTE")
            }
            MapHint { text: editor.guidance }
        }
        buttons: Item {
            width: parent.width
            height: editor.m_fromMainScreen ? 0 : footer.height

            PopupButtons {
                id: footer

                objectName: "Footer"
                visible: !editor.m_fromMainScreen
                yesText: Texts.get(editor.isEditMode ? "QUOR_STR_BTN_GENERAL_OK" : "QUOR_STR_BTN_SECURITY_CONF_EDIT_MAP")
                noText: Texts.get(editor.isEditMode ? "QUOR_STR_BTN_GENERAL_CANCEL" : "QUOR_STR_BTN_SECURITY_CONF_CREATE_MAP")
                yesEnabled: !editor.isEditMode || editor.isModified
                onYes: { SE.play(SE.Yes); editor.isEditMode ? editor.OnClick_EditModeOk() : editor.OnClick_ToEditMode() }
                onNo: { SE.play(SE.No); editor.isEditMode ? editor.OnClick_EditModeCancel() : editor.OnClick_MapCreate() }
            }
        }
    }
    Dialog {
        id: removal

        emblem: "delete"
        destructive: true
        message: editor.removalQuestion
        yesText: Texts.get("QUOR_STR_BTN_SECURITY_CONF_DELETE")
    }
    Dialog {
        id: help

        title: Texts.get("QUOR_STR_LBL_SECURITY_CONF_HELP_EDIT_MAP")
        hasYes: false
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")

        MapLegend {}
        BodyText { bold: true; text: Texts.get("QUOR_STR_LBL_SECURITY_HELP_POINT_SET_OK") }
        NoteText { text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_POINT_SET_OK") }
        BodyText { bold: true; text: Texts.get("QUOR_STR_LBL_SECURITY_HELP_POINT_SET_NG") }
        NoteText { text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_POINT_SET_NG") }
        NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_SECURITY_CONF_MAP_GUIDE_02") }
    }
}
