import QtQuick
import Mivo.Engine
import Mivo.Ui

ChoiceRow {
    property alias flag: flag.name

    minimumHeight: 124
    leftPadding: 144
    sound: SE.Yes

    Picture { id: flag; x: Theme.gap; anchors.verticalCenter: parent.verticalCenter; width: 84; height: 58 }
}
