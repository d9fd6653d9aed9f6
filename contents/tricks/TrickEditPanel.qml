import QtQuick
import Mivo.Contents
import Mivo.Ui

// A learned trick's name and description, each with the way to its editor.
Item {
    id: root

    required property TricksScreen screen
    required property TrickInformation information
    readonly property alias editing: editing

    anchors.fill: parent
    z: Layer.SlidePanel

    TrickEditing { id: editing; manage: root.screen; m_EditLearn: panel.manager; editor: editor }
    SlidePopup {
        id: panel

        Page {
            title: Texts.get("QUOR_STR_BTN_ACT_DETAIL_EDIT")
            sound: SE.No
            onBackClicked: editing.closeLearnMenu()

            Section {
                caption: Texts.get("QUOR_STR_LBL_ACT_RENAM_RENAME")
                footnote: Texts.get("QUOR_STR_LBL_ACT_RENAM_CHG_READ_NOTE")

                ListRow { objectName: "EditName"; text: root.information.name; sound: SE.Yes; onClicked: editing.onClick_OpenInputNameMenu() }
            }
            Section {
                caption: Texts.get("QUOR_STR_GUD_ACT_DETAIL_EXPLANATION")

                ListRow {
                    objectName: "EditDescription"
                    text: root.information.description
                    sound: SE.Yes
                    onClicked: editing.onClick_OpenInputDescriptionMenu()
                }
            }
        }
    }
    EditPageView {
        id: view

        logic: editor
        onEditingEnded: editor.endEditing(false)
        onCompleteClicked: editor.endEditing(false)
        onCloseClicked: editor.endEditing(true)

        TrickWordsEditor { id: editor; inputField: view.field; animator: view.animator }
    }
}
