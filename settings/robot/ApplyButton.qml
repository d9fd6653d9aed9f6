import QtQuick
import Mivo.Ui

Button {
    objectName: "ApplyButton"
    width: parent.width
    text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
    sound: SE.Yes
}
