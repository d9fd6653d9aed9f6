import QtQuick
import Mivo.Friends
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1010HontaiscreenSM {
        id: manager

        objectName: "quor_1010_hontaiscreen_SM"
        vitals: vitals
        m_BrovanModePopup: watching.manager
        m_MessagePopupp: notice.manager
    }
    RobotVitals { id: vitals; objectName: "Vitals" }
    RobotPortrait { id: portrait; objectName: "Portrait"; m_friendIconEditPopup: iconEditor.editor }

    Page {
        title: Texts.get("QUOR_STR_BTN_HOME_OZLE_SCRN")
        sound: SE.No
        onBackClicked: manager.OnClickBack()

        RobotCard { manager: manager; vitals: vitals; portrait: portrait }
        Grid {
            width: parent.width
            columns: 3
            spacing: Theme.gapSmall

            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "picture"
                tint: Theme.calm
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_PHOTO_LIST")
                always: true
                onClicked: Screens.go(Screens.PhotoList)
            }
            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "star"
                tint: Theme.warning
                text: Texts.get("QUOR_STR_LBL_CONTENT_SCRN_NAME")
                onClicked: Screens.go(Screens.Contents)
            }
            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "friends"
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_FRIEND")
                m_EnableWhenDevelopmentMode: true
                m_EnableWhenPrimMode: true
                onClicked: manager.OnClick_Friend()
            }
            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "shield"
                tint: Theme.success
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_SECURITY")
                m_EnableWhenPatrolling: true
                onClicked: manager.OnClick_HontaiSecurity()
            }
            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "map"
                tint: Theme.calm
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_MAP")
                onClicked: manager.OnClick_Map()
            }
            RobotPageIcon {
                visible: manager.isSetUp
                iconName: "bag"
                tint: Theme.warning
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_MALL")
                always: true
                onClicked: manager.OnClick_Shop()
            }
        }
        Section {
            ListRow {
                iconName: "play"
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_PLAY")
                sound: SE.Yes
                onClicked: Screens.go(Screens.PlayRoom)
            }
            ListRow {
                visible: manager.isSetUp
                iconName: "heart"
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_OZLE_BODY")
                sound: SE.Yes
                onClicked: manager.OnClick_HontaiBody()
            }
            ListRow {
                iconName: "sliders"
                text: Texts.get("QUOR_STR_BTN_OZLE_SCRN_OZLE_CONF")
                sound: SE.Yes
                onClicked: Screens.go(Screens.RobotSettings)
            }
        }
    }
    FriendIconEditor { id: iconEditor }
    Dialog { id: notice; emblem: manager.stateEmblem; message: manager.stateNotice; hasNo: false }
    Dialog {
        id: watching

        emblem: manager.stateEmblem
        title: Texts.get("QUOR_STR_GUD_OZLE_SCRN_BROVAN_ON")
        message: Texts.get("QUOR_STR_GUD_OZLE_SCRN_BROVAN_ON_NOTE")
        hasNo: false
    }
}
