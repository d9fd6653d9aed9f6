import Mivo.Ui

// For a switch made of two buttons, of which one shows while it is on and the other while it is off.
AccessibleSwitch {
    required property Pressable m_ToggleOnButton
    required property Pressable m_ToggleOffButton
    readonly property Pressable button: checked ? m_ToggleOnButton : m_ToggleOffButton

    enabled: button.enabled
    checked: m_ToggleOnButton.visible
    onInteract: button.activate()
}
