#pragma once

#include <QObject>

class QQuickItem;

// The tree of a scene's objects: items, and the 3D nodes inside their views. An object's name is its objectName.
// Every look-up goes in document order, takes none for a root, and answers none without a word.
namespace SceneTree {

enum class Inactive { Skipped, Included };
enum class Keep { LocalPose, WorldPose };

QObject *parent(const QObject *object);
QObjectList children(const QObject *object);
// The root and all below it, parents first.
QObjectList subtree(QObject *root, Inactive inactive = Inactive::Skipped);

// "Name" is the root or anything below it; a component answers to its own name too.
// In "Name/Child/Grandchild", unnamed objects don't count as a level.
QObject *find(QObject *root, const QString &path, Inactive inactive = Inactive::Skipped);

// The object itself if it is a T, or else the first T that stands in it.
template <class T> T *get(QObject *object)
{
    if (!object)
        return nullptr;
    if (auto *itself = dynamic_cast<T *>(object))
        return itself;
    for (QObject *child : object->children()) {
        if (auto *component = dynamic_cast<T *>(child))
            return component;
    }
    return nullptr;
}

template <class T> T *find(QObject *root, const QString &path, Inactive inactive = Inactive::Skipped)
{
    return get<T>(find(root, path, inactive));
}

// Every T at or below the root, be it an object or a component.
QObjectList withComponents(const QObjectList &objects);
template <class T> QList<T *> all(QObject *root, Inactive inactive = Inactive::Skipped)
{
    QList<T *> found;
    for (QObject *candidate : withComponents(subtree(root, inactive))) {
        if (auto *match = dynamic_cast<T *>(candidate))
            found.append(match);
    }
    return found;
}

template <class T> T *first(QObject *root, Inactive inactive = Inactive::Skipped)
{
    return all<T>(root, inactive).value(0);
}

// The nearest T at or above the object.
template <class T> T *above(QObject *object)
{
    for (; object; object = parent(object)) {
        if (auto *found = get<T>(object))
            return found;
    }
    return nullptr;
}

// The new parent also becomes the owner. The object comes last among its siblings.
void reparent(QObject *object, QObject *newParent, Keep keep = Keep::LocalPose);
// Sizes and places everything below the item now, instead of before the next drawing.
void layOut(QQuickItem *item);

} // namespace SceneTree
