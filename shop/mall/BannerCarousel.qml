pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Shop

Item {
    id: carousel

    readonly property alias controller: turning
    readonly property real bannerHeight: 400

    objectName: "Banners"
    height: bannerHeight + 40
    visible: turning.banners.length > 0
    clip: true
    activeFocusOnTab: true
    Keys.onLeftPressed: turning.moveTo(turning.selected - 1)
    Keys.onRightPressed: turning.moveTo(turning.selected + 1)
    Keys.onReturnPressed: if (InputGate.isOpenTo(carousel)) turning.OnClickBanner(turning.selected)
    Accessible.role: Accessible.Button
    Accessible.name: turning.banners[turning.selected]?.text || Texts.get("QUOR_STR_LBL_SHOP_BANNER_SCRN_NAME_NEWITEM")
    Accessible.onPressAction: if (InputGate.isOpenTo(carousel)) turning.OnClickBanner(turning.selected)

    Quor1077ShopContentsBannerController { id: turning; bannerWidth: carousel.width }
    Repeater {
        model: turning.banners

        Rectangle {
            id: banner

            required property int index
            required property var modelData
            readonly property bool isAboutFood: modelData.builtInImage === 1

            x: (index - turning.position) * carousel.width + Theme.gap
            width: carousel.width - 2 * Theme.gap
            height: carousel.bannerHeight
            visible: Math.abs(index - turning.position) < 1
            radius: Theme.radius
            color: modelData.builtInImage === 2 ? Theme.calmSoft : Theme.backgroundDeep

            Bitmap {
                anchors.fill: parent
                crop: true
                radius: parent.radius
                image: { void turning.picturesLoaded; return turning.pictureOf(banner.index) }
            }
            Row {
                anchors.centerIn: parent
                visible: banner.isAboutFood || banner.modelData.builtInImage === 2
                spacing: Theme.gap

                Picture { width: 260; height: width; name: banner.isAboutFood ? "mall_food" : "mall_friends" }
                HyphenationTextLite {
                    anchors.verticalCenter: parent.verticalCenter
                    width: 340
                    text: Texts.get(banner.isAboutFood ? "QUOR_STR_BTN_FOOD_TOP_HELP_01" : "QUOR_STR_BTN_FRIEND_HELP_HELP")
                    size: Theme.textTitle
                    bold: true
                    Accessible.ignored: true
                }
            }
            FocusRing { visible: carousel.activeFocus; around: banner.radius }
        }
    }
    MouseArea {
        property real pressedAt
        property bool isDragging

        anchors.fill: parent
        onPressed: { pressedAt = mouseX; isDragging = false }
        onPositionChanged: {
            if (!isDragging && Math.abs(mouseX - pressedAt) > Theme.gapSmall) {
                isDragging = preventStealing = true
                turning.OnBeginDrag(pressedAt)
            }
            turning.OnDrag(mouseX)
        }
        onReleased: { preventStealing = false; turning.OnEndDrag(mouseX) }
        onCanceled: { preventStealing = false; turning.OnEndDrag(pressedAt) }
        onClicked: {
            if (isDragging)
                return
            SE.play(SE.Yes)
            turning.OnClickBanner(turning.selected)
        }
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        spacing: 24

        Repeater {
            model: Math.max(0, turning.banners.length - 2)

            Rectangle {
                required property int index

                width: 16
                height: width
                radius: width / 2
                color: index + 1 === turning.selected ? Theme.accent : Theme.outline
            }
        }
    }
}
