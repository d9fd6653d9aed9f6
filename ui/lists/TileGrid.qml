import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// Tiles in columns. It makes only those in sight, and grows as a PagedList does.
GridView {
    id: grid

    property int columns: 3
    property bool loadingMore: false
    readonly property KeyboardScrolling keyboard: KeyboardScrolling { view: grid }

    signal wantsMore

    leftMargin: Theme.gap - Theme.gapTiny
    rightMargin: leftMargin
    cellWidth: Math.floor((width - leftMargin - rightMargin) / columns)
    cellHeight: cellWidth + Theme.gapLarge
    boundsBehavior: Flickable.DragOverBounds
    maximumFlickVelocity: Theme.flickSpeed
    flickDeceleration: Theme.flickFriction
    clip: true
    keyNavigationEnabled: false
    Keys.onPressed: event => keyboard.scroll(event)
    T.ScrollIndicator.vertical: ScrollIndicator {}
    Accessible.role: Accessible.List
    bottomMargin: end.height

    NextPage { id: end; view: grid; count: grid.count; loading: grid.loadingMore; onWanted: grid.wantsMore() }
    RowOrder { content: grid.contentItem }
}
