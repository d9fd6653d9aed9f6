/*
 * Opens two popups about dances, one that celebrates a step and one that explains the home area,
 * and remembers for each robot whether the explanation was given. Each Show sets what is special
 * to its popup and then calls open(), which wires Yes, No and the back key and returns a handle
 * that lasts until the popup closes. Yes leads to another scene, unless the caller of a
 * celebration passed its own callback.
 */
#include "friends/dance/dance_popups.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "friends/service/friend_names.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/scene_popup.h"
#include "ui/sound/sound_manager.h"

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

constexpr auto flagKey = "FriendDanceTutorialFlag";

struct FriendDanceTutorialFlag {
    QMap<QString, bool> robots;
    JSON_RECORD(robots)
};

// Title and description, in the order of the types.
constexpr std::pair<eStringID, eStringID> wordsByType[] = {
    {QUOR_STR_GUD_FRIEND_DANCE_EXP_SET_ADDRESS, QUOR_STR_GUD_FRIEND_DANCE_EXP_SET_ADDRESS_NOTE_01},
    {QUOR_STR_GUD_FOOD_W_NEW_FRIEND_DANCE_LEARN_SHORT, QUOR_STR_GUD_FOOD_W_NEW_FRIEND_DANCE_LEARN_SHORT_NOTE},
    {QUOR_STR_GUD_FOOD_W_NEW_FRIEND_DANCE_LEARN_LONG, QUOR_STR_GUD_FOOD_W_NEW_FRIEND_DANCE_LEARN_LONG_NOTE},
};

void goToTrick(const QString &cmid)
{
    handOverTrick(cmid, {}, "friend");
    Util::Utility::Play_SE(SE::Yes);
    Util::Utility::GoToScene(Screens::Tricks);
}

void goToProfileEditor()
{
    app().HashAdd(GlobalParams::HASHKEY_FRIEND_UI_EDIT_PROFILE_DIRECT, true);
    Util::Utility::Play_SE(SE::Yes);
    Util::Utility::GoToScene(Screens::Friends);
}

} // namespace

TaskHandle DancePopup::open(Callback onYes)
{
    const auto close = [this] {
        Util::Utility::Play_SE(SE::No);
        Hide();
    };
    m_PopupManager->Setup(std::move(onYes), close);
    m_backEntry.emplace(BackKeyManager::SimplePopupSquareController, close);
    m_PopupManager->Show();
    return run(untilClosed(m_PopupManager.data()));
}

TaskHandle DancePopup::Hide()
{
    // Dropped before the popup closes, so that the back key can't close it a second time.
    m_backEntry.reset();
    return PopupController::Hide();
}

TaskHandle FriendDanceLearnPopupController::Show(TYPE type, const DanceProgress::Ability &learned, Callback cbYes)
{
    // TYPE_MAX is a kind of its own here, not an end marker: its value 2 picks the third row of
    // wordsByType, which must keep the order of the enum.
    isWhole = type == TYPE_MAX;
    isCentred = type != TYPE_REGION;
    textTitle = textOf(wordsByType[type].first).replace("[REGION]", inAppLanguage(learned.eventName));
    textDesc = textOf(wordsByType[type].second).replace("[DANCE_NAME]", titleOf(learned.progress.contentNames));
    // The bind holds a copy of the cmid, so Yes still works after `learned` is gone.
    return open(cbYes ? cbYes : std::bind(goToTrick, learned.progress.cmid));
}

void FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(const QString &cdid, bool flag)
{
    // Reads the whole map first, since one key holds the flags of all robots and storing replaces
    // them together.
    auto stored = PlayerPref_Manager::GetObjectAsJson<FriendDanceTutorialFlag>(flagKey);
    stored.robots.insert(cdid, flag);
    PlayerPref_Manager::SetObjectAsJson(flagKey, stored);
    PlayerPref_Manager::Save();
}

bool FriendDanceTutorialPopupController::LoadFriendDanceTutorialFlag(const QString &cdid)
{
    // A robot without an entry counts as not yet told, as value() falls back to false.
    return PlayerPref_Manager::GetObjectAsJson<FriendDanceTutorialFlag>(flagKey).robots.value(cdid);
}

TaskHandle FriendDanceTutorialPopupController::Show()
{
    return open(goToProfileEditor);
}

#include "moc_dance_popups.cpp"
