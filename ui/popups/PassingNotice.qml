import QtQuick
import Mivo.Ui

// Says for a moment that something has worked: Util::Utility::ShowMessagePopupCoroutine() shows and hides its `manager`.
SimplePopup {
    property alias message: toast.text
    property alias iconName: toast.iconName

    backdropColor: "transparent"
    Accessible.ignored: true // A screen reader reads out the toast by itself.

    Toast { id: toast; iconName: "check" }
}
