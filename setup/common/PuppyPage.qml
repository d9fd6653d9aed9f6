import QtQuick
import Mivo.Core
import Mivo.Ui

// One question or one piece of news: the puppy beside a "vignette_" picture, a few words, and its own children.
Page {
    id: page

    property string vignette
    property alias vignetteHeight: picture.height
    property alias heading: heading.text
    property alias message: message.text
    // Of the first set-up, counted from 1.
    property int step: 0

    pinned: StepDots { anchors.horizontalCenter: parent.horizontalCenter; visible: page.step > 0; step: page.step; count: 6 }

    Vignette { id: picture; width: parent.width; height: 440; visible: page.vignette !== ""; name: page.vignette }
    HeadingText { id: heading; centred: true }
    BodyText { id: message; centred: true; color: Theme.inkSoft }
}
