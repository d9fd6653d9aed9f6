import QtQuick
import Mivo.Settings
import Mivo.Ui

// One of the ways on from the robot's page. It is greyed in each special state that it doesn't name.
Pressable {
    id: tile

    property alias iconName: emblem.name
    property color tint: Theme.accent
    property bool always: false
    // Also while the robot watches the house.
    property bool m_EnableWhenPatrolling: always
    property bool m_EnableWhenDevelopmentMode: always
    property bool m_EnableWhenPrimMode: always

    width: (parent.width - 2 * Theme.gapSmall) / 3
    height: 172
    radius: Theme.radius
    enabled: availability.isAvailable
    sound: SE.Yes
    background: Card { color: tile.down || !tile.enabled ? Theme.surfaceMuted : Theme.surface }

    Quor26HontaiSettingListItem {
        id: availability

        m_EnableWhenHospitalized: tile.always
        m_EnableWhenPatrolling: tile.m_EnableWhenPatrolling
        m_EnableWhenBrovan: tile.m_EnableWhenPatrolling
        m_EnableWhenDevelopment: tile.m_EnableWhenDevelopmentMode
        m_EnableWhenPrim: tile.m_EnableWhenPrimMode
    }
    PopupEmblem { id: emblem; y: 16; size: 96; tint: tile.tint; opacity: tile.enabled ? 1 : 0.3 }
    Label {
        x: Theme.gapTiny
        y: 118
        width: tile.width - 2 * x
        opacity: emblem.opacity
        text: tile.text
        size: Theme.textCaption
        bold: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 20
        wrapMode: Text.NoWrap
        horizontalAlignment: Text.AlignHCenter
        Accessible.ignored: true
    }
}
