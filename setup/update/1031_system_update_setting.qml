import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    Quor1031SystemUpdateSettingSM { id: manager; updateView: view.manager; header: bar.header; onApplied: toast.show() }

    PuppyPage {
        visible: !view.manager.isOpen
        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_SYSUPD_SCRN_NAME") }
        vignette: "vignette_update"
        buttons: WideButton {
            caption: "QUOR_STR_BTN_GENERAL_SETUP"
            enabled: manager.select_auto !== manager.default_setting_auto
            onClicked: manager.OnClickOkButton()
        }

        Section {
            ValueRow { text: Texts.get("QUOR_STR_LBL_SYSUPD_VER_INFO"); value: manager.installedVersion }
            ListRow {
                iconName: "refresh"
                text: Texts.get("QUOR_STR_BTN_SYSUPD_CHECK")
                sound: SE.Yes
                onClicked: manager.OnClickCheckUpdateButton()
            }
        }
        Section {
            caption: Texts.get("QUOR_STR_LBL_SYSUPD_AUTOUPD_CONF")
            footnote: Texts.get("QUOR_STR_GUD_SYSUPD_AUTOUPD_CONF_NOTE")

            ChoiceRow {
                text: Texts.get("QUOR_STR_BTN_SYSUPD_AUTO")
                selected: manager.select_auto
                sound: SE.Yes
                onClicked: manager.OnClickAutoUpdateButton()
            }
            ChoiceRow {
                text: Texts.get("QUOR_STR_BTN_SYSUPD_MANUAL")
                selected: !manager.select_auto
                sound: SE.Yes
                onClicked: manager.OnClickManualUpdaeButton()
            }
        }
    }
    SystemUpdateView { id: view }
    AppliedToast { id: toast }
}
