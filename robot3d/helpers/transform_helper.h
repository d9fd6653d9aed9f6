#pragma once

#include "engine/scene/scene_tree.h"

#include <QVector3D>

namespace quor_06_play::TransformHelper {

// Both look at inactive nodes too, a node before its children.
inline QObject *FindRecursive(QObject *node, const QString &name)
{
    return SceneTree::find(node, name, SceneTree::Inactive::Included);
}

// The T of the first node of that name that has one. What is inside a node of that name isn't searched.
template <class T> T *FindRecursive(QObject *node, const QString &name)
{
    if (node && node->objectName() == name)
        return SceneTree::get<T>(node);
    for (QObject *child : SceneTree::children(node)) {
        if (T *found = FindRecursive<T>(child, name))
            return found;
    }
    return nullptr;
}

// The component that is nearest to the point, the earlier of equals; none of an empty list.
template <class T> T *nearest(const QList<T *> &components, QVector3D point)
{
    const auto distance = [&](const T *each) { return each->transform()->position().distanceToPoint(point); };
    return components.isEmpty() ? nullptr : *std::ranges::min_element(components, {}, distance);
}

} // namespace quor_06_play::TransformHelper
