pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Settings
import Mivo.Ui

AppScene {
    // The logic says whether it is on.
    component SettingSwitch: SwitchRow { checkable: false; sound: SE.Yes }
    component Link: ListRow { sound: SE.Yes }

    Quor1036AppSettingMenuSceneManager {
        id: manager
        objectName: "quor_1036_app_setting_menu_SceneManager"
        m_WebviewPopup: webPopup.manager
        m_bannerPopup: bannerPopup.manager
    }
    QuorWebView { objectName: "webView_Manager" }

    Page {
        title: Texts.get("QUOR_STR_LBL_CONFIG_APP_CONF")
        sound: SE.No
        onBackClicked: Screens.go(Screens.Home)

        Section {
            caption: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE")
            footnote: Texts.get("QUOR_STR_GUD_CONFIG_NOTICE_CONF")

            SettingSwitch {
                objectName: "PushSwitch"
                iconName: "bell"
                text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_CONF")
                checked: manager.pushEnabled
                onClicked: manager.PointerClickPushPermissionSlider()
            }
            ValueRow {
                enabled: manager.pushEnabled
                iconName: "shield"
                text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_CONF_PATROL_PP")
                trailing: DropDown {
                    objectName: "PatrolChoice"
                    width: 260
                    text: Texts.get("QUOR_STR_LBL_CONFIG_NOTICE_PATROL_DATE")
                    options: Array.from(["OFF", "1DAY", "3DAY", "1WEEK", "2WEEK"],
                                        span => Texts.get("QUOR_STR_STU_CONFIG_NOTICE_PATROL_" + span))
                    currentIndex: 0
                }
            }
        }
        Section {
            caption: Texts.get("QUOR_STR_LBL_CONFIG_SOUND_CONF")

            SettingSwitch {
                objectName: "MusicSwitch"
                iconName: "volume"
                text: Texts.get("QUOR_STR_LBL_CONFIG_BGM_CONF")
                checked: manager.bgmEnabled
                onClicked: manager.PointerClickBgmVolumeSlider()
            }
            SettingSwitch {
                objectName: "EffectsSwitch"
                iconName: "star"
                text: Texts.get("QUOR_STR_LBL_CONFIG_SE_CONF")
                checked: manager.seEnabled
                onClicked: manager.PointerClickSeVolumeSlider()
            }
        }
        Section {
            Link {
                objectName: "BannerButton"
                iconName: "tv"
                text: Texts.get("QUOR_STR_LBL_CONFIG_TV_MOVIE")
                value: Texts.get(["QUOR_STR_STU_CONFIG_ON", "QUOR_STR_STU_CONFIG_ONLY_WIFI",
                                  "QUOR_STR_STU_CONFIG_OFF"][manager.bannerStatus] ?? "QUOR_STR_BTN_TV_MOVIE_ON")
                onClicked: manager.OnClickBannerButton()
            }
            Link {
                objectName: "RegionButton"
                iconName: "globe"
                text: Texts.get("QUOR_STR_BTN_REGION_CONF_REGION_CONF")
                value: Texts.get(manager.isJapan ? "QUOR_STR_BTN_REGION_JAPAN" : "QUOR_STR_BTN_REGION_US")
                onClicked: Screens.go(Screens.Region)
            }
            Link {
                objectName: "NetworkTestButton"
                iconName: "wifi"
                text: Texts.get("QUOR_STR_BTN_MENU_NETWORK_DIAGNOSTIC")
                onClicked: Screens.go(Screens.NetworkDiagnosis)
            }
        }
        Section {
            caption: Texts.get("QUOR_STR_BTN_MENU_ABOUT_APP")
            footnote: Texts.get("QUOR_STR_BTN_CONFIG_VERSION") + manager.appVersion

            Link {
                objectName: "AgreementButton"
                text: manager.isJapan ? Texts.get("QUOR_STR_BTN_CONFIG_LICENSE_AGREE")
                                      : Texts.get("QUOR_STR_BTN_CONFIG_LICENSE_AGREE_US",
                                                  { "[MIVO_USER_AGREEMENT]": Texts.get("MIVO_USER_AGREEMENT") })
                onClicked: manager.OnClickKiyakuButton()
            }
            Link {
                objectName: "PrivacyButton"
                text: manager.isJapan ? Texts.get("QUOR_STR_BTN_CONFIG_PRIVACY_POLICY")
                                      : Texts.get("QUOR_STR_BTN_CONFIG_PRIVACY_POLICY_US",
                                                  { "[MIVO_PRIVACY_POLICY]": Texts.get("MIVO_PRIVACY_POLICY") })
                onClicked: manager.OnClickPrivacyPolicyButton()
            }
            Link {
                objectName: "CaliforniaButton"
                visible: !manager.isJapan
                text: Texts.get("QUOR_STR_BTN_CONFIG_CA_PRIVACY_NOTICE_US",
                                { "[CA_PRIVACY_NOTICE]": Texts.get("CA_PRIVACY_NOTICE") })
                onClicked: manager.OnClickCAPrivacyNoticeButton()
            }
            Link {
                objectName: "SoftwareUseButton"
                visible: manager.hasSoftwareUse
                text: Texts.get("QUOR_STR_BTN_CONFIG_TERMSOFSERVICE")
                onClicked: manager.OnClickSoftwareUseButton()
            }
            Link {
                objectName: "CommerceButton"
                visible: manager.isJapan
                text: Texts.get("QUOR_STR_BTN_CONFIG_SHOP_LOW_01")
                onClicked: manager.OnClickShop01Button()
            }
            Link {
                objectName: "SettlementButton"
                visible: manager.isJapan
                text: Texts.get("QUOR_STR_BTN_CONFIG_SHOP_LOW_02")
                onClicked: manager.OnClickShop02Button()
            }
            Link {
                objectName: "LicenseButton"
                text: Texts.get("QUOR_STR_BTN_CONFIG_LICENSE_INFO")
                onClicked: manager.OnClickLicenseInfoButton()
            }
            Link {
                objectName: "OpenSourceButton"
                text: Texts.get("QUOR_STR_BTN_CONFIG_OSS")
                onClicked: manager.OnClickOSSLicenseButton()
            }
        }
    }

    Dialog {
        id: bannerPopup

        objectName: "BannerStatusSettingPopup"
        emblem: "tv"
        message: Texts.get("QUOR_STR_GUD_TV_MOVIE_INTRO_01")
        note: Texts.get("QUOR_STR_GUD_TV_MOVIE_INTRO_01_NOTE")
        hasYes: false

        Column {
            width: parent.width

            Repeater {
                model: ["QUOR_STR_BTN_TV_MOVIE_ON", "QUOR_STR_BTN_TV_MOVIE_ONLY_WIFI", "QUOR_STR_BTN_TV_MOVIE_OFF"]

                ChoiceRow {
                    required property int index
                    required property string modelData

                    text: Texts.get(modelData)
                    selected: index === manager.bannerStatus
                    onClicked: manager.OnClick_Status(index)
                }
            }
        }
    }
    WebviewPopup_Canvas { id: webPopup }
}
