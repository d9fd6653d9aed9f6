pragma Singleton
import QtQuick
import Mivo.Engine

// The app's look: warm, soft and roomy. Sizes are in units of a screen 810 wide.
// Every ink has a contrast of 4.5 or more on the grounds it is meant for, and `outline`, a control's edge, one of 3.
QtObject {
    readonly property color background: "#fdf6ec"
    readonly property color backgroundDeep: "#fbe8d3"
    readonly property color surface: "#ffffff"
    readonly property color surfaceMuted: "#f5ebde"
    readonly property color line: "#e9dccb"
    readonly property color track: "#d9c7b0"
    readonly property color outline: "#97846f"
    readonly property color ink: "#43342b"
    readonly property color inkSoft: "#726054"
    readonly property color inkDisabled: "#ab9d91"
    readonly property color accent: "#c2461f"
    readonly property color accentPressed: "#a63c1a"
    readonly property color accentSoft: "#fde3d5"
    readonly property color inkOnAccent: "#ffffff"
    readonly property color calm: "#25746d"
    readonly property color calmSoft: "#dcf0ec"
    readonly property color sunny: "#f6b93b"
    readonly property color danger: "#bf2f3c"
    readonly property color success: "#2c7437"
    readonly property color successSoft: "#e1f2df"
    readonly property color warning: "#8f5a00"
    readonly property color warningSoft: "#fff0cc"
    readonly property color selected: "#fff1e8"
    readonly property color dark: "#43342b"
    readonly property color inkOnDark: "#fffaf3"
    readonly property color scrim: "#8c33261e"
    readonly property color shadow: "#5a3a1e"
    readonly property real disabledOpacity: 0.45

    readonly property string fontFamily: "Noto Sans CJK JP"
    readonly property int textTitle: 46
    readonly property int textHeading: 36
    readonly property int textBody: 31
    readonly property int textCaption: 26

    readonly property int gapTiny: 8
    readonly property int gapSmall: 16
    readonly property int gap: 32
    readonly property int gapLarge: 56
    readonly property int margin: 48
    readonly property int touchTarget: 88
    readonly property int buttonHeight: 104
    readonly property int headerHeight: 120
    readonly property int rowHeight: 112

    // Never thinner than a pixel.
    readonly property real hairline: Math.max(2, 1 / Stage.pixelsPerUnit)
    readonly property real edge: Math.max(3, hairline)

    readonly property int radiusSmall: 20
    readonly property int radius: 36
    readonly property int radiusLarge: 52

    // In units a second, and units a second squared.
    readonly property int flickSpeed: 9000
    readonly property int flickFriction: 4000

    // Milliseconds, for decoration that no logic waits for.
    readonly property int quick: 120
    readonly property int gentle: 280
}
