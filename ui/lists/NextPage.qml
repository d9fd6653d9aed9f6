import QtQuick
import Mivo.Ui

// The end of a list that grows: asks for more as it comes near, once for each length, and turns while that is loading.
Item {
    id: end

    required property Flickable view
    required property int count
    property bool loading: false
    readonly property bool isNear: count > 0 && view.originY + view.contentHeight - view.contentY < 1.5 * view.height

    signal wanted

    parent: view.contentItem
    y: view.originY + view.contentHeight
    width: view.width - view.leftMargin - view.rightMargin
    height: Theme.rowHeight
    onIsNearChanged: soon.restart()
    onCountChanged: soon.restart()

    // Once the view has laid its new rows out.
    Timer { id: soon; interval: 50; onTriggered: if (end.isNear) end.wanted() }
    LoadingRing { anchors.centerIn: parent; width: 72; height: 72; visible: end.loading }
}
