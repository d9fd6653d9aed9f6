import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Owner
import Mivo.Shop
import Mivo.Friends
import Mivo.Home

AppScene {
    Quor1004HomeSceneManager {
        id: manager
        objectName: "quor_1004_home_SceneManager"
        likeness: likeness
        menus: menus
        picker: pickerPopup.picker
        ozleHomeModeManager: tvMode
        m_NewsManager: news.manager
        commonView: header.plate.view
        commonInfo: header.plate.info
        backgroundGesture: room.background.handler
        m_AppVersionCheckManager: versionCheck.checker
        loginBonusPopupController: stampCard.controller
        backupNotice: backupPopup.notice
        friendVisit: friendPopup.visit
        quitQuestion: quitPopup.question
        purchasePopupController: pendingPurchases
    }
    PurchasePopupController { id: pendingPurchases; noPopupForCheckOnly: true }
    RobotLikeness {
        id: likeness
        ozleController: room.robot.controller
        ozleAppearance: room.robot.appearance
        emotionSync: emotionSync
    }
    EmotionSyncManager { id: emotionSync }
    HomeMenus {
        id: menus
        settingMenu: sideMenu.buttons
        m_CheckSignOutPopup: signOutPopup.manager
        loginBonusPopupController: stampCard.controller
        challdengeEventJoiningButton: header.challengeButton
        onSystemUpdate: likeness.OnSystemUpdate()
    }
    HomeModeManager {
        id: tvMode
        ozleController: room.robot.controller
        backgroundGesture: room.background.handler
        cameraManager: room.rig.manager
        tvBanner: room.tvBanner
        bannerController: tv.controller
        bannerDataManager: tv.dataManager
    }
    Quor04Home3DSpaceInputManager { objectName: "quor04_home_3DSpaceInputManager" }

    HomeRoom {
        id: room
        width: parent.width
        height: dock.y + dock.radius
        z: Layer.BehindMenus
        tv: tv
        mood: likeness.backgroundColor
        // A finger on the TV flicks through the banners instead of turning the room.
        onTvTouched: isDown => tvMode.SetScreenTransGesture(!isDown)
    }
    HomeHeader {
        id: header
        z: Layer.BehindMenus
        menus: menus
        news: news.manager
        tvMode: tvMode
        note: manager.testUrlCheckText
        onMenuClicked: sideMenu.toggle(SE.Yes)
    }
    TvScreen { id: tv }
    Connections {
        target: tv.controller
        function onCloseGesture() { tvMode.SetTVOff(false) }
    }
    HomeDock { id: dock; z: Layer.BehindMenus; menus: menus; picker: pickerPopup.picker }

    // The router switches the shield; the dimming follows it gently.
    TouchShield {
        id: shield
        objectName: "Anten_Canvas"
        z: Layer.MenuDimming
        SceneObject.shown: false
        onClicked: if (sideMenu.visible) sideMenu.toggle(SE.No)
    }
    Rectangle {
        anchors.fill: parent
        z: Layer.BehindMenus
        visible: opacity > 0
        opacity: shield.visible ? 1 : 0
        color: Theme.scrim

        Behavior on opacity { NumberAnimation { duration: 200 } }
    }
    SideMenu { id: sideMenu; menus: menus }
    NewsPanel { id: news }
    QuorWebView { objectName: "webView_Manager" }
    WebviewPopup_Canvas {}

    RobotPickerPopup { id: pickerPopup; news: news.manager }
    SignOutPopup { id: signOutPopup }
    AppVersionCheck { id: versionCheck; objectName: "UpdatePopup" }
    LoginBonusPopup { id: stampCard }
    BackupNoticePopup { id: backupPopup; onPolicyClicked: menus.OnClick_MivoPrivacyPolicyLink() }
    NewFriendPopup { id: friendPopup; card: friendCard.card }
    FriendProfilePopup { id: friendCard }
    QuitPopup { id: quitPopup }
}
