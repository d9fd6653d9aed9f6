/*
 * Opens a panel with a friend list, shows the card of a tapped friend, and hands the outcome to
 * the caller's callback. The back key, a failed list request and a choice on the card all end in
 * Hide(), the first two with no profile. Each Show() starts from an empty profile cache and the
 * default view.
 */
#include "friends/lists/friend_list_popup.h"

#include "core/state/global_params.h"

using namespace quor_1072_friend_SM;
using AppSync::Friend::RobotFriend;

void FriendListPopupManager::awake()
{
    panel->backKeyId = BackKeyManager::FriendListPopupManager;
    browser->chooserBackKeyId = BackKeyManager::FriendListPopupManager2;
    connect(browser->list, &FriendListManager::tapped, this,
            [this](const RobotFriend &robot) { run(ShowProfileCoroutine(robot)); });
}

void FriendListPopupManager::Show(OnClose onClose)
{
    m_onClose = std::move(onClose);
    run(ShowCoroutine());
}

Task<> FriendListPopupManager::ShowCoroutine()
{
    browser->m_friendProfileDict.clear();
    browser->setView({});
    browser->clear();
    const TaskHandle sliding = panel->Show([this] { Hide({}); });
    if (co_await browser->RequestFriendListCoroutine({}, true))
        co_return;
    // The list is requested while the panel slides in; after a failure, Hide() waits until that
    // slide has ended.
    co_await sliding;
    Hide({});
}

// Takes the robot by value, because the coroutine outlives the signal's argument.
Task<> FriendListPopupManager::ShowProfileCoroutine(RobotFriend robot)
{
    auto profile = co_await RequestFriendProfileWithCacheCoroutine(&browser->m_friendProfileDict, robot.cdid);
    if (!profile)
        co_return;
    if (robot.isNew || robot.isNewFeeding) {
        if (!co_await RequestFriendMutationCoroutine(
                quorAPIRequest_AppSyncFriendMutationReadRobotFriendProfile(app().cdid(), robot.cdid)))
            co_return;
        // The profile is a copy of the cached entry, so both must lose the mark, or a second tap
        // would show the friend as new again.
        profile->isNew = browser->m_friendProfileDict[robot.cdid].isNew = false;
        browser->list->ReadNew(robot.cdid);
    }
    const auto cancel = [this] {
        m_cardBackEntry.reset();
        m_profilePopup->Hide();
    };
    m_cardBackEntry.emplace(BackKeyManager::FriendListPopupManager2, cancel);
    m_profilePopup->Show(*profile, FriendProfilePopupManager::Friend, cancel, [this, profile] { Hide(profile); });
}

void FriendListPopupManager::Hide(std::optional<Profile> chosen)
{
    browser->clear();
    m_cardBackEntry.reset();
    if (m_profilePopup->IsOpen())
        m_profilePopup->HideImmediately();
    panel->Hide();
    // Taken out before the call, so a second Hide() calls nothing, and the callback may itself
    // call Show() with a new one.
    if (const OnClose onClose = std::exchange(m_onClose, {}))
        onClose(chosen, browser->view().nearOnly);
}

#include "moc_friend_list_popup.cpp"
