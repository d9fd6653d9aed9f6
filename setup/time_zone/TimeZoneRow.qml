import QtQuick
import Mivo.Setup
import Mivo.Ui

ChoiceRow {
    text: zone.locale
    detail: zone.offset
    selected: zone.check
    sound: SE.Yes
    onClicked: zone.OnClick()

    Quor1059ChangeTimezoneItem { id: zone }
}
