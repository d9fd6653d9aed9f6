import QtQuick
import Mivo.Engine
import Mivo.Owner

// The puppy in one of the "vignette_" pictures, with a "puppy_with_" picture over it: closed eyes, a sock.
Vignette {
    property alias wears: overlay.name

    width: parent.width
    height: 400

    Picture { id: overlay; anchors.fill: parent }
}
