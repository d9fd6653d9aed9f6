import Mivo.Ui

// A page of the content screens, with the way home in its header.
Page {
    sound: SE.No
    action: IconButton {
        objectName: "HomeButton"
        iconName: "home"
        text: Texts.get("QUOR_STR_BTN_HEADER_HOME")
        sound: SE.No
        onClicked: Screens.go(Screens.Home)
    }
}
