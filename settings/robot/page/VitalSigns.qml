pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Settings
import Mivo.Ui

// Wi-Fi, mobile network and battery, as in a phone's status bar.
Row {
    id: signs

    required property RobotVitals vitals

    component Network: Icon {
        property bool on
        property bool acquiring
        // As the names of its texts have it.
        required property string kind

        size: 44
        tint: on ? Theme.calm : Theme.inkDisabled
        opacity: on ? 1 : 0.6
        Accessible.role: Accessible.StaticText
        Accessible.name: Texts.get(`QUOR_STR_TKB_OZLE_SCRN_${kind}_${acquiring ? "ACQUIRING" : on ? "CONNECT" : "DISCONNECT"}`)
    }

    spacing: 12

    Network { name: "wifi"; kind: "WIFI"; on: signs.vitals.isWifiOn; acquiring: signs.vitals.isAcquiring }
    Network { name: "signal"; kind: "LTE"; on: signs.vitals.isLteOn; acquiring: signs.vitals.isAcquiring }
    Rectangle {
        id: battery

        readonly property int level: signs.vitals.batteryLevel
        readonly property color tint: !signs.vitals.isBatteryOn ? Theme.inkDisabled : level === 1 ? Theme.danger : Theme.calm

        y: 5
        width: 66
        height: 34
        radius: 9
        color: "transparent"
        border { width: 4; color: tint }
        opacity: signs.vitals.isBatteryOn ? 1 : 0.6
        Accessible.role: Accessible.StaticText
        Accessible.name: Texts.get("QUOR_STR_TKB_OZLE_SCRN_BATTERY"
                                   + (signs.vitals.isAcquiring ? "" : signs.vitals.isBatteryOn ? `_${level}_4th` : "_NOT_GET"))

        Rectangle { x: 68; y: 11; width: 4; height: 12; radius: 2; color: battery.tint }
        Repeater {
            model: battery.level

            Rectangle { required property int index; x: 8 + 13 * index; y: 8; width: 11; height: 18; radius: 2; color: battery.tint }
        }
    }
}
