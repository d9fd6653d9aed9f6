import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Playroom

Node {
    TVMoviePlayer { id: movie; videoClipUs: "play_room_film"; videoClipJp: "play_room_film"; frameObject: screen }

    Painted {
        id: screen
        z: 0.2
        size: Qt.size(80, 45)
        SceneObject.shown: false
        surface._MainTex.sourceItem: VideoSurface { width: 320; height: 180; crops: true; player: movie.player }
    }
}
