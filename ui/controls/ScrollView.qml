import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// Scrolls up and down through its children, which it stacks. Each takes `width: parent.width`.
Flickable {
    id: view

    default property alias content: column.data
    property alias spacing: column.spacing
    property real sideMargin: Theme.margin

    contentHeight: column.height
    flickableDirection: Flickable.VerticalFlick
    boundsBehavior: Flickable.DragOverBounds
    maximumFlickVelocity: Theme.flickSpeed
    flickDeceleration: Theme.flickFriction
    clip: true
    activeFocusOnTab: contentHeight > height || activeFocus // Qt lets no item give that up while it has the focus.
    Keys.onPressed: event => keyboard.scroll(event)
    Accessible.role: Accessible.ScrollBar
    readonly property int spokenRole: activeFocus ? Accessible.StaticText : Accessible.NoRole // Of all its words.
    T.ScrollIndicator.vertical: ScrollIndicator { marked: view.activeFocus }

    readonly property KeyboardScrolling keyboard: KeyboardScrolling { view: view }
    readonly property Column column: Column {
        id: column

        parent: view.contentItem
        x: view.sideMargin
        width: view.width - 2 * view.sideMargin
    }
}
