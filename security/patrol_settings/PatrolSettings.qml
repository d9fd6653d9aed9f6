pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// The settings page of the patrol screen, with the choices that it opens.
Item {
    id: root

    required property Quor1063HontaiSecuritySM service
    required property PatrolPersons persons
    required property PatrolMapEditor editor
    property bool isInUS: false
    readonly property alias logic: menu

    anchors.fill: parent

    PatrolMenu {
        id: menu

        service: root.service
        m_personObj: root.persons
        m_editorObj: root.editor
        m_missionObj: schedule
        m_pushCanvasController: notification.logic
        m_changePersonCanvas: personChoice.manager
    }
    PatrolSchedule { id: schedule; service: root.service; m_changeSchedulePopup: hours.manager }

    Lazy {
        place: root
        wanted: menu.isShown

        Page {
            objectName: "SettingsPage"
            visible: menu.isShown
            title: Texts.get("QUOR_STR_LBL_SECURITY_CONF_SCRN_NAME")
            sound: SE.No
            onVisibleChanged: body.contentY = 0
            onBackClicked: menu.goBack()
            action: HomeButton { onClicked: menu.OnClick_ToHome() }
            buttons: Button {
                objectName: "TurnOn"
                width: parent.width
                text: Texts.get(schedule.isPatrolOn ? "QUOR_STR_BTN_USER_DETAIL_SETUP" : "QUOR_STR_BTN_SECURITY_CONF_PATROL_ON")
                sound: SE.Yes
                onClicked: menu.OnClick_ScheduleRegist()
            }

            Section {
                caption: Texts.get("QUOR_STR_GUD_SECURITY_CONF_INTRO_01")
                footnote: schedule.isPatrolOn ? "" : Texts.get("QUOR_STR_GUD_SECURITY_CONF_INTRO_01_NOTE")

                ListRow {
                    objectName: "PeopleRow"
                    iconName: "person"
                    text: Texts.get("QUOR_STR_LBL_SECURITY_CONF_TARGET")
                    value: menu.m_personText
                    sound: SE.Yes
                    onClicked: menu.OnClick_ToPerson()
                    trailing: IconButton {
                        objectName: "PersonChoice"
                        width: Theme.touchTarget - Theme.gapSmall
                        height: width
                        iconName: "more"
                        tint: Theme.inkSoft
                        text: Texts.get("QUOR_STR_BTN_HOME_MENU")
                        Accessible.description: Texts.get("QUOR_STR_LBL_SECURITY_CONF_TARGET")
                        sound: SE.Yes
                        onClicked: menu.OnClick_OpenPerson()
                    }
                }
                ListRow {
                    objectName: "PlaceRow"
                    iconName: "pin"
                    text: Texts.get("QUOR_STR_LBL_SECURITY_CONF_PATROL_POINT")
                    value: menu.m_semanticText
                    sound: SE.Yes
                    onClicked: menu.OnClick_ToMap()
                }
                ListRow {
                    objectName: "TimeRow"
                    iconName: "clock"
                    text: Texts.get("QUOR_STR_LBL_SECURITY_CONF_PATROL_TIME")
                    detail: schedule.windows[schedule.m_scheduleIdx] ?? ""
                    sound: SE.Yes
                    onClicked: schedule.OnClick_Schedule()
                }
            }
            Section {
                footnote: Texts.get("QUOR_STR_GUD_CONFIG_NOTICE_CONF_PATROL_PP")

                HeldSwitchRow {
                    objectName: "SoundRow"
                    iconName: "volume"
                    text: Texts.get("QUOR_STR_LBL_SECURITY_CONF_PATROL_BGM")
                    isOn: schedule.m_soundFlag
                    onClicked: schedule.OnClick_SoundSlider()
                }
                ListRow {
                    objectName: "NotificationRow"
                    iconName: "bell"
                    text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_CONF_PATROL_PP")
                    value: menu.m_pushPPEnableText
                    sound: SE.Yes
                    onClicked: menu.OnClick_Push()
                }
            }
            Section {
                visible: root.isInUS
                caption: Texts.get("QUOR_STR_LBL_SECURITY_HELP_PATROL_PP_US")
                padded: true

                NoteText { text: Texts.get("QUOR_STR_GUD_SECURITY_HELP_PATROL_PP_US") }
                LinkButton { width: parent.width; text: Texts.get("QUOR_STR_BTN_CONFIG_PRIVACY_POLICY"); onClicked: root.service.OnClick_GoToPrivacyPolicy() }
                LinkButton { width: parent.width; text: Texts.get("QUOR_STR_BTN_CONFIG_LICENSE_AGREE"); onClicked: root.service.OnClick_GoToTermOfMyPluvId() }
            }
        }
    }
    SlidePopup {
        id: hours

        Lazy {
            place: hours
            wanted: hours.visible

            Page {
                objectName: "HoursPage"
                title: Texts.get("QUOR_STR_LBL_SECURITY_CONF_PATROL_TIME")
                sound: SE.No
                onBackClicked: schedule.OnClick_ScheduleOutArea()

                Section {
                    caption: Texts.get("QUOR_STR_GUD_SECURITY_CONF_PATROL_TIME")

                    Repeater {
                        model: schedule.windows

                        ChoiceRow {
                            required property int index
                            required property string modelData

                            text: modelData
                            selected: index === schedule.m_scheduleIdx
                            minimumHeight: Theme.touchTarget
                            sound: SE.Yes
                            onClicked: schedule.OnClick_ScheduleItem(index)
                        }
                    }
                }
            }
        }
    }
    NotificationSheet { id: notification }
    SimplePopup {
        id: personChoice

        BottomSheet {
            buttons: PopupButtons {
                hasYes: false
                noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                onNo: personChoice.manager.OnClickNoButton()
            }

            ListRow {
                objectName: "ChangePersons"
                iconName: "person"
                text: Texts.get("QUOR_STR_BTN_SECURITY_CONF_USER_LIST")
                onClicked: personChoice.manager.OnClickYesButton()
            }
        }
    }
}
