import QtQuick
import Mivo.Engine3d

// A box of furniture, measured in centimetres.
Solid {
    required property vector3d size

    source: "#Cube"
    scale: size.times(0.01)
}
