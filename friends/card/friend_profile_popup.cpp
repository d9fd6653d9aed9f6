/*
 * Puts a robot's card into a general popup and chooses its title, buttons and OK state by mode.
 * Show hands the callbacks to m_PopupManager, and the click handlers pass each click on to it, so
 * the callbacks are kept there and not here. Opening, hiding and clicking are also reported.
 */
#include "friends/card/friend_profile_popup.h"

#include "core/state/global_params.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"

using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

// The title and the OK button, in the order of the modes.
constexpr std::pair<eStringID, eStringID> wordsByMode[] = {
    {QUOR_STR_GUD_FOOD_W_FRIEND_INTRO_03, QUOR_STR_BTN_FOOD_W_FRIEND_FEED},
    {QUOR_STR_GUD_FOOD_W_NEW_FRIEND_INTRO_03, QUOR_STR_BTN_FOOD_W_NEW_FRIEND_FEED},
    {QUOR_STR_GUD_NEW_FRIEND_INTRO_02, QUOR_STR_BTN_NEW_FRIEND_INTRO_02},
    {QUOR_STR_GUD_FOOD_W_FRIEND_FINISH, QUOR_STR_BTN_NEW_FRIEND_INTRO_02},
    {QUOR_STR_GUD_NEW_FRIEND_INTRO_02, QUOR_STR_BTN_GENERAL_OK},
};

} // namespace

TaskHandle FriendProfilePopupManager::Show(const Profile &profile, Mode mode, Callback onCancel, Callback onOk,
                                           bool isTutorial)
{
    // The popup takes OK before cancel, the reverse of this method's own parameters.
    m_PopupManager->Setup(std::move(onOk), std::move(onCancel));
    m_profileContent->Setup(profile);
    isInvitation = mode == Friend || mode == Matching;
    // OK is disabled only for an invitation outside the tutorial while the current robot may not
    // feed with a friend. With BecomeFriend, for example, isInvitation is false and OK stays
    // enabled.
    isOkEnabled = isTutorial || !isInvitation || !app().GetCurrentRobotInfo().IsForbiddenFeedWithFriend();
    hasCancel = mode != QRCode;
    const QString name = GetMivoName(profile, true);
    // Texts may hold either placeholder, so the first is turned into the second and both are
    // filled at once. The mode is the index into wordsByMode: QRCode is 4 and takes the fifth row,
    // so a new mode needs a row at the same place.
    title = textOf(wordsByMode[mode].first).replace("[FRIEND_NAME]", "[MIVO_NAME]").replace("[MIVO_NAME]", name);
    okText = textOf(wordsByMode[mode].second);
    // The report waits for the popup to open, and so does whoever awaits the handle.
    return run([this]() -> Task<> {
        co_await m_PopupManager->Show();
        reportView("FriendProfilePopupShow");
    });
}

TaskHandle FriendProfilePopupManager::Hide()
{
    reportView("FriendProfilePopupHide");
    return m_PopupManager->Hide();
}

void FriendProfilePopupManager::HideImmediately()
{
    reportView("FriendProfilePopupHide");
    m_PopupManager->HideImmediately();
}

void FriendProfilePopupManager::OnClick_Ok()
{
    m_PopupManager->OnClickYesButton();
    reportView("FriendProfilePopupOk");
}

void FriendProfilePopupManager::OnClick_Cancel()
{
    m_PopupManager->OnClickNoButton();
    reportView("FriendProfilePopupCancel");
}

#include "moc_friend_profile_popup.cpp"
