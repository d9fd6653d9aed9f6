#include "ui/accessibility/spoken_items.h"

#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "ui/accessibility/spoken.h"
#include "ui/accessibility/spoken_text.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/pointed_control.h"

#include <QAccessible>
#include <QCoreApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QScopedValueRollback>

namespace {

QPointer<QObject> place;
constexpr double never = std::numeric_limits<double>::infinity();
double placeHeardAt = never;
bool isPlaceUntold = false;
bool isPlaceRenamed = false;
QPointer<QQuickItem> heardGrey; // The last one.

void settleAt(QObject *object)
{
    place = object;
    placeHeardAt = never;
    isPlaceUntold = false;
    isPlaceRenamed = false;
    // Until the event loop goes on, no reader can have asked for the name before.
    QMetaObject::invokeMethod(
        qApp, [] { isPlaceRenamed = false; }, Qt::QueuedConnection);
}

// Also tells what Qt leaves out or gets wrong.
class SpokenItem : public Spoken {
    // Only they can tell: the web engine's elements come without type information, so dynamic_cast would crash.
    inline static QSet<const QAccessibleInterface *> all;

public:
    SpokenItem(QQuickItem *item, QAccessibleInterface *qts, int inset = 0) : Spoken(qts), m_item(item), m_inset(inset)
    {
        all.insert(this);
    }
    ~SpokenItem() override { all.remove(this); }
    static const SpokenItem *from(const QAccessibleInterface *any)
    {
        return all.contains(any) ? static_cast<const SpokenItem *>(any) : nullptr;
    }

    // From now on the item's element. One with the same name in the same place would count as one of those before. Its
    // parts follow, as a reader keeps in mind whose they are.
    void renew() const
    {
        for (int index = 0, count = childCount(); index < count; ++index) {
            if (const SpokenItem *part = from(child(index)))
                part->renew();
        }
        QAccessible::registerAccessibleInterface(new SpokenItem(m_item, qts(), (m_inset + 1) % 4));
    }

    QAccessible::State state() const override
    {
        QAccessible::State state = qts()->state();
        state.focusable = m_item->activeFocusOnTab();
        state.disabled = !m_item->isEnabled() || m_item->property("dimmed").toBool();
        // An item that holds the popup stays, or the popup would go with it.
        state.invisible =
            state.invisible || (AccessibleUIGroupRoot::covers(m_item) && !AccessibleUIGroupRoot::isWithin(m_item));
        if (const QVariant checked = m_item->property("spokenChecked"); checked.isValid()) {
            state.checkable = true;
            state.checked = checked.toBool();
        }
        return state;
    }

    QAccessible::Role role() const override
    {
        const int own = m_item->property("spokenRole").toInt();
        return own ? QAccessible::Role(own) : qts()->role();
    }

    QString text(QAccessible::Text kind) const override
    {
        const QString text = qts()->text(kind);
        // As a popup's description, a reader itself would choose texts with two spaces or more: in Japanese, none.
        // A page of mere words has the focus itself, so that the arrow keys scroll it, a list by one of its rows.
        const QQuickItem *focused = m_item->window() ? m_item->window()->activeFocusItem() : nullptr;
        const auto *here = qobject_cast<QQuickItem *>(place);
        const bool isInRow = (focused && focused != m_item && focused->activeFocusOnTab())
                             || (here && here != m_item && m_item->isAncestorOf(here));
        const bool isPage = m_item->inherits("QQuickFlickable") && m_item->hasActiveFocus() && !isInRow;
        const bool isRead = role() == QAccessible::Dialog || isPage;
        if (kind == QAccessible::Name && text.isEmpty() && isRead)
            return SpokenWords::within(m_item);
        if (kind != QAccessible::Description)
            return text;
        if (role() == QAccessible::Heading) { // A reader that has just left it asks again, but says nothing of it.
            const bool isHere = m_item == place;
            return !text.isEmpty() ? text
                   : isHere        ? SpokenWords::introduce(m_item)
                                   : SpokenWords::below(m_item).join('\n');
        }
        const QString selected = state().selected ? textOf(eStringID::QUOR_STR_STU_LANG_CONF_SELECTED) : QString();
        QStringList besides = state().focusable ? SpokenWords::besides(m_item) : QStringList();
        besides.removeIf([&](const QString &words) { return text.contains(words); });
        QStringList all{selected, text, PointedControl::wordsAbout(m_item), besides.join('\n')};
        all.removeAll({});
        return all.join('\n');
    }

