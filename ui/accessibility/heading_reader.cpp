#include "ui/accessibility/heading_reader.h"

#include "ui/accessibility/spoken_items.h"
#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"

#include <QAccessible>
#include <QQuickWindow>

void HeadingReader::start()
{
    run(follow());
}

Task<> HeadingReader::follow()
{
    constexpr double interval = 0.2;
    const QWindow *window = world().root()->window();
    bool isActive = window->isActive();
    bool isAway = false; // Not where no window manager makes a window active.
    for (;; co_await seconds(interval)) {
        if (std::exchange(isActive, window->isActive()) != isActive) {
            isAway = !isActive;
            if (isActive) // By itself, a reader says only the window's name.
                SpokenPlace::tellAgain();
        }
        if (!QAccessible::isActive()) {
            constexpr double wakingTime = 1; // A reader that has just come doesn't listen yet.
            m_told.clear();
            while (!QAccessible::isActive())
                co_await seconds(interval);
            co_await seconds(wakingTime);
        }
        if (!isAway && !UIDisabledManager::Instance().swallowsInput() && !OpenPopup::topmost())
            tellPlace(); // A popup takes the focus, and is read by that.
    }
}

void HeadingReader::tellPlace()
{
    QQuickWindow *window = world().root()->window();
    QList<QObject *> headings;
    QObject *fresh = nullptr;
    for (const QAccessibleInterface *element : SpokenPlace::introduction(window)) {
        if (element->role() != QAccessible::Heading)
            continue;
        headings.append(element->object());
        if (isNews(element->object(), element->text(QAccessible::Name)) && !fresh)
            fresh = element->object();
    }
    if (!fresh && SpokenPlace::isLost())
        fresh = headings.value(0);
    // Whoever is typing must hear what he types.
    const QQuickItem *focused = window->activeFocusItem();
    if (fresh && !(focused && focused->flags().testFlag(QQuickItem::ItemAcceptsInputMethod)))
        SpokenPlace::moveTo(fresh);
}

// Not on the way back to a page, where the control that led away has the focus again.
bool HeadingReader::isNews(QObject *heading, const QString &words)
{
    m_told.removeIf([](const Told &told) { return !told.heading; });
    const auto told = std::ranges::find_if(m_told, [=](const Told &told) { return told.heading == heading; });
    if (told == m_told.end()) {
        m_told.append({heading, words});
        return true;
    }
    return std::exchange(told->words, words) != words;
}

#include "moc_heading_reader.cpp"
