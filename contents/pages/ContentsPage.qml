import Mivo.Ui

// A page of the content screens, with the way home in its header.
Page {
    sound: SE.No
    action: HomeButton { onClicked: Screens.go(Screens.Home) }
}
