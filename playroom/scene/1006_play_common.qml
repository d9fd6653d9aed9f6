pragma ComponentBehavior: Bound
import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Ui
import Mivo.Robot3d
import Mivo.Playroom

// The play room without the room itself, which the manager chooses and puts into `room`.
AppScene {
    Quor06PlaySceneManager {
        id: manager
        objectName: "quor_06_play_SceneManager"
        ozleController: robot.controller
        cameraManager: rig.manager
        backgroundGesture: room.handler
        targetMoveManager: calls
        accessoryManager: clothes
        playLearnDataSyncManager: counts
        gameTreasureHuntController: hunt.controller
        onSceneLoaded: {
            zoom.logic.OnSceneLoaded()
            turning.logic.OnSceneLoaded()
            toyPanel.logic.Show()
        }
    }
    TargetMoveManager { id: calls }
    LocatorManager { id: locators }
    ItemManager { id: toys }
    FeedSelfAccessoryManager { id: clothes }
    PlayLearnDataSyncManager { id: counts }
    RobotRewardBehaviorService {}
    Item { objectName: "EventBroker"; EventBroker {} }

    TouchLayer { anchors.fill: parent; enabled: manager.isRoomReady; camera: rig.camera; background: room }
    SceneView {
        CameraRig {
            id: rig
            ozle: robot
            camera.position: Qt.vector3d(0, 49, 94)
            camera.eulerRotation.x: -20
            manager.itemShootCameraGestureController: aiming

            ItemShootCameraGestureController { id: aiming }
        }
        RoomBackground {
            id: room

            PlayRobot { id: robot; cameraManager: rig.manager; itemManager: toys; movement.locatorManager: locators }
            Node { objectName: "ItemRoot" }
        }
    }

    TranslatingImageView { id: turning; anchors.fill: parent; cameraManager: rig.manager }
    StrokingImageView { anchors.fill: parent; ozleGesture: robot.gesture; screenTransformGesture: robot.strokes }
    Repeater { // For the keyboard and a screen reader; fingers tap the sparkles themselves.
        model: hunt.controller.spots

        Item { // Side by side, they would be gone through from top to bottom instead of by their numbers.
            id: spot

            required property int index
            required property GameTreasureHuntTarget modelData

            anchors.fill: parent

            Pressable {
                readonly property point place: spot.modelData?.place ?? Qt.point(0, 0)

                objectName: "Dig"
                x: place.x - width / 2
                y: place.y - height / 2
                width: 110
                height: width
                radius: width / 2
                visible: manager.isRoomReady && (spot.modelData?.isSparkling ?? false)
                text: `${Texts.get("QUOR_STR_BTN_OZLEPLAY_DIG")} ${spot.index + 1}`
                containmentMask: Item {}
                onClicked: spot.modelData.OnTapped()
            }
        }
    }
    ToyPanel {
        id: toyPanel
        anchors.fill: parent
        visible: manager.isRoomReady
        itemManager: toys
        cameraManager: rig.manager
        ozleGesture: robot.gesture
    }
    SafePanel {
        visible: manager.isRoomReady

        Item { // Only a screen reader needs to be told what the picture shows.
            width: parent.width
            height: Theme.headerHeight
            Accessible.role: Accessible.Heading
            Accessible.name: Texts.get("QUOR_STR_BTN_HOME_PLAY")
        }
        IconButton {
            objectName: "BackButton"
            anchors { left: parent.left; top: parent.top; margins: 24 }
            raised: true
            iconName: "back"
            text: Texts.get("QUOR_STR_BTN_GENERAL_BACK")
            sound: SE.No
            onClicked: manager.LeaveSceneToHome()
        }
        IconButton {
            objectName: "HelpButton"
            anchors { right: parent.right; top: parent.top; margins: 24 }
            raised: true
            iconName: "help"
            text: Texts.get("QUOR_STR_LBL_OZLEPLAY_PLAY_GUIDE")
            sound: SE.Yes
            onClicked: help.logic.Show()
        }
        RewardGauges { anchors.centerIn: parent; ozleReward: robot.reward }
        ZoomIndicatorView { id: zoom; anchors { right: parent.right; verticalCenter: parent.verticalCenter; margins: 44 } }
    }
    Rectangle {
        objectName: "Curtain"
        anchors.fill: parent
        visible: opacity > 0
        opacity: manager.isRoomReady ? 0 : 1
        color: Theme.background

        Behavior on opacity { NumberAnimation { duration: Theme.gentle } }

        Column {
            anchors.centerIn: parent
            width: parent.width
            spacing: Theme.gapLarge

            Illustration { height: 280; name: "play_toys" }
            LoadingRing { anchors.horizontalCenter: parent.horizontalCenter }
        }
    }

    PlayHelp { id: help; hunt: hunt.controller }
    TreasureHunt { id: hunt }
}
