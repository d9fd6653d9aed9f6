import Mivo.Contents
import Mivo.Ui

// Logic holds its `button`.
Section {
    id: entry

    property alias text: row.text
    property alias picture: row.picture
    readonly property alias button: button

    signal clicked

    PictureRow {
        id: row

        bold: true
        hasDivider: false
        detail: button.name
        detailColor: button.nameColor.a > 0 ? button.nameColor : Theme.inkSoft
        value: button.counts
        marked: button.hasNew
        image: decoded.image
        avatar { size: 184; color: "transparent" }
        sound: SE.Yes
        onClicked: entry.clicked()

        ContentsButton { id: button }
        Base64Image { id: decoded; text: button.icon }
    }
}
