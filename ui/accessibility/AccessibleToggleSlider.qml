import Mivo.Ui

// For a switch made of a slider from 0 to 1.
AccessibleSwitch {
    required property Slider slider

    enabled: slider.enabled
    checked: slider.value !== 0
    onInteract: if (InputGate.isOpenTo(slider)) slider.set(checked ? 0 : 1)
}
