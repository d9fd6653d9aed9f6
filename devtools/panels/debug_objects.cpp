/*
 * Holds the components that a developer's scenes use to move a menu, mark what lacks a server,
 * pretend a state of registration and look into a file. The two switches keep a flag that tells
 * what their next call will do, and their start() makes the first call, which hides. The
 * registration component keeps its milestone in the preferences, so that it outlasts the reload it
 * asks for.
 */
#include "devtools/panels/debug_objects.h"

#include "core/files/file_utility.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/scene/frame_rate.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace {
constexpr auto milestoneKey = "DBGMS";
}

void DEBUG_DebugMenuManager::ShowHide_DEBUGMenu()
{
    // Moved far below instead of hidden, so the item's own visibility stays untouched.
    constexpr QPointF offScreen(0, 30'000);
    if (auto *root = qobject_cast<QQuickItem *>(world().find(rootName))) {
        root->setPosition(DebugObjects_DisplayState ? QPointF() : offScreen);
        // True means that the next call shows. Without the root object the flag keeps its value,
        // so the order of turns isn't upset.
        DebugObjects_DisplayState = !DebugObjects_DisplayState;
    }
}

void DEBUG_APITextManager::ShowHide_APILack()
{
    for (QQuickItem *mark : SceneTree::all<QQuickItem>(world().root())) {
        if (mark->objectName().contains("NOAPI"))
            SceneObject::setShown(mark, APIObjects_DisplayState);
    }
    APIObjects_DisplayState = !APIObjects_DisplayState;
}

void DEBUG_KARI_HontaiAdminManager::start()
{
    shared<FrameRate>().target = 30;
    // The first start stores milestone 1, and later starts read back what was kept.
    if (PlayerPref_Manager::HasKey(milestoneKey))
        milestone = PlayerPref_Manager::GetInt(milestoneKey, 1);
    else
        keepMilestone(1);
}

void DEBUG_KARI_HontaiAdminManager::update()
{
    // A change that was announced takes effect at the next update, not within the call that
    // announced it.
    if (user_DeviceRegisterChangesFlag)
        perform_user_DeviceRegisterChangesFlag();
}

void DEBUG_KARI_HontaiAdminManager::keepMilestone(int number)
{
    milestone = number;
    PlayerPref_Manager::SetInt(milestoneKey, number);
    PlayerPref_Manager::Save();
}

void DEBUG_KARI_HontaiAdminManager::ChangeMilestone()
{
    // 3 - milestone swaps 1 and 2. It is saved before the scene loads, since the component there
    // reads it from the preferences.
    if (milestone == 1 || milestone == 2)
        keepMilestone(3 - milestone);
    else if (milestone == 0 && !PlayerPref_Manager::HasKey(milestoneKey))
        keepMilestone(1);
    world().loadScene("1000_bootup");
}

void DEBUG_KARI_HontaiAdminManager::FirstTimeRegComplete()
{
    user_FirstTimeDeviceRegComplete = true;
    // With one device or none, the flag for unregistered devices stays as it was.
    if (user_NumberOfDevices > 1)
        user_NonRegisteredDevicesAvailable = false;
}

void DEBUG_KARI_HontaiAdminManager::perform_user_DeviceRegisterChangesFlag()
{
    // Lowered first, so that one announcement is handled once. With devices left, nothing else
    // changes.
    user_DeviceRegisterChangesFlag = false;
    if (user_NumberOfDevices == 0) {
        user_UserRegistrationComplete = user_FirstTimeDeviceRegComplete = false;
        user_MultipleRegisteredDevicesAvailable = user_NonRegisteredDevicesAvailable = false;
    }
}

void DEBUG_cdidReader::start()
{
    Log::debug(phone().dataFolder());
    const QString path = phone().dataFolder() + "/cdid_UserTest1.txt";
    const auto content = Util::Utility::ReadFile(path);
    // split() gives at least one piece, so last() has something to return even for an empty file.
    if (QObject *text = world().find("CDID_DEBUG_Text"))
        text->setProperty("text", content ? QString(*content).split(QRegularExpression("\r\n|\r|\n")).last() : path);
}

#include "moc_debug_objects.cpp"
