import QtQuick
import Mivo.Engine
import Mivo.Ui

// A few words that pass by themselves, low on the screen and above its buttons. Its parent fills the window.
HintBubble {
    id: toast

    x: (parent.width - width) / 2
    y: Stage.safeArea.bottom - height - 236
    bold: true
    ink: Theme.ink
    iconTint: Theme.calm
    color: Theme.surface
    border { width: 4; color: toast.iconName === "check" ? Theme.calm : toast.ink }

    Shadow { radius: toast.radius }
}
