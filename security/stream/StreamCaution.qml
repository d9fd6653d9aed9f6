import Mivo.Ui
import Mivo.Security

// The question before live video on mobile data. Logic holds its `check`.
Dialog {
    id: caution

    // Where "Don't show this again" is kept.
    required property string settingsKey
    readonly property alias check: check

    emblem: "signal"
    message: Texts.get("QUOR_STR_GUD_PHOTO_LIST_STREAMING")

    StreamCheck { id: check; cautionPopup: caution.manager; dontAskAgain: remembered }
    CheckBox {
        objectName: "DontAskAgain"
        anchors.horizontalCenter: parent.horizontalCenter
        text: Texts.get("QUOR_STR_GUD_PHOTO_LIST_HIDE_MSG")

        CheckPopupBoolToggle { id: remembered; m_PlayerPrefText: caution.settingsKey }
    }
}
