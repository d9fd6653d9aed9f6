/*
 * Maps screen ids to the scenes that show them and to the screen that the back key leads to, in a
 * fixed table searched by id. Two ids can share one scene: PhotoList and PhotoViewer both name the
 * photo list viewer, so a scene name does not tell which screen is meant. A backTo holds a screen
 * id too, so following it takes another lookup: LiveVideo leads to PhotoList, that to RobotPage,
 * whose row has none. Rows without one hold 0, the value of Screens::unknown. The table is
 * constant and has static storage, so the pointers and the span handed out stay valid for the
 * whole run.
 */
#include "ui/navigation/scene_table.h"

namespace {

// clang-format off
constexpr SceneRoute routes[] = {
    {Screens::BootLogo, "1001_101_boot_logo"},
    {Screens::BootUserCheck, "1001_102_boot_uCheck"},
    {Screens::SignIn, "1001_103_boot_signin"},
    {Screens::FirstAgreement, "1001_104_user_agreement"},
    {Screens::AppInstructions, "1001_105_app_instr"},
    {Screens::FirstOwnerSettings, "1001_106_user_setting"},
    {Screens::LoginCheck, "1001_107_login_check"},
    {Screens::UpdatedAgreement, "1001_116_user_agreement_check"},
    {Screens::FirstRegion, "1001_117_user_region"},
    {Screens::RegistrationStart, "1002_101_boot_registration_01_start"},
    {Screens::RegistrationEnd, "1002_120_boot_registration_20_end"},
    {Screens::Home, "1004_home"},
    {Screens::RobotState, "1005_hontaistate"},
    {Screens::PlayRoom, "1006_play_common", Screens::Home},
    {Screens::RobotPage, "1010_hontaiscreen"},
    {Screens::PhotoList, "1011_1012_hontai_photo_list_viewer", Screens::RobotPage},
    {Screens::PhotoViewer, "1011_1012_hontai_photo_list_viewer", Screens::RobotPage},
    {Screens::RobotAi, "1013_hontai_ai"},
    {Screens::BodyCondition, "1014_hontai_body"},
    {Screens::Volume, "1015_hontai_soundsetting", Screens::RobotSettings},
    {Screens::RobotLanguage, "1016_hontai_langsetting", Screens::RobotSettings},
    {Screens::WifiStatus, "1017_hontai_wifi_status"},
    {Screens::WifiSetting, "1018_hontai_wifi_setting"},
    {Screens::UserEngagement, "1021_hontai_userengagement"},
    {Screens::Contents, "1022_hontai_contents", Screens::RobotPage},
    {Screens::ActionList, "1023_hontai_action_list"},
    {Screens::ActionInstall, "1024_hontai_action_install"},
    {Screens::RobotSettings, "1026_hontai_setting_menu", Screens::RobotPage},
    {Screens::PhotoSetting, "1027_hontai_setting_photo", Screens::RobotSettings},
    {Screens::FactoryReset, "1028_hontai_setting_initialize", Screens::RobotSettings},
    {Screens::Contract, "1029_hontai_contractinfo", Screens::RobotSettings},
    {Screens::EquipmentInfo, "1030_1031_hontai_setting_equipmentinfo_systemupdate", Screens::RobotSettings},
    {Screens::SystemUpdate, "1031_system_update_setting"},
    {Screens::ChangeRobot, "1032_hontai_change"},
    {Screens::AddRobot, "1033_hontai_add"},
    {Screens::FirstRegistrationHelp, "1035_103_firsttimeregistration"},
    {Screens::Tutorial, "1035_104_tutorial"},
    {Screens::AppSettings, "1036_app_setting_menu", Screens::Home},
    {Screens::Eula, "1037_app_setting_legalinfo_eula"},
    {Screens::PrivacyPolicy, "1038_app_setting_legalinfo_pp"},
    {Screens::IntellectualProperty, "1039_app_setting_legalinfo_intelproperty"},
    {Screens::OpenSourceLicenses, "1040_app_setting_legalinfo_oss"},
    {Screens::TermsOfService, "1041_app_setting_legalinfo_tos"},
    {Screens::RobotAndPeripheralsStore, "1043_hontai_store_hontaiandperipheral"},
    {Screens::Tricks, "1044_hontai_content_behaviour", Screens::Contents},
    {Screens::TrickDetail, "1045_hontai_content_behaviourdetail"},
    {Screens::Eyes, "1046_hontai_content_eyetheme", Screens::Contents},
    {Screens::EyeDetail, "1047_hontai_content_eyethemedetail"},
    {Screens::Voices, "1048_hontai_content_voice", Screens::Contents},
    {Screens::VoiceDetail, "1049_hontai_content_voicedetail"},
    {Screens::AutoDiagnostic, "1050_autodiagnostic"},
    {Screens::UserAdmin, "1051_useradmin"},
    {Screens::AccountSetting, "1052_accountsetting"},
    {Screens::AboutApp, "1053_aboutapp"},
    {Screens::OwnerProfile, "1054_userprofile"},
    {Screens::FirstSetup, "1055_hontaifirsttimereg"},
    {Screens::RobotName, "1056_hontai_setting_name_edit", Screens::RobotSettings},
    {Screens::OrganizeContents, "1057_hontai_contents_organize", Screens::Contents},
    {Screens::Region, "1058_user_region"},
    {Screens::TimeZone, "1059_hontai_timezone"},
    {Screens::AddRobotGuidance, "1060_hontai_add_guidance"},
    {Screens::LiveVideo, "1061_hontai_video_stream", Screens::PhotoList},
    {Screens::SharedTrick, "1062_install_shared_behavior"},
    {Screens::Patrol, "1063_hontai_security"},
    {Screens::Purchasing, "1064_purchasing"},
    {Screens::RemoteConsole, "1065_hontai_emergency"},
    {Screens::ChooseWatchRobot, "1066_select_brovan"},
    {Screens::AutoWakeUp, "1067_hontai_setting_autowakeup"},
    {Screens::AutoWakeUpOnce, "1068_hontai_setting_autowakeup_once"},
    {Screens::HomeMap, "1069_hontai_map"},
    {Screens::PushedNews, "1070_push_notification_news"},
    {Screens::Feeding, "1071_feed"},
    {Screens::Friends, "1072_friend"},
    {Screens::RobotLink, "1073_hontai_setting_cooperation"},
    {Screens::QuietMode, "1074_hontai_setting_quiet"},
    {Screens::PictureBook, "1076_book"},
    {Screens::Shop, "1077_shop"},
    {Screens::MapReset, "1079_hontai_setting_resetmap"},
    {Screens::BioInfoBackup, "1080_hontai_setting_bioinfo"},
    {Screens::FoodCollection, "1081_zukan"},
    {Screens::BiteStrength, "1082_hontai_setting_bite"},
    {Screens::WebView, "1090_webview"},
    {Screens::LifeLog, "1207_lifelog"},
    {Screens::NetworkDiagnosis, "1300_network_diagnostic_tool"},
};
// clang-format on

} // namespace

// The id must match in full, as nothing here cuts a page's seven digits down to its screen's four.
// WifiSetting (1018) finds its row, while WifiMenu (1018001) gives null although it is a page of
// that screen. BootLogo (1001101) has seven digits and a row of its own, so the length of an id
// does not tell whether it has a scene. Callers must check for null before they read the scene or
// backTo.
const SceneRoute *SceneRoute::of(int screen)
{
    // The search runs from the top and stops at the first match, so the rows need no order. A
    // second row for the same id would never be reached from here, though all() would still list
    // it.
    const auto *route = std::find_if(std::begin(routes), std::end(routes),
                                     [=](const SceneRoute &candidate) { return candidate.screen == screen; });
    // The result points into the table itself, so the caller must not free it. An id of 0 ends up
    // as null as well, since no row has it.
    return route == std::end(routes) ? nullptr : route;
}

// Gives the rows in the order in which they are written. A caller that collects scene names from
// them meets the photo viewer's scene twice, once for each of its two ids.
std::span<const SceneRoute> SceneRoute::all()
{
    // The span takes its length from the array, so a new row needs no count changed.
    return routes;
}
