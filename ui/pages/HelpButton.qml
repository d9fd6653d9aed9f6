import Mivo.Ui

// Opens a screen's help, for a page's `action`.
IconButton {
    objectName: "HelpButton"
    iconName: "help"
    text: Texts.get("QUOR_STR_BTN_PHOTO_VIEW_HELP")
    sound: SE.Yes
}
