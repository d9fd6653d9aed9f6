pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Owner
import Mivo.Settings

AppScene {
    id: scene

    readonly property bool isFirst: manager.now_page === 0
    readonly property bool isLast: manager.now_page === manager.max_page - 1

    Quor1035104TutorialSM { id: manager; objectName: "quor_1035_104_tutorial_SM" }

    Page {
        visible: manager.tutorial_num < 0
        title: Texts.get("QUOR_STR_LBL_TUTORIAL_SCRN_NAME")
        onBackClicked: manager.OnClickClose()

        Section {
            Repeater {
                model: manager.index

                ListRow {
                    id: entry

                    required property int index
                    required property var modelData

                    objectName: "Item:" + index
                    minimumHeight: 208
                    leftPadding: 272
                    bold: true
                    text: modelData.title
                    onClicked: manager.OnClickTutorialMenu(index)

                    Vignette { x: Theme.gapSmall; y: Theme.gapSmall; width: 232; height: entry.height - 2 * y; name: entry.modelData.picture }
                }
            }
        }
    }
    Page {
        visible: manager.tutorial_num >= 0
        title: manager.index[manager.tutorial_num]?.title ?? ""
        sound: SE.No
        onBackClicked: manager.OnClickGoIndex()
        pinned: StepDots { anchors.horizontalCenter: parent.horizontalCenter; step: manager.now_page + 1; count: manager.max_page }
        buttons: Row {
            id: buttons

            spacing: Theme.gapSmall

            Button {
                objectName: "PreviousButton"
                width: (buttons.parent.width - buttons.spacing) / 2
                primary: false
                text: Texts.get(scene.isFirst ? "QUOR_STR_BTN_TUTORIAL_GO_INDEX" : "QUOR_STR_BTN_GENERAL_BACK")
                sound: SE.No
                onClicked: manager.OnClickBack()
            }
            Button {
                objectName: "NextButton"
                width: (buttons.parent.width - buttons.spacing) / 2
                text: Texts.get(scene.isLast ? "QUOR_STR_BTN_TUTORIAL_GO_INDEX" : "QUOR_STR_BTN_GENERAL_NEXT")
                sound: SE.Yes
                onClicked: scene.isLast ? manager.OnClickGoIndex() : manager.OnClickNext()
            }
        }

        Item { width: 1; height: Theme.gapLarge }
        Vignette { width: parent.width; height: 560; name: manager.picture }
        BodyText {
            property bool isNew

            centred: true
            text: manager.text
            onVisibleChanged: isNew = visible
            onTextChanged: {
                // A screen reader is told the first page with the heading.
                if (!isNew || manager.now_page > 0)
                    forceActiveFocus()
                isNew = false
            }
        }
    }
}
