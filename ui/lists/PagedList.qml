import QtQuick
import Mivo.Ui

// A list that grows by pages: on `wantsMore` the logic appends to its RowModel, unless it's busy or has no more.
// Rows are used again for other entries, so all that they show is bound to `entry`.
ScrollList {
    id: list

    property bool loadingMore: false

    signal wantsMore

    reuseItems: true
    bottomMargin: end.height

    NextPage { id: end; view: list; count: list.count; loading: list.loadingMore; onWanted: list.wantsMore() }
}
