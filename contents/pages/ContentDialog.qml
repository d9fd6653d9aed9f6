import Mivo.Contents
import Mivo.Ui

// A question that No and the back key close. Logic holds its `handle`, and closes it after Yes.
Dialog {
    id: dialog

    readonly property BackClosedPopup handle: BackClosedPopup { popup: dialog.manager; backKeyId: dialog.backKeyId }
    property int backKeyId

    onYes: SE.play(SE.Yes)
    onNo: { SE.play(SE.No); handle.hidePopup() }
}
