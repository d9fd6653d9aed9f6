import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1001104UserAgreementSM { id: manager; objectName: "quor_1001_104_user_agreement_SM" }

    WelcomePage {
        picture: "vignette_terms"
        title: Texts.get("QUOR_STR_LBL_ACTIVATION_REQ_AGREE_TERM")
        message: Texts.get("QUOR_STR_GUD_ACTIVATION_REQ_AGREE_TERM")
        buttons: Button {
            objectName: "AgreeButton"
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_ACTIVATION_AGREE_TERM")
            onClicked: manager.OnClickAgree()
        }

        EulaLinks { width: parent.width }
    }
}
