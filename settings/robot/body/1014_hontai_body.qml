pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Server
import Mivo.Setup
import Mivo.Settings

AppScene {
    Quor14HontaiBodySM { id: manager; objectName: "quor_14_hontai_body_SM"; infoPopup: detail.manager; infoPopup_descImage: loader }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_BODY_SCRN_NAME")
        buttons: LinkButton {
            objectName: "OtherButton"
            width: parent.width
            text: Texts.get("QUOR_STR_GUD_BODY_INTRO_01")
            sound: SE.Yes
            onClicked: another.controller.open()
        }
        fill: [
            ScrollList {
                objectName: "Alerts"
                anchors.fill: parent
                topMargin: Theme.gapSmall
                bottomMargin: Theme.gap
                leftMargin: Theme.gap
                spacing: Theme.gapSmall
                model: manager.rows
                delegate: AlertRow {
                    required property int index

                    width: ListView.view.width - 2 * Theme.gap
                    onClicked: manager.OnClick_contentList(index)
                }
            },
            EmptyState {
                visible: manager.isFine

                PuppyPicture { name: "vignette_fine" }
                HeadingText { centred: true; text: Texts.get("QUOR_STR_STU_BODY_HEALTH", { "[mivo名前]": manager.robotName }) }
            },
            FailedState { visible: manager.hasFailed; onRetry: manager.load() }
        ]
    }
    SetupSheet {
        id: another

        title: Texts.get("QUOR_STR_GUD_BODY_INTRO_01")
        backKeyId: 101403

        ListRow { iconName: "help"; text: Texts.get("QUOR_STR_BTN_BODY_SUPPORT_INFO"); sound: SE.Yes; onClicked: Screens.go(Screens.SupportPage) }
        ListRow { iconName: "heart"; text: Texts.get("QUOR_STR_BTN_BODY_REQ_REPAIR"); sound: SE.Yes; onClicked: Screens.go(Screens.ContactPage) }
    }
    Dialog {
        id: detail

        readonly property var alert: manager.selected

        title: detail.alert.title ?? ""
        hasYes: detail.alert.hasLink ?? false
        yesText: Texts.get("QUOR_STR_BTN_BODY_TO_MORE_INFO")
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")

        NoteText { centred: true; text: [detail.alert.date, detail.alert.code].filter(Boolean).join("  ·  ") }
        ImageLooks {
            id: picture

            width: parent.width
            height: 340
            visible: detail.alert.hasImage ?? false

            AsyncImageManager {
                id: loader

                objectName: "AlertImage"
                loadingIconRoot: picture.loading
                failedIconRoot: picture.failed
                successRoot: picture.image
                successImage: picture.image
            }
        }
        BodyText { text: detail.alert.text ?? "" }
    }
}
