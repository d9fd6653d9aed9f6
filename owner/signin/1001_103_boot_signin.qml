import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    SignIn_SM { id: manager; objectName: "SignIn_SM"; signIn: session; webView: web; webViewRange: range }
    SignIn { id: session }
    QuorWebView { id: web; objectName: "webView_Manager" }

    SafePanel {
        ScreenHeader {
            id: header

            title: Texts.get(manager.isSignUp ? "QUOR_STR_BTN_LOGIN_NEW_ACCOUNT" : "QUOR_STR_LBL_SIGN_UP_SIGNIN")
            hasBack: false
            hasClose: true
            sound: SE.No
            onCloseClicked: manager.WebViewBackKeyAction()
        }
        DomainBar {
            id: address

            anchors { top: header.bottom; topMargin: -Theme.gapTiny }
            x: Theme.margin
            width: parent.width - 2 * x
            opacity: domain ? 1 : 0
            domain: manager.domainText
            isSecure: manager.domainSSL
        }
        Divider { id: upperLine; anchors { top: address.bottom; topMargin: Theme.gapSmall } width: parent.width }
        Item {
            id: range

            objectName: "quor_1001_103_boot_signin_WebviewRange"
            anchors { top: upperLine.bottom; bottom: lowerLine.top }
            width: parent.width
        }
        Divider { id: lowerLine; anchors { bottom: skip.top; bottomMargin: Theme.gapSmall } width: parent.width }
        LinkButton {
            id: skip

            objectName: "SkipButton"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.gapSmall }
            text: Texts.get("QUOR_STR_BTN_LOGIN_SIGNIN_LATER")
            onClicked: manager.OnClickSkipButton()

            WebViewUIButton {}
        }
    }
}
