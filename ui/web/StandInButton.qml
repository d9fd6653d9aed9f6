import QtQuick
import Mivo.Ui

// Only the screen reader sees it.
Item {
    required property string title
    required property WebViewUIButton target

    objectName: "StandInButton"
    Accessible.role: Accessible.Button
    Accessible.name: title
    Accessible.onPressAction: target?.OnButtonTap("")
}
