import QtQuick
import Mivo.Setup
import Mivo.Ui

// A slider that reports a level once the owner lets go of it.
Section {
    id: section

    property int level
    property int highestLevel

    signal chosen(int level)

    SliderRow {
        id: row

        readonly property int shown: Math.round(slider.value)

        text: Texts.get("QUOR_STR_GUD_REGST_VOL_CONF_ST")
        iconName: shown > 0 ? "volume" : "volume_off"
        value: shown
        trailing: LevelBars { lit: section.highestLevel > 4 ? Math.ceil(row.shown / 2) : row.shown - 1; tint: Theme.accent }
        slider {
            objectName: "VolumeSlider"
            to: section.highestLevel
            stepSize: 1
            value: section.level
            onChosen: section.chosen(row.shown)
        }
    }
}
