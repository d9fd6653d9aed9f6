#include "ui/accessibility/spoken_items.h"

#include "ui/screen/focus_group.h"

#include <QAccessible>
#include <QCoreApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QScopedValueRollback>

namespace {

// What Qt tells a screen reader of a window or an item, but without what is hidden in it. To find out where the focus
// is, a reader asks about everything, one by one, and between two answers the app may draw a frame.
class Spoken : public QAccessibleInterface {
public:
    explicit Spoken(QAccessibleInterface *qts) : m_object(qts->object()), m_qts(QAccessible::uniqueId(qts)) {}

    int childCount() const override { return int(shown().size()); }
    QAccessibleInterface *child(int index) const override { return shown().value(index); }
    int indexOfChild(const QAccessibleInterface *child) const override
    {
        return int(shown().indexOf(const_cast<QAccessibleInterface *>(child)));
    }

    bool isValid() const override { return m_object && qts() && qts()->isValid(); }
    QObject *object() const override { return m_object; }
    QWindow *window() const override { return qts()->window(); }
    QAccessibleInterface *parent() const override { return qts()->parent(); }
    QAccessibleInterface *childAt(int x, int y) const override { return qts()->childAt(x, y); }
    QAccessibleInterface *focusChild() const override { return qts()->focusChild(); }
    QAccessible::State state() const override { return qts()->state(); }
    QAccessible::Role role() const override { return qts()->role(); }
    QRect rect() const override { return qts()->rect(); }
    QString text(QAccessible::Text kind) const override { return qts()->text(kind); }
    void setText(QAccessible::Text kind, const QString &text) override { qts()->setText(kind, text); }
    void *interface_cast(QAccessible::InterfaceType type) override { return qts()->interface_cast(type); }

protected:
    QAccessibleInterface *qts() const { return QAccessible::accessibleInterface(m_qts); }

private:
    QList<QAccessibleInterface *> shown() const
    {
        QList<QAccessibleInterface *> children;
        for (int index = 0, count = qts()->childCount(); index < count; ++index) {
            QAccessibleInterface *child = qts()->child(index);
            if (child && !(qobject_cast<QQuickItem *>(child->object()) && child->state().invisible))
                children.append(child);
        }
        return children;
    }

    QPointer<QObject> m_object;
    QAccessible::Id m_qts;
};

// Also tells what Qt leaves out or gets wrong.
class SpokenItem : public Spoken {
    // Only they can tell: the web engine's elements come without type information, so dynamic_cast would crash.
    inline static QSet<const QAccessibleInterface *> all;

public:
    SpokenItem(QQuickItem *item, QAccessibleInterface *qts) : Spoken(qts), m_item(item) { all.insert(this); }
    ~SpokenItem() override { all.remove(this); }
    static const SpokenItem *from(const QAccessibleInterface *any)
    {
        return all.contains(any) ? static_cast<const SpokenItem *>(any) : nullptr;
    }

    // From now on the item's element.
    void renew() const { QAccessible::registerAccessibleInterface(new SpokenItem(m_item, qts())); }

