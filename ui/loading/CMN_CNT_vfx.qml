import Mivo.Engine
import Mivo.Ui

Card {
    objectName: "CMN_CNT_vfx"
    anchors.centerIn: parent
    width: 192
    height: 192
    radius: 96
    z: Layer.LoadingIcon
    SceneObject.shown: false

    LoadingRing { anchors.centerIn: parent }
}
