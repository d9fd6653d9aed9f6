import QtQuick
import Mivo.Engine

// A built-in picture across a page or a card. Without a name it takes no room.
Picture {
    width: parent.width
    height: 400
    visible: name !== ""
}
