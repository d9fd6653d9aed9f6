import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1002BootUCheckSceneManager { objectName: "quor_1002_boot_uCheck_SceneManager" }

    WelcomePage {
        picture: "vignette_cloud"
        message: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT")

        LoadingRing { anchors.horizontalCenter: parent.horizontalCenter }
    }
}
