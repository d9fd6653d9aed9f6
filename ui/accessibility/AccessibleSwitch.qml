import QtQuick
import Mivo.Ui

// An element that is on or off.
AccessibleElement {
    property bool checked
    property bool m_UseCustomOnOff: false
    property string m_CustomOn: "On"
    property string m_CustomOff: "Off"
    // The custom texts are names of the app's texts.
    property bool m_CustomHintsAreLocalizationKeys: false
    readonly property string customText: checked ? m_CustomOn : m_CustomOff

    currentValueAsText: !m_UseCustomOnOff ? (checked ? "On" : "Off")
                      : m_CustomHintsAreLocalizationKeys ? Texts.get(customText) : customText
    Accessible.role: Accessible.CheckBox
    Accessible.checkable: true
    Accessible.checked: checked
    Accessible.onToggleAction: if (enabled) interact()
}
