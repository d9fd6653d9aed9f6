import QtQuick
import Mivo.Engine
import Mivo.Ui

// A paw in a ring that turns for as long as it is visible.
Item {
    id: ring

    implicitWidth: 136
    implicitHeight: 136
    Accessible.role: Accessible.Animation
    Accessible.name: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT")

    Picture { anchors.centerIn: parent; width: ring.width * 0.46; height: width; name: "loading_paw" }
    Picture {
        anchors.fill: parent
        name: "loading_ring"

        NumberAnimation on rotation { from: 0; to: 360; duration: 1100; loops: Animation.Infinite; running: ring.visible }
    }
}
