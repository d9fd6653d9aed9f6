import QtQuick
import Mivo.Ui

// The error popup, without its picture until it first shows. Only the scene's own is named like this file.
Item {
    objectName: "Processor_Error_Canvas_Copy"
    anchors.fill: parent
    z: Layer.Error

    ErrorPopup_Manager {}
}
