#include "ui/accessibility/spoken_events.h"

#include "ui/accessibility/spoken.h"
#include "ui/accessibility/spoken_items.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_words.h"

#include <QCoreApplication>

namespace {

struct Notices {
    QList<QPointer<QObject>> coming;
    QList<QPointer<QObject>> covered; // By a popup, or while the screen was waiting.
};

// On, without passOn.
void send(QAccessibleEvent *event)
{
    const QAccessible::UpdateHandler self = QAccessible::installUpdateHandler(nullptr);
    QAccessible::updateAccessibility(event);
    QAccessible::installUpdateHandler(self);
}

void comeUp(QObject *notice)
{
    const auto *item = qobject_cast<QQuickItem *>(notice);
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(notice);
    if (!item || !item->isVisible() || !element || element->text(QAccessible::Name).isEmpty())
        return;
    if (element->state().invisible)
        return shared<Notices>().covered.append(notice);
    QAccessibleEvent shown(notice, QAccessible::ObjectShow);
    send(&shown);
}

// One may get its words before or after it shows, and others just before it goes, so this waits for the rest.
void readOut(QObject *notice)
{
    Notices &notices = shared<Notices>();
    if (notices.coming.contains(notice))
        return;
    notices.coming.append(notice);
    QMetaObject::invokeMethod(
        world().root(), [&] { comeUp(notices.coming.takeFirst()); }, Qt::QueuedConnection);
}

bool isNotice(const QAccessibleEvent *event)
{
    const QAccessibleInterface *element = event->accessibleInterface();
    return element && element->role() == QAccessible::Notification;
}

// By itself, a reader tells a choice only when it is made by Space.
bool isChoice(QAccessibleEvent *event)
{
    const QAccessible::State changed = static_cast<QAccessibleStateChangeEvent *>(event)->changedStates();
    const QAccessibleInterface *checked = changed.checked ? event->accessibleInterface() : nullptr;
    return changed.selected || (checked && checked->role() == QAccessible::RadioButton);
}

// A popup that opens takes the focus before it shows, when there is nothing to tell, and some go again at once.
// HeadingReader takes the reader there in time. And the web engine tells of its page again after the control there that
// has the focus.
bool isFalseFocus(const QAccessibleInterface *element)
{
    if (!element || element->role() != QAccessible::Dialog)
        return element && element->role() == QAccessible::WebDocument && !element->state().focused;
    const auto *popup = qobject_cast<QQuickItem *>(element->object());
    return element->state().invisible || (popup && popup->opacity() < 0.99);
}

// Of several moves in a row a reader follows the last, and not even that if it leads back to where it was. So each move
// leads to a new element.
void follow(const QAccessibleEvent *focus)
{
    QObject *object = focus->object();
    if (QAccessibleInterface *element = focus->accessibleInterface(); element && !SpokenItems::isNew(object))
        element->virtual_hook(SpokenItems::renewal, nullptr);
    SpokenPlace::settleAt(object ? object : qApp); // A part of a web page is no object.
}

void passOn(QAccessibleEvent *event)
{
    if (!World::current())
        return;
    QObject *object = event->object();
    // A reader works through all events in turn. A new page would send hundreds, about items of which it hasn't heard.
    constexpr std::array changes{QAccessible::NameChanged, QAccessible::DescriptionChanged, QAccessible::ValueChanged,
                                 QAccessible::StateChanged, QAccessible::ObjectHide};
    if (SpokenItems::isNew(object) && std::ranges::find(changes, event->type()) != changes.end())
        return;

    const bool isHere = object && SpokenPlace::isAt(object);
    switch (event->type()) {
    case QAccessible::Focus:
        // Qt tells of a control in a texture three times, and a reader waits for the last.
        if (isHere || isFalseFocus(event->accessibleInterface()))
            return;
        follow(event);
        break;
    case QAccessible::ObjectShow:
        // What has lost its parent counts as visible. So Qt tells of all that was hidden on a page just before that is
        // destroyed.
        if (const auto *item = qobject_cast<QQuickItem *>(object); item && !item->window())
            return;
        if (isNotice(event))
            return readOut(object);
        break;
    case QAccessible::NameChanged:
        if (isHere)
            SpokenPlace::noteNewName();
        if (isNotice(event))
            readOut(object);
        break;
    case QAccessible::DescriptionChanged: // Qt doesn't tell what the words are now.
        if (isHere)
            SpokenPlace::tellAgainSoon();
        break;
    case QAccessible::StateChanged:
        if (isHere && isChoice(event))
            return SpokenPlace::tellAgainSoon();
        break;
    default: // It may come from an item that is half destroyed, and can't be asked for any more.
        break;
    }
    send(event);
}

void installSpokenTree()
{
    QAccessible::installFactory(speakForWindow);
    QAccessible::installFactory(SpokenItems::speakFor);
    QAccessible::installUpdateHandler(passOn);
}

} // namespace

void SpokenEvents::tellUncoveredNotices()
{
    for (QObject *notice : std::exchange(shared<Notices>().covered, {}))
        readOut(notice);
}

void SpokenEvents::tellWait()
{
    if (QObject *notice = SpokenWords::notice(world().root()->window()))
        readOut(notice);
    else
        SpokenPlace::tellAgain();
}

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
