#include "ui/accessibility/spoken_items.h"

#include "core/texts/text_manager.h"
#include "ui/accessibility/spoken.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/accessibility/spoken_text.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/pointed_control.h"

namespace {

struct NewItems : QSet<const QObject *> {};

class SpokenItem : public Spoken {
public:
    SpokenItem(QQuickItem *item, QAccessibleInterface *qts, int inset = 0) : Spoken(qts), m_item(item), m_inset(inset)
    {}

    // One with the same name in the same place would count as one of those before. Its parts follow, as a reader keeps
    // in mind whose they are.
    void virtual_hook(int order, void *) override
    {
        if (order != SpokenItems::renewal)
            return;
        for (int index = 0, count = childCount(); index < count; ++index)
            child(index)->virtual_hook(order, nullptr);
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
        if (kind == QAccessible::Name && text.isEmpty() && (role() == QAccessible::Dialog || isReadAsPage()))
            return SpokenWords::within(m_item);
        if (kind != QAccessible::Description)
            return text;
        if (role() == QAccessible::Heading)
            return text.isEmpty() ? SpokenWords::introduce(m_item) : text;
        QStringList all{state().selected ? textOf(eStringID::QUOR_STR_STU_LANG_CONF_SELECTED) : QString(), text,
                        PointedControl::wordsAbout(m_item)};
        for (const QString &words : state().focusable ? SpokenWords::besides(m_item) : QStringList()) {
            if (!text.contains(words))
                all.append(words);
        }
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
        if (SpokenPlace::isAt(m_item))
            SpokenPlace::noteHeard(state().disabled);
        return Spoken::relations(match);
    }

    void *interface_cast(QAccessible::InterfaceType type) override
    {
        void *own = qts()->interface_cast(type);
        const bool isText = own && type == QAccessible::TextInterface;
        return isText ? m_text.wrap(static_cast<QAccessibleTextInterface *>(own), state().passwordEdit) : own;
    }

private:
    // A page of mere words has the focus itself, so that the arrow keys scroll it, a list by one of its rows.
    bool isReadAsPage() const
    {
        const QQuickItem *focused = m_item->hasActiveFocus() ? m_item->window()->activeFocusItem() : nullptr;
        return focused && (focused == m_item || !focused->activeFocusOnTab())
               && (SpokenPlace::isAt(m_item) || !SpokenPlace::isWithin(m_item)) && m_item->inherits("QQuickFlickable");
    }

    QPointer<QQuickItem> m_item;
    int m_inset;
    SpokenText m_text;
};

} // namespace

QAccessibleInterface *SpokenItems::speakFor(const QString &, QObject *object)
{
    auto *item = World::current() ? qobject_cast<QQuickItem *>(object) : nullptr;
    QAccessibleInterface *qts = item ? qtsElement(item) : nullptr;
    if (!qts)
        return nullptr;
    auto &newItems = shared<NewItems>();
    if (newItems.isEmpty())
        QMetaObject::invokeMethod(
            world().root(), [&] { newItems.clear(); }, Qt::QueuedConnection);
    newItems.insert(item);
    return new SpokenItem(item, qts);
}

bool SpokenItems::isNew(const QObject *item)
{
    return shared<NewItems>().contains(item);
}
