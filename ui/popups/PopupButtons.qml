import QtQuick
import Mivo.Ui

// A popup's answers: side by side where both captions fit on a line, and otherwise with Yes on top.
// They are silent, as the popups' logic plays the sounds.
Item {
    id: row

    property string yesText: Texts.get("QUOR_STR_BTN_GENERAL_OK")
    property string noText: Texts.get("QUOR_STR_BTN_GENERAL_CANSEL")
    property bool hasYes: true
    property bool hasNo: true
    property alias yesEnabled: yesButton.enabled
    property alias noEnabled: noButton.enabled
    property alias destructive: yesButton.destructive
    readonly property real half: (width - Theme.gapSmall) / 2
    readonly property bool sideBySide: hasYes && hasNo && fits(yesText) && fits(noText)

    signal yes
    signal no

    function fits(caption: string): bool {
        return metrics.advanceWidth(caption) + 2 * Theme.gap < half
    }

    width: parent.width
    height: hasNo ? noButton.y + noButton.height : yesButton.height
    visible: hasYes || hasNo

    FontMetrics { id: metrics; font { family: Theme.fontFamily; pixelSize: Theme.textBody; bold: true } }
    Button {
        id: yesButton

        objectName: "YesButton"
        x: row.width - width
        width: row.sideBySide ? row.half : row.width
        visible: row.hasYes
        text: row.yesText
        onClicked: row.yes()
    }
    Button {
        id: noButton

        objectName: "NoButton"
        y: row.hasYes && !row.sideBySide ? yesButton.height + Theme.gapSmall : 0
        width: yesButton.width
        visible: row.hasNo
        primary: false
        text: row.noText
        onClicked: row.no()
    }
}