    // Qt gives the place in pixels, but the size in the item's own units.
    QRect rect() const override
    {
        const QRect rect = qts()->rect();
        const QSize size = m_item->mapRectToScene(QRectF({}, QSizeF(rect.size()))).size().toSize();
        return {rect.topLeft(), size - QSize(m_inset, 0)};
    }

    // The last thing that a reader asks for before it speaks.
    QVector<std::pair<QAccessibleInterface *, QAccessible::Relation>>
    relations(QAccessible::Relation match) const override
    {
        if (m_item == place) {
            placeHeardAt = world().clock().real();
            if (state().disabled)
                heardGrey = m_item;
            else if (heardGrey == m_item)
                heardGrey = nullptr;
        }
        return Spoken::relations(match);
    }

    void *interface_cast(QAccessible::InterfaceType type) override
    {
        void *own = qts()->interface_cast(type);
        const bool isText = own && type == QAccessible::TextInterface;
        return isText ? m_text.wrap(static_cast<QAccessibleTextInterface *>(own), state().passwordEdit) : own;
    }

private:
    QPointer<QQuickItem> m_item;
    int m_inset;
    SpokenText m_text;
};

// Until the event loop goes on, no reader can have asked about these.
QSet<const QObject *> newItems;

void addNewItem(const QObject *item)
{
    if (newItems.isEmpty())
        QMetaObject::invokeMethod(
            qApp, [] { newItems.clear(); }, Qt::QueuedConnection);
    newItems.insert(item);
}

// Qt tells a reader that words have changed, but not what they are now. So the item is told again.
void tellAgainIfHere(const QObject *changed)
{
    static bool isComing = false;
    if (changed != place || std::exchange(isComing, true))
        return;
    const auto tell = [here = place] {
        isComing = false;
        if (here == place)
            SpokenPlace::tellAgain();
    };
    QMetaObject::invokeMethod(qApp, tell, Qt::QueuedConnection);
}

// By itself, a reader tells a choice only when it is made by Space.
bool isChoice(QAccessibleEvent *event)
{
    if (event->type() != QAccessible::StateChanged)
        return false;
    const QAccessible::State changed = static_cast<QAccessibleStateChangeEvent *>(event)->changedStates();
    const QAccessibleInterface *checked = changed.checked ? event->accessibleInterface() : nullptr;
    return changed.selected || (checked && checked->role() == QAccessible::RadioButton);
}

// Of several moves in a row a reader follows the last, and not even that if it leads back to where it was. So each move
// leads to a new element.
void follow(const QAccessibleEvent *focus)
{
    QObject *object = focus->object();
    const SpokenItem *element = SpokenItem::from(focus->accessibleInterface());
    if (element && object != place && !newItems.contains(object))
        element->renew();
    settleAt(object ? object : qApp); // A part of a web page is no object.
}

// A popup that opens takes the focus before it shows, when there is nothing to tell, and some go again at once.
// HeadingReader takes the reader there in time. And the web engine tells of its page again after the control there that
// has the focus.
bool isFalseFocus(QAccessibleEvent *event)
{
    const QAccessibleInterface *element = event->type() == QAccessible::Focus ? event->accessibleInterface() : nullptr;
    const auto *item = element ? qobject_cast<QQuickItem *>(element->object()) : nullptr;
    const bool isFading = item && item->opacity() < 0.99;
    return element
           && ((element->role() == QAccessible::Dialog && (element->state().invisible || isFading))
               || (element->role() == QAccessible::WebDocument && !element->state().focused));
}

// On, without passOn.
void send(QAccessibleEvent *event)
{
    const QAccessible::UpdateHandler self = QAccessible::installUpdateHandler(nullptr);
    QAccessible::updateAccessibility(event);
    QAccessible::installUpdateHandler(self);
}

// Notices that came up below a popup, or while the screen was waiting.
QList<QPointer<QObject>> coveredNotices;

// A reader does so with a notice that comes up. One may get its words before or after that, and others just before it
// goes, so this waits for the rest.
void readOut(QObject *notice)
{
    static QSet<const QObject *> waiting;
    if (waiting.contains(notice))
        return;
    waiting.insert(notice);
    const auto comeUp = [here = QPointer(notice), notice] {
        waiting.remove(notice);
        const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(here);
        if (!element || element->text(QAccessible::Name).isEmpty())
            return;
        if (element->state().invisible) {
            coveredNotices.append(here);
            return;
        }
        QAccessibleEvent shown(here, QAccessible::ObjectShow);
        send(&shown);
    };
    QMetaObject::invokeMethod(qApp, comeUp, Qt::QueuedConnection);
}

// What has lost its parent counts as visible. So Qt tells of all that was hidden on a page just before that is
// destroyed.
bool isOfLostItem(const QAccessibleEvent *event)
{
    const auto *item = event->type() == QAccessible::ObjectShow ? qobject_cast<QQuickItem *>(event->object()) : nullptr;
    return item && !item->window();
}

// A reader works through all events in turn. A new page would send hundreds about items of which it hasn't heard yet.
void passOn(QAccessibleEvent *event)
{
    constexpr std::array changes{QAccessible::NameChanged, QAccessible::DescriptionChanged, QAccessible::ValueChanged,
                                 QAccessible::StateChanged, QAccessible::ObjectHide};
    if (newItems.contains(event->object()) && std::ranges::find(changes, event->type()) != changes.end())
        return;
    if (isFalseFocus(event) || isOfLostItem(event))
        return;
    if (event->type() == QAccessible::Focus && event->object() && event->object() == place)
        return; // Qt tells of a control in a texture three times, and a reader waits for the last.
    const bool isNewChoice = isChoice(event);
    if (event->type() == QAccessible::Focus)
        follow(event);
    else if (event->type() == QAccessible::NameChanged)
        isPlaceRenamed = isPlaceRenamed || event->object() == place;
    else if (event->type() == QAccessible::DescriptionChanged || isNewChoice)
        tellAgainIfHere(event->object());
    if (isNewChoice && event->object() == place)
        return; // It would be told twice.
    // Other events may come from an item that is half destroyed: it can't be asked for any more.
    const bool isComing = event->type() == QAccessible::ObjectShow;
    const QAccessibleInterface *told =
        isComing || event->type() == QAccessible::NameChanged ? event->accessibleInterface() : nullptr;
    const bool isNotice = told && told->role() == QAccessible::Notification;
    if (isNotice)
        readOut(event->object());
    if (!isNotice || !isComing)
        send(event);
}

// Qt's own element stays in Qt's cache, where the later one hides it, and both go with their object.
QAccessibleInterface *speakFor(const QString &, QObject *object)
{
    thread_local bool isAskingQt = false;
    auto *item = qobject_cast<QQuickItem *>(object);
    if (isAskingQt || !item)
        return nullptr;
    const QScopedValueRollback asking(isAskingQt, true);
    QAccessibleInterface *qts = QAccessible::queryAccessibleInterface(object);
    if (!qts)
        return nullptr;
    addNewItem(item);
    return new SpokenItem(item, qts);
}

void installSpokenTree()
{
    QAccessible::installFactory(speakForWindow);
    QAccessible::installFactory(speakFor);
    QAccessible::installUpdateHandler(passOn);
}

} // namespace

