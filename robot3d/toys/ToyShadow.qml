import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Robot3d

Node {
    FloorShadow {}
    FloorShade { size: Qt.size(12, 12) }
}
