import QtQuick
import Mivo.Ui

// Covers a MapView for as long as the robot has no map.
Rectangle {
    id: placard

    property bool isCreating: false
    property string note: Texts.get("QUOR_STR_GUD_MAP_NO_MAP_DATA_NOTE")
    default property alias content: words.data

    anchors.fill: parent
    color: Theme.surfaceMuted
    children: [
        TouchShield {},
        EmptyState {
            id: words

            picture: placard.isCreating ? "mivo_face" : ""
            iconName: "map"
            text: Texts.get(placard.isCreating ? "QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION" : "QUOR_STR_GUD_SECURITY_CONF_NO_MAP_DATA")
            note: placard.isCreating ? Texts.get("QUOR_STR_GUD_MAP_CREATE_MAP_OPERATION_NOTE") : placard.note
        }
    ]
}
