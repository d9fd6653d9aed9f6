import QtQuick
import QtQuick3D
import Mivo.Robot3d

Node {
    FloorShadow {}
    FloorShade { size: Qt.size(12, 12) }
}
