import QtQuick
import Mivo.Ui
import Mivo.Shop

// On a phone this is the store's own window, so its words aren't among the app's texts.
SimplePopup {
    id: sheet

    function words(english: string, japanese: string): string {
        return Texts.japanese ? japanese : english
    }

    objectName: "DesktopStoreSheet"
    z: Layer.Progress

    DesktopStoreSheetController { id: store; m_PopupManager: sheet.manager }
    BackKeyListener { entryId: 905009; enabled: sheet.visible; onPressed: store.choose(DesktopStoreSheetController.Cancel) }
    PopupCard {
        placement: 0.96
        buttons: Column {
            width: parent.width
            spacing: Theme.gapSmall

            Button {
                objectName: "PayButton"
                width: parent.width
                text: sheet.words("Pay", "支払う")
                onClicked: store.choose(DesktopStoreSheetController.Pay)
            }
            Button {
                objectName: "PayLaterButton"
                width: parent.width
                primary: false
                text: sheet.words("Pay later", "あとで支払う")
                onClicked: store.choose(DesktopStoreSheetController.PayLater)
            }
            LinkButton {
                objectName: "CancelPaymentButton"
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_GENERAL_CANSEL")
                onClicked: store.choose(DesktopStoreSheetController.Cancel)
            }
        }

        PopupText { text: sheet.words("Practice store", "おためしストア"); color: Theme.calm; bold: true }
        PopupTitle { text: store.priceText; size: Theme.textTitle }
        PopupText {
            text: sheet.words("No money moves here.\n“Pay later” pays after half a minute.",
                              "実際のお金はかかりません。\n「あとで支払う」は30秒後に支払われます。")
            size: Theme.textCaption
            color: Theme.inkSoft
        }
    }
}
