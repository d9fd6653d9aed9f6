import QtQuick
import Mivo.Ui

// The root of every screen. Its children fill the window; what the owner reads or touches goes into a SafePanel.
Rectangle {
    color: Theme.background

    Quor00TextManager { objectName: "TextManager" }
}
