#include "ui/screen/focus_group.h"

#include <QAccessible>
#include <QCoreApplication>
#include <QQuickItem>
#include <QQuickWindow>
#include <QScopedValueRollback>

namespace {

// What Qt tells a screen reader of an item or the window, with what it leaves out: a control keeps its role, a disabled
// one says so, and what lies under a popup or a page isn't there.
class Spoken : public QAccessibleInterface {
public:
    Spoken(QObject *object, QAccessibleInterface *qts) : m_object(object), m_qts(QAccessible::uniqueId(qts)) {}

    QAccessible::State state() const override
    {
        QAccessible::State state = qts()->state();
        const auto *item = qobject_cast<QQuickItem *>(m_object);
        state.disabled = item && !item->isEnabled();
        return state;
    }

    QAccessible::Role role() const override
    {
        const int own = m_object ? m_object->property("spokenRole").toInt() : 0;
        return own ? QAccessible::Role(own) : qts()->role();
    }

    int childCount() const override { return int(children().size()); }
    QAccessibleInterface *child(int index) const override { return children().value(index); }
    int indexOfChild(const QAccessibleInterface *child) const override { return int(children().indexOf(child)); }
    QAccessibleInterface *childAt(int x, int y) const override
    {
        QAccessibleInterface *found = qts()->childAt(x, y);
        return found && !isCovered(found) ? found : nullptr;
    }

    bool isValid() const override { return m_object && qts() && qts()->isValid(); }
    QObject *object() const override { return m_object; }
    QWindow *window() const override { return qts()->window(); }
    QAccessibleInterface *parent() const override { return qts()->parent(); }
    QAccessibleInterface *focusChild() const override { return qts()->focusChild(); }
    QString text(QAccessible::Text kind) const override { return qts()->text(kind); }
    void setText(QAccessible::Text kind, const QString &text) override { qts()->setText(kind, text); }
    QRect rect() const override { return qts()->rect(); }
    void *interface_cast(QAccessible::InterfaceType type) override { return qts()->interface_cast(type); }

private:
    QAccessibleInterface *qts() const { return QAccessible::accessibleInterface(m_qts); }

    // An item that holds the popup stays, or the popup would go with it.
    static bool isCovered(QAccessibleInterface *element)
    {
        const auto *item = qobject_cast<QQuickItem *>(element->object());
        return item && AccessibleUIGroupRoot::covers(item) && element->childCount() == 0;
    }

    QList<QAccessibleInterface *> children() const
    {
        QList<QAccessibleInterface *> found;
        for (int i = 0, count = qts()->childCount(); i < count; ++i) {
            if (QAccessibleInterface *child = qts()->child(i); child && !isCovered(child))
                found.append(child);
        }
        return found;
    }

    QPointer<QObject> m_object;
    QAccessible::Id m_qts;
};

// Qt's own element stays in Qt's cache, where the later one hides it, and both go with their object.
QAccessibleInterface *speakFor(const QString &, QObject *object)
{
    thread_local bool isAskingQt = false;
    if (isAskingQt || !(qobject_cast<QQuickItem *>(object) || qobject_cast<QQuickWindow *>(object)))
        return nullptr;
    const QScopedValueRollback asking(isAskingQt, true);
    QAccessibleInterface *qts = QAccessible::queryAccessibleInterface(object);
    return qts ? new Spoken(object, qts) : nullptr;
}

void installSpokenTree()
{
    QAccessible::installFactory(speakFor);
}

} // namespace

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
