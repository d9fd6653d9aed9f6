import QtQuick
import Mivo.Ui

// A row that is on or off as a whole. Like a Toggle, it raises `toggled` for the owner and for set().
ListRow {
    id: row

    hasArrow: false
    checkable: true
    trailing: SwitchMark { on: row.checked }
    spokenRole: Accessible.CheckBox
    spokenChecked: checked
}
