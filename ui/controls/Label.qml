import QtQuick
import Mivo.Ui

// Plain text in the app's type.
Text {
    property int size: Theme.textBody
    property bool bold: false

    color: Theme.ink
    font.family: Theme.fontFamily
    font.pixelSize: size
    font.bold: bold
    textFormat: Text.PlainText
    wrapMode: Text.Wrap
    Accessible.role: Accessible.StaticText
    Accessible.name: text
}
