import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// Tiles in columns. It makes only those in sight, and grows as a PagedList does. A tile is given its size, and is used
// again for other entries: all that it shows is bound to its `index`, and its `entry` or `modelData`.
Flickable {
    id: grid

    // A RowModel, a list or a number.
    property alias model: tiles.model
    property alias delegate: tiles.delegate
    readonly property alias count: tiles.count
    property int columns: 3
    property real cellWidth: Math.floor((width - leftMargin - rightMargin) / columns)
    property real cellHeight: cellWidth + Theme.gapLarge
    property bool loadingMore: false
    readonly property KeyboardScrolling keyboard: KeyboardScrolling { view: grid }

    signal wantsMore

    // Like any list whose rows are used again, so that Tab comes to its first and last.
    function positionViewAtBeginning() { contentY = -topMargin }
    function positionViewAtEnd() { contentY = Math.max(-topMargin, contentHeight + bottomMargin - height) }

    leftMargin: Theme.gap - Theme.gapTiny
    rightMargin: leftMargin
    contentX: -leftMargin
    contentHeight: Math.ceil(count / columns) * cellHeight
    flickableDirection: Flickable.VerticalFlick
    boundsBehavior: Flickable.DragOverBounds
    maximumFlickVelocity: Theme.flickSpeed
    flickDeceleration: Theme.flickFriction
    clip: true
    Keys.onPressed: event => keyboard.scroll(event)
    T.ScrollIndicator.vertical: ScrollIndicator {}
    Accessible.role: Accessible.List
    bottomMargin: end.height

    NextPage { id: end; view: grid; count: grid.count; loading: grid.loadingMore; onWanted: grid.wantsMore() }
    TilePool {
        id: tiles

        columns: grid.columns
        cell: Qt.size(grid.cellWidth, grid.cellHeight)
        // With the next row each way, which the Tab key must find.
        from: grid.contentY - Theme.gap
        to: grid.contentY + grid.height + Theme.gap
        onRestarted: grid.contentY = -grid.topMargin
    }
}
