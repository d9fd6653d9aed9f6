#pragma once

#include "engine/scene/component.h"

// One tab of a TabScrollView above it. See TabButton.qml.
class TabButtonContent : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isSelected, false)

public:
    Q_INVOKABLE void OnClick();
    Q_INVOKABLE void Selected(bool on) { isSelected = on; }
};

// A strip of tabs: the children of `contentsRoot`.
class TabScrollView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QQuickItem, contentsRoot)

public:
    Q_INVOKABLE void SelectTab(TabButtonContent *tab);
    int GetTabNum(bool activeOnly) const;
    QQuickItem *GetTab(int index) const { return tabs().value(index); }
    QQuickItem *GetTab(const QString &name) const;
    void SetTabWidth(qreal width);

private:
    QList<QQuickItem *> tabs() const;
};
