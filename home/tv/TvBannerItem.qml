import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Home

Item {
    id: banner

    anchors.fill: parent

    BannerContents {
        id: contents

        m_ImageBase: downloaded
        m_VideoPlayerExt: video
        telopWidth: caption.implicitWidth / Math.max(banner.width, 1)
    }
    VideoPlayerExtensionStream { id: video }

    Picture { anchors.fill: parent; visible: name !== ""; name: contents.categoryPicture }
    Bitmap { id: downloaded; anchors.fill: parent; crop: true }
    VideoSurface { anchors.fill: parent; player: visible ? video.player : null; crops: true }
    Rectangle { anchors.fill: parent; color: "#2b211c"; opacity: contents.fadeCover }
    TvLoadingDots { visible: contents.isLoading }

    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 72
        visible: contents.telopText !== ""
        color: "#b32b211c"

        Label {
            id: caption

            x: visible ? (contents.telopX + 0.5) * banner.width : 0
            anchors.verticalCenter: parent.verticalCenter
            visible: contents.isTelopMoving
            text: contents.telopText
            size: Theme.textHeading
            bold: true
            color: "white"
            wrapMode: Text.NoWrap
            Accessible.ignored: true
        }
    }
}
