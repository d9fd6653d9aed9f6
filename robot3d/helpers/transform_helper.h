#pragma once

#include "engine/scene/scene_tree.h"

// Both look at inactive nodes too, a node before its children.
namespace quor_06_play::TransformHelper {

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

} // namespace quor_06_play::TransformHelper
