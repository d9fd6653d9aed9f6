pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui

// The robot's face, with signs of its mood that rise from it every three seconds.
Picture {
    id: face

    // A RobotInfo::eEmotion; none is 0.
    property int emotion: 0
    property real rise
    readonly property string mood: ["", "ANTICIPATION", "SURPRISE", "FEAR", "ANGER", "JOY", "SADNESS", "TRUST",
                                    "DISGUST"][emotion]

    width: 180
    height: 180
    name: "mivo_face"
    Accessible.role: Accessible.StaticText
    Accessible.name: mood ? Texts.get("QUOR_STR_TKB_MOOD_" + mood) : ""

    SequentialAnimation on rise {
        running: face.emotion > 0
        loops: Animation.Infinite

        NumberAnimation { from: 0; to: 1; duration: 1600; easing.type: Easing.OutQuad }
        PauseAnimation { duration: 1400 }
    }
    Repeater {
        model: [-1, 1]

        Label {
            required property int modelData

            x: (face.width - width) / 2 + modelData * (110 + 50 * face.rise)
            y: 50 - 70 * face.rise
            opacity: Math.sin(Math.PI * face.rise)
            rotation: modelData * 15
            text: " ★!…#♪▼♥×"[face.emotion]
            size: 64
            bold: true
            color: Theme.accent
            Accessible.ignored: true
        }
    }
}
