import QtQuick
import Mivo.Engine3d
import Mivo.Robot3d

// The robot as every screen has it: looks, eyes, clothes, voice, and a shape that fingers and toys meet. A screen
// chooses its `graph` and places its own controller and gestures inside.
PuppyModel {
    readonly property alias appearance: appearance
    readonly property alias eye: eye
    readonly property alias attachment: attachment
    readonly property alias effect: effect
    readonly property alias eventHandler: eventHandler
    readonly property alias rigidBody: rigidBody

    objectName: "Mivo"

    OZLEAppearance { id: appearance }
    OZLEEye { id: eye }
    OZLEAttachment { id: attachment }
    OZLEEffect {
        id: effect
        effects: ["ef_mark_01", "ef_mark_02", "ef_heart_01", "ef_note_01", "ef_dust_01", "ef_gift_01"]
    }
    OZLEAnimationEventHandler { id: eventHandler }
    OZLEAudio { audioSource: voice }
    AudioSource { id: voice }

    // The trunk is slim and off the floor, so that a toy at its paws isn't shoved away. Fingers get a roomier shape.
    RigidBody { id: rigidBody; isKinematic: true }
    BoxCollider { center: Qt.vector3d(0, 0.11, -0.01); size: Qt.vector3d(0.1, 0.12, 0.17) }
    BoxCollider {
        center: Qt.vector3d(0, 0.15, 0.03)
        size: Qt.vector3d(0.18, 0.3, 0.3)
        isTrigger: true
        isTouchable: true
    }
}
