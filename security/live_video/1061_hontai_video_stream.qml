import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Security

AppScene {
    // Pale enough for dark words, whatever the mood.
    color: Qt.tint(Theme.background, Qt.alpha(robot.emotionColor, robot.emotion > 0 ? 0.35 : 0))

    Behavior on color { ColorAnimation { duration: 1000 } }

    component Sense: Rectangle {
        id: sense

        property alias iconName: icon.name
        property bool isOn: false
        property string words

        width: 120
        height: 120
        radius: 60
        color: isOn ? Theme.calm : Qt.alpha(Theme.surface, 0.6)

        Icon { id: icon; anchors.centerIn: parent; size: 64; tint: sense.isOn ? Theme.inkOnAccent : Theme.inkDisabled }
        Item { // A screen reader reads it out when it shows.
            anchors.fill: parent
            visible: sense.isOn
            Accessible.role: Accessible.Notification
            Accessible.name: sense.words
        }
    }

    VideoPlayerExtensionStream { id: video }
    RobotSenses { id: robot }
    LivePicture { id: live; videoPlayerExt: video; senses: robot }
    Quor1061HontaiVideoStreamSM { id: manager; picture: live }

    Page {
        title: Texts.get("QUOR_STR_LBL_PHOTO_LIST_STREAMING")
        sound: SE.No
        onBackClicked: manager.OnClick_Close()
        buttons: Button {
            objectName: "PlayButton"
            width: parent.width
            primary: !live.isShowVideo
            iconName: live.isShowVideo ? "stop" : "play"
            text: Texts.get(live.isShowVideo ? "QUOR_STR_BTN_STREAMING_END" : "QUOR_STR_BTN_STREAMING_START")
            sound: SE.Yes
            onClicked: live.isShowVideo ? manager.OnClick_Stop() : manager.OnClick_Start()
        }

        Rectangle {
            width: parent.width
            height: picture.y + picture.height + Theme.gapSmall + Theme.touchTarget
            radius: Theme.radius
            color: Theme.dark

            Item {
                id: picture

                y: Theme.radius
                width: parent.width
                height: width * 3 / 4

                VideoSurface { anchors.fill: parent; visible: live.hasPicture; player: video.player; crops: true }
                LoadingRing { objectName: "BufferingMark"; anchors.centerIn: parent; visible: live.isBuffering }
                BodyText {
                    anchors.centerIn: parent
                    visible: !live.isShowVideo && !manager.isConnecting
                    centred: true
                    color: Theme.inkOnDark
                    text: Texts.get("QUOR_STR_GUD_STREAMING_STOP")
                }
            }
            TimeLeft {
                anchors { left: parent.left; bottom: parent.bottom; margins: Theme.gap }
                visible: live.isShowVideo
                eighthsGone: live.eighthsGone
            }
            BatteryBars { anchors { right: parent.right; bottom: parent.bottom; margins: Theme.gap + 4 } bars: robot.batteryBars }
        }
        MoodFace { anchors.horizontalCenter: parent.horizontalCenter; emotion: robot.emotion }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            visible: live.isShowVideo
            spacing: Theme.gap

            Sense { iconName: "person"; isOn: robot.isFindPerson; words: Texts.get("QUOR_STR_STU_SECURITY_LOG_UNKNOWN_PERSON") }
            Sense { iconName: "friends"; isOn: robot.isFindFriend; words: Texts.get("QUOR_STR_BTN_FRIEND_FRIEND") }
            Sense { iconName: "sense_ball"; isOn: robot.isFindHobby; words: Texts.get("QUOR_STR_BTN_OZLEPLAY_PLAY_BALL") }
            Sense { iconName: "moon"; isOn: robot.isSleepy; words: Texts.get("QUOR_STR_LBL_BODY_CONDITION") }
        }
    }
}
