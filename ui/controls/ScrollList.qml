import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// A list that makes only the rows in sight.
ListView {
    id: view

    readonly property KeyboardScrolling keyboard: KeyboardScrolling { view: view }

    boundsBehavior: Flickable.DragOverBounds
    maximumFlickVelocity: Theme.flickSpeed
    flickDeceleration: Theme.flickFriction
    clip: true
    cacheBuffer: keyboard.isInside ? 2 * height : 320 // Tab passes by rows that aren't made yet.
    keyNavigationEnabled: false
    Keys.onPressed: event => keyboard.scroll(event)
    T.ScrollIndicator.vertical: ScrollIndicator {}
    Accessible.role: Accessible.List

    RowOrder { content: view.contentItem }
}
