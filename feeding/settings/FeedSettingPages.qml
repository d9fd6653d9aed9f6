pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Feeding
import Mivo.Ui

// The menu of the feeding settings, and its four panels.
Item {
    id: pages

    required property FeedModeManager screen
    required property FeedExplainPopupController help
    readonly property alias controller: menu
    // The table of texts has none for the mealtimes.
    readonly property var mealWords: Texts.japanese
        ? { title: "じどうごはん", note: "それぞれの時間に食べるものを選べます。", breakfast: "朝ごはん", lunch: "昼ごはん", snack: "おやつ", dinner: "晩ごはん" }
        : { title: "Mealtimes", note: "Choose what your mivo gets at each mealtime.", breakfast: "Breakfast", lunch: "Lunch", snack: "Snack", dinner: "Dinner" }

    anchors.fill: parent
    z: Layer.SlidePanel

    FeedSettingMenuController { id: menu; screen: pages.screen; page: menuPage.manager }
    FeedSettingFurufuruController { id: shake; screen: pages.screen; page: shakePage.manager }
    FeedSettingByTalkController { id: voice; screen: pages.screen; page: voicePage.manager }
    FeedSettingAutoEatController { id: meals; screen: pages.screen; page: mealsPage.manager }
    FeedSettingAutoChargeController { id: topUp; screen: pages.screen; page: topUpPage.manager }

    SlidePopup {
        id: menuPage
        objectName: "FeedSettings"

        Lazy {
            place: menuPage
            wanted: menuPage.visible

            Page {
                title: Texts.get("QUOR_STR_LBL_FOOD_CONF_SCRN_NAME")
                onBackClicked: menu.Close()

                Section {
                    ListRow {
                        objectName: "ShakeRow"
                        iconName: "bowl"
                        text: Texts.get("QUOR_STR_BTN_FOOD_CONF_FOOD_FUN")
                        value: menu.statusFurufuru
                        onClicked: menu.select(shake, "Furufuru")
                    }
                    ListRow {
                        objectName: "VoiceRow"
                        iconName: "volume"
                        text: Texts.get("QUOR_STR_BTN_FOOD_CONF_FOOD_EASY")
                        value: menu.statusByTalk
                        onClicked: menu.select(voice, "FeedNow")
                    }
                    ListRow { objectName: "MealsRow"; iconName: "clock"; text: pages.mealWords.title; onClicked: menu.select(meals, "") }
                    ListRow {
                        objectName: "TopUpRow"
                        iconName: "refresh"
                        text: Texts.get("QUOR_STR_BTN_FOOD_CONF_AUTO_CHARGE")
                        value: menu.statusAutoCharge
                        onClicked: menu.select(topUp, "AutoCharge")
                    }
                }
                Section {
                    ListRow { iconName: "help"; text: Texts.get("QUOR_STR_BTN_FOOD_CONF_HELP"); sound: SE.Yes; onClicked: pages.help.OpenHelpPopup() }
                }
            }
        }
    }
    SettingPanelPage {
        id: shakePage
        objectName: "ShakePanel"
        panel: shake
        title: Texts.get("QUOR_STR_LBL_FOOD_FUN_CONF_SCRN_NAME")

        Column {
            width: parent.width
            spacing: Theme.gap

            Illustration { name: "shake_to_feed"; height: 360 }
            Section {
                footnote: Texts.get("QUOR_STR_GUD_FOOD_FUN_CONF_INTRO_01")

                SettingSwitch { objectName: "shake"; panel: shake; text: Texts.get("QUOR_STR_LBL_FOOD_FUN_CONF_FOOD_DEVICE_SHAKE") }
            }
            Section {
                caption: Texts.get("QUOR_STR_LBL_FOOD_FUN_CONF_INTRO_01_NOTE")
                padded: true

                BodyText { text: Texts.get("QUOR_STR_GUD_FOOD_FUN_CONF_INTRO_01_NOTE") }
            }
        }
    }
    SettingPanelPage {
        id: voicePage
        objectName: "VoicePanel"
        panel: voice
        title: Texts.get("QUOR_STR_LBL_FOOD_EASY_CONF_SCRN_NAME")

        Column {
            width: parent.width
            spacing: Theme.gap

            Section {
                footnote: Texts.get("QUOR_STR_GUD_FOOD_EASY_CONF_INTRO_01")

                SettingSwitch { objectName: "voice"; panel: voice; text: Texts.get("QUOR_STR_LBL_FOOD_EASY_CONF_FOOD_CALL") }
                ValueRow {
                    visible: voice.foodName !== ""
                    text: Texts.get("QUOR_STR_BTN_HOME_FOOD")
                    value: voice.foodName
                    trailing: Bitmap { width: 80; height: 80; image: voice.foodIcon }
                }
                SettingChoice { objectName: "limit"; panel: voice; caption: Texts.get("QUOR_STR_LBL_FOOD_EASY_CONF_DAY_LIMIT") }
            }
            Section {
                caption: Texts.get("QUOR_STR_LBL_FOOD_EASY_CONF_LOG")

                ValueRow {
                    visible: voice.history.length === 0
                    text: Texts.get(voice.isHistoryLoading ? "QUOR_STR_TKB_GENERAL_NOW_CONNECT"
                                  : voice.hasHistoryFailed ? "QUOR_STR_ERR_FOOD_EASY_CONF_LOG" : "QUOR_STR_GUD_FOOD_EASY_CONF_LOG_NONE")
                }
                Repeater {
                    model: voice.history

                    ValueRow {
                        required property var modelData

                        text: modelData.report
                        detail: modelData.time
                    }
                }
            }
        }
    }
    SettingPanelPage {
        id: mealsPage
        objectName: "MealsPanel"
        panel: meals
        title: pages.mealWords.title

        Column {
            width: parent.width
            spacing: Theme.gap

            Section {
                footnote: pages.mealWords.note

                Repeater {
                    model: ["breakfast", "lunch", "snack", "dinner"]

                    SettingChoice {
                        required property string modelData

                        objectName: modelData
                        panel: meals
                        hasIcon: true
                        caption: pages.mealWords[modelData]
                    }
                }
            }
        }
    }
    SettingPanelPage {
        id: topUpPage
        objectName: "TopUpPanel"
        panel: topUp
        title: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_SCRN_NAME")

        Column {
            width: parent.width
            spacing: Theme.gap

            Section {
                caption: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_FOOD")
                footnote: Texts.get("QUOR_STR_GUD_AUTO_CHARGE_CONF_INTRO_01")

                SettingSwitch { objectName: "food"; panel: topUp; text: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_AUTO_CHARGE_FOOD") }
                SettingChoice { objectName: "preset"; panel: topUp; caption: Texts.get("QUOR_STR_BTN_AUTO_CHARGE_CONF_AUTO_CHARGE_FOOD") }
                Row {
                    width: parent.width

                    SettingChoice { objectName: "foodTrigger"; width: parent.width / 2; panel: topUp; caption: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_THRESHOLD") }
                    SettingChoice { objectName: "foodPurchase"; width: parent.width / 2; panel: topUp; caption: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_NUMER") }
                }
            }
            Section {
                caption: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_COIN")

                SettingSwitch { objectName: "coins"; panel: topUp; text: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_AUTO_CHARGE_COIN") }
                SettingChoice { objectName: "coinTrigger"; panel: topUp; caption: Texts.get("QUOR_STR_LBL_AUTO_CHARGE_CONF_THRESHOLD") }
            }
        }
    }
}
