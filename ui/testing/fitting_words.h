#pragma once

#include "engine/scene/world.h"

#include <QQuickItem>

#include <gtest/gtest.h>

// None that is shown is cut, too wide or off the screen, unless the owner can scroll to it.
inline void expectWordsToFit()
{
    QQuickItem *root = world().root();
    SceneTree::layOut(root); // The window does so only when it draws.
    const auto isScrolled = [](const QQuickItem *item) {
        while (item && !item->inherits("QQuickFlickable"))
            item = item->parentItem();
        return item != nullptr;
    };
    for (const QQuickItem *item : SceneTree::all<QQuickItem>(root)) {
        if (!item->isVisible() || !item->inherits("QQuickText") || item->property("text").toString().isEmpty())
            continue;
        SCOPED_TRACE(qPrintable(item->property("text").toString()));
        EXPECT_FALSE(item->property("truncated").toBool());
        EXPECT_LE(item->property("contentWidth").toReal(), item->width() + 1);
        EXPECT_TRUE(isScrolled(item) || root->boundingRect().contains(item->mapRectToItem(root, item->boundingRect())));
    }
}
