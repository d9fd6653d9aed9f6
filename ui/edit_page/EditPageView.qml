import QtQuick
import Mivo.Engine
import Mivo.Ui

// The look of a page with one line to type in. All of it stays above the phone's keyboard.
Item {
    id: root

    property string title: Texts.get("QUOR_STR_LBL_USER_CONF_NICKNAME")
    property string explanation
    required property EditPageBase logic
    readonly property alias field: field
    readonly property alias animator: animator

    signal editingEnded // By the enter key or a tap beside.
    signal completeClicked
    signal closeClicked

    anchors.fill: parent
    z: Layer.Popup
    SceneObject.shown: false

    AccessibleUIGroupRoot { enabled: false }
    Animator {
        id: animator

        Clip {
            name: "ShowPopupAnim"
            length: 0.25

            Track { property: "opacity"; from: 0; to: 1; easing: Easing.OutQuad }
            Track { target: form; property: "y"; from: 240; to: 160; easing: Easing.OutCubic }
        }
        Clip {
            name: "HidePopupAnim"
            length: 0.18

            Track { property: "opacity"; from: 1; to: 0 }
        }
    }

    Rectangle { anchors.fill: parent; color: Theme.background; TouchShield {} }
    MouseArea { anchors.fill: parent; onClicked: root.editingEnded() }
    SafePanel {
        ScreenHeader {
            objectName: "EditHeader"
            hasBack: false
            hasClose: true
            onCloseClicked: root.closeClicked()
        }
        Column {
            id: form

            x: Theme.margin
            width: parent.width - 2 * x
            spacing: Theme.gap

            HyphenationTextLite {
                id: heading

                width: parent.width
                text: root.logic.title || root.title
                size: Theme.textTitle
                bold: true
            }
            Column { // So a screen reader tells the explanation with the field.
                width: parent.width
                spacing: parent.spacing

                TextField {
                    id: field

                    objectName: "EditField"
                    width: parent.width
                    spokenName: heading.text
                    onTextChanged: root.logic.OnChangeName()
                    onSubmitted: root.editingEnded()
                }
                HyphenationTextLite {
                    width: parent.width
                    visible: text
                    text: root.logic.explanation || root.explanation
                    size: Theme.textCaption
                    color: Theme.inkSoft
                }
            }
            Button {
                objectName: "CompleteButton"
                width: parent.width
                enabled: root.logic.canComplete || field.isComposing
                text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
                onClicked: { field.deselect(); if (root.logic.canComplete) root.completeClicked() }
            }
        }
    }
}
