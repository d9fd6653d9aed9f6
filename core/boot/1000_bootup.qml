import Mivo.Core
import Mivo.Ui

// The first frame waits for all that stands here, so it holds no text and no popup.
AppScene {
    Quor1000BootupSceneManager { objectName: "quor_1000_bootup_SceneManager" }

    BootArt {}
}
