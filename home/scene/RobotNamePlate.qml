import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

// The current robot's name, with a mark while it is in hospital. The screen updates `info` and `view`.
Row {
    id: plate

    property real widest: 440
    readonly property alias info: info
    readonly property alias view: view

    spacing: Theme.gapSmall

    QuorCommonInfoController { id: info }
    Quor1008CommonViewManager { id: view }

    Picture {
        id: mark

        objectName: "OZLE_hospitalized"
        anchors.verticalCenter: parent.verticalCenter
        width: 56
        height: 56
        name: "state_hospitalized"
        SceneObject.shown: view.isHospitalized
        Accessible.role: Accessible.Graphic
        Accessible.name: Texts.get("QUOR_STR_STU_HOME_IN_HOSPITAL")
    }
    Label {
        objectName: "MivoName"
        anchors.verticalCenter: parent.verticalCenter
        width: Math.min(implicitWidth, plate.widest - (view.isHospitalized ? mark.width + plate.spacing : 0))
        text: info.mivoName
        size: Theme.textHeading
        bold: true
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        Accessible.role: Accessible.Heading
    }
}
