import QtQuick
import Mivo.Engine3d

// As wide, high and deep as `size` says, in centimetres.
Solid {
    required property vector3d size

    source: "#Cube"
    scale: size.times(0.01)
}
