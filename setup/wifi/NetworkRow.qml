pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

// One network of a list: its name, what the robot has to do with it, its lock and its strength.
ListRow {
    id: row

    // See WifiUtil::rowOf.
    required property var entry

    text: entry.ssid
    bold: entry.connected
    iconName: entry.connected ? "check" : ""
    detail: entry.connected ? Texts.get("QUOR_STR_STU_WIFI_STUS_NOW_CONNECT")
          : !entry.known ? ""
          : Texts.get(entry.level < 0 ? "QUOR_STR_STU_WIFI_STUS_NO_SIGNAL_REG" : "QUOR_STR_STU_WIFI_STUS_REGISTERED")
    hasArrow: !entry.connected
    Accessible.description: [
        detail, Texts.get(entry.locked ? "QUOR_STR_LBL_WIFI_STUS_SECURITY" : "QUOR_STR_BTN_WIFI_SSID_1_NOTSET"),
        entry.level < 0 ? "" : `${Texts.get("QUOR_STR_LBL_WIFI_STUS_RADIO_INTENCE")} ${entry.strength}`
    ].filter(Boolean).join(", ")
    sound: SE.Yes
    trailing: Row {
        spacing: Theme.gapSmall

        Icon { visible: row.entry.locked; name: "lock"; size: 36; tint: Theme.inkSoft }
        LevelBars { lit: row.entry.level + 1; tint: row.entry.connected ? Theme.accent : Theme.ink }
    }
}
