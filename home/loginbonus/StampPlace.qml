import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Home

// One step of the trail that winds up the card: odd numbers on the left, even ones on the right.
Item {
    id: place

    required property bool isLast
    readonly property int side: content.stampNo % 2 ? -1 : 1

    objectName: "Stamp" + content.stampNo
    width: parent ? parent.width : 0
    height: 104
    Accessible.role: Accessible.CheckBox
    Accessible.name: Texts.get("QUOR_STR_VAL_STAMP_DAY", { "[NUMBER]": content.stampNo })
    Accessible.checked: content.isStamped

    LoginBonusContent { id: content; animator: animator }
    Animator {
        id: animator

        Clip {
            name: "StampDisp"
            Track { target: stamp; property: "scale"; keys: [[0, 2.2], [0.2, 0.88, Easing.InQuad], [0.36, 1, Easing.OutBack]] }
            Track { target: stamp; property: "opacity"; keys: [[0, 0], [0.18, 1]] }
        }
    }

    Picture {
        anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: parent.bottom }
        width: 150
        height: 70
        visible: content.stampNo > 1
        name: "stamp_trail"
        transform: Scale { origin.x: 75; xScale: place.side }
    }
    Rectangle {
        anchors { centerIn: parent; horizontalCenterOffset: 150 * place.side }
        width: parent.height
        height: width
        radius: width / 2
        color: Theme.surface
        border { width: 4; color: place.isLast ? Theme.sunny : Theme.line }

        Label {
            anchors.centerIn: parent
            visible: !content.isStamped || stamp.opacity < 1
            text: content.stampNo
            size: Theme.textHeading
            bold: true
            color: Theme.inkSoft
            Accessible.ignored: true
        }
        Picture { id: stamp; anchors.fill: parent; visible: content.isStamped; name: "stamp_paw"; rotation: 12 * place.side }
        Picture { x: place.side * 112; width: 100; height: 100; visible: place.isLast; name: "stamp_gift" }
    }
}
