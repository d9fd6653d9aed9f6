#include "ui/accessibility/heading_reader.h"

#include "ui/accessibility/spoken_events.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"
#include "ui/screen/pointed_control.h"

#include <QAccessible>
#include <QQuickWindow>

namespace {

// Of a wait, in looks, each after a fifth of a second. A longer one is told.
constexpr int shortWait = 8;

} // namespace

void HeadingReader::start()
{
    UIDisabledManager::Instance(); // It swallows keys, but first asks those who came after it.
    world().root()->window()->installEventFilter(this);
    run(follow());
}

bool HeadingReader::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::KeyPress && m_looksWhileBlocked >= shortWait) {
        const auto *key = static_cast<QKeyEvent *>(event);
        if ((key->key() == Qt::Key_Tab || key->key() == Qt::Key_Backtab) && !key->isAutoRepeat())
            SpokenWords::signOfWaiting() ? SpokenPlace::tellAgain() : SpokenEvents::tellWait();
    }
    return false;
}

// While the app stands still, a reader takes it for dead after a moment, and drops what it was just asking about.
void HeadingReader::update()
{
    constexpr double patience = 0.8, askingTime = 0.1;
    const double frameBefore = std::exchange(m_frameAt, world().clock().real());
    if (m_frameAt - frameBefore > patience && SpokenPlace::heardAt() > frameBefore - askingTime)
        SpokenPlace::tellAgain();
}

Task<> HeadingReader::follow()
{
    constexpr double interval = 0.2;
    const QWindow *window = world().root()->window();
    bool isActive = window->isActive();
    bool isAway = false; // Not where no window manager makes a window active.
    // A screen turns to its first page in start().
    co_await nextFrame();
    for (;; co_await seconds(interval)) {
        if (std::exchange(isActive, window->isActive()) != isActive) {
            isAway = !isActive;
            if (isActive) // By itself, a reader says only the window's name.
                SpokenPlace::tellAgain();
        }
        if (!QAccessible::isActive()) {
            constexpr double wakingTime = 1; // A reader that has just come doesn't listen yet.
            m_told.clear();
            SpokenPlace::leave();
            while (!QAccessible::isActive())
                co_await seconds(interval);
            co_await seconds(wakingTime);
        }
        if (!isAway)
            tellPlace();
    }
}

void HeadingReader::tellPlace()
{
    const OpenPopup *popup = OpenPopup::topmost();
    if ((popup && !popup->isAtRest()) || transitionManager::isLeaving())
        return;
    const bool isAnswered = m_popup && !popup; // Which may lead to another screen right away.
    if (const quint64 turn = popup ? popup->turn() : 0; std::exchange(m_popup, turn) != turn) {
        m_toldInPopup.clear();
        if (popup && !SpokenPlace::isWithin(popup->item()) && !SpokenWords::isNotice(popup->item()))
            SpokenPlace::moveTo(popup->item());
    }
    if (isInShortWait() || isComingFromWait() || isComingBack() || isAnswered)
        return;
    tellWhatCanBeUsed();
    // Whoever is typing must hear what he types, whoever comes back is at what led him away, and whoever is shown a
    // control has been told of that.
    const bool isFirstLook = m_told.isEmpty() && !m_popup;
    const QQuickItem *focused = world().root()->window()->activeFocusItem();
    const bool isTyping = focused && focused->flags().testFlag(QQuickItem::ItemAcceptsInputMethod);
    const bool isBack = isFirstLook && focused && focused->activeFocusOnTab() && SpokenPlace::isAt(focused);
    QObject *heading = freshHeading();
    const bool isShown = heading && PointedControl::keepsKeysFrom(qobject_cast<QQuickItem *>(heading));
    if (heading && !isTyping && !isBack && !isShown)
        SpokenPlace::moveTo(heading);
    else if (SpokenPlace::isRenamed()) // "Next" may have become "Start" on a new page, whose heading comes first.
        SpokenPlace::tellAgain();
    SpokenEvents::tellUncoveredNotices();
}

