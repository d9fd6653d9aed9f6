import QtQuick
import Mivo.Ui
import Mivo.Security

// Zooms and turns a map without gestures. It stands in a MapView's lower right corner and unfolds along the lower edge.
Row {
    id: buttons

    required property Quor1063HontaiSecurityMap map
    property bool expanded: false
    // For a screen reader. The turn is clockwise from upright.
    readonly property string spokenSize: Math.round(map.targetMagnification * 100) + "%"
    readonly property string spokenTurn: Math.round(map.turn + 360) % 360 + "°"

    anchors { right: parent.right; bottom: parent.bottom; margins: Theme.gapSmall + Theme.gapTiny }
    spacing: Theme.gapSmall
    layoutDirection: Qt.RightToLeft // The keys go from the one that unfolds the others to these.

    component Round: IconButton { width: Theme.touchTarget; height: width; raised: true; sound: SE.Yes }

    Round {
        objectName: "ExpandButtons"
        iconName: buttons.expanded ? "close" : "search"
        text: Texts.get(buttons.expanded ? "QUOR_STR_BTN_GENERAL_CLOSE" : "QUOR_STR_LBL_SECURITY_HELP_MAP_HELP_03")
        onClicked: buttons.expanded = !buttons.expanded
    }
    Row {
        visible: buttons.expanded
        spacing: buttons.spacing

        Round {
            objectName: "ZoomIn"
            iconName: "map_zoom_in"
            enabled: buttons.map.canZoomIn
            text: Texts.get("QUOR_STR_BTN_MAP_ZOOM_IN")
            Accessible.description: buttons.spokenSize
            onClicked: buttons.map.MulZoom(true)
        }
        Round {
            objectName: "ZoomOut"
            iconName: "remove"
            enabled: buttons.map.canZoomOut
            text: Texts.get("QUOR_STR_BTN_MAP_ZOOM_OUT")
            Accessible.description: buttons.spokenSize
            onClicked: buttons.map.MulZoom(false)
        }
        Round {
            objectName: "TurnLeft"
            iconName: "map_turn_left"
            text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_LEFT")
            Accessible.description: buttons.spokenTurn
            onClicked: buttons.map.AddRotate(false)
        }
        Round {
            iconName: "map_turn_right"
            text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_TURN_RIGHT")
            Accessible.description: buttons.spokenTurn
            onClicked: buttons.map.AddRotate(true)
        }
        Round {
            objectName: "ResetTurn"
            iconName: "map_north"
            enabled: buttons.map.isTurned
            text: Texts.get("QUOR_STR_GUD_STREAMING_SEC_HELP_RESET")
            Accessible.description: buttons.spokenTurn
            onClicked: buttons.map.SetRotate(0)
        }
    }
}
