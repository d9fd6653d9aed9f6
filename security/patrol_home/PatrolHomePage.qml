import QtQuick
import Mivo.Ui
import Mivo.Security

Page {
    id: page

    required property PatrolHome logic
    required property PatrolReportSummary summary
    readonly property int patrolState: logic.hasFailed ? PatrolHome.NotRegisterPatrol : logic.patrolState
    readonly property bool isRegistered: patrolState === PatrolHome.WaitingPatrol
    readonly property bool isWalking: patrolState === PatrolHome.Patroling
    readonly property bool isRunning: isWalking || patrolState === PatrolHome.PatrolPreparing
    readonly property bool isUsable: logic.isLoaded && !logic.isBackupOff

    objectName: "PatrolHomePage"
    visible: logic.isShown
    title: Texts.get("QUOR_STR_LBL_SECURITY_SCRN_NAME")
    sound: SE.No
    onBackClicked: logic.goBack()
    action: HelpButton { onClicked: page.logic.OnClick_Help() }
    fill: EmptyState {
        visible: page.logic.isBackupOff
        iconName: "lock"
        text: Texts.get("QUOR_STR_GUD_SECURITY_USPRIVACY")
        note: Texts.get("QUOR_STR_GUD_SECURITY_USPRIVACY_NOTE")
    }

    Row {
        x: Theme.gapSmall
        visible: !page.logic.isBackupOff
        spacing: Theme.gap

        PatrolPortrait {
            id: portrait

            isOnDuty: page.isRunning || (page.isRegistered && page.logic.isPatrolOn)
            isWalking: page.isWalking
            iconName: !page.logic.isLoaded ? "" : page.logic.hasFailed ? "offline" : page.isWalking ? "pin" : page.isRunning ? "refresh" : isOnDuty ? "clock" : "moon"
        }
        Column {
            anchors.verticalCenter: parent.verticalCenter
            width: page.width - portrait.width - 4 * Theme.gap
            spacing: Theme.gapTiny

            HeadingText {
                text: Texts.get(!page.logic.isLoaded || page.logic.hasFailed ? "QUOR_STR_BTN_SECURITY_PATROL"
                              : page.isWalking ? "QUOR_STR_STU_SECURITY_PATROL_ACTION"
                              : page.isRunning ? "QUOR_STR_STU_SECURITY_PATROL_IDLE"
                              : portrait.isOnDuty ? "QUOR_STR_STU_SECURITY_PATROL_ON" : "QUOR_STR_STU_SECURITY_PATROL_OFF")
            }
            NoteText {
                text: Texts.get(page.logic.hasFailed ? "QUOR_STR_ERR_GENERAL_CLOUD_ERR" : "QUOR_STR_GUD_SECURITY_WORK_SETTING")
            }
        }
    }
    Section {
        visible: page.isUsable
        enabled: !page.logic.isInBrovanMode && !page.logic.isInPrimMode

        HeldSwitchRow {
            objectName: "PatrolSwitch"
            visible: page.isRegistered
            iconName: "clock"
            text: Texts.get("QUOR_STR_BTN_SECURITY_PATROL")
            isOn: page.logic.isPatrolOn
            onClicked: page.logic.OnClick_PatrolOnOff()
        }
        ListRow {
            objectName: "ReadPatrolAgain"
            visible: page.logic.hasFailed
            iconName: "refresh"
            hasArrow: false
            text: Texts.get("QUOR_STR_BTN_WIFI_CONF_RETRY")
            sound: SE.Yes
            onClicked: page.logic.retry()
        }
        ListRow {
            objectName: "ToSettings"
            visible: !page.isRunning
            iconName: "sliders"
            text: Texts.get("QUOR_STR_BTN_SECURITY_PATROL_SETTING")
            sound: SE.Yes
            onClicked: page.logic.OnClick_ToMenu()
        }
        ListRow {
            objectName: "ToMap"
            visible: page.isRunning
            iconName: "map"
            text: Texts.get("QUOR_STR_BTN_SECURITY_MAP")
            sound: SE.Yes
            onClicked: page.logic.OnClick_ToEditor()
        }
        ListRow {
            objectName: "StopPatrol"
            visible: page.isRunning
            iconName: "stop"
            hasArrow: false
            text: Texts.get("QUOR_STR_BTN_SECURITY_PATROL_STOP")
            sound: SE.Yes
            onClicked: page.logic.OnClick_PatrolCancel()
        }
    }
    RecentReports { visible: page.isUsable; summary: page.summary; onMoreClicked: page.logic.OnClick_ToReport() }
    Section {
        visible: page.isUsable

        ListRow {
            objectName: "ToConsole"
            enabled: !page.isRunning || page.logic.isInPrimMode
            iconName: "camera"
            text: Texts.get("QUOR_STR_BTN_SECURITY_PATROL_EMERGENCY")
            sound: SE.Yes
            onClicked: page.logic.OnClick_Emergency()
        }
        ListRow {
            iconName: "info"
            text: Texts.get("QUOR_STR_BTN_SECURITY_NOTICE")
            sound: SE.Yes
            onClicked: page.logic.OnClick_Caution()
        }
    }
}
