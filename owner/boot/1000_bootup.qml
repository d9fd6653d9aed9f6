import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1000BootupSceneManager { objectName: "quor_1000_bootup_SceneManager" }

    BootArt {}
}
