import QtQuick
import Mivo.Ui

// Shows and hides what binds to its `showsTarget`.
ListRow {
    property bool showsTarget: false

    bold: true
    onClicked: showsTarget = !showsTarget
}
