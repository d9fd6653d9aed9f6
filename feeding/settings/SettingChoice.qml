import QtQuick
import Mivo.Feeding
import Mivo.Ui

// One list of a FeedSettingPanel, under its caption.
Column {
    id: choice

    required property FeedSettingPanel panel
    property alias caption: caption.text
    property bool hasIcon: false
    readonly property var field: panel.fields[objectName] ?? {}

    width: parent.width
    padding: Theme.gap
    topPadding: Theme.gapSmall
    bottomPadding: Theme.gapSmall + Theme.gapTiny
    spacing: Theme.gapTiny

    NoteText { id: caption; width: choice.width - 2 * Theme.gap }
    Row {
        spacing: Theme.gapSmall

        Avatar {
            id: picture
            visible: choice.hasIcon && hasImage
            crop: false
            image: choice.panel.iconOf(choice.objectName, choice.field.index ?? -1)
        }
        DropDown {
            objectName: "List"
            width: caption.width - (picture.visible ? picture.width + Theme.gapSmall : 0)
            size: Theme.textCaption
            text: choice.field.text ?? ""
            options: choice.field.titles ?? []
            imageAt: choice.hasIcon ? (index => choice.panel.iconOf(choice.objectName, index)) : null
            currentIndex: choice.field.index ?? -1
            sound: SE.Yes
            Accessible.name: choice.caption
            onPicked: index => {
                choice.panel.choose(choice.objectName, index)
                currentIndex = Qt.binding(() => choice.field.index ?? -1)
            }
        }
    }
}
