import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

// Three bursts over the garden. It counts from the middle of the room.
Node {
    objectName: "Firework"
    position: Qt.vector3d(-20, 92, -500)

    component Burst: Particles {
        picture: "particle_sparkle"
        burst: 60
        duration: 0.1
        lifetime: 1.6
        size: 9
        endSize: 3
        velocity: Qt.vector3d(0, 4, 0)
        spread: Qt.vector3d(26, 26, 10)
        gravity: 9
    }

    FireworksAudioPlayer { effectsRoot: bursts; particleSystemPrefixes: ["burst"]; autoDestroyTimer: 5 }
    AudioSource { sound: "room_firework" }

    Node {
        id: bursts

        Burst { objectName: "burst_gold"; color: "#ffd66b"; startDelay: 0.2 }
        Burst { objectName: "burst_rose"; color: "#ff8fb5"; startDelay: 1.2; x: -34; y: 12 }
        Burst { objectName: "burst_mint"; color: "#8ff0dc"; startDelay: 2; x: 22; y: 26 }
    }
}
