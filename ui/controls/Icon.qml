import Mivo.Engine
import Mivo.Ui

// One of assets/icons, in one colour.
Picture {
    property int size: 48

    implicitWidth: size
    implicitHeight: size
    tint: Theme.ink
}
