pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Core
import Mivo.Engine
import Mivo.Friends
import Mivo.Ui

// The ways to a new friend: a meal with one from the search, or a code that is shown or scanned.
Item {
    id: root

    property alias lists: exchange.lists
    property alias maySearch: searchButton.enabled
    readonly property alias searchButton: searchButton
    readonly property FriendPanel panel: menu.panel

    signal searchClicked

    objectName: "AddFriend"
    anchors.fill: parent
    z: Layer.SlidePanel

    FriendCodeExchange {
        id: exchange
        m_AddFriendCanvas: menu.panel
        m_DisplayQRCodeCanvas: ownCode.panel
        m_ScanQRCodeCanvas: scanner.panel
        camera: camera
        m_UpdateQRCodeConfirmPopup: renewal.manager
        m_AddFriendConfirmPopup: confirmation.manager
        m_FriendSouvenirPopup: souvenir.manager
        m_ScanQRCodeFriendProfilePopup: profile.card
    }

    FriendPage {
        id: menu
        screenName: "FriendSceneAddMenu"
        title: Texts.get("QUOR_STR_BTN_FRIEND_ADD_FRIEND")

        TwoFriends {}
        Section {
            caption: Texts.get("QUOR_STR_LBL_FRIEND_FOOD_W_FRIEND")
            footnote: Texts.get("QUOR_STR_GUD_FRIEND_FOOD_W_FRIEND")

            ListRow {
                id: searchButton
                objectName: "SearchRow"
                iconName: "search"
                text: Texts.get("QUOR_STR_BTN_FRIEND_FOOD")
                sound: SE.Yes
                onClicked: root.searchClicked()
            }
        }
        Section {
            caption: Texts.get("QUOR_STR_LBL_FRIEND_QR_CODE")
            footnote: Texts.get("QUOR_STR_GUD_FRIEND_QR_CODE")

            ListRow {
                objectName: "ScanRow"
                iconName: "camera"
                text: Texts.get("QUOR_STR_BTN_FRIEND_READ_QR_CODE")
                sound: SE.Yes
                onClicked: exchange.OnClick_ShowScanQRCode()
            }
            ListRow {
                objectName: "ShowCodeRow"
                iconName: "qr"
                text: Texts.get("QUOR_STR_BTN_FRIEND_QR_CODE")
                sound: SE.Yes
                onClicked: exchange.OnClick_ShowDisplayQRCode()
            }
        }
    }
    FriendPage {
        id: ownCode
        depth: 1
        screenName: "FriendSceneAddDisplayQRCode"
        title: Texts.get("QUOR_STR_LBL_MY_QRCODE_SCRN_NAME")
        buttons: Button {
            objectName: "RenewButton"
            width: parent.width
            primary: false
            iconName: "refresh"
            text: Texts.get("QUOR_STR_BTN_MY_QRCODE_CONFIRM_UPDATE")
            sound: SE.Yes
            onClicked: exchange.OnClick_UpdateQRCode()
        }

        sections: Column {
            width: parent.width
            spacing: Theme.gap

            HeadingText { centred: true; text: exchange.m_DisplayQRCodeText }
            Section {
                padded: true

                QrCodeView { objectName: "OwnCode"; x: (parent.width - width) / 2; width: 600; height: width; text: exchange.code }
            }
            NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_MY_QRCODE_INTRO_01_NOTE") }
        }
    }
    FriendPage {
        id: scanner
        depth: 1
        title: Texts.get("QUOR_STR_LBL_ADD_FRIEND_QR_SCRN_NAME")
        fill: CameraPicture {
            id: camera
            anchors.fill: parent

            Rectangle {
                id: frame
                anchors.centerIn: parent
                width: 540
                height: width
                radius: Theme.radiusLarge
                color: "transparent"
                border { width: 8; color: Theme.sunny }
            }
            HintBubble {
                x: (camera.width - width) / 2
                y: frame.y + frame.height + Theme.gapLarge
                text: Texts.get("QUOR_STR_GUD_ADD_FRIEND_QR_INTRO_01")
            }
        }
    }

    Dialog {
        id: renewal
        objectName: "RenewConfirmation"
        emblem: "qr"
        message: Texts.get("QUOR_STR_GUD_MY_QRCODE_CONFIRM_UPDATE")
        yesText: Texts.get("QUOR_STR_BTN_MY_QRCODE_UPDATE")
    }
    Dialog {
        id: confirmation
        objectName: "AddConfirmation"
        emblem: "friends"
        message: exchange.m_AddFriendConfirmText
        yesText: Texts.get("QUOR_STR_BTN_ADD_FRIEND_QR_ADD_FRIEND")
    }
    FriendProfilePopup { id: profile }
    Dialog {
        id: souvenir
        objectName: "Souvenir"
        emblem: "gift"
        title: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01")
        message: Texts.get("QUOR_STR_GUD_NEW_FRIEND_INTRO_01_NOTE")
        hasNo: false
    }
}
