import QtQuick
import Mivo.Engine
import Mivo.Ui

Scrim {
    objectName: "loading_Anten_Canvas"
    z: Layer.LoadingDimming
    strength: 0.6
    SceneObject.shown: false
    Accessible.role: Accessible.StaticText
    Accessible.name: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT")

    AccessibleUIGroupRoot { enabled: false; modal: false }
}
