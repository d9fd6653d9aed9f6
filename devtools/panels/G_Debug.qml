pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Devtools
import Mivo.Ui

// The meter and all debug panels: ./run --developer --scene G_Debug
AppScene {
    // A field whose text a button hands on.
    component Entry: Row {
        id: entry

        property alias label: field.label
        property alias text: field.text

        signal applied(string text)

        width: parent.width
        spacing: Theme.gapSmall

        FormField { id: field; objectName: label; width: entry.width - apply.width - entry.spacing }
        Button { id: apply; objectName: "Apply" + field.label; anchors.bottom: parent.bottom; small: true; text: "Apply"; onClicked: entry.applied(field.text) }
    }
    component Choice: ValueRow {
        id: choice

        property alias options: list.options

        signal picked(int index, string id)

        trailing: DropDown { id: list; width: 320; text: choice.text; onPicked: index => choice.picked(index, currentText) }
    }

    DEBUG_PerformanceMenu_Canvas { id: meter }
    SceneDebug { id: scenes }
    BookDebug { id: book }
    HomeDebug { id: home }
    PlayDebug { id: play }
    SignInDebug { id: signIn }
    TimeDebug { id: time }
    APIDebug { id: api }
    TEST_ServerAccess { id: trial }
    DEBUG_cdidReader {}

    Page {
        title: "Debug"
        body.bottomMargin: 2 * Theme.gapLarge
        onBackClicked: Screens.go(Screens.Home)

        Section {
            caption: `${scenes.previousScene} → ${scenes.currentScene}`
            padded: true

            Entry { label: "Screen"; onApplied: text => scenes.Apply(text) }
            Entry { label: "Book"; onApplied: text => book.ApplyBookId(text) }
        }
        Section {
            caption: "Home"

            ListRow { text: "Animations"; onClicked: home.openAnimationDebug() }
            ListRow { text: "Forget which banners were read"; onClicked: home.ClearBannerContentsRead() }
            Choice {
                text: "Emotion"
                options: ["None", "Anticipation", "Surprise", "Fear", "Anger", "Joy", "Sadness", "Trust", "Disgust"]
                onPicked: index => home.SetHomeMivoEmotionOverride(index)
            }
        }
        Section {
            caption: "Play room"

            SwitchRow { text: "Fill gauges at once"; checked: play.fillsGauges; onToggled: play.SetOZLERewardGaugeFullEnabled(checked) }
            SwitchRow { text: "Show all dig points"; checked: play.showsDigPoints; onToggled: play.OnShowAllDigPointToggle(checked) }
            SwitchRow { text: "Show their ranges"; checked: play.showsDigRanges; onToggled: play.OnShowVisibilityRangeOfDigPointToggle(checked) }
            Choice { text: "Time slot"; options: ["morning", "day", "evening", "night"]; onPicked: (index, id) => play.SetTimeSlot(id) }
            Choice { text: "Weather"; options: ["sunny", "cloudy", "rainy", "snowy"]; onPicked: (index, id) => play.SetWeather(id) }
            Choice { text: "Season"; options: ["spring", "summer", "autumn", "winter"]; onPicked: (index, id) => play.SetSeason(id) }
            Choice { text: "Effect"; options: ["none", "rain", "snow"]; onPicked: (index, id) => play.SetEffect(id) }
        }
        Section {
            caption: "Server"

            ListRow { objectName: "ResetTreasure"; text: "Allow another dig"; enabled: !play.isResetting; onClicked: play.ResetTreasureHunt() }
            ListRow { text: "Delete the play room's counts"; onClicked: api.DeletePlayContactsData() }
            ListRow { text: "Delete their older form"; onClicked: api.DeletePlayLearnData() }
            ListRow { text: "Send a trial request"; enabled: !trial.isConnecting; onClicked: trial.getInitParams() }
        }
        Section {
            caption: "Sign-in"
            padded: true

            Entry { label: "Session id"; text: signIn.sessionId; onApplied: text => signIn.ApplySSID(text) }
            Entry { label: "Refresh token"; text: signIn.refreshToken; onApplied: text => signIn.ApplyRefresh(text) }
            Entry { label: "ID token"; text: signIn.idToken; onApplied: text => signIn.ApplyToken(text) }
            NoteText { objectName: "CDID_DEBUG_Text" }
        }
        Section {
            caption: time.currentTime
            padded: true

            Entry { id: shift; label: "Year month day hour minute second"; onApplied: text => time.SetTime(text.split(" ")) }
            ListRow { text: "Clear"; onClicked: { time.ClearTime(); shift.text = "" } }
            ListRow { text: "Forget the last access"; value: time.lastAccess; onClicked: time.ClearLastAccessTime() }
        }
        Section {
            ListRow { text: "Show or hide the meter"; onClicked: meter.PerformanceMeter() }
        }
    }
}
