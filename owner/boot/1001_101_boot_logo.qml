import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1001BootLogoSceneManager {
        id: manager

        objectName: "quor_1001_boot_logo_SceneManager"
        m_AppVersionCheckManager: versionCheck.checker
        signIn: session
    }
    SignIn { id: session }

    BootArt {}
    SafePanel {
        Label {
            objectName: "loadingText"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 220 }
            visible: manager.showsLoadingText
            // The dots move, so they are not part of the caption.
            text: manager.waitsForKeyring ? Texts.get("QUOR_STR_GUD_KEYRING_WAIT")
                                          : Texts.get("QUOR_STR_GUD_GENERAL_LOADING").replace(/[.…]+$/, "")
            horizontalAlignment: Text.AlignHCenter
            color: Theme.inkSoft

            Label {
                objectName: "loadingPeriod"
                visible: !manager.waitsForKeyring
                x: parent.width + Theme.gapTiny
                text: manager.loadingPeriod
                color: parent.color
                Accessible.ignored: true
            }
        }
    }
    AppVersionCheck { id: versionCheck }
}
