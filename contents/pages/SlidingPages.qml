import QtQuick
import Mivo.Contents

// A list and its detail page, side by side. Logic holds the `slide`.
Item {
    id: pages

    property alias listPage: listPanel.data
    property alias detailPage: detailPanel.data
    readonly property alias slide: slide

    anchors.fill: parent

    Quor1046SlideAnime { id: slide }
    Item {
        id: listPanel

        objectName: "ui_1046"
        x: -slide.position * width
        width: pages.width
        height: pages.height
        visible: slide.position < 1
    }
    Item {
        id: detailPanel

        objectName: "ui_1047"
        x: (1 - slide.position) * width
        width: pages.width
        height: pages.height
        visible: slide.position > 0
    }
}
