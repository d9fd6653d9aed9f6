import QtQuick
import Mivo.Contents
import Mivo.Ui

// The head of a detail page: a content's picture, large, over its name.
Column {
    property alias icon: decoded.text
    property alias picture: avatar.name
    property alias name: heading.text
    property alias size: avatar.size

    width: parent.width
    spacing: Theme.gapSmall

    Base64Image { id: decoded }
    Avatar { id: avatar; anchors.horizontalCenter: parent.horizontalCenter; size: 360; color: "transparent"; image: decoded.image }
    TitleText { id: heading; centred: true }
}
