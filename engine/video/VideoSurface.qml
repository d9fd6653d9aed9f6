import QtQuick
import QtMultimedia
import Mivo.Engine

// Shows a player's pictures. It is empty until the first has come, so the media system never starts on the main thread.
Loader {
    property VideoPlayer player
    // Fills the item and loses the picture's edges, instead of fitting it in.
    property bool crops: false

    active: player !== null && player.hasPicture
    sourceComponent: VideoOutput {}
    onLoaded: {
        item["fillMode"] = crops ? VideoOutput.PreserveAspectCrop : VideoOutput.PreserveAspectFit
        player.showOn(item["videoSink"])
    }
}
