pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Ui
import Mivo.Home

// The TV's face, with all its logic. It is shown flat, unless a TvSurface takes it into a room.
FocusScope { // As every source of a texture.
    id: tv

    readonly property alias controller: controller
    readonly property alias dataManager: dataManager
    readonly property alias lamps: lamps
    // Unseen, its programme goes on without a picture.
    property bool isSeen: true

    width: 720
    height: 445

    BannerController {
        id: controller

        m_BannerContentsRoot: banners
        m_rootLed: lamps
        m_texDefault: ["tv_fan_page", "tv_whats_new", "tv_posts", "tv_community", "tv_event", "tv_campaign", "tv_download"]
    }
    BannerDataManager { id: dataManager; m_BannerController: controller }

    Rectangle { anchors.fill: parent; color: Theme.ink }
    Rectangle {
        width: tv.width
        height: width * 9 / 16
        color: "#2b211c"
        clip: true
        visible: tv.isSeen

        Item { id: banners; anchors.fill: parent; SceneObject.active: false }
        Rectangle {
            objectName: "BannerLoadingRoot"
            anchors.fill: parent
            visible: controller.isPaused
            color: parent.color

            TvLoadingDots {}
        }
    }
    Row {
        id: lamps

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 11 }
        spacing: 0.03 * tv.width - 12

        Repeater {
            model: controller.lampCount

            Rectangle {
                required property int index

                width: 12
                height: width
                radius: width / 2
                color: index === controller.litLamp ? Theme.sunny : Theme.inkSoft
            }
        }
    }
    Pressable { // For the keyboard and a screen reader; fingers find the layer above.
        objectName: "Programme"
        anchors { fill: parent; margins: 14 } // For its ring.
        visible: lamps.visible // While the TV is on.
        spokenRole: Accessible.Link
        text: controller.caption || Texts.get("QUOR_STR_LBL_CONFIG_TV_MOVIE")
        Keys.onLeftPressed: controller.OnFlicked(Qt.point(1, 0))
        Keys.onRightPressed: controller.OnFlicked(Qt.point(-1, 0))
        onClicked: controller.OnTapped()
    }
    TouchLayer {
        anchors.fill: parent

        TapGesture { onTapped: controller.OnTapped() }
        FlickGesture { onFlicked: vector => controller.OnFlicked(vector) }
    }
}
