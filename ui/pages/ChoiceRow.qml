import QtQuick
import Mivo.Ui

// One of several. The logic hears `clicked` and says which is `selected`.
ListRow {
    id: row

    property bool selected: false

    hasArrow: false
    bold: selected
    trailing: RadioMark { on: row.selected }
    spokenRole: Accessible.RadioButton
    spokenChecked: selected
}
