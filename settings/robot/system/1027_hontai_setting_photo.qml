import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    id: scene

    function choose() {
        manager.choose(shoot.checked, autoShoot.checked, shutter.checked)
    }

    Quor27HontaiSettingPhotoSM { id: manager; objectName: "quor_27_hontai_setting_photo_SM"; privacyCautionPopup: caution.manager }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_PHOTO_CONF_SCRN_NAME")
        buttons: ApplyButton { enabled: manager.canApply; onClicked: manager.ApplySetting() }

        PuppyPicture { name: manager.shootEnabled ? "vignette_photos" : "vignette_home" }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_PHOTO_CONF_INTRO_01_V2_7_0") }
        Section {
            visible: manager.isRead
            footnote: Texts.get("QUOR_STR_GUD_PHOTO_CONF_INTRO_01_NOTE_US_V3_6_0")

            SwitchRow {
                id: shoot

                text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_SHOT_CONF_V1_1_0")
                checked: manager.shootEnabled
                sound: SE.Yes
                onToggled: scene.choose()
            }
            SwitchRow {
                id: autoShoot

                text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_AUTO_PHOTO_CONF_V1_1_0")
                enabled: manager.shootEnabled
                disabledOpacity: 0.3
                checked: manager.autoShootEnabled
                sound: SE.Yes
                onToggled: scene.choose()
            }
            SwitchRow {
                id: shutter

                text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF")
                enabled: manager.shootEnabled && manager.autoShootEnabled
                disabledOpacity: 0.3
                checked: manager.shutterSoundEnabled
                sound: SE.Yes
                onToggled: scene.choose()
            }
        }
    }
    Dialog {
        id: caution

        emblem: "camera"
        title: Texts.get("QUOR_STR_GUD_PHOTO_CONF_PRIVACY")
        message: Texts.get("QUOR_STR_GUD_PHOTO_CONF_PRIVACY_NOTE")
        centred: false
    }
}
