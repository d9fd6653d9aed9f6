import QtQuick
import Mivo.Friends
import Mivo.Ui

// A child of the scene's root; logic holds its `editor`.
Item {
    readonly property alias editor: editor

    anchors.fill: parent
    z: Layer.Popup

    FriendIconEditPopup { id: editor; menu: menu.manager; cropper: cropper.manager; selection: frame.selection }

    SimplePopup {
        id: menu
        objectName: "PhotoMenu"

        BottomSheet {
            buttons: PopupButtons { hasYes: false; onNo: menu.manager.OnClickNoButton() }

            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_ICON_EDIT_INTRO_01") }
            ListRow { iconName: "picture"; text: Texts.get("QUOR_STR_BTN_ICON_EDIT_FROM_STORAGE"); onClicked: editor.OnClick_Read() }
            ListRow { iconName: "refresh"; text: Texts.get("QUOR_STR_BTN_ICON_EDIT_RESET"); onClicked: editor.OnClick_Default() }
        }
    }
    Dialog {
        id: cropper
        objectName: "Cropper"
        yesText: Texts.get("QUOR_STR_BTN_ICON_EDIT_CROP")
        Accessible.name: yesText

        CropFrame { id: frame; image: editor.source; imageSize: editor.sourceSize; onImageChanged: reset() }
    }
}
