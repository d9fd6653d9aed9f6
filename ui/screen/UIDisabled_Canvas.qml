import Mivo.Ui

TouchShield {
    objectName: "UIDisabled_Canvas"
    z: Layer.InputBlock
}
