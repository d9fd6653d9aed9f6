import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor26HontaiSettingMenuSM { id: manager; objectName: "quor_26_hontai_setting_menu_SM" }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_HARD_CONF_SCRN_NAME")

        Section {
            SettingMenuRow { iconName: "edit"; text: Texts.get("QUOR_STR_BTN_HARD_CONF_RENAM_OZLE"); opens: Screens.RobotName }
            SettingMenuRow {
                iconName: manager.volumeIconLevel < 0 ? "volume" : "volume_" + (manager.volumeIconLevel || "off")
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_OZLE_VOL")
                value: manager.volumeText
                opens: Screens.Volume
                whileResting: true
            }
            SettingMenuRow {
                iconName: "speech"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_OZLE_LANG")
                value: manager.languageText
                opens: Screens.RobotLanguage
            }
            SettingMenuRow {
                iconName: "camera"
                text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_SCRN_NAME")
                whileResting: true
                onClicked: manager.OnClickPhotoItem()
            }
        }
        Section {
            SettingMenuRow {
                iconName: "moon"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_QUIET_MIVO")
                value: manager.quietText
                opens: Screens.QuietMode
                availability.m_EnableWhenPrim: true
            }
            SettingMenuRow {
                iconName: "sun"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_STARTUP_CONF")
                value: manager.autoWakeupText
                onClicked: manager.OnClickAutoWakeupItem()
            }
            SettingMenuRow {
                iconName: "sock"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_OBJ_GRASP")
                value: manager.graspText
                opens: Screens.BiteStrength
            }
            SettingMenuRow {
                iconName: "friends"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_ROBOT_COOP")
                value: manager.cooperationText
                opens: Screens.RobotLink
                whileResting: true
            }
        }
        Section {
            SettingMenuRow {
                iconName: "wifi"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_OZLE_WIFI")
                value: manager.wifiText
                opens: Screens.WifiStatus
                whileResting: true
            }
            SettingMenuRow {
                iconName: "clock"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_TIMEZONE_CONF")
                detail: manager.timezoneText
                value: manager.timezoneOffsetText
                onClicked: manager.OnClickTimezoneItem()
            }
            SettingMenuRow {
                iconName: "download"
                text: Texts.get("QUOR_STR_LBL_HARD_CONF_SYS_UPD")
                value: manager.updateText
                onClicked: manager.OnClickUpdateItem()
            }
            SettingMenuRow {
                visible: manager.hasBackup
                iconName: "person"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_USPRIVACY")
                opens: Screens.BioInfoBackup
                whileResting: true
            }
            SettingMenuRow {
                iconName: "info"
                text: Texts.get("QUOR_STR_BTN_HARD_CONF_ABOUT_OZLE")
                opens: Screens.EquipmentInfo
                always: true
            }
            SettingMenuRow {
                iconName: "book"
                text: Texts.get("QUOR_STR_BTN_CONFIG_LICENSE_AGREE")
                opens: Screens.Contract
                always: true
            }
        }
        Section {
            SettingMenuRow { iconName: "map"; text: Texts.get("QUOR_STR_BTN_HARD_CONF_INIT_MAP"); onClicked: manager.OnClickResetMap() }
            SettingMenuRow { iconName: "refresh"; text: Texts.get("QUOR_STR_BTN_HARD_CONF_INIT_OZLE"); opens: Screens.FactoryReset }
        }
    }
}
