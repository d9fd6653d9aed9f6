import QtQuick
import Mivo.Feeding
import Mivo.Ui

// The page of one FeedSettingPanel, with its Apply.
SlidePopup {
    id: slide

    required property FeedSettingPanel panel
    default property alias content: page.content
    property alias title: page.title

    readonly property Page page: Page {
        id: page

        parent: slide
        onBackClicked: slide.panel.Close()
        buttons: Button {
            objectName: "ApplyButton"
            width: parent.width
            enabled: slide.panel.canApply
            text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
            onClicked: slide.panel.OnClickApply()
        }
    }
}
