import QtQuick
import Mivo.Ui
import Mivo.Server
import Mivo.Home

Pressable {
    id: row

    readonly property color sourceColor: content.isFromHontai ? "#f5627a" : "#1c6686"

    x: Theme.gap
    y: 30 + 260 * content.index
    width: parent ? parent.width - 2 * x : 0
    height: 236
    radius: Theme.radius
    sound: SE.Yes
    text: content.titleText
    Accessible.description: (content.isUnread ? Texts.get("QUOR_STR_STU_NOTICE_UNREAD") + " " : "")
                            + `${content.typeText} ${content.hontaiNameText} ${content.dateText}`
    onClicked: content.OnClickDetailButton()

    background: Card {
        color: row.down ? Theme.surfaceMuted : Theme.surface
        border { width: 3; color: Qt.alpha(row.sourceColor, content.isUnread ? 0.55 : 0.16) }
    }

    Quor09NewsContent { id: content; m_ThumbnailImage: thumbnailLoader }

    Label {
        id: sender

        x: 28
        y: 18
        text: content.typeText
        size: Theme.textCaption
        color: Theme.inkSoft
    }
    Label {
        anchors { left: sender.right; leftMargin: Theme.gapSmall; right: parent.right; rightMargin: 64; baseline: sender.baseline }
        text: content.hontaiNameText
        size: Theme.textCaption
        bold: true
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    Badge { objectName: "UnreadMark"; x: row.width - 52; y: 28; visible: content.isUnread }

    ImageLooks {
        id: thumbnail

        x: 28
        y: 76
        width: 124
        height: 124
        crop: true
        visible: content.hasThumbnail

        AsyncRawImageManager {
            id: thumbnailLoader

            loadingIconRoot: thumbnail.loading
            failedIconRoot: thumbnail.failed
            successRoot: thumbnail.image
            successImage: thumbnail.image
        }
    }
    HyphenationTextLite {
        id: title

        x: 28 + (content.hasThumbnail ? 140 : 0)
        y: 70
        width: row.width - x - 64
        text: content.titleText
        bold: content.isUnread
        truncateLineCnt: 2
    }
    Label { x: title.x; y: 166; text: content.dateText; size: Theme.textCaption; bold: true; color: row.sourceColor }
    Icon { x: row.width - 58; y: 120; name: "forward"; size: 36; tint: Theme.inkDisabled }
}
