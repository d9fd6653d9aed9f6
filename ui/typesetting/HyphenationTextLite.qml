import QtQuick
import Mivo.Ui

// For every text that may take more than one line. Give it a width; its height follows.
HyphenationTextBase {
    property alias size: label.size
    property alias bold: label.bold
    property alias color: label.color
    property alias horizontalAlignment: label.horizontalAlignment
    property alias verticalAlignment: label.verticalAlignment
    property alias lineHeight: label.lineHeight
    readonly property alias lineCount: label.lineCount
    readonly property alias contentWidth: label.contentWidth

    textComp: label
    Accessible.role: Accessible.StaticText
    Accessible.name: spokenText

    Label {
        id: label

        Accessible.ignored: true
    }
}
