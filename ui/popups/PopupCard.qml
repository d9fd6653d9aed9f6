import QtQuick
import Mivo.Engine
import Mivo.Ui

// The white panel of a PopupFrame. Its children are stacked, and scroll when the screen is too short for them. It opens
// at their top.
Card {
    id: card

    default property alias content: body.content
    property alias buttons: footer.data
    property alias spacing: body.spacing
    property real minimumHeight: 0
    // For a card whose pages differ in length: their headings then stay where they are.
    property bool isPaged: false
    // The share of the free height that lies above it.
    property real placement: 0.5
    readonly property real footerRoom: footer.height > 0 ? footer.height + 2 * Theme.margin : Theme.gapLarge
    readonly property real bodyRoom: height - Theme.gapLarge - footerRoom

    x: Stage.safeArea.x + (Stage.safeArea.width - width) / 2
    y: Stage.safeArea.y + (Stage.safeArea.height - height) * placement
    width: 810 - 2 * Theme.margin
    height: Math.min(Math.max(minimumHeight, Theme.gapLarge + body.contentHeight + footerRoom),
                     Stage.safeArea.height - 2 * Theme.margin)
    radius: Theme.radiusLarge
    scale: 0.92 + 0.08 * parent.opacity
    onVisibleChanged: body.contentY = 0

    readonly property ScrollView body: ScrollView {
        id: body

        parent: card
        y: Theme.gapLarge + (card.isPaged ? 0 : (card.bodyRoom - height) / 2)
        width: card.width
        height: Math.min(contentHeight, card.bodyRoom + 0.5)
        sideMargin: Theme.gap + Theme.gapTiny
        spacing: Theme.gapSmall + Theme.gapTiny
        interactive: contentHeight > height
        clip: interactive
    }
    readonly property Column footer: Column {
        id: footer

        parent: card
        x: body.sideMargin
        y: card.height - height - Theme.margin
        width: card.width - 2 * x
    }
}
