import QtQuick
import Mivo.Settings
import Mivo.Ui

// An entry of the robot's settings. It is greyed in each special state of the robot that it doesn't name.
ListRow {
    id: row

    // Unless the screen's logic opens it.
    property int opens: 0
    property bool always: false
    // While the robot is quiet, or waits for a developer's commands.
    property bool whileResting: always
    readonly property alias availability: availability

    enabled: availability.isAvailable
    disabledOpacity: 0.3
    sound: SE.Yes
    onClicked: if (opens) Screens.go(opens)

    Quor26HontaiSettingListItem {
        id: availability

        m_EnableWhenHospitalized: row.always
        m_EnableWhenPatrolling: row.always
        m_EnableWhenBrovan: row.always
        m_EnableWhenDevelopment: row.whileResting
        m_EnableWhenPrim: row.whileResting
    }
}
