import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Owner

// The picture that greets the owner. Both start-up screens show it, so that one passes into the other unseen.
// Before them the launcher paints it by hand (app/launcher/greeting.cpp).
WarmBackdrop {
    Column {
        anchors.centerIn: parent
        anchors.verticalCenterOffset: -80
        spacing: Theme.gap

        Picture { name: "mivo_face"; width: 460; height: 460 }
        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            name: "mivo_wordmark"
            width: 320
            height: 110
            Accessible.role: Accessible.Graphic
            Accessible.name: "Mivo"
        }
    }
}
