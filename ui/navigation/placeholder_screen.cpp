#include "ui/navigation/placeholder_screen.h"

#include "core/texts/text_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

namespace {

using enum eStringID;

// One row of the table. The title is kept as a text id, and awake() turns it into words when the
// screen starts. Parent is the screen to go back to, which need not be home: the Eula row leads to
// AppSettings.
struct Place {
    int screen;
    eStringID title;
    int parent;
};

// clang-format off
constexpr Place places[] = {
    {Screens::RegistrationStart, QUOR_STR_LBL_REGST_REG_OZLE, Screens::Home},
    {Screens::RegistrationEnd, QUOR_STR_LBL_REGST_LINK_OZLE, Screens::Home},
    {Screens::RobotState, QUOR_STR_BTN_OZLE_SCRN_OZLE_BODY, Screens::Home},
    {Screens::RobotAi, QUOR_STR_BTN_OZLE_SCRN_OZLE_AI, Screens::RobotPage},
    {Screens::UserEngagement, QUOR_STR_BTN_HOME_OZLE_SCRN, Screens::RobotPage},
    {Screens::ActionList, QUOR_STR_LBL_ACTION_SCRN_NAME, Screens::Contents},
    {Screens::ActionInstall, QUOR_STR_LBL_ACTION_SCRN_NAME, Screens::Contents},
    {Screens::ChangeRobot, QUOR_STR_BTN_HOME_SWITCH, Screens::Home},
    {Screens::FirstRegistrationHelp, QUOR_STR_BTN_MENU_FIRST_REG, Screens::Home},
    {Screens::Eula, QUOR_STR_BTN_CONFIG_LICENSE_AGREE, Screens::AppSettings},
    {Screens::PrivacyPolicy, QUOR_STR_BTN_CONFIG_PRIVACY_POLICY, Screens::AppSettings},
    {Screens::IntellectualProperty, QUOR_STR_BTN_CONFIG_LICENSE_INFO, Screens::AppSettings},
    {Screens::OpenSourceLicenses, QUOR_STR_BTN_CONFIG_OSS, Screens::AppSettings},
    {Screens::TermsOfService, QUOR_STR_BTN_CONFIG_TERMSOFSERVICE, Screens::AppSettings},
    {Screens::RobotAndPeripheralsStore, QUOR_STR_BTN_MENU_STORE, Screens::Home},
    {Screens::TrickDetail, QUOR_STR_LBL_ACT_DETAIL_SCRN_NAME, Screens::Tricks},
    {Screens::EyeDetail, QUOR_STR_LBL_EYE_DETAIL_SCRN_NAME, Screens::Eyes},
    {Screens::VoiceDetail, QUOR_STR_LBL_VOICE_DETAIL_SCRN_NAME, Screens::Voices},
    {Screens::AutoDiagnostic, QUOR_STR_LBL_EXAMN_SCRN_NAME, Screens::BodyCondition},
    {Screens::UserAdmin, QUOR_STR_BTN_MENU_USER_PROF, Screens::Home},
    {Screens::AccountSetting, QUOR_STR_BTN_MENU_USER_PROF, Screens::Home},
    {Screens::AboutApp, QUOR_STR_BTN_MENU_ABOUT_APP, Screens::Home},
    {Screens::WebView, QUOR_STR_BTN_MENU_SUPPORT_INFO, Screens::Home},
    {Screens::LifeLog, QUOR_STR_LBL_FOOD_RECORD_SCRN_NAME, Screens::Feeding},
};
// clang-format on

} // namespace

// Takes the first row with this id, so a second row for the same screen would have no effect.
void PlaceholderScreen::awake()
{
    const Place *place = std::ranges::find(places, screen, &Place::screen);
    // Without a row the title stays empty, parentScreen stays 0 and no back entry is pushed.
    if (place == std::end(places))
        return;
    title = textOf(place->title);
    parentScreen = place->parent;
    // Pushed under the screen's own id, so an earlier entry of this screen goes, along with what
    // lay above it.
    BackKeyManager::BackKeySet(screen, parentScreen);
}

void PlaceholderScreen::goBack()
{
    // The sound is asked for here because the press comes from the button and not through the back
    // key's entry, which leads to the same parent.
    Util::Utility::Play_SE(SE::Yes);
    Util::Utility::GoToScene(parentScreen);
}

#include "moc_placeholder_screen.cpp"
