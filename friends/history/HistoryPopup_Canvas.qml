pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Friends

Rectangle {
    id: popup

    readonly property alias controller: history
    // The buttons themselves only say where they lead.
    readonly property string spokenMonth: `${history.yearMonthText} ${history.noRecordText}`.trim()

    component MonthButton: Pressable {
        id: button

        required property bool isNext
        readonly property color ink: enabled ? "#f37271" : "#808080"

        width: 168

        Icon {
            id: arrow
            x: button.isNext ? parent.width - width : 0
            anchors.verticalCenter: parent.verticalCenter
            name: button.isNext ? "forward" : "back"
            size: 40
            tint: button.ink
        }
        Label {
            x: button.isNext ? arrow.x - width - Theme.gapTiny : arrow.width + Theme.gapTiny
            anchors.verticalCenter: parent.verticalCenter
            text: button.text
            color: button.ink
            bold: true
            Accessible.ignored: true
        }
    }

    objectName: "HistoryPopup_Canvas"
    anchors.fill: parent
    z: Layer.Popup + 5
    color: Theme.background
    SceneObject.shown: history.isShown

    HistoryPopupController { id: history }
    AccessibleUIGroupRoot { enabled: popup.visible }
    BackKeyListener { entryId: 905005; enabled: popup.visible; onPressed: history.OnHeaderCloseButtonClick() }
    TouchShield {}
    Lazy {
        place: popup
        wanted: history.isShown

        Page {
            title: Texts.get("QUOR_STR_LBL_FOOD_RECORD_SCRN_NAME")
            subtitle: history.robotName
            onBackClicked: history.OnHeaderCloseButtonClick()
            action: HomeButton { sound: SE.None; onClicked: history.OnHeaderHomeButtonClick() }
            pinned: [
                Item {
                    width: parent.width
                    height: Theme.touchTarget

                    HeadingText { anchors.verticalCenter: parent.verticalCenter; centred: true; text: history.friendTitle; truncateLineCnt: 1 }
                    Chooser {
                        objectName: "CategoryPulldown"
                        width: parent.width
                        visible: history.friendTitle === ""
                        iconName: "filter"
                        text: Texts.get("QUOR_STR_BTN_GENERAL_FILTER")
                        sound: SE.Yes
                        options: Array.from(history.filters)
                        marked: currentIndex > 0
                        closesOnCurrent: false
                        onPicked: index => history.OnClickCategoryItemButton(index)

                        Binding on currentIndex { value: history.filterIndex }
                    }
                },
                Item {
                    width: parent.width
                    height: Theme.touchTarget

                    MonthButton {
                        objectName: "PrevMonthButton"
                        isNext: false
                        text: history.prevMonthText
                        enabled: history.hasPrevMonth
                        Accessible.description: popup.spokenMonth
                        onClicked: history.OnClickPrevMonthButton()
                    }
                    Chooser {
                        objectName: "MonthPicker"
                        anchors.horizontalCenter: parent.horizontalCenter
                        width: 390
                        iconName: ""
                        size: Theme.textBody
                        text: Texts.get("QUOR_STR_BTN_GENERAL_MONTH_SEARCH")
                        caption: history.yearMonthText
                        sound: SE.Yes
                        options: Array.from(history.months)
                        onPicked: index => history.OnClickMonth(index)

                        Binding on currentIndex { value: history.monthIndex }
                    }
                    MonthButton {
                        objectName: "NextMonthButton"
                        anchors.right: parent.right
                        isNext: true
                        text: history.nextMonthText
                        enabled: history.hasNextMonth
                        Accessible.description: popup.spokenMonth
                        onClicked: history.OnClickNextMonthButton()
                    }
                }
            ]
            fill: [
                ScrollList {
                    id: diary

                    objectName: "Diary"
                    anchors.fill: parent
                    model: history.diary
                    headings: history.datesWithoutFriends
                    reuseItems: true
                    bottomMargin: Theme.gap
                    // A reader looks through a whole list for the focus before it speaks, which takes seconds here.
                    Accessible.role: Accessible.Grouping
                    delegate: DiaryLine { width: diary.width; history: popup.controller }

                    Connections {
                        target: history

                        function onRebuilt(fromTheEnd) {
                            if (!fromTheEnd)
                                return diary.positionViewAtBeginning()
                            diary.positionViewAtEnd()
                            diary.keyboard.scrollBy(diary.bottomMargin)
                        }
                    }
                },
                EmptyState { visible: text !== ""; text: history.noRecordText; iconName: "book" },
                FailedState { visible: history.hasFailed; onRetry: history.retry() }
            ]
        }
    }
}
