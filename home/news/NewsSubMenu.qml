import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Home

// A sheet that rises over the news list.
Item {
    id: menu

    required property Quor1009NewsManager manager
    readonly property alias animator: animator
    property real raised: 0

    anchors.fill: parent
    SceneObject.active: false

    AccessibleUIGroupRoot {}
    Animator {
        id: animator

        Clip {
            name: "ShowSlidePanelAnim"; length: 0.25
            Track { property: "raised"; from: 0; to: 1; easing: Easing.OutCubic }
        }
        Clip {
            name: "HideSlidePanelAnim"; length: 0.2
            Track { property: "raised"; from: 1; to: 0; easing: Easing.InQuad }
        }
    }

    Rectangle {
        anchors.fill: parent
        color: Theme.scrim
        opacity: menu.raised

        TouchShield { onClicked: menu.manager.CloseNewsMenuFunctionCanvas() }
    }
    Card {
        id: sheet

        readonly property real reach: choices.height + 2 * Theme.margin + menu.height - Stage.safeArea.bottom

        anchors.horizontalCenter: parent.horizontalCenter
        y: menu.height - menu.raised * reach
        width: 810
        height: reach + radius
        radius: Theme.radiusLarge

        TouchShield {}
        Column {
            id: choices

            x: Theme.margin
            y: Theme.margin
            width: sheet.width - 2 * x
            spacing: Theme.gapSmall

            Button {
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_NOTICE_ALL_READ")
                sound: SE.Yes
                onClicked: menu.manager.OnClick_ReadAllMessage()
            }
            Button {
                width: parent.width
                primary: false
                text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
                sound: SE.No
                onClicked: menu.manager.CloseNewsMenuFunctionCanvas()
            }
        }
    }
}
