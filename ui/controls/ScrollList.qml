import QtQuick
import QtQuick.Templates as T
import Mivo.Ui

// A list that makes only the rows in sight.
ListView {
    id: view

    readonly property KeyboardScrolling keyboard: KeyboardScrolling { view: view }
    // In a list of mere words, the rows that are headings. Tab leads a screen reader from one to the next.
    property var headings: []
    readonly property bool isOfMereWords: headings.length > 0
    property int heard: -1 // Of these.

    // The row of the next one, or null past the last.
    function goToHeading(isForward, isComingIn) {
        const start = isForward ? -1 : headings.length
        heard = (isComingIn ? start : heard) + (isForward ? 1 : -1)
        const row = headings[heard]
        if (row === undefined)
            return null
        positionViewAtIndex(row, ListView.Beginning)
        order.putInLine()
        return itemAtIndex(row)
    }

    boundsBehavior: Flickable.DragOverBounds
    maximumFlickVelocity: Theme.flickSpeed
    flickDeceleration: Theme.flickFriction
    clip: true
    cacheBuffer: keyboard.isInside ? 2 * height : 320 // Tab passes by rows that aren't made yet.
    keyNavigationEnabled: false
    currentIndex: -1 // Its row would be kept, and told before others, wherever the list stands.
    Keys.onPressed: event => keyboard.scroll(event)
    T.ScrollIndicator.vertical: ScrollIndicator {}
    Accessible.role: Accessible.List

    RowOrder { id: order; content: view.contentItem }
}
