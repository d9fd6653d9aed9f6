import QtQuick
import Mivo.Friends
import Mivo.Ui

// Logic holds its `card`.
SimplePopup {
    id: popup

    readonly property alias card: card

    objectName: "FriendProfilePopup"

    FriendProfileContent { id: content; onFilled: panel.body.contentY = 0 }
    FriendProfilePopupManager { id: card; m_PopupManager: popup.manager; m_profileContent: content; okButton: ok }

    PopupCard {
        id: panel

        spacing: Theme.gapSmall
        buttons: Column {
            width: parent.width
            spacing: Theme.gapSmall

            Button {
                id: ok
                objectName: "YesButton"
                width: parent.width
                enabled: card.isOkEnabled
                text: card.okText
                sound: SE.Yes
                onClicked: card.OnClick_Ok()
            }
            Button {
                objectName: "NoButton"
                width: parent.width
                visible: card.hasCancel
                primary: false
                text: Texts.get(card.isInvitation ? "QUOR_STR_BTN_GENERAL_CANSEL" : "QUOR_STR_BTN_GENERAL_CLOSE")
                sound: SE.No
                onClicked: card.OnClick_Cancel()
            }
        }

        BodyText { centred: true; bold: true; text: card.title }
        Portrait { size: 240; icon: content.icon; name: facts.words.name ?? "" }
        ProfileFacts { id: facts; words: content.words }
    }
}
