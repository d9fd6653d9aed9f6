import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1001116UserAgreementCheckSM { id: manager; objectName: "quor_1001_116_user_agreement_check_SM" }

    WelcomePage {
        picture: "vignette_new_terms"
        title: Texts.get("QUOR_STR_LBL_ACTIVATION_TERMSUPDATE")
        message: Texts.get("QUOR_STR_GUD_ACTIVATION_TERMSUPDATE")
        buttons: Button {
            objectName: "AgreeButton"
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_ACTIVATION_AGREE_TERMSUPDATE")
            onClicked: manager.OnClickAgree()
        }

        EulaLinks { width: parent.width }
    }
}