void SpokenPlace::moveTo(QObject *object)
{
    place = nullptr;
    QAccessibleEvent focus(object, QAccessible::Focus);
    QAccessible::updateAccessibility(&focus);
    settleAt(object);
}

void SpokenPlace::comeBackTo(QObject *object)
{
    settleAt(object);
    isPlaceUntold = true;
}

bool SpokenPlace::isUntold()
{
    return isPlaceUntold && !isLost();
}

void SpokenPlace::leave()
{
    place = nullptr;
}

bool SpokenPlace::isAt(const QObject *object)
{
    return object == place;
}

bool SpokenPlace::isWithin(const QQuickItem *item)
{
    auto *here = qobject_cast<QQuickItem *>(place);
    return here && (here == item || item->isAncestorOf(here));
}

void SpokenPlace::tellAgain()
{
    if (!isLost() && place != qApp)
        moveTo(place);
}

void SpokenPlace::tellWait()
{
    if (QObject *notice = SpokenWords::notice(world().root()->window()))
        readOut(notice);
    else
        tellAgain();
}

void SpokenPlace::tellUncoveredNotices()
{
    for (const QPointer<QObject> &notice : std::exchange(coveredNotices, {})) {
        if (const auto *item = qobject_cast<QQuickItem *>(notice); item && item->isVisible())
            readOut(notice);
    }
}

double SpokenPlace::heardAt()
{
    return placeHeardAt;
}

QQuickItem *SpokenPlace::usableAgain()
{
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(heardGrey);
    const QAccessible::State state = element ? element->state() : QAccessible::State();
    return state.focusable && !state.disabled && !state.invisible ? std::exchange(heardGrey, nullptr) : nullptr;
}

bool SpokenPlace::isRenamed()
{
    return isPlaceRenamed;
}

bool SpokenPlace::isLost()
{
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(place);
    return !element || element->state().invisible;
}

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
