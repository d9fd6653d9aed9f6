import QtQuick
import Mivo.Photos
import Mivo.Security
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
    AlbumGridManager { id: grid; m_scrollRect: page.list; photoFrameLoader: frames.loader }
    AlbumSelection {
        id: selection
        grid: grid
        message: notice
        drawerMenuAnimator: drawer.animator
        confirmDeleteSelectedPhotoPopup: deleteQuestion.manager
    }
    LiveViewButton { id: liveView; streamCheck: mobileData.check }
    PhotoMessage { id: notice; popup: messagePopup.manager }
    PhotoFrames { id: frames }

    AlbumPage {
        id: page

        visible: !manager.isPhotoFrameMode && !detail.visible
        album: manager
        grid: grid
        selection: selection
        liveView: liveView
    }
    SelectionDrawer { id: drawer; selection: selection }
    MonthPicker { id: datePicker; album: manager; monthInView: grid.datePickerText }
    PhotoDetail { id: detail; frames: frames.loader; message: notice; robotName: manager.hontaiName }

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
    StreamCaution { id: mobileData; settingsKey: "VideoStreamCautionCheck" }
    PassingNotice { id: messagePopup; message: notice.text; iconName: notice.isDone ? "check" : "info" }
}
