/*
 * Turns a popup's buttons and the back key into an answer that a coroutine can wait for. The
 * constructor shows the popup, answer() can be awaited repeatedly, and either close method ends
 * it.
 */
#include "friends/panels/open_question.h"

#include "friends/service/friend_calls.h"
#include "ui/sound/sound_manager.h"

OpenQuestion::OpenQuestion(SimplePopup_Manager *popup, int backKeyId, QString screenName)
    : m_popup(popup), m_screenName(std::move(screenName))
{
    // The callbacks share ownership of the answer, so they stay valid if the popup keeps them
    // longer than this object lives.
    const auto say = [answer = m_answer](bool yes) { *answer = yes; };
    popup->Setup(std::bind(say, true), std::bind(say, false));
    m_backEntry.emplace(backKeyId, std::bind(say, false));
    report("Show");
    popup->Show();
}

Task<bool> OpenQuestion::answer()
{
    // Drops an earlier answer, so that each round waits for a new one.
    m_answer->reset();
    co_await until([this] { return m_answer->has_value(); });
    const bool yes = **m_answer;
    Util::Utility::Play_SE(yes ? SE::Yes : SE::No);
    report(yes ? "Yes" : "No");
    co_return yes;
}

TaskHandle OpenQuestion::close()
{
    report("Hide");
    m_backEntry.reset();
    return m_popup->Hide();
}

void OpenQuestion::closeAtOnce()
{
    report("Hide");
    m_backEntry.reset();
    m_popup->HideImmediately();
}

void OpenQuestion::report(const char *event) const
{
    if (!m_screenName.isEmpty())
        quor_1072_friend_SM::reportView(m_screenName + event);
}
