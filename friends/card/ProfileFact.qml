import QtQuick
import Mivo.Ui

// One line of a profile. It takes no room while it has nothing to say.
Item {
    id: fact

    property alias caption: label.text
    property alias value: words.text

    width: parent.width
    height: Math.max(label.y + label.height, words.height)
    visible: value !== ""

    NoteText { id: label; y: 1.2 * (words.size - size); width: words.x - Theme.gapTiny }
    BodyText { id: words; x: fact.width / 2; width: fact.width - x }
}
