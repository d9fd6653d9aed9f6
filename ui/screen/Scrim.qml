import QtQuick
import Mivo.Ui

// Dims what lies below. It gives way to another above it, so that two are no darker than one.
Rectangle {
    id: scrim

    property real strength: 1

    anchors.fill: parent
    color: Theme.scrim
    opacity: strength * others.share

    ScrimShare { id: others; enabled: scrim.visible; strength: scrim.color.a > 0 ? scrim.strength : 0 }
}
