import QtQuick
import Mivo.Ui

// A paragraph of a PopupCard. An empty one takes no room.
HyphenationTextLite {
    width: parent.width
    visible: text !== ""
    horizontalAlignment: Text.AlignHCenter
}
