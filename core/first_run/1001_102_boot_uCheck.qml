import QtQuick
import Mivo.Core
import Mivo.Ui

AppScene {
    Quor1002BootUCheckSceneManager { objectName: "quor_1002_boot_uCheck_SceneManager" }

    WelcomePage {
        picture: "vignette_cloud"
        message: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT")

        LoadingRing { anchors.horizontalCenter: parent.horizontalCenter }
    }
}
