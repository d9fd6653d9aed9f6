pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Contents
import Mivo.Ui

// The screen of the eyes, and that of the voices.
AppScene {
    id: scene

    property alias showsVoices: screen.showsVoices
    property alias title: list.title
    property alias detailTitle: detail.title
    property alias inUseCaption: inUse.caption
    property alias listCaption: listCaption.text
    property string defaultPicture
    readonly property var current: screen.inUse

    SkinScreen { id: screen; objectName: "SkinScreen"; m_contentInfomation: information; slide_anime_: pages.slide }
    SkinInformation { id: information; screen: screen }

    SlidingPages {
        id: pages

        listPage: ContentsPage {
            id: list

            onBackClicked: Screens.go(Screens.Contents)
            pinned: Section {
                id: inUse

                visible: screen.isListShown

                PictureRow {
                    objectName: "ContentButtons"
                    enabled: !!scene.current.skinId
                    text: scene.current.name ?? ""
                    bold: true
                    picture: scene.defaultPicture
                    image: inUseIcon.image
                    avatar { size: 176; color: "transparent" }
                    trailing: Icon { name: "check"; tint: Theme.calm }
                    sound: SE.Yes
                    onClicked: screen.open(scene.current.skinId)

                    Base64Image { id: inUseIcon; text: scene.current.icon ?? "" }
                }
            }
            fill: [
                NoteText {
                    id: listCaption

                    x: 2 * Theme.gap
                    width: parent.width - 2 * x
                    visible: screen.isListShown
                    bold: true
                },
                TileGrid {
                    objectName: "a_1046_bl_all_Grid"
                    anchors { fill: parent; topMargin: listCaption.height + Theme.gapSmall }
                    columns: 2
                    cellHeight: cellWidth
                    model: screen.skins
                    delegate: Tile {
                        id: tile

                        required property var entry

                        text: entry.name
                        picture: scene.defaultPicture
                        image: decoded.image
                        sound: SE.Yes
                        onClicked: screen.open(entry.skinId)

                        Base64Image { id: decoded; text: tile.entry.icon }
                    }
                },
                FailedState { visible: screen.hasFailed; onRetry: screen.load() }
            ]
        }
        detailPage: SkinPage {
            id: detail

            information: information
            defaultPicture: scene.defaultPicture
            onBackClicked: screen.DetailReturn()
        }
    }
}
