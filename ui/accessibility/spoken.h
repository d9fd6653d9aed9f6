#pragma once

#include <QAccessible>
#include <QAccessibleObject>
#include <QHash>
#include <QQuickWindow>
#include <QScopedValueRollback>

// What Qt tells a screen reader of a window or an item, but without what is hidden in it. To find out where the focus
// is, a reader asks about everything, one by one, and between two answers the app may draw a frame.
class Spoken : public QAccessibleObject {
public:
    // While one lives, each element's children are looked up once. For every single child, Qt looks through all of
    // them.
    class Reading {
    public:
        Reading() { ++depth; }
        ~Reading()
        {
            if (--depth == 0)
                known.clear();
        }
        Q_DISABLE_COPY(Reading)

    private:
        friend Spoken;
        inline static thread_local int depth = 0;
        inline static thread_local QHash<const Spoken *, QList<QAccessibleInterface *>> known;
    };

    explicit Spoken(QAccessibleInterface *qts) : QAccessibleObject(qts->object()), m_qts(QAccessible::uniqueId(qts)) {}

    int childCount() const override { return int(shown().size()); }
    QAccessibleInterface *child(int index) const override { return shown().value(index); }
    int indexOfChild(const QAccessibleInterface *child) const override
    {
        return int(shown().indexOf(const_cast<QAccessibleInterface *>(child)));
    }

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
        if (const auto found = Reading::known.constFind(this); found != Reading::known.cend())
            return *found;
        QList<QAccessibleInterface *> children;
        for (int index = 0, count = qts()->childCount(); index < count; ++index) {
            QAccessibleInterface *child = qts()->child(index);
            if (child && !(qobject_cast<QQuickItem *>(child->object()) && child->state().invisible))
                children.append(child);
        }
        if (Reading::depth > 0)
            Reading::known.insert(this, children);
        return children;
    }

    QAccessible::Id m_qts;
};

// Qt's own element, for a factory that puts another in its place. Qt asks that factory too, and must get no answer.
inline QAccessibleInterface *qtsElement(QObject *object)
{
    thread_local bool isAsking = false;
    if (isAsking)
        return nullptr;
    const QScopedValueRollback asking(isAsking, true);
    return QAccessible::queryAccessibleInterface(object);
}

// A factory for windows. The launcher has it too: a reader may ask about its window before the app is there.
inline QAccessibleInterface *speakForWindow(const QString &, QObject *window)
{
    QAccessibleInterface *qts = qobject_cast<QQuickWindow *>(window) ? qtsElement(window) : nullptr;
    return qts ? new Spoken(qts) : nullptr;
}
