pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Photos
import Mivo.Ui

// The months that hold photos, to jump to one.
SlidePopup {
    id: picker

    required property Quor10111012HontaiPhotoListViewerSM album
    property string monthInView

    onVisibleChanged: list.positionViewAtBeginning()

    Page {
        title: Texts.get("QUOR_STR_VAL_PHOTO_LIST_SEARCH")
        sound: SE.No
        onBackClicked: picker.album.OnClick_DatePickerClose()
        fill: Card {
            anchors { left: parent.left; right: parent.right; top: parent.top; margins: Theme.gap; topMargin: Theme.gapSmall }
            height: Math.min(list.contentHeight, parent.height - y - Theme.gap)

            ScrollList {
                id: list

                anchors.fill: parent
                model: picker.album.months
                delegate: ChoiceRow {
                    required property int index
                    required property string modelData

                    objectName: "Month" + index
                    width: list.width
                    text: modelData
                    selected: text === picker.monthInView
                    sound: SE.Yes
                    onClicked: picker.album.OnClick_DatePickerItem(index)
                }
            }
        }
    }
}
