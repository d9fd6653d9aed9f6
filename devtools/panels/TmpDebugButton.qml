import QtQuick
import Mivo.Engine
import Mivo.Ui

// Shows and hides its `target`.
ListRow {
    required property Item target

    bold: true
    onClicked: target.SceneObject.active = !target.SceneObject.active
}
