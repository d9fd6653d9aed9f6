pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Security

// The live picture, with the buttons that turn the robot's head at its edges.
Rectangle {
    id: picture

    required property LivePicture logic
    required property ConsoleCommands commands
    property alias player: surface.player
    property alias batteryBars: battery.bars

    signal startClicked

    color: Theme.dark

    component Look: CommandButton {
        commands: picture.commands
        width: Theme.touchTarget
        visible: picture.logic.isShowVideo
        raised: false
        color: Theme.scrim
        tint: Theme.inkOnDark
        anchors.margins: Theme.gapSmall
    }

    VideoSurface { id: surface; anchors.fill: parent; visible: picture.logic.hasPicture; crops: true }
    LoadingRing { anchors.centerIn: parent; visible: picture.logic.isBuffering }
    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 64
        visible: picture.logic.isShowVideo
        color: Theme.scrim

        TimeLeft { x: Theme.gap; anchors.verticalCenter: parent.verticalCenter; eighthsGone: picture.logic.eighthsGone }
        BatteryBars { id: battery; x: parent.width - width - Theme.gap; anchors.verticalCenter: parent.verticalCenter }
    }
    Button {
        objectName: "StartButton"
        anchors.centerIn: parent
        visible: !picture.logic.isShowVideo
        iconName: "play"
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_START")
        sound: SE.Yes
        onClicked: picture.startClicked()
    }
    Look {
        command: ConsoleCommands.LookUp
        anchors { top: parent.top; horizontalCenter: parent.horizontalCenter }
        angle: -90
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_LOOK_UP")
    }
    Look {
        command: ConsoleCommands.LookLeft
        anchors { left: parent.left; verticalCenter: parent.verticalCenter }
        angle: 180
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_LOOK_LEFT")
    }
    Look {
        command: ConsoleCommands.LookRight
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_LOOK_RIGHT")
    }
}
