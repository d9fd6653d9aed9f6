import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    Quor1001107LoginCheckSM { id: manager; objectName: "quor_1001_107_login_check_SM" }

    WelcomePage {
        picture: "vignette_key"
        title: Texts.get("QUOR_STR_LBL_REGST_LINK_OZLE")
        message: Texts.get(manager.isRegionUs ? "QUOR_STR_GUD_LOGIN_REQ_SIGNIN_MDCIM"
                                              : "QUOR_STR_GUD_LOGIN_REQ_SIGNIN_V2_0_0")
        buttons: [
            Button {
                objectName: "SigninButton"
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_LOGIN_SIGNIN_NOW")
                onClicked: manager.OnClickGoToSigninButton()
            },
            Button {
                objectName: "SignupButton"
                width: parent.width
                primary: false
                text: Texts.get("QUOR_STR_BTN_LOGIN_NEW_ACCOUNT")
                onClicked: manager.OnClickGoToSignupButton()
            },
            LinkButton {
                objectName: "NotSigninButton"
                width: parent.width
                text: Texts.get("QUOR_STR_BTN_LOGIN_SIGNIN_LATER")
                onClicked: manager.OnClickNotSigninButton()
            }
        ]
    }
}
