#pragma once

#include "engine/scene/component.h"

// While enabled, its object is where the screen reader and the keyboard are: it takes the focus, Tab goes round
// inside it, and the focus goes back afterwards. Of several, the one drawn on top counts.
class AccessibleUIGroupRoot : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Off for what is only to be read out, and leaves the screen below usable.
    SCENE_FIELD(bool, modal, true)

public:
    // Whether an open modal group lies over the item.
    static bool covers(const QQuickItem *item);
    // Whether an open modal group is the item's own or lies below it.
    static bool isWithin(const QQuickItem *item);

protected:
    void switched(bool on) override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    bool holds(const QQuickItem *other) const;

    QPointer<QQuickItem> m_focusBefore;
};

// The controls at or below the root to which Tab leads, in this order. Whoever listens to a screen reader also comes to
// those that are disabled: he can't see that they are there.
QList<QQuickItem *> tabStops(QQuickItem *root);

// The list whose rows are made as they come in sight, or null.
QQuickItem *listAround(QQuickItem *row);
// The same if it holds mere words, so that only a screen reader needs to go there.
QQuickItem *listOfWordsAround(QQuickItem *row);

bool isDrawnOver(const QQuickItem *item, const QQuickItem *other);

// If this is Tab, it leads to the next of them, round and round.
bool moveFocusByTab(const QEvent *event, QQuickItem *root);

namespace Util::Utility {

// Switches every group at or below the root.
void SetAccessibleUIGroupRoot(QObject *root, bool enabled);

} // namespace Util::Utility
