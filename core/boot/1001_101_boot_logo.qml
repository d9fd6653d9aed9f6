import QtQuick
import Mivo.Core
import Mivo.Ui

AppScene {
    BootArt {}
}
