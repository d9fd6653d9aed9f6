pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Setup
import Mivo.Ui

AppScene {
    id: wizard

    readonly property bool hearsJapanese: names.cognitiveLanguage === "ja-JP"

    component Step: PuppyPage {
        required property int screen
        property int before

        visible: manager.page === screen
        sound: SE.No
        onBackClicked: if (before) Screens.go(before)
    }
    component Onward: WideButton { caption: "QUOR_STR_BTN_GENERAL_NEXT" }
    component Language: ChoiceRow {
        required property string tag

        selected: names.cognitiveLanguage === tag
        sound: SE.Yes
        onClicked: manager.OnChangedCognitiveLangaugeToggle(tag)
    }

    Quor55HontaiFirsttimeregSM {
        id: manager

        objectName: "quor_55_hontai_firsttimereg_SM"
        naming: names
        timeZonePicker: zones.picker
        nameForm: olderForm.form
        completedPopup: completed.manager
    }
    RobotNaming { id: names; nameEditPage: editor.page }

    Step {
        screen: Screens.FirstSetupGuidance
        hasBack: false
        vignette: "vignette_home"
        vignetteHeight: 540
        heading: Texts.get("QUOR_STR_GUD_REGST_INTRO_01")
        message: Texts.get("QUOR_STR_GUD_REGST_INTRO_01_NOTE")
        buttons: [
            WideButton { caption: "QUOR_STR_BTN_REGST_CONF_NOW"; onClicked: manager.MoveToWifiSetting() },
            LinkButton { width: parent.width; text: Texts.get("QUOR_STR_BTN_REGST_CONF_LATER"); sound: SE.No; onClicked: Screens.go(Screens.Home) }
        ]
    }
    Step {
        screen: Screens.FirstSetupWifi
        step: 1
        title: Texts.get("QUOR_STR_GUD_REGST_WIFI_CONF_ST")
        vignette: "vignette_wifi"
        heading: Texts.get("QUOR_STR_GUD_REGST_WIFI_CONF")
        onBackClicked: manager.MoveToGuidance()
        buttons: WideButton { caption: "QUOR_STR_BTN_REGST_WIFI_CONF_NOW"; onClicked: manager.MoveToWifiFromWifiSetting_Button() }
    }
    Step {
        screen: Screens.FirstSetupWifiConnected
        before: Screens.FirstSetupWifi
        step: 1
        title: Texts.get("QUOR_STR_GUD_REGST_WIFI_CONF_ST")
        vignette: "vignette_wifi"
        heading: manager.wifiConnectedText
        buttons: Onward { onClicked: manager.MoveToCognitivelanguage() }
    }
    Step {
        screen: Screens.FirstSetupWifiOrHome
        vignette: "vignette_wifi"
        message: Texts.get("QUOR_STR_ERR_REGST_FAIL_LTE_TO_OZLE")
        onBackClicked: manager.OnClickCloseButton_WifiOrHome()
        buttons: [
            WideButton { caption: "QUOR_STR_BTN_REGST_WIFI_CONF"; onClicked: manager.MoveToWifiScene() },
            WideButton { primary: false; caption: "QUOR_STR_BTN_REGST_HOME"; onClicked: Screens.go(Screens.Home) }
        ]
    }
    Step {
        screen: Screens.FirstSetupLanguage
        before: Screens.FirstSetupWifi
        step: 2
        title: Texts.get("QUOR_STR_GUD_REGST_LANG_CONF_ST")
        vignette: "vignette_talk"
        heading: Texts.get("QUOR_STR_GUD_REGST_LANG_CONF")
        buttons: Onward { onClicked: Screens.go(Screens.FirstSetupName) }

        Section {
            footnote: Texts.get("QUOR_STR_GUD_REGST_INTRO_02_NOTE")

            Language { tag: "ja-JP"; text: Texts.get("QUOR_STR_BTN_LANG_CONF_JAPANESE") }
            Language { tag: "en-US"; text: Texts.get("QUOR_STR_BTN_LANG_CONF_ENGLISH") }
        }
    }
    Step {
        screen: Screens.FirstSetupName
        before: Screens.FirstSetupLanguage
        step: 3
        title: Texts.get("QUOR_STR_GUD_REGST_NAME_CONF_ST")
        vignette: "vignette_name"
        heading: Texts.get("QUOR_STR_GUD_REGST_NAME_CONF")
        buttons: Onward {
            enabled: names.gender !== "" && names.displayName !== "" && names.namePronunciation !== ""
            onClicked: manager.MoveToVolumeSetting()
        }

        NamingRows {
            naming: names
            showsPronunciation: wizard.hearsJapanese || manager.shouldShowPronunciation
            onEdit: field => manager.ShowChangeNamePopup(field)
            onGenderChosen: value => manager.OnChangedGenderToggle(value)
        }
    }
    Step {
        screen: Screens.FirstSetupVolume
        before: Screens.FirstSetupName
        step: 4
        title: Texts.get("QUOR_STR_GUD_REGST_VOL_CONF_ST")
        vignette: "vignette_sound"
        heading: manager.callText
        buttons: Onward { onClicked: manager.MoveToTimezone() }

        VolumeChoice {
            level: manager.volumeLevel
            highestLevel: manager.highestVolumeLevel
            onChosen: level => manager.PointerUpVolumeCanvasVolumeSlider(level)
        }
        Section {
            footnote: Texts.get(wizard.hearsJapanese ? "QUOR_STR_GUD_REGST_RENAM_OZLE" : "QUOR_STR_GUD_REGST_RENAM_OZLE_EN")

            ListRow {
                text: Texts.get("QUOR_STR_LBL_RENAME_NAME")
                value: names.displayName
                sound: SE.Yes
                onClicked: manager.ShowChangeNamePopupFromVolume(RobotNaming.Name)
            }
            ListRow {
                text: Texts.get(wizard.hearsJapanese ? "QUOR_STR_LBL_RENAME_HOWTOREAD" : "QUOR_STR_LBL_RENAME_HOWTOREAD_EN")
                value: names.namePronunciation
                sound: SE.Yes
                onClicked: manager.ShowChangeNamePopupFromVolume(RobotNaming.Pronunciation)
            }
        }
    }
    Step {
        screen: Screens.FirstSetupTimeZone
        before: Screens.FirstSetupVolume
        step: 5
        title: Texts.get("QUOR_STR_LBL_REGST_TIMEZONE_CONF_ST")
        vignette: "vignette_globe"
        heading: Texts.get("QUOR_STR_GUD_REGST_TIMEZONE_CONF")
        buttons: Onward { onClicked: manager.MoveToCameraSetting() }

        TimeZoneButton { id: zone }
    }
    Step {
        screen: Screens.FirstSetupCamera
        before: Screens.FirstSetupTimeZone
        step: 6
        title: Texts.get("QUOR_STR_GUD_REGST_PHOTO_CONF_ST_V1_7_0")
        vignette: "vignette_photos"
        heading: Texts.get("QUOR_STR_GUD_REGST_AUTO_PHOTO_CONF_V1_7_0")
        buttons: WideButton { caption: "QUOR_STR_BTN_REGST_FINISH_REG"; onClicked: manager.MoveToCompleteSetting() }

        CameraChoice { wizard: manager }
    }

    TimeZoneSheet { id: zones; button: zone }
    RobotNamePage { id: editor }
    NameFormPopup { id: olderForm }
    CompletedDialog { id: completed }
}
