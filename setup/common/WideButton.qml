import Mivo.Ui

// One of a page's pinned buttons, captioned by the name of a text.
Button {
    property string caption

    width: parent.width
    text: Texts.get(caption)
    sound: SE.Yes
}
