pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// The titles of message cards, of which one is checked.
SimplePopup {
    id: popup

    required property var titles
    required property int checkedIndex
    // Without it, a tap on a card is the answer.
    property bool hasOk: false

    signal picked(int index)

    BottomSheet {
        spacing: 0
        buttons: PopupButtons { hasYes: popup.hasOk; onYes: popup.manager.OnClickYesButton(); onNo: popup.manager.OnClickNoButton() }

        HeadingText { centred: true; text: Texts.get("QUOR_STR_BTN_BAG_MSG_SELECT") }
        Repeater {
            model: popup.titles

            ChoiceRow {
                required property int index
                required property string modelData

                text: modelData
                selected: index === popup.checkedIndex
                onClicked: popup.picked(index)
            }
        }
    }
}
