/*
 * Slides a page in and out, and ties the back key and the reports to its open state.
 */
#include "friends/panels/friend_panel.h"

#include "friends/service/friend_calls.h"

TaskHandle FriendPanel::Show(BackKeyManager::Action onBack)
{
    m_onBack = std::move(onBack);
    m_backEntry.emplace(backKeyId, [this] { back(); });
    // On an open panel, Show() just replaces the back action, with no second report or slide.
    if (std::exchange(m_isOpen, true))
        return {};
    report("Show");
    emit opening();
    return slide->Show();
}

TaskHandle FriendPanel::Hide()
{
    if (!std::exchange(m_isOpen, false))
        return {};
    report("Hide");
    m_backEntry.reset();
    return slide->Hide();
}

void FriendPanel::back()
{
    // Copied, since the action may call Show() and so replace m_onBack while it runs.
    if (const BackKeyManager::Action onBack = m_onBack)
        onBack();
    else
        Hide();
}

void FriendPanel::report(const char *event) const
{
    if (!screenName.isEmpty())
        quor_1072_friend_SM::reportView(screenName + event);
}

#include "moc_friend_panel.cpp"
