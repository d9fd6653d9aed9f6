/*
 * Lets one patrol page give way to another: a page holds its back entry from appear() to Hide(),
 * and visit() waits for that entry to go before it shows its own page again.
 */
#include "security/pages/patrol_page.h"

#include "security/service/patrol_dialogs.h"

void PatrolPage::appear()
{
    isShown = true;
    m_backEntry.emplace(m_backKeyId, [this] { goBack(); });
}

void PatrolPage::Hide()
{
    isShown = false;
    m_backEntry.reset();
}

Task<bool> PatrolPage::visit(PatrolPage *page)
{
    if (!co_await page->Show())
        co_return false;
    isShown = false;
    // It keeps its entry while it has given way in its turn.
    co_await until([page] { return !page->m_backEntry; });
    isShown = true;
    co_return true;
}

void PatrolPage::begin(Task<> flow)
{
    // A flow begun while another runs is dropped, not queued, so two never change a page at once.
    if (!isBusy())
        m_flow = run(std::move(flow));
}

Task<std::optional<QString>> Security::askReading(quor_1056_edit_page *page, QString name, eStringID title,
                                                  eStringID guide, bool isJapanese)
{
    page->Setup(name, {}, {}, text(title), {}, text(guide), isJapanese, false, false);
    const auto reading = co_await page->Ask(Screens::Patrol);
    co_await page->Hide();
    co_return reading;
}

#include "moc_patrol_page.cpp"
