import QtQuick
import Mivo.Ui
import Mivo.Security

// The pads that the console could carry in place of its buttons: ./run --developer --scene ConsolePadGallery
AppScene {
    ConsoleCommands { id: orders }
    SafePanel {
        Column {
            spacing: Theme.gapSmall

            RoadPad { objectName: "RoadPad"; width: 810; height: 560; commands: orders }
            SwipePad { objectName: "SwipePad"; width: 810; height: 480; commands: orders }
            TouchPad { width: 810; height: 360; commands: orders }
        }
    }
}
