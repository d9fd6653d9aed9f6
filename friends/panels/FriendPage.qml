import QtQuick
import Mivo.Friends
import Mivo.Ui

// A Page that slides in. Logic holds its `panel`.
SlidePopup {
    id: root

    default property alias content: page.content
    property alias title: page.title
    property alias action: page.action
    property alias pinned: page.pinned
    property alias fill: page.fill
    property alias buttons: page.buttons
    // More content, made when the page first opens.
    property Component sections: null
    property alias screenName: panel.screenName
    // 0 for a page over the screen itself, 1 for one over such a page, and so on.
    property int depth: 0
    property alias backKeyId: panel.backKeyId

    readonly property FriendPanel panel: FriendPanel { id: panel; slide: root.manager; backKeyId: 10690102 + root.depth }
    readonly property Page page: Page {
        id: page
        parent: root
        sound: SE.No
        onBackClicked: panel.back()
    }
    readonly property Connections toTop: Connections {
        target: panel
        function onOpening() { page.body.contentY = 0 }
    }
    readonly property Lazy late: Lazy {
        place: page.body.column
        wanted: root.visible && root.sections !== null
        content: root.sections
    }

    z: Layer.SlidePanel + depth
}