    QAccessible::State state() const override
    {
        QAccessible::State state = qts()->state();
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

    // By Tab, a reader comes from a heading to the next control, past the words that say what it is about.
    QString text(QAccessible::Text kind) const override
    {
        QString text = qts()->text(kind);
        if (kind == QAccessible::Description && text.isEmpty() && role() == QAccessible::Heading) {
            for (const QAccessibleInterface *words : SpokenPlace::introduction(m_item->window(), m_item).mid(1))
                text += (text.isEmpty() ? "" : "\n") + words->text(QAccessible::Name);
        }
        return text;
    }

    // Qt gives the place in pixels, but the size in the item's own units.
    QRect rect() const override
    {
        const QRect rect = qts()->rect();
        return {rect.topLeft(), m_item->mapRectToScene(QRectF({}, QSizeF(rect.size()))).size().toSize()};
    }

private:
    QPointer<QQuickItem> m_item;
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

// False at the first control below the heading, with which the page itself begins.
bool readIntroduction(const QAccessibleInterface *element, const QObject *heading, QList<QAccessibleInterface *> &found)
{
    for (int index = 0, count = element->childCount(); index < count; ++index) {
        QAccessibleInterface *child = element->child(index);
        if (!child || !qobject_cast<QQuickItem *>(child->object()))
            continue;
        const QAccessible::Role role = child->role();
        if (found.isEmpty() ? role == QAccessible::Heading && (!heading || child->object() == heading)
                            : role == QAccessible::Heading || role == QAccessible::StaticText) {
            if (!child->text(QAccessible::Name).isEmpty())
                found.append(child);
        } else if (!found.isEmpty() && child->state().focusable
                   && child->rect().top() >= found.first()->rect().bottom()) {
            return false;
        }
        if (!readIntroduction(child, heading, found))
            return false;
    }
    return true;
}

QPointer<QObject> place;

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

// Of several moves in a row a reader follows the last, and not even that if it leads back to where it was. So each move
// leads to a new element.
void follow(const QAccessibleEvent *focus)
{
    QObject *object = focus->object();
    const SpokenItem *element = SpokenItem::from(focus->accessibleInterface());
    if (element && object != place && !newItems.contains(object))
        element->renew();
    place = object ? object : qApp; // A part of a web page is no object.
}

// A reader works through all events in turn. A new page would send hundreds about items of which it hasn't heard yet.
void passOn(QAccessibleEvent *event)
{
    constexpr std::array changes{QAccessible::NameChanged, QAccessible::DescriptionChanged, QAccessible::ValueChanged,
                                 QAccessible::StateChanged, QAccessible::ObjectHide};
    if (newItems.contains(event->object()) && std::ranges::find(changes, event->type()) != changes.end())
        return;
    if (event->type() == QAccessible::Focus)
        follow(event);
    else if (event->type() == QAccessible::NameChanged || event->type() == QAccessible::DescriptionChanged)
        tellAgainIfHere(event->object());
    const QAccessible::UpdateHandler self = QAccessible::installUpdateHandler(nullptr);
    QAccessible::updateAccessibility(event);
    QAccessible::installUpdateHandler(self);
}

// Qt's own element stays in Qt's cache, where the later one hides it, and both go with their object.
QAccessibleInterface *speakFor(const QString &, QObject *object)
{
    thread_local bool isAskingQt = false;
    auto *item = qobject_cast<QQuickItem *>(object);
    if (isAskingQt || !(item || qobject_cast<QQuickWindow *>(object)))
        return nullptr;
    const QScopedValueRollback asking(isAskingQt, true);
    QAccessibleInterface *qts = QAccessible::queryAccessibleInterface(object);
    if (!qts || !item)
        return qts ? new Spoken(qts) : nullptr;
    addNewItem(item);
    return new SpokenItem(item, qts);
}

void installSpokenTree()
{
    QAccessible::installFactory(speakFor);
    QAccessible::installUpdateHandler(passOn);
}

} // namespace

QList<QAccessibleInterface *> SpokenPlace::introduction(QQuickWindow *window, const QObject *heading)
{
    QList<QAccessibleInterface *> found;
    readIntroduction(QAccessible::queryAccessibleInterface(window), heading, found);
    return found;
}

void SpokenPlace::moveTo(QObject *object)
{
    place = nullptr;
    QAccessibleEvent focus(object, QAccessible::Focus);
    QAccessible::updateAccessibility(&focus);
}

void SpokenPlace::tellAgain()
{
    if (!isLost() && place != qApp)
        moveTo(place);
}

bool SpokenPlace::isLost()
{
    const QAccessibleInterface *element = QAccessible::queryAccessibleInterface(place);
    return !element || element->state().invisible;
}

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
