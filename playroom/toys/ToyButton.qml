import QtQuick
import Mivo.Ui
import Mivo.Playroom

// An event finds its "Image" and its "Text" by these names, and may give it another toy.
Pressable {
    id: button

    required property int type
    required property ItemShootButtonManager manager
    property alias toy: logic.toy
    property alias picture: picture.builtIn
    property alias caption: caption.text
    readonly property bool isHeld: manager.heldType === type

    width: 196
    height: 176
    radius: Theme.radius
    text: caption.text
    spokenRole: Accessible.CheckBox
    spokenChecked: isHeld
    onClicked: logic.OnItemButtonTapped()
    background: Rectangle {
        radius: button.radius
        color: button.isHeld ? Theme.accentSoft : button.down ? Theme.surfaceMuted : "transparent"
    }

    ItemButton { id: logic; itemShootButtonManager: button.manager }
    ReplaceablePicture { id: picture; objectName: "Image"; x: (parent.width - width) / 2; y: 16; width: 104; height: 104 }
    Label {
        id: caption
        objectName: "Text"
        y: 124
        width: parent.width
        size: Theme.textCaption
        bold: true
        horizontalAlignment: Text.AlignHCenter
        fontSizeMode: Text.HorizontalFit
        wrapMode: Text.NoWrap
        minimumPixelSize: 16
        Accessible.ignored: true
    }
}
