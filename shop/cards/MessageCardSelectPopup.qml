import Mivo.Shop

// Logic holds its `controller`.
MessageCardSheet {
    id: sheet

    readonly property alias controller: controller

    objectName: "MessageCardSelectPopup"
    hasOk: true
    titles: controller.titles
    checkedIndex: controller.checkedIndex
    onPicked: index => controller.SetCheck(index)

    MessageCardSelectPopupController { id: controller; m_PopupManager: sheet.manager }
}
