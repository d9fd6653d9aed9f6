import QtQuick
import Mivo.Ui

// A row that only tells: a caption and its `value`, or a control of its own as `trailing`.
ListRow {
    hasArrow: false
    down: false
    focusPolicy: Qt.NoFocus
    spokenRole: Accessible.StaticText
}
