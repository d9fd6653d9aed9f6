import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

// Arrows that rise from the held toy.
Node {
    id: guide

    ItemShootLocator {}
    Painted {
        size: Qt.size(4, 5)
        picture: "play_throw_arrows"
        isCutOut: true

        NumberAnimation on y { from: 7; to: 9.5; duration: 900; loops: Animation.Infinite; running: guide.visible }
    }
}
