import QtQuick
import Mivo.Setup
import Mivo.Ui

// A child of the scene's root; logic holds its `page`.
EditPageView {
    id: view

    readonly property alias page: page

    logic: page
    explanation: (field.text && !page.canComplete && page.lengthRule) || page.guide
    onEditingEnded: page.OnEndEdit()
    onCompleteClicked: page.OnEndEdit()
    onCloseClicked: page.cancel()

    Quor1056EditPage { id: page; inputField: view.field; animator: view.animator }
}
