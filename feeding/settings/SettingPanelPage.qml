pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Feeding
import Mivo.Ui

// The page of one FeedSettingPanel, with its Apply. It is made when it first opens, and so is its one child.
SlidePopup {
    id: slide

    required property FeedSettingPanel panel
    required property string title
    default property Component content

    Lazy {
        place: slide
        wanted: slide.visible

        Page {
            id: page

            title: slide.title
            onBackClicked: slide.panel.Close()
            buttons: Button {
                objectName: "ApplyButton"
                width: parent.width
                enabled: slide.panel.canApply
                text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
                onClicked: slide.panel.OnClickApply()
            }

            readonly property Lazy late: Lazy { place: page.body.column; wanted: slide.visible; content: slide.content }
        }
    }
}
