pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// What the map's signs and colours mean, for a help popup.
Grid {
    id: legend

    // The console's map also shows where the robot has been sent.
    property bool hasDestination: false

    width: parent.width
    columns: 2

    Repeater {
        model: [
            { category: "self_position", text: "QUOR_STR_GUD_SECURITY_HELP_OZLE_PLACE" },
            { category: "pinned", text: "QUOR_STR_GUD_SECURITY_HELP_PATROL_POINT" },
            { category: "charging_station", text: "QUOR_STR_GUD_SECURITY_HELP_CHARGER" },
            { category: "toilet_sure", text: "QUOR_STR_GUD_SECURITY_HELP_TOILET" },
            { category: "greeting_spot_sure", text: "QUOR_STR_GUD_MAP_HELP_GREETING_SPOT" },
            { category: "restriction", text: "QUOR_STR_GUD_MAP_HELP_REDCHILI_01" },
            { category: "pointed", text: "QUOR_STR_STU_STREAMING_SEC_PATROL_POINT" },
            { colour: Theme.surface, text: "QUOR_STR_GUD_SECURITY_HELP_MAP_FLAT" },
            { colour: Theme.warningSoft, text: "QUOR_STR_GUD_SECURITY_HELP_MAP_STEP" },
            { colour: Theme.outline, text: "QUOR_STR_GUD_SECURITY_HELP_MAP_WALL" },
            { colour: Theme.surfaceMuted, text: "QUOR_STR_GUD_SECURITY_HELP_MAP_UNSETTLED" }
        ]

        Item {
            id: entry

            required property var modelData

            width: legend.width / 2
            height: 80
            visible: symbol.category !== "pointed" || legend.hasDestination

            MapSymbol {
                id: symbol

                anchors.verticalCenter: parent.verticalCenter
                scale: 0.8
                category: entry.modelData.category ?? ""

                Rectangle {
                    anchors { fill: parent; margins: Theme.gapTiny }
                    visible: symbol.category === ""
                    radius: Theme.gapSmall
                    color: entry.modelData.colour ?? "transparent"
                    border { width: Theme.hairline; color: Theme.outline }
                }
            }
            Label {
                anchors { left: symbol.right; leftMargin: 4; right: parent.right; verticalCenter: parent.verticalCenter }
                text: Texts.get(entry.modelData.text)
                size: Theme.textCaption
            }
        }
    }
}
