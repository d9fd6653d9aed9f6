import Mivo.Contents
import Mivo.Ui

ListRow {
    text: content.name
    hasArrow: false
    trailing: Icon { name: "delete"; tint: content.isMarked ? Theme.danger : Theme.track }
    onClicked: content.OnClick()

    Quor1057ContentsItem { id: content }
}
