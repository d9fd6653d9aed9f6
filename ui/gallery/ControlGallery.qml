import QtQuick
import Mivo.Engine
import Mivo.Ui

// Every control in its states, for developers: ./run --developer --scene ControlGallery
AppScene {
    id: gallery

    readonly property string prose: Texts.get("QUOR_STR_GUD_LOGIN_NEW_VER").replace(/\n+/g, Texts.japanese ? "" : " ")
    readonly property list<string> answers: [
        Texts.get("QUOR_STR_BTN_GENERAL_YES"), Texts.get("QUOR_STR_BTN_GENERAL_NO"),
        Texts.get("QUOR_STR_BTN_GENERAL_UPD_LATER")
    ]

    GalleryLanguage { id: language }

    SafePanel {
        ScreenHeader {
            id: header

            title: "Controls"
            hasBack: false

            LinkButton {
                objectName: "Language"
                anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
                text: Texts.japanese ? "English" : "日本語"
                onClicked: language.flip()
            }
        }
        ScrollView {
            objectName: "Sections"
            anchors { fill: parent; topMargin: header.height }
            sideMargin: Theme.gap
            bottomMargin: Theme.margin
            spacing: Theme.gap

            GallerySection {
                id: texts

                title: "Texts"

                Label { text: "My mivo"; size: Theme.textTitle; bold: true }
                HyphenationTextLite { width: texts.innerWidth; text: gallery.prose }
                HyphenationTextLite { width: texts.innerWidth; text: gallery.prose; truncateLineCnt: 1; color: Theme.inkSoft }
                HyphenationTextLite {
                    width: texts.innerWidth
                    markup: true
                    size: Theme.textCaption
                    text: Texts.get("QUOR_STR_GUD_PHOTO_LIST_NEAR_LIMIT", { "[NUMBER]": 500 })
                }
            }
            GallerySection {
                id: buttons

                title: "Buttons"

                Grid {
                    columns: 2
                    spacing: Theme.gapSmall

                    Button { width: 333; primary: false; sound: SE.No; text: Texts.get("QUOR_STR_BTN_GENERAL_CANCEL") }
                    Button { width: 333; sound: SE.Yes; text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP") }
                    Button { width: 333; enabled: false; text: Texts.get("QUOR_STR_BTN_GENERAL_NEXT") }
                    Button { width: 333; down: true; text: Texts.get("QUOR_STR_BTN_GENERAL_DELETE") }
                }
                Row {
                    spacing: Theme.gapSmall

                    IconButton { iconName: "menu"; raised: true; Badge { x: 60; y: -4; text: "3" } }
                    IconButton { iconName: "close"; text: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE") }
                    IconButton { iconName: "forward"; enabled: false }
                    LinkButton { height: 96; text: Texts.get("QUOR_STR_BTN_GENERAL_SKIP") }
                }
                ScreenHeader { width: buttons.innerWidth; title: Texts.get("USER_AGREEMENT"); hasClose: true }
            }
            GallerySection {
                id: choices

                title: "Choices"
                gap: 0

                Toggle { width: choices.innerWidth; checked: true; text: Texts.get("QUOR_STR_STU_SECURITY_PATROL_ON") }
                Toggle { width: choices.innerWidth; enabled: false; text: Texts.get("QUOR_STR_STU_SECURITY_PATROL_OFF") }
                CheckBox { width: choices.innerWidth; checked: true; text: gallery.prose }
                CheckBox { text: Texts.get("QUOR_STR_BTN_GENERAL_SKIP") }
                Row {
                    spacing: Theme.gap

                    RadioButton { text: gallery.answers[0]; checked: true }
                    RadioButton { text: gallery.answers[1] }
                    RadioButton { text: gallery.answers[2]; enabled: false }
                }
                Slider { id: slider; width: choices.innerWidth; value: 0.6 }
                Slider { width: choices.innerWidth; value: 0.3; enabled: false }
                ProgressBar { width: choices.innerWidth; value: slider.value; tint: Theme.calm }
            }
            GallerySection {
                id: fields

                title: "Fields and pickers"

                TextField { width: fields.innerWidth; placeholder: Texts.get("QUOR_STR_BTN_GENERAL_CHANGE") }
                TextField { width: fields.innerWidth; text: "こむぎ Komugi"; characterLimit: 20 }
                TextField { width: fields.innerWidth; text: "biscuit"; secret: true; invalid: true }
                DropDown { objectName: "DropDown"; width: fields.innerWidth; options: gallery.answers; currentIndex: 1 }
                Row {
                    spacing: Theme.gapSmall

                    WheelPicker { width: 333; options: Array.from({ length: 24 }, (_, hour) => `${hour}:00`); currentIndex: 7 }
                    WheelPicker { width: 333; options: gallery.answers }
                }
            }
            GallerySection {
                id: widgets

                title: "Widgets"

                RobotSettingHeader {
                    width: widgets.innerWidth
                    title: "こむぎ"
                    header.m_eRightButtonKind: HontaiSettingMenuHeaderCanvas.E_RIGHT_BUTTON_KIND.Close
                }
                Row {
                    id: tabs

                    topPadding: Theme.gapSmall
                    leftPadding: Theme.gapSmall
                    spacing: 4

                    TabScrollView { contentsRoot: tabs }
                    TabButton { width: 214; text: gallery.answers[0] }
                    TabButton { width: 214; text: gallery.answers[1]; Component.onCompleted: content.Selected(true) }
                    TabButton { width: 214; text: gallery.answers[2] }
                }
                ToggleSlider { name: gallery.answers[0] }
                Row {
                    spacing: Theme.gapSmall

                    Repeater {
                        model: ["hospitalized", "patrolling", "watching_shadow", "development_shadow", "quiet_shadow"]

                        Picture { required property string modelData; name: "state_" + modelData; width: 88; height: 88 }
                    }
                }
                Row {
                    spacing: Theme.gapSmall

                    ImageLooks { width: 333; height: 180; failed.visible: false }
                    ImageLooks { width: 333; height: 180; loading.visible: false }
                }
            }
            GallerySection {
                id: rows

                title: "Rows"
                inset: Theme.gapTiny
                gap: 0

                ListRow { width: rows.innerWidth; iconName: "menu"; text: Texts.get("USER_AGREEMENT"); marked: true }
                ListRow { width: rows.innerWidth; text: "Wi-Fi"; value: Texts.get("QUOR_STR_STU_GENERAL_ON") }
                ListRow { width: rows.innerWidth; text: Texts.get("QUOR_STR_BTN_GENERAL_DO_UPDATE"); detail: gallery.prose }
                ListRow { width: rows.innerWidth; text: Texts.get("SOFTWARE_USE"); enabled: false; hasDivider: false }
            }
        }
    }
}
