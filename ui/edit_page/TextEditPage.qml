import QtQuick
import Mivo.Ui

// A child of the scene's root; logic holds its `page`.
EditPageView {
    id: view

    readonly property alias page: page

    logic: page
    onEditingEnded: page.OnEndEdit()
    onCompleteClicked: page.OnClickOK()
    onCloseClicked: page.OnClickCloseButton()

    QuorEditPage { id: page; inputField: view.field; animator: view.animator }
}
