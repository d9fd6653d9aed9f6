pragma Singleton
import QtQuick

// The app's look: warm, soft and roomy. Sizes are in units of a screen 810 wide.
QtObject {
    readonly property color background: "#fdf6ec"
    readonly property color backgroundDeep: "#fbe8d3"
    readonly property color surface: "#ffffff"
    readonly property color surfaceMuted: "#f5ebde"
    readonly property color line: "#e9dccb"
    readonly property color outline: "#d9c7b0"
    readonly property color ink: "#43342b"
    readonly property color inkSoft: "#78665a"
    readonly property color inkDisabled: "#ab9d91"
    readonly property color accent: "#cc4f27"
    readonly property color accentPressed: "#ad401d"
    readonly property color accentSoft: "#fde3d5"
    readonly property color inkOnAccent: "#ffffff"
    readonly property color calm: "#2b7f78"
    readonly property color calmSoft: "#dcf0ec"
    readonly property color sunny: "#f6b93b"
    readonly property color danger: "#bf2f3c"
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
