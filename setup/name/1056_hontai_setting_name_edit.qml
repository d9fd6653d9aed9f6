import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    Quor1056HontaiSettingNameEditSM { id: manager; naming: names; header: bar.header; onApplied: toast.show() }
    RobotNaming { id: names; nameEditPage: editor.page }

    PuppyPage {
        header: RobotSettingHeader { id: bar; title: Texts.get("QUOR_STR_LBL_RENAME_SCRN_NAME") }
        vignette: "vignette_name"
        buttons: WideButton {
            caption: "QUOR_STR_BTN_RENAME_SETUP"
            enabled: manager.canApply
            onClicked: manager.OnClickSubmitSetting()
        }

        NamingRows {
            visible: manager.isLoaded
            naming: names
            genderText: manager.committedText
            onEdit: field => manager.ShowChangeNamePopup(field)
            onGenderChosen: value => manager.OnChangedGenderToggle(value)
        }
    }
    RobotNamePage { id: editor }
    AppliedToast { id: toast }
}
