import QtQuick
import Mivo.Engine
import Mivo.Setup
import Mivo.Ui

// Covers the update settings while it is open. Logic holds its `manager`.
Rectangle {
    id: view

    readonly property alias manager: manager
    readonly property bool offersDownload: manager.page === Quor1031SystemUpdateSM.CheckWifi
    // A fresh check leads to that page on any network.
    readonly property bool asksAboutWifi: offersDownload && !manager.isOnWifi
    readonly property string offer: manager.isDownloaded ? "QUOR_STR_GUD_SYSUPD_INTRO_01" : "QUOR_STR_INF_SYSUPD_OLD_VER"
    readonly property bool asksToAgree: manager.page === Quor1031SystemUpdateSM.CheckExecUpdate
    readonly property bool asksToStart: asksToAgree || manager.page === Quor1031SystemUpdateSM.CheckExecUpdateEulaNashi
    readonly property bool isWorking: manager.page === Quor1031SystemUpdateSM.Downloading
                                      || manager.page === Quor1031SystemUpdateSM.WaitUpdate || manager.page === Quor1031SystemUpdateSM.Update
    // Heading, message and note, in the order of the pages.
    readonly property var words: [
        ["QUOR_STR_GUD_SYSUPD_NOW_UPDATE_CHECK"],
        asksAboutWifi ? [offer, "QUOR_STR_GUD_SYSUPD_INTRO_01_NOTE"] : [offer],
        [offer, "QUOR_STR_GUD_SYSUPD_REQ_AGREE_TERM"],
        ["QUOR_STR_INF_SYSUPD_WAIT", "QUOR_STR_GUD_SYSUPD_INTRO_02", "QUOR_STR_GUD_SYSUPD_INTRO_02_NOTE"],
        ["QUOR_STR_INF_SYSUPD_RUN", "QUOR_STR_GUD_SYSUPD_INTRO_03", "QUOR_STR_GUD_SYSUPD_INTRO_03_NOTE"],
        ["QUOR_STR_INF_SYSUPD_NEW_VER"],
        ["QUOR_STR_INF_SYSUPD_DOWNLOAD", "QUOR_STR_GUD_SYSUPD_INTRO_05", "QUOR_STR_GUD_SYSUPD_INTRO_05_NOTE2"],
        [offer, "QUOR_STR_GUD_SYSUPD_INTRO_04_NOTE"],
    ][manager.page].map(name => Texts.get(name))

    anchors.fill: parent
    z: Layer.SlidePanel
    color: Theme.background
    SceneObject.shown: manager.isOpen

    Quor1031SystemUpdateSM { id: manager; finishPopup: finish.manager; helpPopup: help.manager }
    AccessibleUIGroupRoot { enabled: manager.isOpen }
    TouchShield {}

    PuppyPage {
        title: Texts.get("QUOR_STR_LBL_SYSUPD_SCRN_NAME")
        subtitle: manager.robotName
        sound: SE.No
        vignette: view.asksAboutWifi ? "vignette_wifi" : view.asksToAgree ? "vignette_new_terms"
                : manager.page === Quor1031SystemUpdateSM.EndUpdate ? "vignette_play" : "vignette_update"
        heading: view.words[0]
        message: view.words[1] ?? ""
        onBackClicked: manager.OnClickCloseButton()
        buttons: [
            WideButton { visible: view.asksAboutWifi; caption: "QUOR_STR_BTN_SYSUPD_WIFI_CONF_NOW"; onClicked: manager.OnClickWifiSetting() },
            WideButton { visible: view.asksAboutWifi; primary: false; caption: "QUOR_STR_BTN_SYSUPD_DO_UPDATE_LTE"; onClicked: manager.OnClickExecLte() },
            WideButton {
                visible: view.offersDownload
                primary: !view.asksAboutWifi
                caption: view.asksAboutWifi ? "QUOR_STR_BTN_SYSUPD_ONLY_WIFI" : "QUOR_STR_BTN_SYSUPD_DO_UPDATE"
                onClicked: manager.OnClickExecUpdateButton()
            },
            WideButton {
                visible: view.asksToStart
                caption: view.asksToAgree ? "QUOR_STR_BTN_SYSUPD_AGREE_TERM" : "QUOR_STR_BTN_SYSUPD_AGREE_TERM_ALREADY"
                onClicked: manager.OnClickAgreeButton(view.asksToAgree)
            },
            WideButton {
                visible: manager.page === Quor1031SystemUpdateSM.EndUpdate
                caption: "QUOR_STR_BTN_GENERAL_OK"
                onClicked: manager.OnClickCloseButton()
            },
            LinkButton {
                width: parent.width
                visible: manager.page === Quor1031SystemUpdateSM.WaitUpdate
                text: Texts.get("QUOR_STR_BTN_SYSUPD_HELP_UPDATE")
                sound: SE.Yes
                onClicked: manager.OnClickUpdatingHelpButton()
            }
        ]

        EulaLinks { width: parent.width; visible: view.asksToAgree }
        LoadingRing { anchors.horizontalCenter: parent.horizontalCenter; visible: view.isWorking }
        NoteText { centred: true; text: view.words[2] ?? "" }
    }
    Dialog {
        id: help

        title: Texts.get("QUOR_STR_LBL_SYSUPD_HELP_UPDATE")
        message: Texts.get("QUOR_STR_GUD_SYSUPD_HELP_UPDATE")
        centred: false
        hasNo: false
    }
    PassingNotice { id: finish; message: Texts.get("QUOR_STR_GUD_SYSUPD_UPDATE") }
}
