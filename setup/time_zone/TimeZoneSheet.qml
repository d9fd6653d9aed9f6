import QtQuick
import Mivo.Setup
import Mivo.Ui

// The list of zones. Logic holds its `picker`; the TimeZoneButton opens it and shows the choice.
SetupSheet {
    id: zones

    required property TimeZoneButton button
    readonly property alias picker: picker

    title: Texts.get("QUOR_STR_LBL_TIMEZONE_TIMEZONE_CONF")
    backKeyId: 1059001

    TimeZonePicker { id: picker; sheet: zones.controller; content: rows; timezoneButtonText: zones.button.zoneName }
    Connections { target: zones.button; function onClicked() { zones.controller.open() } }
    Column { id: rows; width: parent.width }
}
