pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Home
import Mivo.Ui

AppScene {
    PlaceholderScreen { id: placeholder; screen: 1004 }
    OwnerSummary { id: owner }
    HomePlaceholder {
        appearance: room.robot.appearance
        ozleController: room.robot.controller
        info: plate.info
        view: plate.view
        cameraManager: room.rig.manager
        backgroundGesture: room.background.handler
        news: news.manager
        stampCard: stampCard.controller
    }

    NewsPanel { id: news }
    LoginBonusPopup { id: stampCard }
    TvScreen { id: tv }
    TvAutoPlay { dataManager: tv.dataManager }

    HomeRoom {
        id: room
        tv: tv
        width: parent.width
        height: sheet.y + sheet.radius
        z: Layer.BehindMenus
    }
    Rectangle {
        id: sheet
        y: panel.y + account.y - Theme.gapSmall
        width: parent.width
        height: parent.height - y + radius
        z: Layer.BehindMenus
        radius: Theme.radiusLarge
        color: Theme.surface

        TouchShield {}
    }

    SafePanel {
        id: panel
        z: Layer.BehindMenus

        RobotNamePlate { id: plate; anchors.horizontalCenter: parent.horizontalCenter; height: Theme.headerHeight }
        ListRow {
            id: account

            objectName: "AccountRow"
            anchors { bottom: ways.top; left: parent.left; right: parent.right }
            text: owner.ownerName || Texts.get("QUOR_STR_LBL_USER_CONF_USER_PROF")
            detail: owner.robotNames
            value: Texts.get(owner.isSignedIn ? "QUOR_STR_BTN_MENU_SIGNOUT" : "QUOR_STR_BTN_MENU_SIGNIN")
            onClicked: owner.signInOrOut()
        }
        ScrollList {
            id: ways

            anchors { bottom: parent.bottom; left: parent.left; right: parent.right }
            height: 300
            model: placeholder.onwardScreens
            delegate: ListRow {
                required property var modelData

                width: ways.width
                text: modelData.title
                onClicked: placeholder.goTo(modelData.screen)
            }
        }
    }

    QuorWebView { objectName: "webView_Manager" }
    WebviewPopup_Canvas {}
}
