/*
 * A clicked tab looks for the strip above it, and the strip marks that tab and unmarks the rest.
 * The tabs aren't stored: each call reads the children anew, so later additions and removals
 * count.
 */
#include "ui/widgets/tab_scroll_view.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/scene_tree.h"
#include "ui/sound/sound_manager.h"

void TabButtonContent::OnClick()
{
    // A tab outside a strip does nothing, and makes no sound.
    if (auto *strip = SceneTree::above<TabScrollView>(object())) {
        strip->SelectTab(this);
        Util::Utility::Play_SE(SE::Yes);
    }
}

void TabScrollView::SelectTab(TabButtonContent *tab)
{
    for (QQuickItem *child : tabs()) {
        // Children without this component are passed over here, though GetTabNum() counts them. A
        // null tab unmarks all.
        if (auto *content = SceneTree::get<TabButtonContent>(child))
            content->Selected(content == tab);
    }
}

int TabScrollView::GetTabNum(bool activeOnly) const
{
    const QList<QQuickItem *> all = tabs();
    return int(activeOnly ? std::count_if(all.begin(), all.end(), SceneObject::isActiveSelf) : all.size());
}

QQuickItem *TabScrollView::GetTab(const QString &name) const
{
    for (QQuickItem *tab : tabs()) {
        if (tab->objectName() == name)
            return tab;
    }
    return nullptr;
}

void TabScrollView::SetTabWidth(qreal width)
{
    for (QQuickItem *tab : tabs())
        tab->setWidth(width);
}

QList<QQuickItem *> TabScrollView::tabs() const
{
    QList<QQuickItem *> tabs = contentsRoot ? contentsRoot->childItems() : QList<QQuickItem *>();
    // A Repeater is itself a child of the item it fills, and would shift the indexes.
    tabs.removeIf([](const QQuickItem *child) { return child->inherits("QQuickRepeater"); });
    return tabs;
}

#include "moc_tab_scroll_view.cpp"
