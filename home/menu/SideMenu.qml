pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

// The drawer that the router shows and slides in from the left, by the states "Show" and "Hide".
Rectangle {
    id: drawer

    required property HomeMenus menus
    readonly property alias buttons: buttons
    // 1 beside the screen, 0 on it.
    property real offset: 1

    // An entry either leads to a screen or has an action.
    readonly property var entries: ({
        HontaiAddReg: { icon: "add", text: "QUOR_STR_BTN_MENU_ADD_OZLE", action: () => buttons.OnClick_AddRegButton() },
        Tutorial: { icon: "book", text: "QUOR_STR_BTN_MENU_TUTORIAL", screen: Screens.Tutorial },
        Support: { icon: "help", text: "QUOR_STR_BTN_MENU_SUPPORT_INFO", screen: Screens.MenuSupportPage },
        UserProfile: { icon: "person", text: "QUOR_STR_BTN_MENU_USER_PROF", screen: Screens.OwnerProfile },
        HontaiStore: { icon: "bag", text: "QUOR_STR_BTN_MENU_STORE", screen: Screens.RobotStore },
        FanPage: { icon: "heart", text: "QUOR_STR_BTN_MENU_FANPAGE", screen: Screens.FanPage },
        AccountSetting: {
            icon: menus.isSignedIn ? "sign_out" : "sign_in",
            text: menus.isSignedIn ? "QUOR_STR_BTN_MENU_SIGNOUT" : "QUOR_STR_BTN_MENU_SIGNIN",
            action: () => buttons.OnClick_AccountSetting()
        },
        AppSetting: { icon: "sliders", text: "QUOR_STR_BTN_MENU_APP_CONF", screen: Screens.AppSettings },
        LoginBonus: { icon: "stamp", text: "QUOR_STR_BTN_MENU_LOGIN_BONUS", action: () => menus.OnClick_ShowLoginBonus() },
        CooperateApp: { icon: "apps", text: "QUOR_STR_BTN_MENU_LINKED_APP", screen: Screens.LinkedAppsPage }
    })

    function toggle(sound: int) {
        SE.play(sound)
        Screens.go(Screens.SideMenu)
    }

    objectName: "quor_1034_SettingMenu_Canvas"
    x: -offset * width
    z: Layer.Menu
    width: Stage.safeArea.x + 620
    height: parent.height
    color: Theme.surface
    SceneObject.shown: false

    Quor1034SettingMenu { id: buttons }
    AccessibleUIGroupRoot { enabled: false }
    Animator {
        graph: ({ states: { Show: { clip: "clip_settingmenu_show" }, Hide: { clip: "clip_settingmenu_hide" } } })

        Clip {
            name: "clip_settingmenu_show"; length: 0.25
            Track { property: "offset"; from: 1; to: 0; easing: Easing.OutCubic }
        }
        Clip {
            name: "clip_settingmenu_hide"; length: 0.2
            Track { property: "offset"; from: 0; to: 1; easing: Easing.InQuad }
        }
    }
    TouchShield {}

    Rectangle { width: parent.width; height: content.y + head.height; color: Theme.background }
    Item {
        id: content
        objectName: "quor_34_SettingMenu_Canvas_ANIM"
        x: Stage.safeArea.x
        y: Stage.safeArea.y
        width: drawer.width - x
        height: Stage.safeArea.height

        Item {
            id: head
            width: parent.width
            height: 144

            Label {
                anchors { left: parent.left; leftMargin: Theme.margin; verticalCenter: parent.verticalCenter }
                text: Texts.get("QUOR_STR_LBL_MENU_SCRN_NAME")
                size: Theme.textTitle
                bold: true
                Accessible.role: Accessible.Heading
            }
            IconButton {
                objectName: "CloseButton"
                anchors { right: parent.right; rightMargin: Theme.gapSmall; verticalCenter: parent.verticalCenter }
                iconName: "close"
                text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                onClicked: drawer.toggle(SE.No)
            }
        }
        ScrollView {
            anchors { fill: parent; topMargin: head.height + Theme.gapSmall }
            sideMargin: Theme.gapSmall

            Repeater {
                model: drawer.menus.menuEntries

                ListRow {
                    required property string modelData
                    required property int index
                    readonly property var entry: drawer.entries[modelData]

                    objectName: `quor_1034_SettingMenu_${modelData}Button`
                    width: parent.width
                    enabled: modelData !== "HontaiAddReg" || drawer.menus.canRegisterRobot
                    contentItem.opacity: enabled ? 1 : 0.3
                    iconName: entry.icon
                    text: Texts.get(entry.text)
                    hasDivider: index < drawer.menus.menuEntries.length - 1
                    sound: SE.Yes
                    onClicked: entry.action ? entry.action() : Screens.go(entry.screen)
                }
            }
        }
    }
}
