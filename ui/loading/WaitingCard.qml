import Mivo.Ui

// Covers the loading icon with words, where the robot may take long. It looks like a WaitDialog.
PopupCard {
    property alias message: words.text

    z: Layer.LoadingIcon + 1 // The icon is made when it is first shown, and would lie above.
    visible: message !== ""

    PopupText { id: words }
    LoadingRing { anchors.horizontalCenter: parent.horizontalCenter }
}
