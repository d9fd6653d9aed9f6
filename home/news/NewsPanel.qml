import QtQuick
import Mivo.Ui
import Mivo.Home

// All of the home screen's news. The screen calls `manager.Setup()`; the router opens and closes the pages.
Item {
    readonly property alias manager: manager

    anchors.fill: parent
    z: Layer.Menu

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

        Page {
            title: Texts.get("QUOR_STR_LBL_NOTICE_SCRN_NAME")
            sound: SE.No
            action: IconButton {
                objectName: "SubMenuButton"
                iconName: "more"
                text: Texts.get("QUOR_STR_BTN_NOTICE_SUBMENU")
                sound: SE.Yes
                onClicked: manager.OpenNewsMenuFunctionCanvas()
            }
            fill: [
                ScrollView {
                    id: list

                    // Like any list whose rows are used again, so that Tab comes to its first and last.
                    function positionViewAtBeginning() { contentY = 0 }
                    function positionViewAtEnd() { contentY = Math.max(0, contentHeight - height) }

                    objectName: "NewsList"
                    anchors.fill: parent
                    sideMargin: 0
                    onContentYChanged: manager.OnScrollNewsList()

                    Item { id: rows; width: parent.width; height: 260 * manager.itemCount + 50 }
                },
                LoadingState { visible: !manager.isSetupComplete && rows.children.length === 0 },
                EmptyState {
                    objectName: "NoNews"
                    visible: manager.isSetupComplete && manager.itemCount === 0 && !manager.hasFailed
                    picture: "news_empty"
                    text: Texts.get("QUOR_STR_STU_NOTICE_READ")
                },
                FailedState {
                    visible: manager.isSetupComplete && manager.itemCount === 0 && manager.hasFailed
                    onRetry: manager.Setup()
                }
            ]
            onBackClicked: manager.toggle()
        }
    }
    NewsSubMenu { id: subMenu; manager: manager }
    NewsDetail { id: detail; onBackClicked: manager.toggle() }
}
