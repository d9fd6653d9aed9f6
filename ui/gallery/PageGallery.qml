pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui

// The pieces that pages are made of, for developers: ./run --developer --scene PageGallery
AppScene {
    id: gallery

    property int tab: 0
    readonly property string prose: Texts.get("QUOR_STR_GUD_WIFI_SSID_1_NOSECURITY_NOTE")
    readonly property list<string> orders: [Texts.get("QUOR_STR_BTN_GENERAL_DESC"), Texts.get("QUOR_STR_BTN_GENERAL_ASC")]
    readonly property list<string> icons: [
        "delete", "edit", "share", "search", "filter", "sort", "play", "pause", "stop", "qr", "battery",
        "wifi", "signal", "coin", "backpack", "shirt", "info", "refresh", "warning", "camera", "clock", "calendar", "globe", "volume",
        "volume_off", "star", "gift", "download", "remove", "map", "pin", "moon", "friends", "link"
    ]

    GalleryLanguage { id: language }

    Page {
        visible: gallery.tab < 6
        title: "Pages"
        hasBack: false
        action: IconButton { objectName: "Language"; iconName: "globe"; text: "Language"; onClicked: language.flip() }
        pinned: [
            Tabs {
                options: ["Rows", "Grid", "Empty", "Failed", "Loading", "Frames", "Wizard"]
                marked: [1]
                currentIndex: gallery.tab
                onPicked: index => gallery.tab = index
            },
            Chooser { visible: gallery.tab === 1; options: gallery.orders; currentIndex: 0 }
        ]
        fill: [
            TileGrid {
                objectName: "Grid"
                anchors.fill: parent
                visible: gallery.tab === 1
                model: 5000
                delegate: Tile {
                    required property int index

                    picture: "mivo_face"
                    text: `No. ${index + 1}`
                    selected: index === 1
                    marked: index === 2
                }
            },
            EmptyState { visible: gallery.tab === 2; iconName: "search"; text: Texts.get("QUOR_STR_GUD_SHOP_NO_DATA") },
            FailedState { visible: gallery.tab === 3 },
            LoadingState { visible: gallery.tab === 4 }
        ]
        buttons: Button {
            width: parent.width
            visible: gallery.tab === 0
            text: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
        }

        Section {
            visible: gallery.tab === 0
            caption: "Section"
            footnote: gallery.prose

            PictureRow { picture: "mivo_face"; text: "こむぎ"; detail: "2024/04/01" }
            ValueRow { iconName: "wifi"; text: "Wi-Fi"; value: "Home" }
            SwitchRow { text: Texts.get("QUOR_STR_STU_SECURITY_PATROL_ON"); checked: true }
            ChoiceRow { text: gallery.orders[0]; selected: true }
            ChoiceRow { text: gallery.orders[1] }
            SliderRow { text: "Volume"; value: "3"; lowIcon: "volume_off"; highIcon: "volume"; slider.value: 0.5 }
        }
        Section {
            visible: gallery.tab === 5
            padded: true

            FormField { label: Texts.get("QUOR_STR_LBL_USER_CONF_NICKNAME"); text: "こむぎ"; error: Texts.get("QUOR_STR_LBL_USER_CONF_REQUIRED") }
            Row {
                spacing: Theme.gapSmall

                Button { small: true; destructive: true; iconName: "delete"; text: "Dialog"; onClicked: question.animator.play("ShowPopupAnim") }
                Button { small: true; primary: false; text: "Wait"; onClicked: wait.animator.play("ShowPopupAnim") }
                Button { small: true; primary: false; text: "Sheet"; onClicked: sheet.animator.play("ShowPopupAnim") }
            }
            Row {
                spacing: Theme.gap
                bottomPadding: Theme.margin

                FloatingButton { iconName: "camera"; text: "Photo"; primary: true }
                FloatingButton { iconName: "share"; text: "Share" }
                HintBubble { text: Texts.get("QUOR_STR_BTN_WIFI_CONF_RETRY"); pointsTo: Qt.BottomEdge }
            }
            Flow {
                width: parent.width
                spacing: Theme.gapSmall + 4

                Repeater {
                    model: gallery.icons

                    Icon { required property string modelData; name: modelData }
                }
            }
        }
    }
    WizardPage {
        visible: gallery.tab === 6
        title: "Wizard"
        step: 2
        stepCount: 5
        picture: "mivo_face"
        heading: Texts.get("QUOR_STR_GUD_WIFI_SSID_1_NOSECURITY")
        message: gallery.prose
        buttons: Button { width: parent.width; text: Texts.get("QUOR_STR_BTN_GENERAL_NEXT") }
        onBackClicked: gallery.tab = 0
    }
    Toast { text: gallery.tab === 2 ? Texts.get("QUOR_STR_GUD_NOTICE_FINISH_ALL_READ") : "" }
    Dialog {
        id: question

        emblem: "delete"
        title: Texts.get("QUOR_STR_GUD_NOTICE_ALL_READ")
        note: gallery.prose
        destructive: true
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_DELETE")
        onYes: animator.play("HidePopupAnim")
        onNo: animator.play("HidePopupAnim")
    }
    WaitDialog { id: wait; message: Texts.get("QUOR_STR_TKB_GENERAL_NOW_CONNECT"); hasNo: true; onNo: animator.play("HidePopupAnim") }
    SimplePopup {
        id: sheet

        BottomSheet {
            buttons: PopupButtons { hasYes: false; onNo: sheet.animator.play("HidePopupAnim") }

            ListRow { iconName: "edit"; text: Texts.get("QUOR_STR_BTN_GENERAL_CHANGE") }
            ListRow { iconName: "delete"; text: Texts.get("QUOR_STR_BTN_GENERAL_DELETE") }
        }
    }
}
