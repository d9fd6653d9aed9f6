import QtQuick
import QtQuick.Layouts
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

// The sheet below the room. No owner sees more than three of its buttons.
Rectangle {
    id: dock

    required property HomeMenus menus
    required property RobotPicker picker

    y: Stage.safeArea.bottom - tiles.height - 2 * Theme.gap
    width: parent.width
    height: parent.height - y + radius
    radius: Theme.radiusLarge
    color: Theme.surface

    TouchShield {}

    RowLayout {
        id: tiles
        objectName: "Dock"
        anchors.horizontalCenter: parent.horizontalCenter
        y: Theme.gap
        width: 810 - 2 * Theme.gap
        height: 200
        spacing: 20

        DockButton {
            objectName: "quor_Hontai_ChangeButton"
            visible: dock.menus.showsHontaiChangeButton
            picture: "dock_pick"
            text: Texts.get("QUOR_STR_BTN_HOME_SWITCH")
            onClicked: dock.picker.ShowHontaiChangePopup()
        }
        DockButton {
            objectName: "StoreButton"
            visible: dock.menus.showsStoreButton
            picture: "dock_store"
            text: Texts.get("QUOR_STR_BTN_HOME_STORE")
            onClicked: Screens.go(Screens.RobotStore)
        }
        DockButton {
            objectName: "FeedButton"
            visible: dock.menus.showsFeedButton
            picture: "dock_food"
            text: Texts.get("QUOR_STR_BTN_HOME_FOOD")
            Accessible.description: gifts.visible ? gifts.text : ""
            onClicked: dock.menus.OnClickFeedButton()

            Badge {
                id: gifts
                objectName: "GiftMark"
                x: -36
                y: -height + 12
                visible: dock.menus.isFeedButtonNew
                text: Texts.get("QUOR_STR_LBL_CONTENT_DISP_NEW_ARRIV")
            }
        }
        DockButton {
            objectName: "PlayButton"
            visible: dock.menus.showsPlayButton
            picture: "dock_play"
            text: Texts.get("QUOR_STR_BTN_HOME_PLAY")
            onClicked: Screens.go(Screens.PlayRoom)
        }
        DockButton {
            objectName: "SceneButton"
            visible: dock.menus.showsSceneButton
            primary: true
            picture: "mivo_face"
            text: Texts.get("QUOR_STR_BTN_HOME_OZLE_SCRN")
            onClicked: dock.menus.OnClick_HontaiSceneButton()

            Picture {
                objectName: "StateMark"
                anchors.centerIn: parent
                width: 68
                height: width
                name: dock.menus.isBrovanMode ? "state_watching" : dock.menus.sceneButtonIcon
            }
        }
        DockButton {
            objectName: "FirstSetupButton"
            visible: dock.menus.showsFirstSetupButton
            primary: true
            picture: "dock_setup"
            text: Texts.get("QUOR_STR_BTN_HOME_CONF_INIT")
            onClicked: dock.menus.OnClick_FirstRegButton()
        }
        DockButton {
            objectName: "SignInButton"
            visible: dock.menus.showsSignInButton
            primary: true
            picture: "dock_sign_in"
            text: Texts.get("QUOR_STR_BTN_HOME_SIGNIN")
            onClicked: dock.menus.OnClickAccountSetting()
        }
    }
}
