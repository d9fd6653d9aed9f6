import QtQuick
import Mivo.Ui

// The selected tab grows over its neighbours.
Pressable {
    id: tab

    readonly property alias content: content
    readonly property int growth: content.isSelected ? 16 : 0
    readonly property color color: content.isSelected ? Theme.accentSoft : Theme.surfaceMuted

    implicitWidth: 240
    z: content.isSelected ? 1 : 0
    topInset: -growth
    leftInset: -growth
    rightInset: -growth
    horizontalPadding: Theme.gapSmall
    Accessible.role: Accessible.PageTab
    Accessible.selected: content.isSelected
    onClicked: content.OnClick()

    contentItem: Label {
        text: tab.text
        bold: content.isSelected
        color: content.isSelected ? Theme.accentPressed : Theme.inkSoft
        fontSizeMode: Text.Fit
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        Accessible.ignored: true
    }
    background: Rectangle {
        radius: Theme.radiusSmall
        color: tab.color

        Rectangle { y: parent.height - height; width: parent.width; height: Theme.radiusSmall; color: tab.color }
    }

    TabButtonContent { id: content }
}
