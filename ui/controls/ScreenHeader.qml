import QtQuick
import Mivo.Ui

// The bar at the top of a SafePanel. Its buttons are silent unless `sound` is set.
Item {
    id: header

    property string title
    // Whom or what the screen is about.
    property string subtitle
    property bool hasBack: true
    property bool hasClose: false
    property int sound: SE.None
    property alias action: action.data

    signal backClicked
    signal closeClicked

    width: parent?.width ?? 0
    implicitHeight: Theme.headerHeight

    IconButton {
        objectName: "BackButton"
        x: Theme.gapSmall
        anchors.verticalCenter: parent.verticalCenter
        visible: header.hasBack
        iconName: "back"
        text: Texts.get("QUOR_STR_BTN_GENERAL_BACK")
        sound: header.sound
        onClicked: header.backClicked()
    }
    Label {
        id: heading

        anchors.fill: parent
        anchors.bottomMargin: header.subtitle ? 36 : 0
        anchors.leftMargin: Math.max(Theme.headerHeight, action.width > 0 ? header.width - action.x : 0)
        anchors.rightMargin: anchors.leftMargin
        text: header.title
        size: Theme.textHeading
        bold: true
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textCaption
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.role: Accessible.Heading
    }
    Label {
        anchors { left: heading.left; right: heading.right; baseline: parent.bottom; baselineOffset: -22 }
        visible: text !== ""
        text: header.subtitle
        size: Theme.textCaption
        color: Theme.inkSoft
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Row {
        id: action

        // An icon brings its own room; any other button ends where the page's cards do.
        readonly property int margin: children[0] instanceof IconButton ? Theme.gapSmall : Theme.gap

        x: parent.width - width - (header.hasClose ? Theme.headerHeight : margin)
        anchors.verticalCenter: parent.verticalCenter
    }
    IconButton {
        objectName: "CloseButton"
        x: parent.width - width - Theme.gapSmall
        anchors.verticalCenter: parent.verticalCenter
        visible: header.hasClose
        iconName: "close"
        text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
        sound: header.sound
        onClicked: header.closeClicked()
    }
}
