#include "ui/navigation/placeholder_screen.h"

#include "core/links/deep_link_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"
#include "ui/texts/text_manager.h"

namespace {

using enum eStringID;

enum Way { Unlisted, Listed };

struct Place {
    int screen;
    eStringID title;
    int parent;
    Way way = Unlisted; // Whether the parent's placeholder leads here, be it to a placeholder or to a real screen.
};

// clang-format off
constexpr Place places[] = {
    {1002101, QUOR_STR_LBL_REGST_REG_OZLE, 1004},
    {1002120, QUOR_STR_LBL_REGST_LINK_OZLE, 1004},
    {1005, QUOR_STR_BTN_OZLE_SCRN_OZLE_BODY, 1004},
    {1006, QUOR_STR_BTN_HOME_PLAY, 1004},
    {1010, QUOR_STR_BTN_HOME_OZLE_SCRN, 1004},
    {1011, QUOR_STR_LBL_PHOTO_LIST_SCRN_NAME, 1010, Listed},
    {1012, QUOR_STR_LBL_PHOTO_VIEW_SCRN_NAME, 1010},
    {1013, QUOR_STR_BTN_OZLE_SCRN_OZLE_AI, 1010, Listed},
    {1014, QUOR_STR_LBL_BODY_SCRN_NAME, 1010, Listed},
    {1015, QUOR_STR_LBL_VOLUME_SCRN_NAME, 1026, Listed},
    {1016, QUOR_STR_LBL_LANGUA_SCRN_NAME, 1026, Listed},
    {1017, QUOR_STR_LBL_WIFI_STUS_WIFI_STUT, 1026, Listed},
    {1018, QUOR_STR_LBL_WIFI_CONF_SCRN_NAME, 1017, Listed},
    {1021, QUOR_STR_BTN_HOME_OZLE_SCRN, 1010},
    {1022, QUOR_STR_LBL_CONTENT_SCRN_NAME, 1010, Listed},
    {1023, QUOR_STR_LBL_ACTION_SCRN_NAME, 1022},
    {1024, QUOR_STR_LBL_ACTION_SCRN_NAME, 1022},
    {1026, QUOR_STR_LBL_HARD_CONF_SCRN_NAME, 1010, Listed},
    {1027, QUOR_STR_LBL_PHOTO_CONF_SCRN_NAME, 1026, Listed},
    {1028, QUOR_STR_LBL_HARD_RESET_SCRN_NAME, 1026, Listed},
    {1029, QUOR_STR_BTN_CONFIG_LICENSE_AGREE, 1026, Listed},
    {1030, QUOR_STR_LBL_HARD_INFO_ABOUT_OZLE, 1026, Listed},
    {1031, QUOR_STR_LBL_SYSUPD_SCRN_NAME, 1026, Listed},
    {1032, QUOR_STR_BTN_HOME_SWITCH, 1004},
    {1033, QUOR_STR_LBL_REGST_REG_OZLE, 1004},
    {1035103, QUOR_STR_BTN_MENU_FIRST_REG, 1004},
    {1035104, QUOR_STR_LBL_TUTORIAL_SCRN_NAME, 1004},
    {1036, QUOR_STR_BTN_MENU_APP_CONF, 1004},
    {1037, QUOR_STR_BTN_CONFIG_LICENSE_AGREE, 1036},
    {1038, QUOR_STR_BTN_CONFIG_PRIVACY_POLICY, 1036},
    {1039, QUOR_STR_BTN_CONFIG_LICENSE_INFO, 1036},
    {1040, QUOR_STR_BTN_CONFIG_OSS, 1036},
    {1041, QUOR_STR_BTN_CONFIG_TERMSOFSERVICE, 1036},
    {1043, QUOR_STR_BTN_MENU_STORE, 1004},
    {1044, QUOR_STR_LBL_ACTION_SCRN_NAME, 1022, Listed},
    {1045, QUOR_STR_LBL_ACT_DETAIL_SCRN_NAME, 1044},
    {1046, QUOR_STR_LBL_EYE_SCRN_NAME, 1022, Listed},
    {1047, QUOR_STR_LBL_EYE_DETAIL_SCRN_NAME, 1046},
    {1048, QUOR_STR_LBL_VOICE_SCRN_NAME, 1022, Listed},
    {1049, QUOR_STR_LBL_VOICE_DETAIL_SCRN_NAME, 1048},
    {1050, QUOR_STR_LBL_EXAMN_SCRN_NAME, 1014},
    {1051, QUOR_STR_BTN_MENU_USER_PROF, 1004},
    {1052, QUOR_STR_BTN_MENU_USER_PROF, 1004},
    {1053, QUOR_STR_BTN_MENU_ABOUT_APP, 1004},
    {1054, QUOR_STR_LBL_USER_CONF_USER_PROF, 1004},
    {1055, QUOR_STR_BTN_MENU_FIRST_REG, 1004},
    {1056, QUOR_STR_LBL_RENAME_SCRN_NAME, 1026, Listed},
    {1057, QUOR_STR_LBL_ORGANIZE_SCRN_NAME, 1022, Listed},
    {1058, QUOR_STR_LBL_REGION_CONF_SCRN_NAME, 1036, Listed},
    {1059, QUOR_STR_LBL_TIMEZONE_SCRN_NAME, 1026, Listed},
    {1060, QUOR_STR_LBL_REGST_LINK_OZLE, 1004},
    {1061, QUOR_STR_LBL_PHOTO_LIST_STREAMING, 1011, Listed},
    {1062, QUOR_STR_LBL_ACT_SHARE_INTRO_01, 1004},
    {1063, QUOR_STR_LBL_SECURITY_SCRN_NAME, 1010, Listed},
    {1064, QUOR_STR_LBL_SHOP_COIN_SCRN_NAME, 1077, Listed},
    {1065, QUOR_STR_LBL_BROVAN_SCRN_NAME, 1004},
    {1066, QUOR_STR_BTN_HOME_SWITCH, 1004},
    {1067, QUOR_STR_LBL_STARTUP_SCRN_NAME, 1026, Listed},
    {1068, QUOR_STR_LBL_STARTUP_SCRN_NAME, 1067},
    {1069, QUOR_STR_LBL_MAP_SCRN_NAME, 1010, Listed},
    {1070, QUOR_STR_LBL_NOTICE_SCRN_NAME, 1004},
    {1071, QUOR_STR_BTN_HOME_FOOD, 1004},
    {1072, QUOR_STR_LBL_FRIEND_SCRN_NAME, 1010, Listed},
    {1073, QUOR_STR_LBL_ROBOT_COOP_SCRN_NAME, 1026, Listed},
    {1074, QUOR_STR_LBL_QUIET_MIVO_SCRN_NAME, 1026, Listed},
    {1076, QUOR_STR_LBL_PICTURE_BOOK_SCRN_NAME, 1004},
    {1077, QUOR_STR_LBL_MALL_SCRN_NAME, 1010, Listed},
    {1079, QUOR_STR_LBL_MAP_DEL_SCRN_NAME, 1026, Listed},
    {1080, QUOR_STR_LBL_USPRIVACY_SCRN_NAME, 1026, Listed},
    {1081, QUOR_STR_LBL_FOOD_BOOK_SCRN_NAME, 1071, Listed},
    {1082, QUOR_STR_LBL_OBJ_GRASP_SCRN_NAME, 1026, Listed},
    {1090, QUOR_STR_BTN_MENU_SUPPORT_INFO, 1004},
    {1207, QUOR_STR_LBL_FOOD_RECORD_SCRN_NAME, 1071, Listed},
    {1300, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_TITLE, 1036, Listed},
};
// clang-format on

} // namespace

void PlaceholderScreen::awake()
{
    QVariantList children;
    for (const Place &place : places) {
        if (place.screen == screen) {
            title = quor00_TextManager::GetLocalizeText(place.title);
            parentScreen = place.parent;
        } else if (place.parent == screen && place.way == Listed) {
            const QString caption = quor00_TextManager::GetLocalizeText(place.title);
            children.append(QVariantMap{{"screen", place.screen}, {"title", caption}});
        }
    }
    onwardScreens = children;
    if (parentScreen)
        BackKeyManager::BackKeySet(screen, parentScreen);
}

void PlaceholderScreen::start()
{
    // A link's target that nobody takes would shut later links out, and lead here again in place of home.
    if (QList{1062, 1066, 1070, 1076}.contains(screen))
        DeepLinkManager::Instance().Clear();
    // A new owner is sent to the profile to give a name, which the first owner settings can take as well.
    if (screen == 1054)
        Util::Utility::GoToScene(1001106);
}

void PlaceholderScreen::goTo(int other)
{
    Util::Utility::Play_SE(SE::Yes);
    Util::Utility::GoToScene(other);
}

#include "moc_placeholder_screen.cpp"
