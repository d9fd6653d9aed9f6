/*
 * Shows the contract page in a web popup when the scene starts, and goes to the robot settings
 * from the callback handed to Show().
 */
#include "ui/web/contract_info_screen.h"

#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/web/web_view_ui_plugin.h"

void quor_29_hontai_contractinfo_SM::start()
{
    WebViewUIPlugin::nativeViewOpened();
    const QString title = textOf(eStringID::QUOR_STR_BTN_CONFIG_LICENSE_AGREE);
    m_Page->Show(URL::URL_CONTRACT_INFO(), title, true, [] { Util::Utility::GoToScene(Screens::RobotSettings); });
}

void quor_29_hontai_contractinfo_SM::removed()
{
    // Pairs with nativeViewOpened() in start(), whichever way the scene is left.
    WebViewUIPlugin::nativeViewClosed();
}

#include "moc_contract_info_screen.cpp"
