import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    Quor15HontaiSoundsettingSM {
        id: manager

        objectName: "quor_15_hontai_soundsetting_SM"
        onLevelChanged: row.slider.value = level
    }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_VOLUME_SCRN_NAME")

        PuppyPicture {
            name: "vignette_plain"
            wears: manager.waves === 0 ? "puppy_with_closed_eyes" : ""

            Icon { x: parent.width / 2 + 50; y: 110; size: 168; name: "volume_" + (manager.waves || "off"); tint: Theme.accent }
        }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_VOL_CONF_INTRO_01") }
        Section {
            visible: manager.isRead

            SliderRow {
                id: row

                text: Texts.get("QUOR_STR_LBL_VOLUME_SCRN_NAME")
                value: `${manager.level} / ${manager.highestLevel}`
                lowIcon: "volume_off"
                highIcon: "volume_4"
                slider {
                    objectName: "Volume_Slider"
                    to: manager.highestLevel
                    stepSize: 1
                    onMoved: manager.SetVolume(Math.round(row.slider.value))
                    onChosen: manager.PointerUpVolumeCanvasVolumeSlider()
                }
            }
        }
    }
}
