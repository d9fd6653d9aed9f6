import Mivo.Ui

// Says for a moment that something has worked: Util::Utility::ShowMessagePopupCoroutine() shows and hides its `manager`.
SimplePopup {
    property alias message: toast.text
    property alias iconName: toast.iconName

    backdropColor: "transparent"

    Toast { id: toast; iconName: "check" }
}
