import QtQuick
import Mivo.Engine
import Mivo.Ui

// A few words that pass by themselves, low on the screen and above its buttons. Its parent fills the window.
HintBubble {
    x: (parent.width - width) / 2
    y: Stage.safeArea.bottom - height - 280
    bold: true
    Accessible.role: Accessible.AlertMessage
}
