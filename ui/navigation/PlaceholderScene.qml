pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui

AppScene {
    property alias screen: placeholder.screen

    PlaceholderScreen { id: placeholder }

    SafePanel {
        ScreenHeader {
            id: header

            title: placeholder.title
            hasBack: placeholder.parentScreen !== 0
            onBackClicked: placeholder.goTo(placeholder.parentScreen)
        }
        Picture {
            anchors.centerIn: parent
            visible: ways.count === 0
            name: "mivo_face"
            width: 320
            height: 320
            opacity: 0.6
        }
        ScrollList {
            id: ways

            anchors { top: header.bottom; bottom: parent.bottom; left: parent.left; right: parent.right }
            model: placeholder.onwardScreens
            delegate: ListRow {
                required property var modelData

                width: ways.width
                text: modelData.title
                onClicked: placeholder.goTo(modelData.screen)
            }
        }
    }
}
