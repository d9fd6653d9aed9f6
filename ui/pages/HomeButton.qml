import Mivo.Ui

// The way home, for a page's `action`.
IconButton {
    objectName: "HomeButton"
    iconName: "home"
    text: Texts.get("QUOR_STR_BTN_HEADER_HOME")
    sound: SE.No
}
