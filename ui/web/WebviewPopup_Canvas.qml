import QtQuick
import Mivo.Engine
import Mivo.Ui

// A child of the scene's root, beside a `QuorWebView { objectName: "webView_Manager" }`.
Rectangle {
    readonly property alias manager: manager
    // Below the page.
    property alias buttons: footer.data

    objectName: "WebviewPopup_Canvas"
    anchors.fill: parent
    z: Layer.WebPage
    color: Theme.background
    SceneObject.shown: false
    Accessible.role: Accessible.Dialog

    WebviewPopup_Manager { id: manager; m_WebviewRange: range }
    AccessibleUIGroupRoot { enabled: false }

    TouchShield {}
    SafePanel {
        ScreenHeader {
            id: header

            title: manager.title
            hasBack: manager.canGoBack
            hasClose: true
            onBackClicked: manager.OnClickBackButton()
            onCloseClicked: manager.OnClickCloseButton()
        }
        DomainBar {
            anchors { top: header.bottom; left: parent.left; right: parent.right; margins: Theme.gap; topMargin: 0 }
            visible: manager.showsDomain && manager.domain
            domain: manager.domain
            isSecure: manager.isSecure
        }
        Divider { width: parent.width; anchors.bottom: range.top }
        Item {
            id: range

            anchors { fill: parent; topMargin: manager.showsDomain ? 200 : 130; bottomMargin: footer.height }
        }
        Column {
            id: footer

            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            anchors { leftMargin: Theme.gap; rightMargin: Theme.gap }
            topPadding: children.length > 0 ? Theme.gapSmall : 0
            bottomPadding: topPadding
        }
    }
}