// By itself, a reader tells only the opposite.
void HeadingReader::tellWhatCanBeUsed()
{
    QQuickItem *control = SpokenPlace::usableAgain();
    if (!control)
        return;
    if (SpokenPlace::isAt(control)) {
        control->forceActiveFocus(Qt::TabFocusReason);
        SpokenPlace::tellAgain();
    } else { // It may have become usable by what the reader is at.
        world().destroy(m_notice);
        const QString name = QAccessible::queryAccessibleInterface(control)->text(QAccessible::Name);
        m_notice = world().spawn("SpokenNotice", control, {{"text", name}});
    }
}

// A longer one has a page of its own to tell.
bool HeadingReader::isInShortWait()
{
    m_looksWhileBlocked = UIDisabledManager::Instance().swallowsInput() ? m_looksWhileBlocked + 1 : 0;
    return m_looksWhileBlocked > 0 && m_looksWhileBlocked < shortWait;
}

// The sign stays a few frames longer than the block.
bool HeadingReader::isComingFromWait()
{
    if (m_looksWhileBlocked > 0 || !m_waitedAt || SpokenWords::signOfWaiting())
        return false;
    QQuickItem *control = std::exchange(m_waitedAt, nullptr);
    const bool isBack = control->hasActiveFocus() && SpokenPlace::isLost() && !AccessibleUIGroupRoot::covers(control);
    if (isBack)
        SpokenPlace::comeBackTo(control);
    return isBack;
}

// The control that led away is told at the second look, when it shows what has come of it.
bool HeadingReader::isComingBack()
{
    const bool wasComingBack = std::exchange(m_isComingBack, SpokenPlace::isUntold());
    if (m_isComingBack && wasComingBack)
        SpokenPlace::tellAgain();
    return m_isComingBack;
}

QObject *HeadingReader::freshHeading()
{
    m_look += !m_popup;
    const QList<QAccessibleInterface *> introduction = SpokenWords::introduction(world().root()->window());
    QObject *first = introduction.isEmpty() ? nullptr : introduction.first()->object(), *fresh = nullptr;
    QStringList texts;
    for (const QAccessibleInterface *element : introduction) {
        if (element->role() != QAccessible::Heading)
            texts.append(element->text(QAccessible::Name));
    }
    for (const QAccessibleInterface *element : introduction) {
        auto *heading = qobject_cast<QQuickItem *>(element->object());
        if (element->role() != QAccessible::Heading || (heading != first && listAround(heading)))
            continue; // Scrolling brings others.
        const QString words = element->text(QAccessible::Name);
        QString rest = heading == first ? texts.join('\n') : QString();
        QStringList page{words};
        if (m_popup) { // Its pages may share a heading. A counter makes no new page.
            page += SpokenWords::below(heading);
            rest = page.join('\n').removeIf([](QChar sign) { return sign.isDigit(); });
        }
        // What comes a moment after the page is still told with its first heading.
        const bool isTold = SpokenPlace::isAt(first) && std::ranges::all_of(page, SpokenPlace::isIntroduced);
        if (isNews({heading, words, rest, m_look}) && !fresh && !isTold)
            fresh = heading;
    }
    if (fresh)
        return fresh;
    QQuickItem *sign = m_looksWhileBlocked > 0 ? SpokenWords::signOfWaiting() : nullptr;
    if (sign && !SpokenPlace::isAt(sign)) {
        m_waitedAt = SpokenPlace::isLost() ? nullptr : sign->window()->activeFocusItem();
        return sign;
    }
    return SpokenPlace::isLost() && !m_popup ? first : nullptr;
}

// Not on the way back to a page, where the control that led away has the focus again, unless the page says something
// else now; nor when a popup has opened, which is told as a whole.
bool HeadingReader::isNews(const Told &now)
{
    QList<Told> &all = m_popup ? m_toldInPopup : m_told;
    all.removeIf([](const Told &told) { return !told.heading; });
    const auto told = std::ranges::find(all, now.heading, &Told::heading);
    if (told == all.end()) {
        all.append(now);
        return !m_popup;
    }
    const Told before = std::exchange(*told, now);
    if (before.words != now.words)
        return !SpokenPlace::isAt(now.heading); // There, changed words are told anyway.
    const bool wasCovered = before.look + 1 < now.look;
    return before.rest != now.rest && (m_popup || wasCovered);
}

#include "moc_heading_reader.cpp"
