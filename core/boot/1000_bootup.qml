import Mivo.Core
import Mivo.Ui

AppScene {
    Quor1000BootupSceneManager { objectName: "quor_1000_bootup_SceneManager" }

    BootArt {}
}
