import QtQuick
import Mivo.Engine
import Mivo.Ui

// A child of the scene's root; logic holds its `page`. All of it stays above the phone's keyboard.
Item {
    id: root

    property string title: Texts.get("QUOR_STR_LBL_USER_CONF_NICKNAME")
    property string explanation
    readonly property alias page: page

    anchors.fill: parent
    z: Layer.Popup
    SceneObject.shown: false

    QuorEditPage { id: page; inputField: field; animator: animator }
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
    SafePanel {
        ScreenHeader {
            objectName: "EditHeader"
            hasBack: false
            hasClose: true
            onCloseClicked: page.OnClickCloseButton()
        }
        Column {
            id: form

            x: Theme.margin
            width: parent.width - 2 * x
            spacing: Theme.gap

            HyphenationTextLite {
                id: heading

                width: parent.width
                text: page.title || root.title
                size: Theme.textTitle
                bold: true
            }
            TextField {
                id: field

                objectName: "EditField"
                width: parent.width
                spokenName: heading.text
                onTextChanged: page.OnChangeName()
                onSubmitted: page.OnEndEdit()
            }
            HyphenationTextLite {
                width: parent.width
                visible: text
                text: page.explanation || root.explanation
                size: Theme.textCaption
                color: Theme.inkSoft
            }
            Button {
                objectName: "CompleteButton"
                width: parent.width
                enabled: page.canComplete
                text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
                onClicked: page.OnClickOK()
            }
        }
    }
}
