import QtQuick
import Mivo.Ui
import Mivo.Security

AppScene {
    VideoPlayerExtensionStream { id: video }
    RobotSenses { id: robot }
    LivePicture { id: live; videoPlayerExt: video; senses: robot }
    ConsoleCommands { id: orders }
    Quor1065HontaiEmergencySM {
        id: manager

        picture: live
        m_map: view.map
        m_explainObj: welcome.manager
        m_cautionObj: caution.manager
        m_helpObj: help.manager
        behaviourMenu: actions.manager
    }

    Page {
        title: Texts.get("QUOR_STR_LBL_BROVAN_SCRN_NAME")
        sound: SE.No
        onBackClicked: manager.OnClick_Close()
        action: HelpButton { onClicked: manager.OnClick_Help() }
        fill: [
            ConsolePicture {
                id: picture

                width: parent.width
                height: Math.max(width * 9 / 16, Math.min(width * 3 / 4, parent.height - 660))
                logic: live
                commands: orders
                player: video.player
                batteryBars: robot.batteryBars
                onStartClicked: manager.OnClick_Start()
            },
            ButtonPanel {
                anchors.fill: view
                visible: !manager.isMapMode
                enabled: live.isShowVideo
                commands: orders
            },
            MapView {
                id: view

                anchors { fill: parent; topMargin: picture.height }
                visible: manager.isMapMode

                MapButtons { map: view.map }
                MapHint { text: manager.hasNoMap ? Texts.get("QUOR_STR_ERR_STREAMING_SEC_NO_MAP_DATA") : "" }
            }
        ]
        buttons: Row {
            id: row

            readonly property real third: (width - 2 * spacing) / 3

            width: parent.width
            spacing: Theme.gapSmall

            Button {
                objectName: "TogglePanel"
                width: row.third
                small: true
                primary: false
                text: Texts.get(manager.isMapMode ? "QUOR_STR_BTN_STREAMING_SEC_MANUAL" : "QUOR_STR_BTN_STREAMING_SEC_MAP")
                sound: SE.Yes
                onClicked: manager.OnClick_ToggleConsole()
            }
            Button {
                objectName: "Actions"
                width: row.third
                small: true
                enabled: live.isShowVideo
                text: Texts.get("QUOR_STR_BTN_STREAMING_SEC_ACTION")
                sound: SE.Yes
                onClicked: manager.OnClick_Behaviour()
            }
            Button {
                objectName: "StopButton"
                width: row.third
                small: true
                primary: false
                enabled: live.isShowVideo
                text: Texts.get("QUOR_STR_BTN_STREAMING_END")
                sound: SE.No
                onClicked: manager.OnClick_Stop()
            }
        }
    }

    BehaviourMenu { id: actions; commands: orders }
    Dialog {
        id: welcome

        picture: "mivo_face"
        hasNo: false
        title: Texts.get("QUOR_STR_LBL_STREAMING_SEC_HELP_INTRO")
        message: Texts.get("QUOR_STR_GUD_STREAMING_SEC_HELP_INTRO")
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_NEXT")
    }
    SecurityCaution { id: caution; isInUS: manager.isInUS; isAboutPatrol: false }
    Dialog {
        id: help

        hasYes: false
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
        centred: false
        title: Texts.get(manager.isMapMode ? "QUOR_STR_GUD_STREAMING_SEC_HELP_MAP" : "QUOR_STR_GUD_STREAMING_SEC_HELP_MANUAL")
        message: Texts.get(manager.isMapMode ? "QUOR_STR_GUD_STREAMING_SEC_HELP_HELP_MAP" : "QUOR_STR_GUD_STREAMING_SEC_HELP_HELP_MANUAL")

        BodyText { text: Texts.get("QUOR_STR_GUD_STREAMING_SEC_HELP_MANUAL_HELP_01") }
        BodyText { text: Texts.get("QUOR_STR_GUD_STREAMING_SEC_HELP_MANUAL_HELP_02") }
        MapLegend { visible: manager.isMapMode; hasDestination: true }
    }
}
