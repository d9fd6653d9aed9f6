import QtQuick
import Mivo.Engine
import Mivo.Home
import Mivo.Ui

// What floats over the top of the room: menu, name and news, and below them the TV's switch and a challenge.
SafePanel {
    id: header

    required property HomeMenus menus
    required property Quor1009NewsManager news
    required property HomeModeManager tvMode
    property alias note: note.text
    readonly property alias plate: plate
    readonly property alias challengeButton: challengeButton
    readonly property int inset: 24

    signal menuClicked

    IconButton {
        id: menuButton
        objectName: "MenuButton"
        x: header.inset
        y: header.inset
        raised: true
        iconName: "menu"
        text: Texts.get("QUOR_STR_BTN_HOME_MENU")
        onClicked: header.menuClicked()
    }
    Card {
        anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: menuButton.verticalCenter }
        width: Math.max(220, plate.width + 2 * Theme.margin)
        height: 84
        radius: height / 2
        opacity: plate.info.mivoName ? 1 : 0

        RobotNamePlate { id: plate; anchors.centerIn: parent; widest: 420 }
    }
    IconButton {
        id: newsButton
        objectName: "NewsButton"
        x: parent.width - width - header.inset
        y: header.inset
        raised: true
        iconName: "bell"
        text: Texts.get("QUOR_STR_BTN_HOME_NOTICE")
        sound: SE.Yes
        Accessible.description: unread.visible ? `${Texts.get("QUOR_STR_STU_NOTICE_UNREAD")} ${unread.text}` : ""
        onClicked: header.news.toggle()

        NewsBadge { id: unread; anchors { right: parent.right; top: parent.top; margins: -8 } manager: header.news }
    }
    IconButton {
        objectName: "TvButton"
        anchors { top: newsButton.bottom; topMargin: header.inset; right: newsButton.right }
        enabled: header.tvMode.showsTvOnButton
        visible: opacity > 0
        opacity: enabled ? 1 : 0
        raised: true
        iconName: header.tvMode.isTvMode ? "tv_on" : "tv"
        tint: header.tvMode.isTvMode ? Theme.calm : Theme.ink
        text: Texts.get("QUOR_STR_LBL_CONFIG_TV_MOVIE")
        sound: SE.Yes
        spokenRole: Accessible.CheckBox
        spokenChecked: header.tvMode.isTvMode
        onClicked: header.tvMode.OnClick_SwitchTVOnOff()

        Behavior on opacity { NumberAnimation { duration: Theme.quick } }
    }
    Item {
        objectName: "SigninViewCanvas"
        anchors { top: menuButton.bottom; topMargin: header.inset; left: menuButton.left }
        visible: header.menus.isSignedIn

        IconButton {
            id: challengeButton
            objectName: "ChallengeButton"
            SceneObject.active: false
            raised: true
            iconName: "trophy"
            tint: "transparent"
            text: Texts.get("QUOR_STR_LBL_PHOTO_VIEW_CI_TO_MORE_INFO")
            sound: SE.Yes
            onClicked: header.menus.OpenChallengePage()

            Bitmap { anchors { fill: parent; margins: Theme.gapTiny } }
        }
    }
    Label {
        id: note
        anchors { top: menuButton.bottom; horizontalCenter: parent.horizontalCenter }
        size: Theme.textCaption
        color: Theme.danger
    }
}
