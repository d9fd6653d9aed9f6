import QtQuick
import Mivo.Home
import Mivo.Ui

// The buttons in the corner of the home screen.
Row {
    id: shortcuts

    required property Quor1009NewsManager news
    required property LoginBonusPopupController stampCard

    anchors { top: parent.top; right: parent.right; margins: Theme.gapSmall }
    spacing: Theme.gapSmall

    IconButton {
        iconName: "stamp"
        raised: true
        text: Texts.get("QUOR_STR_BTN_MENU_LOGIN_BONUS")
        sound: TapSound.Yes
        onClicked: shortcuts.stampCard.show(false)
    }
    IconButton {
        objectName: "NewsButton"
        iconName: "bell"
        raised: true
        text: Texts.get("QUOR_STR_BTN_HOME_NOTICE")
        sound: TapSound.Yes
        onClicked: shortcuts.news.toggle()

        NewsBadge { anchors { right: parent.right; top: parent.top; margins: -8 } manager: shortcuts.news }
    }
}
