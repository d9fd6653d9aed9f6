import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Robot3d

// A box of furniture, measured in centimetres.
Solid {
    required property vector3d size

    source: "#Cube"
    scale: size.times(0.01)
}
