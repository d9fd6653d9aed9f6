import QtQuick
import Mivo.Ui

// Scrolls a view by the arrow and page keys, and keeps the control that has the focus in sight.
QtObject {
    required property Flickable view
    readonly property Item focused: view.Window.activeFocusItem
    readonly property bool isInside: holds(focused)

    function holds(item: Item): bool {
        while (item && item !== view.contentItem)
            item = item.parent
        return item !== null
    }

    function scrollBy(distance: real) {
        const top = view.originY - view.topMargin
        const bottom = view.originY + view.contentHeight + view.bottomMargin - view.height
        view.contentY = Math.max(top, Math.min(bottom, view.contentY + distance))
    }

    function scroll(event) {
        const page = view.height - Theme.touchTarget
        const distance = {
            [Qt.Key_Up]: -Theme.touchTarget, [Qt.Key_Down]: Theme.touchTarget,
            [Qt.Key_PageUp]: -page, [Qt.Key_PageDown]: page
        }[event.key]
        event.accepted = distance !== undefined
        if (event.accepted)
            scrollBy(distance)
    }

    onFocusedChanged: {
        if (!holds(focused) || !focused.activeFocusOnTab)
            return
        // With a strip of its neighbours: a list makes a row only when it is near.
        const top = focused.mapToItem(view, 0, 0).y - Theme.gap
        scrollBy(Math.min(top, Math.max(0, top + focused.height + 2 * Theme.gap - view.height)))
    }
}
