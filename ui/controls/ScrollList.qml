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
    keyNavigationEnabled: false
    Keys.onPressed: event => keyboard.scroll(event)
    T.ScrollIndicator.vertical: ScrollIndicator {}
    Accessible.role: Accessible.List

    RowOrder { content: view.contentItem }
}
