pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

Page {
    id: page

    required property PatrolReportPage logic

    objectName: "ReportPage"
    visible: logic.isShown
    title: Texts.get("QUOR_STR_LBL_SECURITY_LOG_SCRN_NAME")
    sound: SE.No
    onBackClicked: logic.goBack()
    pinned: DateStepper {
        objectName: "MonthStepper"
        visible: text !== ""
        text: page.logic.monthText
        previousText: Texts.get("QUOR_STR_BTN_SECURITY_LOG_MONTH_BACK")
        nextText: Texts.get("QUOR_STR_BTN_SECURITY_LOG_MONTH_NEXT")
        hasPrevious: page.logic.hasPreviousMonth
        hasNext: page.logic.hasNextMonth
        onPrevious: page.logic.OnClick_ToPrevMonth()
        onNext: page.logic.OnClick_ToNextMonth()
        onTextChanged: page.body.contentY = 0
    }
    fill: FailedState { visible: text !== ""; canRetry: false; text: page.logic.notConnectedText }

    Section {
        visible: page.logic.days.count > 0

        Repeater {
            model: page.logic.days

            ListRow {
                required property var entry

                text: entry.dateText
                bold: entry.hasPatrolled
                value: entry.hasPatrolled ? "" : Texts.get("QUOR_STR_STU_SECURITY_OFF")
                sound: SE.Yes
                onClicked: page.logic.OnClick_ToFinishedMissionDetail(entry.day)
            }
        }
    }
}
