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
    Accessible.role: Accessible.Dialog
    Accessible.name: Texts.get("QUOR_STR_BTN_NOTICE_SUBMENU")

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

    Scrim {
        strength: menu.raised

        TouchShield { onClicked: menu.manager.CloseNewsMenuFunctionCanvas() }
    }
    BottomSheet {
        raised: menu.raised
        buttons: PopupButtons {
            hasYes: false
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onNo: { SE.play(SE.No); menu.manager.CloseNewsMenuFunctionCanvas() }
        }

        ListRow {
            iconName: "check"
            hasArrow: false
            enabled: menu.manager.notReadCount > 0 // Not while the news is still coming, for that would stay unread.
            text: Texts.get("QUOR_STR_BTN_NOTICE_ALL_READ")
            sound: SE.Yes
            onClicked: menu.manager.OnClick_ReadAllMessage()
        }
    }
}
