pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Photos
import Mivo.Ui

AppScene {
    Quor10111012HontaiPhotoListViewerSM {
        id: manager
        objectName: "quor_1011_1012_hontai_photo_list_viewer_SM"
        m_ContentManager: grid
        selection: selection
        m_PhotoDetailManager: detail.manager
        photoFrameLoader: frames.loader
        m_DatePicker: datePicker.manager
        photoFrameFirstTimeGuidancePopup: aboutFrames.manager
    }
    AlbumGridManager { id: grid; m_scrollRect: list; photoFrameLoader: frames.loader }
    AlbumSelection { id: selection; grid: grid; message: notice; confirmDeleteSelectedPhotoPopup: deleteQuestion.manager }
    LiveViewButton { id: liveView; m_VideoStreamCautionPopup: mobileData.manager; m_dontAskAgain: dontAskAgain }
    PhotoMessage { id: notice; popup: messagePopup.manager }
    PhotoFrames { id: frames }

    Page {
        visible: !manager.isPhotoFrameMode && !detail.visible
        title: selection.multiSelectMode
               ? Texts.get("QUOR_STR_VAL_PHOTO_LIST_SELECT_COUNT", { "[SLCT_COUNT]": selection.count }) : manager.hontaiName
        hasBack: !selection.multiSelectMode
        hasClose: selection.multiSelectMode
        sound: SE.No
        onBackClicked: Screens.go(Screens.RobotPage)
        onCloseClicked: selection.OnClick_MultiSelectEnd()
        action: Button {
            objectName: "LiveViewButton"
            visible: !selection.multiSelectMode
            enabled: liveView.isAvailable
            small: true
            iconName: "play"
            text: Texts.get("QUOR_STR_LBL_PHOTO_LIST_STREAMING")
            sound: SE.Yes
            onClicked: liveView.OnClick_VideoStream()
        }
        pinned: Item {
            width: parent.width
            height: Theme.touchTarget

            Button {
                id: month

                objectName: "DatePickerOpen"
                visible: manager.photoCount > 0
                small: true
                primary: false
                iconName: "calendar"
                text: grid.datePickerText
                sound: SE.Yes
                onClicked: manager.OnClick_DatePickerOpen()
            }
            Label {
                x: month.visible ? month.width + Theme.gapSmall : 0
                anchors.verticalCenter: parent.verticalCenter
                visible: manager.photoCount >= 0
                text: Texts.get("QUOR_STR_VAL_PHOTO_LIST_NUMBEROFSHEET_PP", { "[PHOTO_COUNT]": manager.photoCount })
                size: Theme.textCaption
                color: Theme.inkSoft
            }
            LinkButton {
                objectName: "SelectButton"
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                enabled: selection.multiSelectMode ? selection.count > 0 : manager.photoCount > 0
                text: Texts.get(selection.multiSelectMode ? "QUOR_STR_BTN_PHOTO_LIST_SELECT_CANCEL"
                                                          : "QUOR_STR_BTN_PHOTO_LIST_SELECT_MORE")
                sound: SE.Yes
                onClicked: selection.multiSelectMode ? selection.OnClick_MultiUnselectAll() : selection.OnClick_MultiSelectStart()
            }
        }
        buttons: Row {
            id: selectionBar

            readonly property real half: (parent.width - spacing) / 2

            visible: selection.multiSelectMode
            height: visible ? implicitHeight : 0
            spacing: Theme.gapSmall

            Button {
                objectName: "SelectAllButton"
                width: selectionBar.half
                primary: false
                text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_SELECT_ALL")
                sound: SE.Yes
                onClicked: selection.OnClick_MultiSelectAll()
            }
            Button {
                objectName: "DeleteSelectedButton"
                width: selectionBar.half
                enabled: selection.count > 0
                destructive: true
                iconName: "delete"
                text: Texts.get("QUOR_STR_BTN_PHOTO_LIST_DEL_PHOTO")
                sound: SE.Yes
                onClicked: selection.OnClick_MultiSelectDelete()
            }
        }
        fill: [
            ScrollView {
                id: list

                objectName: "PhotoList"
                anchors.fill: parent
                sideMargin: (width - 750) / 2

                Item {
                    width: parent.width
                    height: grid.contentHeight

                    Repeater {
                        model: grid.monthCells

                        Label {
                            required property var entry

                            x: Theme.gapTiny
                            y: entry.y + 85 - height - Theme.gapTiny
                            visible: entry.index >= 0
                            text: entry.text
                            bold: true
                            Accessible.role: Accessible.Heading
                        }
                    }
                    Repeater {
                        model: grid.photoCells

                        PhotoCell {
                            showsMark: selection.multiSelectMode
                            onTapped: index => manager.OnClickPhoto(index)
                            onHeld: index => selection.OnLongPressPhoto(index)
                        }
                    }
                }
            },
            EmptyState {
                visible: manager.photoCount === 0
                iconName: "camera"
                text: Texts.get("QUOR_STR_GUD_PHOTO_LIST_NOPHOTO", { "[mivo名]": manager.hontaiName })
            }
        ]
    }

    SlidePopup {
        id: datePicker

        onVisibleChanged: monthList.positionViewAtBeginning()

        Page {
            title: Texts.get("QUOR_STR_VAL_PHOTO_LIST_SEARCH")
            sound: SE.No
            onBackClicked: manager.OnClick_DatePickerClose()
            fill: ScrollList {
                id: monthList

                anchors { fill: parent; leftMargin: Theme.gap; rightMargin: Theme.gap }
                model: manager.months
                delegate: ListRow {
                    required property int index
                    required property string modelData

                    objectName: "Month" + index
                    width: monthList.width
                    text: modelData
                    bold: text === grid.datePickerText
                    sound: SE.Yes
                    onClicked: manager.OnClick_DatePickerItem(index)
                }
            }
        }
    }
    PhotoDetail { id: detail; frames: frames.loader; message: notice; robotName: manager.hontaiName; isJapan: manager.isJapan }

    Dialog {
        id: deleteQuestion

        emblem: "delete"
        message: Texts.get(selection.count === 1 ? "QUOR_STR_GUD_PHOTO_LIST_DEL_DELETE_SG" : "QUOR_STR_GUD_PHOTO_LIST_DEL_DELETE_PL",
                           { "[SLCT_COUNT]": selection.count })
        yesText: Texts.get("QUOR_STR_BTN_PHOTO_LIST_DEL_DELETE_EXEC")
        destructive: true
    }
    Dialog {
        id: aboutFrames

        emblem: "star"
        title: Texts.get("QUOR_STR_GUD_PHOTO_VIEW_FRAME_FRAME")
        message: Texts.get(manager.isJapan ? "QUOR_STR_GUD_PHOTO_VIEW_FRAME_EXP" : "QUOR_STR_GUD_PHOTO_VIEW_FRAME_EXP_US_V3_6_0")
        hasNo: false
    }
    Dialog {
        id: mobileData

        emblem: "signal"
        message: Texts.get("QUOR_STR_GUD_PHOTO_LIST_STREAMING")

        CheckBox {
            objectName: "DontAskAgain"
            anchors.horizontalCenter: parent.horizontalCenter
            text: Texts.get("QUOR_STR_GUD_PHOTO_LIST_HIDE_MSG")

            CheckPopupBoolToggle { id: dontAskAgain; m_PlayerPrefText: "VideoStreamCautionCheck" }
        }
    }
    Dialog { id: messagePopup; message: notice.text; hasYes: false; hasNo: false }
}
