import QtQuick
import QtQuick.Layouts
import Mivo.Ui
import Mivo.Server
import Mivo.Home

NewsOverlay {
    id: page

    readonly property alias manager: manager

    signal backClicked

    objectName: "quor_09_NewsDetail_Canvas"
    clipPrefix: "clip_newsdetail_"

    Quor09NewsDetailManager {
        id: manager

        detailScrollRect: sheet.body
        detailImage: pictureLoader
        m_HontaiChangePopup: switchMessage
    }

    Page {
        id: sheet

        title: manager.titleText
        sound: SE.No
        spacing: Theme.gapSmall
        body.sideMargin: Theme.margin
        buttons: Button {
            objectName: "ActionButton"
            width: parent.width
            visible: text !== ""
            text: manager.actionButtonText
            sound: SE.Yes
            onClicked: manager.OnClickActionButton()
        }
        onBackClicked: page.backClicked()

        NoteText { text: manager.dateText }
        TitleText { text: manager.detailTitleText }
        BodyText { text: manager.errorCodeText; bold: true; color: Theme.danger }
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
        BodyText { text: manager.explainText; color: "#e3304d" }
    }
    PassingNotice {
        id: switchPopup

        message: switchMessage.text

        SimplePopupMessageController { id: switchMessage; m_PopupManager: switchPopup.manager }
    }
}
