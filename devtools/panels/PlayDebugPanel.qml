import QtQuick
import Mivo.Devtools
import Mivo.Ui

Section {
    caption: "Play room"
    footnote: "Fireworks need a room underneath, and the two panels a scene that has them."

    PlayDebug { id: play }

    SwitchRow { text: "Fill gauges at once"; checked: play.fillsGauges; onToggled: play.SetOZLERewardGaugeFullEnabled(checked) }
    SwitchRow { text: "Show all dig points"; checked: play.showsDigPoints; onToggled: play.OnShowAllDigPointToggle(checked) }
    SwitchRow { text: "Show their ranges"; checked: play.showsDigRanges; onToggled: play.OnShowVisibilityRangeOfDigPointToggle(checked) }
    ListRow { objectName: "ResetTreasure"; text: "Allow another dig"; enabled: !play.isResetting; onClicked: play.ResetTreasureHunt() }
    SwitchRow { text: "Animation panel"; onToggled: play.SetPlayAnimationDebugEnabled(checked) }
    SwitchRow { text: "Friend dance panel"; onToggled: play.SetFeedFriendDanceDemoDebugEnabled(checked) }
    DebugChoice {
        objectName: "Fireworks"
        text: "Fireworks"
        options: ["1st_normal", "1st_rare", "2nd_normal", "2nd_rare", "3rd_normal", "3rd_rare"]
        onPicked: (index, id) => play.PlayFireworks(id)
    }
    DebugChoice { text: "Time slot"; options: ["morning", "day", "evening", "night"]; onPicked: (index, id) => play.SetTimeSlot(id) }
    DebugChoice { text: "Weather"; options: ["sunny", "cloudy", "rainy", "snowy"]; onPicked: (index, id) => play.SetWeather(id) }
    DebugChoice { text: "Season"; options: ["spring", "summer", "autumn", "winter"]; onPicked: (index, id) => play.SetSeason(id) }
    DebugChoice { text: "Effect"; options: ["none", "rain", "snow"]; onPicked: (index, id) => play.SetEffect(id) }
}
