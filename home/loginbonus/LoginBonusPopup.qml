import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Home

// The stamp card with its reward page and its retry question. The screen's logic holds `controller`.
Item {
    readonly property alias controller: controller

    anchors.fill: parent
    z: Layer.Popup

    LoginBonusPopupController {
        id: controller

        objectName: "LoginBonusPopupController"
        simplePopupManager: popup.manager
        loginRetryConfirmPopup: retry.manager
        stampContentsScrollRect: stamps
        stampContentsRoot: stamps.column
    }

    SimplePopup {
        id: popup
        objectName: "StampCard"

        PopupCard {
            buttons: Button {
                objectName: "YesButton"
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
                sound: SE.Yes
                onClicked: popup.manager.OnClickYesButton()
            }

            Column {
                width: parent.width
                visible: !controller.showsCompletion
                spacing: Theme.gapSmall

                PopupTitle { visible: controller.campaignText === ""; text: controller.titleText }
                PopupTitle { text: controller.campaignText; color: Theme.accent }
                PopupText { text: controller.detail1Text }
                Rectangle {
                    width: parent.width
                    height: stamps.height + 2 * stamps.y
                    radius: Theme.radius
                    color: Theme.background
                    Accessible.role: Accessible.StaticText
                    Accessible.name: controller.countText

                    ScrollView {
                        id: stamps

                        objectName: "Stamps"
                        y: Theme.gapSmall
                        width: parent.width
                        height: contentHeight < 800 ? contentHeight : 616 // A week fits whole.
                        sideMargin: 0
                        interactive: contentHeight > height
                    }
                }
                Rectangle {
                    objectName: "AlreadyGetToday"
                    width: parent.width
                    height: received.height + Theme.gapSmall
                    visible: received.text !== ""
                    radius: Theme.radiusSmall
                    color: Theme.calmSoft

                    PopupText { id: received; y: Theme.gapTiny; text: controller.alreadyGetTodayText; bold: true; color: Theme.calm }
                }
                NoteText { centred: true; text: controller.detail2Text }
            }
            Column {
                width: parent.width
                visible: controller.showsCompletion
                spacing: Theme.gapSmall

                PopupTitle { text: Texts.get("QUOR_STR_GUD_LOGIN_BONUS_INTRO_02") }
                Picture { anchors.horizontalCenter: parent.horizontalCenter; width: 340; height: 340; name: "stamp_gift" }
                PopupText { text: controller.completeDetail1Text }
                NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_LOGIN_BONUS_INTRO_02_NOTE") }
            }
        }
    }
    SimplePopup {
        id: retry
        objectName: "StampCardRetry"

        PopupCard {
            buttons: PopupButtons {
                yesText: Texts.get("QUOR_STR_BTN_LOGIN_BONUS_ERR_BONUS")
                onYes: retry.manager.OnClickYesButton()
                onNo: retry.manager.OnClickNoButton()
            }

            PopupText { text: Texts.get("QUOR_STR_ERR_LOGIN_BONUS_ERR_BONUS"); bold: true }
        }
    }
}
