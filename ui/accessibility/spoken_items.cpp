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
public:
    SpokenItem(QQuickItem *item, QAccessibleInterface *qts) : Spoken(qts), m_item(item) {}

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

// A reader works through all events in turn. A new page would send hundreds about items of which it hasn't heard yet.
void dropOldNews(QAccessibleEvent *event)
{
    constexpr std::array changes{QAccessible::NameChanged, QAccessible::DescriptionChanged, QAccessible::ValueChanged,
                                 QAccessible::StateChanged, QAccessible::ObjectHide};
    if (newItems.contains(event->object()) && std::ranges::find(changes, event->type()) != changes.end())
        return;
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
    QAccessible::installUpdateHandler(dropOldNews);
}

} // namespace

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
