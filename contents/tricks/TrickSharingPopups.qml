import QtQuick
import Mivo.Contents
import Mivo.Ui

Item {
    id: root

    required property TricksScreen screen
    readonly property alias sharing: sharing

    component Question: ContentDialog { backKeyId: 1045013 }

    anchors.fill: parent
    z: Layer.Popup

    TrickSharing {
        id: sharing

        manage: root.screen
        m_ShareConfirmPopup: start.handle
        m_ShareStopConfirmPopup: stop.handle
        m_SharePostPopup: post.handle
        m_MessagePopup: message.manager
    }
    Question {
        id: start

        objectName: "ShareConfirmPopup"
        emblem: "globe"
        title: Texts.get("QUOR_STR_GUD_ACT_SHARE_SHARE_START")
        note: Texts.get("QUOR_STR_GUD_ACT_SHARE_SHARE_START_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_ACT_SHARE_SHARE_START")
        onYes: sharing.onClick_shareConfirmYes()
    }
    Question {
        id: stop

        objectName: "ShareStopConfirmPopup"
        emblem: "lock"
        title: Texts.get("QUOR_STR_GUD_ACT_SHARE_SHARE_END")
        note: Texts.get("QUOR_STR_GUD_ACT_SHARE_SHARE_END_NOTE")
        yesText: Texts.get("QUOR_STR_BTN_ACT_DETAIL_SHARE_END")
        onYes: sharing.onClick_shareStopConfirmYes()
    }
    Question {
        id: post

        objectName: "SharePostPopup"
        title: sharing.statusText
        message: Texts.get("QUOR_STR_GUD_ACT_SHARE_POST_SNS")
        yesText: Texts.get("QUOR_STR_BTN_ACT_SHARE_POST_SNS")
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
        onYes: sharing.onClick_sharePostYes()

        Rectangle {
            width: parent.width
            height: words.height + 2 * words.y
            radius: Theme.radiusSmall
            color: Theme.surfaceMuted

            Label {
                id: words

                x: Theme.gapSmall
                y: x
                width: parent.width - 2 * x
                text: sharing.postText
                size: Theme.textCaption
                wrapMode: Text.Wrap
            }
        }
        LinkButton {
            anchors.horizontalCenter: parent.horizontalCenter
            text: Texts.get("QUOR_STR_BTN_ACT_SHARE_COPY")
            sound: SE.Yes
            onClicked: sharing.onClick_sharePostCopy()
        }
    }
    PassingNotice { id: message; message: sharing.messageText }
}
