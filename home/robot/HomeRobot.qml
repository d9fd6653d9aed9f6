import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Home
import Mivo.Robot3d

// The robot that lives at home. The screen calls Setup and StartBehavior on its `controller`.
OzleRobot {
    id: robot

    required property HomeCameraRig rig
    property alias captionParent: controller.captionParent
    readonly property alias controller: controller
    readonly property alias gesture: gesture

    readonly property var moodEffects: ({
        Anticipation: "ef_mood_anticipation", Surprise: "ef_mood_surprise", Fear: "ef_mood_fear", Anger: "ef_mood_anger",
        Joy: "ef_mood_joy", Sadness: "ef_mood_sadness", Trust: "ef_mood_trust", Disgust: "ef_mood_disgust"
    })

    // Clips lead the body well away from this node, so fingers need shapes that go with it.
    component TouchBall: Node {
        property alias bone: follower.targetTransform

        PositionConstraint { id: follower }
        SphereCollider { radius: 0.12; isTrigger: true; isTouchable: true }
    }

    graph: "graphs/home_robot"
    eventHandler.isItemKinematicDefault: true
    rigidBody.enabled: false // Nothing at home is pushed about, so the physics may rest.

    OzleControllerHome { id: controller; accessoryManager: accessories }
    FeedSelfAccessoryManager { id: accessories }
    OzleBehaviorController {}
    OzleVariableAnimController { audioSource: music; animClipList: "HomeAnimClipList"; isLoadDanceFromDirectRef: false }
    AudioSource { id: music }

    OZLEEmotionEffect { emotionEffectConfig: robot.moodEffects; particleRootConstraint: overHead }
    OzleEmotionEffectController { emotionEffectList: robot.moodEffects; effectRoot: effectRoot }
    Node { id: effectRoot; objectName: "EmotionEffectRoot"; PositionConstraint { id: overHead } }

    TapGesture {}
    OZLEGestureHome {
        id: gesture
        ozleController: controller
        cameraManager: robot.rig.manager
        centerCameraTransform: robot.rig.center
    }
    TouchBall { bone: robot.head }
    TouchBall { bone: robot.chest }
}
