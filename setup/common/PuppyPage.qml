import QtQuick
import Mivo.Ui
import Mivo.Owner

// One question or one piece of news: the puppy beside a "vignette_" picture, a few words, and its own children.
// The picture shrinks before the page would have to scroll.
Page {
    id: page

    default property alias rest: rest.data
    property string vignette
    property real vignetteHeight: 400
    property alias heading: heading.text
    property alias message: message.text
    // Of the first set-up, counted from 1.
    property int step: 0

    pinned: StepDots { anchors.horizontalCenter: parent.horizontalCenter; visible: page.step > 0; step: page.step; count: 6 }
    content: [
        Vignette {
            readonly property real room: page.body.height - rest.height - 2 * Theme.gap - Theme.gapSmall

            width: parent.width
            height: Math.max(200, Math.min(page.vignetteHeight, Math.floor(room)))
            visible: page.vignette !== ""
            name: page.vignette
        },
        Column {
            id: rest

            width: parent.width
            spacing: Theme.gap

            HeadingText { id: heading; centred: true }
            BodyText { id: message; centred: true }
        }
    ]
}
