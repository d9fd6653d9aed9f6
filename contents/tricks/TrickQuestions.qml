import QtQuick
import Mivo.Contents
import Mivo.Ui

// What the owner is asked before the robot learns or forgets a trick.
Item {
    id: root

    required property TricksScreen screen
    readonly property alias actions: actions

    anchors.fill: parent
    z: Layer.Popup

    TrickActions { id: actions; manage: root.screen; popup: teach.handle; forget_popup: forget.handle }
    ContentDialog {
        id: teach

        backKeyId: 1045002
        message: Texts.get("QUOR_STR_GUD_ACT_GET_INTRO_01")
        onYes: actions.onClick_PopupOk(neverAgain.checked)

        CheckBox { id: neverAgain; width: parent.width; text: Texts.get("QUOR_STR_GUD_ACT_GET_HIDE_MSG") }
    }
    ContentDialog {
        id: forget

        objectName: "ForgetPopup"
        backKeyId: 1045002
        emblem: "delete"
        destructive: true
        title: actions.forgetsForGood ? Texts.get("QUOR_STR_GUD_ACT_DEL_TEACH_DEL") : Texts.get("QUOR_STR_GUD_ACT_DEL_CONFIRM_DEL")
        note: actions.forgetsForGood ? Texts.get("QUOR_STR_GUD_ACT_DEL_TEACH_DEL_NOTE") : Texts.get("QUOR_STR_GUD_ACT_DEL_INTRO_01")
        yesText: Texts.get("QUOR_STR_BTN_ACT_DEL_TEACH_FORGET")
        onYes: actions.BehaviorDetail_btn_Forget_Start()
    }
}
