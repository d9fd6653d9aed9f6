import QtQuick
import Mivo.Engine
import Mivo.Ui

// The sign of one kind of marker, on the map and in its legend.
Item {
    id: symbol

    required property string category
    readonly property var disc: ({
        charging_station: { icon: "map_bolt", colour: Theme.success },
        toilet: { icon: "map_drop", colour: Theme.warning },
        greeting_spot: { icon: "heart", colour: Theme.danger },
        pointed: { icon: "map_flag", colour: Theme.accent }
    })[category.replace(/_(maybe|sure)$/, "")]
    readonly property bool isGuess: category.endsWith("_maybe")

    width: 72
    height: 72

    Rectangle {
        id: ground

        anchors.centerIn: parent
        width: 60
        height: 60
        visible: !!symbol.disc
        radius: 30
        color: !symbol.disc || symbol.isGuess ? Theme.surface : symbol.disc.colour
        border { width: 4; color: symbol.isGuess ? symbol.disc.colour : Theme.surface }

        Icon { anchors.centerIn: parent; size: 36; name: symbol.disc?.icon ?? ""; tint: ground.border.color }
    }
    Picture {
        anchors.fill: parent
        name: ({ pinned: "map_pin", restriction: "map_chili", mivo: "mivo_face", self_position: "mivo_face" })[symbol.category] ?? ""
    }
}
