pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// One day of the patrol as a timeline.
SimplePopup {
    id: popup

    required property PatrolReportPage page
    required property PatrolReportDetail detail

    PopupCard {
        placement: 0.3
        buttons: PopupButtons {
            hasYes: false
            noText: Texts.get("QUOR_STR_BTN_GENERAL_CLOSE")
            onNo: popup.manager.OnClickNoButton()
        }

        DateStepper {
            objectName: "DayStepper"
            text: popup.detail.dateText
            previousText: Texts.get("QUOR_STR_BTN_SECURITY_LOG_DAY_BACK")
            nextText: Texts.get("QUOR_STR_BTN_SECURITY_LOG_DAY_NEXT")
            hasPrevious: popup.detail.hasPreviousDay
            hasNext: popup.detail.hasNextDay
            onPrevious: popup.page.OnClick_ToFinishMissionDetailPrev()
            onNext: popup.page.OnClick_ToFinishMissionDetailNext()
        }
        // Of one height on most days, so that the arrows stay under the finger.
        Item {
            width: parent.width
            height: Math.max(700, timeline.height)

            BodyText { anchors.centerIn: parent; centred: true; text: popup.detail.notConnectedText }
            Column {
                id: timeline

                width: parent.width

                Repeater {
                    model: popup.detail.lines

                    ReportLine { isAlone: popup.detail.lines.count === 1 }
                }
            }
        }
    }
}
