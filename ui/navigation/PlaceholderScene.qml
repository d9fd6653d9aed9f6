import QtQuick
import Mivo.Engine
import Mivo.Ui

AppScene {
    property alias screen: placeholder.screen

    PlaceholderScreen { id: placeholder }

    SafePanel {
        ScreenHeader {
            title: placeholder.title
            hasBack: placeholder.parentScreen !== 0
            onBackClicked: placeholder.goBack()
        }
        Picture {
            anchors.centerIn: parent
            name: "mivo_face"
            width: 320
            height: 320
            opacity: 0.6
        }
    }
}
