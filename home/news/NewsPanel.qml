import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Home

// All of the home screen's news. The screen calls `manager.Setup()`; the router opens and closes the pages.
Item {
    readonly property alias manager: manager

    anchors.fill: parent
    z: Layer.MenuOpen

    Quor1009NewsManager {
        id: manager

        objectName: "quor_09_news_NewsManager"
        m_NewsDetailManager: detail.manager
        scrollView: list
        m_NewsGridTrans: rows
        m_NewsMenuFunction: subMenu.animator
    }

    NewsOverlay {
        objectName: "quor_1009_NewsMenuList_Canvas"
        clipPrefix: "clip_newsmenu_"
        z: Layer.MenuClosed
        SceneObject.shown: offset < 1

        SafePanel {
            ScreenHeader {
                id: header

                title: Texts.get("QUOR_STR_LBL_NOTICE_SCRN_NAME")
                sound: SE.No
                onBackClicked: manager.toggle()

                IconButton {
                    objectName: "SubMenuButton"
                    anchors { right: parent.right; rightMargin: Theme.gapSmall; verticalCenter: parent.verticalCenter }
                    iconName: "more"
                    text: Texts.get("QUOR_STR_BTN_NOTICE_SUBMENU")
                    sound: SE.Yes
                    onClicked: manager.OpenNewsMenuFunctionCanvas()
                }
            }
            ScrollView {
                id: list

                objectName: "NewsList"
                anchors { top: header.bottom; bottom: parent.bottom; left: parent.left; right: parent.right }
                sideMargin: 0
                onContentYChanged: manager.OnScrollNewsList()

                Item { id: rows; width: parent.width; height: 260 * manager.itemCount + 50 }
            }
            LoadingRing { anchors.centerIn: parent; visible: !manager.isSetupComplete && rows.children.length === 0 }
            Picture {
                objectName: "NoNews"
                anchors.centerIn: parent
                width: 400
                height: 400
                visible: manager.isSetupComplete && manager.itemCount === 0
                name: "news_empty"
            }
        }
    }
    NewsSubMenu { id: subMenu; manager: manager }
    NewsDetail { id: detail; SceneObject.shown: false; onBackClicked: manager.toggle() }
}
