import Mivo.Contents
import Mivo.Ui

// No screen leads here, and nothing fills the list.
AppScene {
    ContentsPage {
        title: Texts.get("QUOR_STR_LBL_ORGANIZE_SCRN_NAME")
        onBackClicked: Screens.go(Screens.Contents)
        fill: EmptyState { iconName: "delete"; text: Texts.get("QUOR_STR_BTN_ACTION_NO_CONTENT") }
    }
}
