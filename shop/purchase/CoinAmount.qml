import QtQuick
import Mivo.Engine
import Mivo.Ui

// A coin and a number.
Row {
    id: row

    property string amount
    property int size: Theme.textBody
    property color color: Theme.ink

    spacing: Theme.gapTiny
    Accessible.role: Accessible.StaticText
    Accessible.name: Texts.get("QUOR_STR_BTN_SHOP_COIN") + " " + amount

    Picture { anchors.verticalCenter: parent.verticalCenter; width: 1.5 * row.size; height: width; name: "ico_coin" }
    Label {
        anchors.verticalCenter: parent.verticalCenter
        text: row.amount
        size: row.size
        color: row.color
        bold: true
        Accessible.ignored: true
    }
}
