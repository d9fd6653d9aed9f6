import Mivo.Ui
import Mivo.Home

// How much news is unread, for the corner of the button that opens it.
Badge {
    required property Quor1009NewsManager manager
    readonly property int largestCount: 99

    objectName: "NewsBadge"
    visible: manager.notReadCount > 0
    text: manager.notReadCount > largestCount ? "+" + largestCount : manager.notReadCount
    scale: manager.notReadCount > largestCount ? 0.9 : 1
}
