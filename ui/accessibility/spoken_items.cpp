#include "ui/screen/focus_group.h"

#include <QAccessible>
#include <QCoreApplication>
#include <QQuickItem>
#include <QScopedValueRollback>

namespace {

// What Qt tells a screen reader of an item, with what it leaves out or gets wrong.
class Spoken : public QAccessibleInterface {
public:
    Spoken(QQuickItem *item, QAccessibleInterface *qts) : m_item(item), m_qts(QAccessible::uniqueId(qts)) {}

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

    bool isValid() const override { return m_item && qts() && qts()->isValid(); }
    QObject *object() const override { return m_item; }
    QWindow *window() const override { return qts()->window(); }
    QAccessibleInterface *parent() const override { return qts()->parent(); }
    int childCount() const override { return qts()->childCount(); }
    QAccessibleInterface *child(int index) const override { return qts()->child(index); }
    int indexOfChild(const QAccessibleInterface *child) const override { return qts()->indexOfChild(child); }
    QAccessibleInterface *childAt(int x, int y) const override { return qts()->childAt(x, y); }
    QAccessibleInterface *focusChild() const override { return qts()->focusChild(); }
    QString text(QAccessible::Text kind) const override { return qts()->text(kind); }
    void setText(QAccessible::Text kind, const QString &text) override { qts()->setText(kind, text); }
    void *interface_cast(QAccessible::InterfaceType type) override { return qts()->interface_cast(type); }

private:
    QAccessibleInterface *qts() const { return QAccessible::accessibleInterface(m_qts); }

    QPointer<QQuickItem> m_item;
    QAccessible::Id m_qts;
};

// Qt's own element stays in Qt's cache, where the later one hides it, and both go with their object.
QAccessibleInterface *speakFor(const QString &, QObject *object)
{
    thread_local bool isAskingQt = false;
    auto *item = isAskingQt ? nullptr : qobject_cast<QQuickItem *>(object);
    if (!item)
        return nullptr;
    const QScopedValueRollback asking(isAskingQt, true);
    QAccessibleInterface *qts = QAccessible::queryAccessibleInterface(object);
    return qts ? new Spoken(item, qts) : nullptr;
}

void installSpokenTree()
{
    QAccessible::installFactory(speakFor);
}

} // namespace

Q_COREAPP_STARTUP_FUNCTION(installSpokenTree)
