import QtQuick
import Mivo.Ui

// What to mind before a patrol or a remote drive. In Japan it says only what bears on the feature at hand.
Dialog {
    id: caution

    property bool isInUS: false
    property bool isAboutPatrol: true
    property bool isAboutRemoteDrive: true

    emblem: "info"
    title: Texts.get(isInUS ? "QUOR_STR_LBL_SECURITY_HELP_NOTICE_US" : "QUOR_STR_LBL_SECURITY_HELP_NOTICE")
    centred: false
    message: Texts.get("QUOR_STR_GUD_SECURITY_HELP_NOTICE_01_JP")
    hasNo: false
    yesText: Texts.get(isInUS ? "QUOR_STR_BTN_SECURITY_HELP_NOTICE_01_US" : "QUOR_STR_BTN_SECURITY_HELP_NOTICE_01_JP")

    BodyText { text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_NOTICE_03_JP") }
    BodyText { visible: caution.isInUS || caution.isAboutPatrol; text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_NOTICE_02_JP") }
    BodyText {
        visible: caution.isInUS || caution.isAboutRemoteDrive
        text: Texts.get("QUOR_STR_GUD_STREAMING_SEC_HELP_NOTICE_01_JP")
    }
}
