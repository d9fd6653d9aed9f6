import QtQuick
import Mivo.Ui

PopupText {
    size: Theme.textHeading
    bold: true
    Accessible.role: Accessible.Heading
}
