import QtQuick
import Mivo.Feeding
import Mivo.Ui

SimplePopup {
    id: popup

    readonly property alias controller: controller
    readonly property bool isLast: controller.pageNow + 1 >= controller.pageCount

    objectName: "FeedHelp"

    FeedExplainPopupController { id: controller; m_PopupManager: popup.manager; onPageNowChanged: card.body.contentY = 0 }
    BackKeyListener { entryId: 1071012; enabled: popup.visible; onPressed: popup.manager.OnClickNoButton() }
    PopupCard {
        id: card

        minimumHeight: 1120
        isPaged: true
        buttons: [
            Item {
                width: parent.width
                height: Theme.headerHeight

                IconButton {
                    objectName: "PrevButton"
                    enabled: controller.pageNow > 0
                    iconName: "back"
                    text: Texts.get("QUOR_STR_BTN_FOOD_TOP_BACK")
                    sound: SE.Yes
                    onClicked: controller.OnPrev()
                }
                StepDots { anchors.horizontalCenter: parent.horizontalCenter; y: 40; step: controller.pageNow + 1; count: controller.pageCount }
                IconButton {
                    objectName: "NextButton"
                    anchors.right: parent.right
                    enabled: !popup.isLast
                    iconName: "forward"
                    color: enabled ? Theme.accent : "transparent"
                    tint: Theme.inkOnAccent
                    text: Texts.get("QUOR_STR_BTN_FOOD_TOP_NEXT")
                    sound: SE.Yes
                    onClicked: controller.OnNext()
                }
            },
            PopupButtons { hasYes: false; noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE"); onNo: popup.manager.OnClickNoButton() }
        ]

        HeadingText { centred: true; text: controller.title }
        Illustration { name: controller.picture; height: 320 }
        BodyText { text: controller.description }
        LinkButton {
            objectName: "HelpLink"
            anchors.horizontalCenter: parent.horizontalCenter
            visible: controller.hasLink
            text: Texts.get("QUOR_STR_BTN_FOOD_TOP_HELP_01")
            sound: SE.Yes
            onClicked: controller.OnLink()
        }
    }
}
