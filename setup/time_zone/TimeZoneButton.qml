import QtQuick
import Mivo.Ui

Section {
    id: section

    readonly property alias zoneName: row

    signal clicked

    footnote: Texts.get("QUOR_STR_GUD_TIMEZONE_INTRO_01_NOTE")

    ListRow { id: row; objectName: "TimezoneButton"; iconName: "clock"; sound: SE.Yes; onClicked: section.clicked() }
}
