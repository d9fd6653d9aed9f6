import QtQuick
import Mivo.Settings
import Mivo.Setup
import Mivo.Ui

AppScene {
    id: scene

    readonly property bool isJapanese: manager.cognitiveLanguage === "ja-JP"
    readonly property var entered: ({
        "[選択された言語]": Texts.get(isJapanese ? "QUOR_STR_BTN_LANG_CONF_JAPANESE" : "QUOR_STR_BTN_LANG_CONF_ENGLISH"),
        "[入力された名前]": manager.displayName,
        "[入力された名前の読み方]": manager.namePronunciation,
        "[mivo_pronunciation]": manager.namePronunciation
    })

    Quor16HontaiLangsettingSM {
        id: manager

        objectName: "quor_16_hontai_langsetting_SM"
        nameForm: namePopup.form
        languagePopup: summary.manager
        callPopup: call.manager
        callHelpPopup: advice.manager
    }

    RobotScreenPage {
        screen: manager
        title: Texts.get("QUOR_STR_LBL_LANGUA_SCRN_NAME")

        PuppyPicture { name: "vignette_speech" }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_LANGUA_INTRO_01") }
        Section {
            visible: manager.isRead

            ChoiceRow {
                text: Texts.get("QUOR_STR_BTN_LANG_CONF_JAPANESE")
                selected: scene.isJapanese
                sound: SE.Yes
                onClicked: manager.OnChangedCognitiveLangaugeToggle("ja-JP")
            }
            ChoiceRow {
                text: Texts.get("QUOR_STR_BTN_LANG_CONF_ENGLISH")
                selected: !scene.isJapanese
                sound: SE.Yes
                onClicked: manager.OnChangedCognitiveLangaugeToggle("en-US")
            }
        }
    }
    NameFormPopup { id: namePopup }
    Dialog {
        id: summary

        emblem: "speech"
        title: Texts.get("QUOR_STR_GUD_LANGUA_CHANGE_LANG")
        message: Texts.get(scene.isJapanese ? "QUOR_STR_GUD_LANGUA_INPUT_NAME" : "QUOR_STR_GUD_LANGUA_INPUT_NAME_EN", scene.entered)
        yesText: Texts.get("QUOR_STR_BTN_GENERAL_SETUP")
    }
    Dialog {
        id: call

        picture: "mivo_face"
        message: Texts.get("QUOR_STR_GUD_LANGUA_CALL_V1_7_0", scene.entered)
        yesText: Texts.get("QUOR_STR_BTN_LANGUA_RESPOND")
        noText: Texts.get("QUOR_STR_BTN_LANGUA_NOT_RESPOND")
    }
    Dialog {
        id: advice

        title: Texts.get("QUOR_STR_GUD_LANGUA_HELP")
        message: Texts.get(scene.isJapanese ? "QUOR_STR_GUD_RENAME_INPUT_NAME" : "QUOR_STR_GUD_RENAME_INPUT_NAME_EN", scene.entered)
        note: Texts.get("QUOR_STR_GUD_LANGUA_HELP_NOTE_02")
        yesText: Texts.get("QUOR_STR_BTN_LANGUA_RESPOND")
        noText: Texts.get("QUOR_STR_BTN_GENERAL_CHANGE")
    }
}
