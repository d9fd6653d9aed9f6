import QtQuick
import Mivo.Ui

// Words that lead somewhere, for the lesser choices of a screen.
Pressable {
    id: link

    property int size: Theme.textBody

    horizontalPadding: Theme.gapSmall
    contentItem: Label {
        text: link.text
        size: link.size
        bold: true
        color: !link.enabled ? Theme.inkDisabled : link.down ? Theme.ink : Theme.accentPressed
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
}
