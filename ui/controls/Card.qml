import QtQuick
import Mivo.Ui

Rectangle {
    id: card

    color: Theme.surface
    radius: Theme.radius

    Shadow { radius: card.radius }
}
