import Mivo.Devtools
import Mivo.Ui

// The meter and all debug panels: ./run --developer --scene G_Debug
AppScene {
    DebugPanels { onBackClicked: Screens.go(Screens.Home) }
}
