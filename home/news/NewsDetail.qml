import QtQuick
import QtQuick.Layouts
import Mivo.Ui
import Mivo.Home

NewsOverlay {
    id: page

    readonly property alias manager: manager

    signal backClicked

    objectName: "quor_09_NewsDetail_Canvas"
    clipPrefix: "clip_newsdetail_"

    Quor09NewsDetailManager {
        id: manager

        detailScrollRect: scroll
        detailImage: pictureLoader
        m_HontaiChangePopup: switchMessage
    }

    SafePanel {
        ScreenHeader { id: header; title: manager.titleText; sound: SE.No; onBackClicked: page.backClicked() }
        ScrollView {
            id: scroll

            anchors { top: header.bottom; left: parent.left; right: parent.right }
            height: (action.visible ? action.y - Theme.gapSmall : parent.height) - y
            spacing: Theme.gapSmall

            Label { topPadding: Theme.gapSmall; text: manager.dateText; size: Theme.textCaption; color: Theme.inkSoft }
            HyphenationTextLite {
                width: parent.width
                text: manager.detailTitleText
                size: Theme.textTitle - 4
                bold: true
                Accessible.role: Accessible.Heading
            }
            Label { width: parent.width; visible: text !== ""; text: manager.errorCodeText; bold: true; color: Theme.danger }
            // The maker's picture opens the text, and a robot's follows it.
            GridLayout {
                width: parent.width
                columns: 1
                rowSpacing: Theme.gap

                ImageLooks {
                    id: picture

                    readonly property real aspect: image.visible ? image.implicitHeight / image.implicitWidth : 9 / 16

                    Layout.row: manager.isFromHontai ? 2 : 0
                    Layout.fillWidth: true
                    Layout.topMargin: Theme.gapTiny
                    implicitHeight: width * (aspect || 1)
                    visible: manager.hasImage
                    radius: Theme.radius

                    AsyncImageManager {
                        id: pictureLoader

                        loadingIconRoot: picture.loading
                        failedIconRoot: picture.failed
                        successRoot: picture.image
                        successImage: picture.image
                    }
                }
                HyphenationTextLite { Layout.row: 1; Layout.fillWidth: true; text: manager.detailText; lineHeight: 1.15 }
            }
            HyphenationTextLite { width: parent.width; visible: text !== ""; text: manager.explainText; color: "#e3304d" }
            Item { width: 1; height: Theme.gap }
        }
        Button {
            id: action

            objectName: "ActionButton"
            x: Theme.margin
            y: parent.height - height - Theme.margin
            width: parent.width - 2 * x
            visible: text !== ""
            text: manager.actionButtonText
            sound: SE.Yes
            onClicked: manager.OnClickActionButton()
        }
    }
    SimplePopup {
        id: switchPopup

        SimplePopupMessageController { id: switchMessage; m_PopupManager: switchPopup.manager }
        PopupCard {
            PopupTitle { text: switchMessage.text }
        }
    }
}
