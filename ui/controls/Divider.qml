import QtQuick
import Mivo.Ui

Rectangle {
    implicitHeight: Theme.hairline
    color: Theme.line
}
