import QtQuick
import Mivo.Setup
import Mivo.Ui

// Each switch depends on the one above it.
Section {
    id: section

    required property Quor55HontaiFirsttimeregSM wizard

    footnote: Texts.get("QUOR_STR_GUD_PHOTO_CONF_INTRO_01_NOTE_US_V3_6_0")

    SwitchRow {
        id: shoot

        visible: section.wizard.hasShootSwitch
        text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_SHOT_CONF_V1_1_0")
        checked: true
        sound: SE.Yes
        onToggled: section.wizard.shootEnabled = checked
    }
    SwitchRow {
        id: automatic

        enabled: shoot.checked
        text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_AUTO_PHOTO_CONF_V1_1_0")
        sound: SE.Yes
        onToggled: section.wizard.autoShootEnabled = checked
    }
    SwitchRow {
        visible: section.wizard.hasShootSwitch || automatic.checked
        enabled: shoot.checked && automatic.checked
        text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF")
        sound: SE.Yes
        onToggled: section.wizard.shutterSoundEnabled = checked
    }
}
