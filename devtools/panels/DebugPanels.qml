import QtQuick
import Mivo.Devtools
import Mivo.Engine
import Mivo.Ui

// All debug panels, for G_Debug and for the overlay.
Page {
    title: "Debug"
    // The meter may stand over its end.
    body.bottomMargin: 520

    SceneDebug { id: scenes }
    BookDebug { id: book }
    HomeDebug { id: home }
    SignInDebug { id: signIn }
    TimeDebug { id: time }
    APIDebug { id: api }
    DEBUG_APITextManager { id: marks }
    DEBUG_PerformanceMenu_Canvas { id: meter }
    DEBUG_cdidReader {}
    TEST_ServerAccess { id: trial }

    Section {
        caption: (scenes.previousScene && scenes.previousScene + " → ") + scenes.currentScene
        padded: true

        DebugEntry { label: "Screen"; onApplied: text => scenes.Apply(text) }
        DebugEntry { label: "Book"; onApplied: text => book.ApplyBookId(text) }
    }
    Section {
        caption: "Home"

        ListRow { text: "Animations"; onClicked: home.SetHomeAnimationDebugEnabled(true) }
        ListRow { text: "Forget which banners were read"; onClicked: home.ClearBannerContentsRead() }
        DebugChoice {
            text: "Emotion"
            options: ["None", "Anticipation", "Surprise", "Fear", "Anger", "Joy", "Sadness", "Trust", "Disgust"]
            onPicked: index => home.SetHomeMivoEmotionOverride(index)
        }
    }
    PlayDebugPanel {}
    Section {
        caption: "Server"

        ListRow { text: "Delete the play room's counts"; onClicked: api.DeletePlayContactsData() }
        ListRow { text: "Delete their older form"; onClicked: api.DeletePlayLearnData() }
        ListRow { text: "Send a trial request"; enabled: !trial.isConnecting; onClicked: trial.getInitParams() }
        ListRow { text: "Show or hide what has no server"; onClicked: marks.ShowHide_APILack() }
    }
    Section {
        caption: "Sign-in"
        padded: true

        DebugEntry { label: "Session id"; text: signIn.sessionId; onApplied: text => signIn.ApplySSID(text) }
        DebugEntry { label: "Refresh token"; text: signIn.refreshToken; onApplied: text => signIn.ApplyRefresh(text) }
        DebugEntry { label: "ID token"; text: signIn.idToken; onApplied: text => signIn.ApplyToken(text) }
        NoteText { objectName: "CDID_DEBUG_Text" }
    }
    Section {
        caption: time.currentTime + (time.shiftedTime && " → " + time.shiftedTime)
        padded: true

        DebugEntry { id: shift; label: "Year month day hour minute second"; onApplied: text => time.SetTime(text.split(" ")) }
        ListRow { horizontalPadding: 0; text: "Clear"; onClicked: { time.ClearTime(); shift.text = "" } }
        ListRow { horizontalPadding: 0; text: "Forget the last access"; value: time.lastAccess; onClicked: time.ClearLastAccessTime() }
    }
    Section {
        ListRow { text: "Show or hide the meter"; onClicked: meter.PerformanceMeter() }
        TmpDebugButton { id: pretence; text: "Pretended registration" }
    }
    // Inactive at first, for it slows the app down.
    Section {
        SceneObject.active: pretence.showsTarget

        DEBUG_KARI_HontaiAdminManager { id: admin }

        ListRow { text: "Restart for the other milestone"; value: admin.milestone; onClicked: admin.ChangeMilestone() }
        ListRow { text: "The owner has registered"; onClicked: admin.UserRegistrationComplete() }
        ListRow { text: "The first robot is registered"; onClicked: admin.FirstTimeRegComplete() }
        ListRow { text: "The robots have changed"; onClicked: admin.user_DeviceRegisterChanges() }
    }
}
