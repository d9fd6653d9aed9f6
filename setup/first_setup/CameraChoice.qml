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
    // On an older robot's page it drops in and out instead of being greyed.
    Item {
        width: parent.width
        height: section.wizard.hasShootSwitch || automatic.checked ? shutter.height : 0
        visible: height > 0
        clip: true

        Behavior on height { enabled: section.visible; NumberAnimation { duration: 200; easing.type: Easing.OutCubic } }

        SwitchRow {
            id: shutter

            anchors.bottom: parent.bottom
            enabled: shoot.checked && automatic.checked
            hasDivider: false
            text: Texts.get("QUOR_STR_LBL_PHOTO_CONF_VOICE_CONF")
            sound: SE.Yes
            onToggled: section.wizard.shutterSoundEnabled = checked
        }
    }
}
