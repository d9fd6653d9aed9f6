pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

// The last three days on the patrol's home, and the way to all the others.
Section {
    id: section

    required property PatrolReportSummary summary

    signal moreClicked

    caption: Texts.get("QUOR_STR_LBL_SECURITY_LOG")

    Repeater {
        model: section.summary.days

        ValueRow {
            id: day

            required property var entry

            text: entry.dateText
            bold: true
            detail: entry.isLoading ? "…" : entry.message
            trailing: Row {
                spacing: day.entry.faceCount > 3 ? -44 : -Theme.gapSmall

                Repeater {
                    model: day.entry.faceCount

                    FaceAvatar { required property int index; size: 72; image: day.entry["face" + index]; isLoading: image === undefined }
                }
            }
        }
    }
    ValueRow { visible: text !== ""; iconName: "offline"; text: section.summary.notConnectedText }
    ListRow {
        objectName: "PastReports"
        enabled: section.summary.days.count > 0
        iconName: "calendar"
        text: Texts.get("QUOR_STR_BTN_SECURITY_LOG_PAST")
        sound: SE.Yes
        onClicked: section.moreClicked()
    }
}
