import QtQuick
import Mivo.Ui

// A paragraph as wide as its parent. An empty one takes no room.
HyphenationTextLite {
    property bool centred: false

    width: parent.width
    visible: text !== ""
    horizontalAlignment: centred ? Text.AlignHCenter : Text.AlignLeft
}
