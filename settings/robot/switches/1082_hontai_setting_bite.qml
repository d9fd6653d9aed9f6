import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor1082HontaiSettingBiteCanvas { id: manager; objectName: "quor_1082_hontai_setting_bite_Canvas" }

    SwitchScreenPage {
        manager: manager
        title: Texts.get("QUOR_STR_LBL_OBJ_GRASP_SCRN_NAME")
        picture: manager.isOn ? "vignette_sock_taken" : "vignette_sock_left"
        wears: manager.isOn ? "puppy_with_sock" : ""
        intro: Texts.get("QUOR_STR_GUD_OBJ_GRASP_INTRO_01")
        caption: Texts.get("QUOR_STR_LBL_OBJ_GRASP_OBJ_GRASP")
        footnote: Texts.get("QUOR_STR_GUD_OBJ_GRASP_INTRO_01_NOTE")

        LinkButton { width: parent.width; text: Texts.get("QUOR_STR_BTN_OBJ_GRASP_HELP"); sound: SE.Yes; onClicked: manager.OnClickHelp() }
    }
}
