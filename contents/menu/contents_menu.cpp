/*
 * Fills the content cache when the menu opens, labels the eyes and voice buttons with the skins in
 * use, and leads on to the other screens. Names are taken twice through takeNames: first from the
 * details stored locally, then from those that the server request hands over.
 */
#include "contents/menu/contents_menu.h"

#include "contents/skins/skin.h"
#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"
#include "ui/navigation/transition_manager.h"

using ContentsMenu = quor_22_hontai_contents_menu_SM;

// The menu is of use without the names, so a failure goes untold.
Task<> ContentsMenu::setUp()
{
    quor_1022_installable_read &cache = contentCache();
    cache.ClearBasicData();
    // A result that tests true is a failure, and the buttons then keep what they show.
    if (co_await cache.requestBasicDataOfCurrentRobot())
        co_return;
    co_await cache.SetupLocalCache();
    for (const ContentDetail &detail : cache.allDetails())
        takeNames(detail);
    co_await cache.RequestAllDetailsCoroutine(app().cdid(), std::bind_front(&ContentsMenu::takeNames, this));
}

// Changes a button only if this content holds the skin in use, so details may come in any order
// and those without it leave the labels alone.
void ContentsMenu::takeNames(const ContentDetail &detail)
{
    const auto take = [&](const SkinKind &kind, quor_1022_hontai_contents_Button *button) {
        for (const eyesDetails::Skin &skin : CreateSkinDetail(*detail, kind)) {
            if (skin.skinId == kind.skinIdInUse()) {
                button->SetSettingContentsName(skin.GetName());
                button->icon = skin.iconBase64;
            }
        }
    };
    take(SkinKind::eyes, eyesButton);
    take(SkinKind::voices, voiceButton);
}

Task<> ContentsMenu::goToTricks()
{
    using namespace RobotFirmwareVersion;
    // Tricks open only if the firmware check passes; eyes and voices open without one.
    if (co_await hasFirmwareFor(app().cdid(), eAvailableType::BehaviorContents, Screens::Contents))
        Util::Utility::GoToScene(Screens::Tricks);
}

void ContentsMenu::onClick_EyeTheme()
{
    Util::Utility::GoToScene(Screens::Eyes);
}

void ContentsMenu::onClick_Voice()
{
    Util::Utility::GoToScene(Screens::Voices);
}

#include "moc_contents_menu.cpp"
