import QtQuick
import Mivo.Engine

// The column, 810 wide and at least 1440 high, that no notch covers.
Item {
    x: Stage.safeArea.x + (Stage.safeArea.width - width) / 2
    y: Stage.safeArea.y
    width: 810
    height: Stage.safeArea.height
}
