import QtQuick
import QtQuick3D
import Mivo.Playroom

Node {
    FloorShadow {}
    FloorShade { size: Qt.size(12, 12) }
}
