import QtQuick
import Mivo.Feeding
import Mivo.Ui

// One switch of a FeedSettingPanel, which has the last word on it.
SwitchRow {
    id: row

    required property FeedSettingPanel panel
    readonly property bool isOn: panel.fields[objectName] ?? false

    checked: isOn
    sound: SE.Yes
    onToggled: {
        panel.setSwitch(objectName, checked)
        checked = Qt.binding(() => row.isOn)
    }
}
