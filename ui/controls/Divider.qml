import QtQuick
import Mivo.Ui

Rectangle {
    implicitHeight: 2
    color: Theme.line
}
