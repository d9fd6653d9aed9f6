import QtQuick
import Mivo.Engine
import Mivo.Ui

// A robot's card in a list. The screen fills `robot`, and hears its m_OnClick.
Pressable {
    id: row

    readonly property alias robot: robot

    component Line: Label {
        width: parent.width
        size: Theme.textCaption
        color: Theme.inkSoft
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        Accessible.ignored: true
    }

    width: parent?.width ?? 0
    height: 188
    radius: Theme.radius
    text: robot.m_Name_Text
    Accessible.description: `${facts.text} ${robot.m_Personality_Text}`
    Accessible.selected: robot.m_Selected
    onClicked: robot.OnClick()

    background: Rectangle {
        radius: row.radius
        color: robot.m_Selected ? Theme.calmSoft : row.down ? Theme.surfaceMuted : Theme.surface
        border { width: robot.m_Selected ? 0 : 3; color: Theme.line }
    }

    Quor1032HontaiScrollItem { id: robot }

    Rectangle {
        id: disc
        x: 24
        anchors.verticalCenter: parent.verticalCenter
        width: 136
        height: width
        radius: width / 2
        color: robot.m_Selected ? Theme.surface : Theme.backgroundDeep

        Picture { anchors { fill: parent; margins: 10 } name: robot.portrait || "mivo_face" }
        Picture { x: 84; y: 84; width: 64; height: 64; name: robot.stateIcon }
    }
    Column {
        anchors { left: disc.right; right: mark.left; leftMargin: 24; verticalCenter: parent.verticalCenter }

        Line { text: robot.m_Name_Text; size: Theme.textHeading; bold: true; color: Theme.ink }
        Line { id: facts; text: robot.m_Gender_Text + (robot.m_Birthday_Text ? "  ·  " + robot.m_Birthday_Text : "") }
        Line { text: robot.m_Personality_Text } // It comes later than the others, and moves nothing.
    }
    Icon {
        id: mark
        anchors { right: parent.right; rightMargin: 24; verticalCenter: parent.verticalCenter }
        size: 44
        name: robot.m_Selected ? "check" : "forward"
        tint: robot.m_Selected ? Theme.calm : Theme.inkDisabled
    }
}
