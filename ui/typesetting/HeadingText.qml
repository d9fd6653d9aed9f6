import QtQuick
import Mivo.Ui

// Heads a card or a dialog.
BodyText {
    size: Theme.textHeading
    bold: true
    Accessible.role: Accessible.Heading
}
