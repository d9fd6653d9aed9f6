import QtQuick
import Mivo.Ui

// A screen's header, scrolling body and pinned buttons. Its children are stacked in the body; they and the buttons take
// `width: parent.width`, as sections, rows and the text styles do by themselves.
SafePanel {
    id: page

    default property alias content: body.content
    property alias title: plainHeader.title
    property alias subtitle: plainHeader.subtitle
    property alias hasBack: plainHeader.hasBack
    property alias hasClose: plainHeader.hasClose
    // Of the back and close buttons.
    property alias sound: plainHeader.sound
    // An IconButton or a LinkButton at the header's right end.
    property alias action: plainHeader.action
    // Another one, such as a RobotSettingHeader, takes the place of these.
    property Item header: ScreenHeader {
        id: plainHeader

        width: page.width
        onBackClicked: page.backClicked()
        onCloseClicked: page.closeClicked()
    }
    // Stays under the header: tabs, choosers.
    property alias pinned: pinned.data
    // Lies over the body and has its room: a list or a grid with `anchors.fill: parent`, and the page's states.
    property alias fill: fill.data
    property alias buttons: footer.data
    property alias spacing: body.spacing
    readonly property alias body: body
    readonly property ReturningPlace place: ReturningPlace { view: body }

    signal backClicked
    signal closeClicked

    children: [
        Item {
            id: bar

            width: page.width
            // While the whole page is hidden it keeps its room, or a body read to its end would move.
            height: page.header.visible || !page.visible ? page.header.height : 0
            children: [page.header]
        },
        Column {
            id: pinned

            x: Theme.gap
            y: bar.height
            width: page.width - 2 * x
            spacing: Theme.gapSmall
        },
        ScrollView {
            id: body

            objectName: "PageBody"
            anchors.fill: fill
            sideMargin: Theme.gap
            spacing: Theme.gap
            column { topPadding: Theme.gapSmall; bottomPadding: Theme.gap }
            interactive: contentHeight > height
        },
        Item {
            id: fill

            y: pinned.y + (pinned.height > 0 ? pinned.height + Theme.gapSmall : 0)
            width: page.width
            height: (footer.height > 0 ? footer.y - Theme.gapSmall : page.height) - y
        },
        Column {
            id: footer

            x: Theme.margin
            y: page.height - height - Theme.margin
            width: page.width - 2 * x
            spacing: Theme.gapSmall
        }
    ]
}
