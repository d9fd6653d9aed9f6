/*
 * Walks, searches and rearranges a tree made of Quick items and of the 3D nodes inside their
 * views. anyChild() is the step down that children(), subtree() and find() share, and rootNodeOf()
 * leads it from a view into its nodes. That function also leaves a mark on the root node, by which
 * parent() finds the way back up. Components are not levels of this tree but plain QObject
 * children, which named() and withComponents() look for separately.
 */
#include "engine/scene/scene_tree.h"

#include "engine/scene/foreign_item.h"
#include "engine/scene/world.h"

#include <QMatrix4x4>
#include <QQuick3DObject>
#include <QQuickItem>

namespace SceneTree {
namespace {

// Qt leaves no way back from a view's root node to the view. Making the view its parent would hang that node under
// itself as soon as it is drawn.
constexpr const char *viewProperty = "viewOfRootNode";

// The invisible node below which a 3D view keeps its own.
QQuick3DObject *rootNodeOf(const QObject *object)
{
    if (!object->inherits("QQuick3DViewport"))
        return nullptr;
    auto *root = qobject_cast<QQuick3DObject *>(object->property("scene").value<QObject *>());
    // Written once, when a walk first enters the view; parent() reads it from then on.
    if (root && !root->property(viewProperty).isValid())
        root->setProperty(viewProperty, QVariant::fromValue(const_cast<QObject *>(object)));
    return root;
}

// Stops at the first child for which the visitor answers true. Look-ups are frequent, so this copies no list.
template <class Visitor> bool anyChild(const QObject *object, Visitor visit)
{
    if (object->isQuickItemType()) {
        const auto *item = static_cast<const QQuickItem *>(object);
        // This shares the item's list and keeps it alive, so the iterators hold even if a visitor
        // changes the children.
        const auto items = item->childItems();
        if (!items.isEmpty() && !qobject_cast<const ForeignItem *>(item)
            && std::any_of(items.begin(), items.end(), visit))
            return true;
        // The flag is a cheap test that spares plain containers the look-up by class name.
        QObject *nodes = item->flags().testFlag(QQuickItem::ItemHasContents) ? rootNodeOf(item) : nullptr;
        return nodes && visit(nodes);
    }
    const auto *node = qobject_cast<const QQuick3DObject *>(object);
    const auto nodes = node ? node->childItems() : QList<QQuick3DObject *>();
    return std::any_of(nodes.begin(), nodes.end(), visit);
}

// The object's own name goes before those of its components.
QObject *named(QObject *object, const QString &name)
{
    if (object->objectName() == name)
        return object;
    for (QObject *child : object->children()) {
        if (!child->isQuickItemType() && child->objectName() == name && qobject_cast<Component *>(child))
            return child;
    }
    return nullptr;
}

// Matches path[level] and what follows it below the object. For "A/B", a B under an unnamed item
// in A is found, but one under a child named C is not. If a matching child leads nowhere, its next
// siblings are tried.
QObject *descend(QObject *object, const QStringList &path, qsizetype level, Inactive inactive)
{
    // Activity is tested only here, at the end of the path, as isActive() covers the ancestors
    // too.
    if (level == path.size())
        return inactive == Inactive::Included || SceneObject::isActive(object) ? object : nullptr;
    QObject *found = nullptr;
    anyChild(object, [&](QObject *child) {
        if (QObject *next = named(child, path[level]))
            found = descend(next, path, level + 1, inactive);
        else if (child->objectName().isEmpty())
            found = descend(child, path, level, inactive);
        return found != nullptr;
    });
    return found;
}

// The object may itself be the first name. If the rest of the path fails below it, the search goes
// on deeper: with two objects named A, of which only the second holds a B, "A/B" still finds that
// B.
QObject *search(QObject *object, const QStringList &path, Inactive inactive)
{
    QObject *found = named(object, path.first());
    if (found)
        found = descend(found, path, 1, inactive);
    if (!found)
        anyChild(object, [&](QObject *child) { return (found = search(child, path, inactive)) != nullptr; });
    return found;
}

void collect(QObject *object, Inactive inactive, QObjectList &objects)
{
    // Testing the object alone is enough: subtree() has tested the ancestors of the root, and the
    // walk doesn't go below an inactive object.
    if (inactive == Inactive::Skipped && !SceneObject::isActiveSelf(object))
        return;
    objects.append(object);
    anyChild(object, [&](QObject *child) {
        collect(child, inactive, objects);
        // Answering false keeps anyChild() going through the siblings.
        return false;
    });
}

void keepWorldPose(QQuickItem *item, QQuickItem *newParent)
{
    // Turning and scaling happen around the origin point, so that point alone decides the position.
    const QPointF origin = item->transformOriginPoint();
    // Follows a line one unit long into the new parent. If it runs there from (50, 50) to (50,
    // 52), the item needs a scale of 2 and a rotation of 90 degrees; with its origin at (10, 10),
    // its position becomes (40, 40).
    const QLineF unit(item->mapToItem(newParent, origin), item->mapToItem(newParent, origin + QPointF(1, 0)));
    item->setPosition(unit.p1() - origin);
    item->setScale(unit.length());
    item->setRotation(qRadiansToDegrees(std::atan2(unit.dy(), unit.dx())));
}

void keepWorldPose(QQuick3DObject *node, QQuick3DObject *newParent)
{
    const auto toParent = newParent->property("sceneTransform").value<QMatrix4x4>().inverted();
    const auto rotation = [](QObject *of) { return of->property("sceneRotation").value<QQuaternion>(); };
    const auto scale = [](QObject *of) { return of->property("sceneScale").value<QVector3D>(); };
    // A node's scene rotation is its parent's times its own, so the parent's inverse from the left
    // gives the local one. Scales divide axis by axis: 6 in a parent of 2 becomes 3.
    const QQuaternion localRotation = rotation(newParent).inverted() * rotation(node);
    const QVector3D localScale = scale(node) / scale(newParent);
    node->setProperty("position", toParent.map(node->property("scenePosition").value<QVector3D>()));
    node->setProperty("rotation", localRotation);
    node->setProperty("scale", localScale);
}

} // namespace

QObject *parent(const QObject *object)
{
    if (!object)
        return nullptr;
    // The visual parent counts for an item, as its QObject parent is only its owner and may be
    // another object.
    if (const auto *item = qobject_cast<const QQuickItem *>(object))
        return item->parentItem();
    if (const auto *node = qobject_cast<const QQuick3DObject *>(object); node && node->parentItem())
        return node->parentItem();
    // Reached by components, which stand in their QObject parent, and by a view's root node, which
    // has the mark instead.
    return object->parent() ? object->parent() : object->property(viewProperty).value<QObject *>();
}

QObjectList children(const QObject *object)
{
    QObjectList found;
    if (object) {
        anyChild(object, [&](QObject *child) {
            found.append(child);
            return false;
        });
    }
    return found;
}

QObjectList subtree(QObject *root, Inactive inactive)
{
    QObjectList objects;
    // With Skipped, an inactive ancestor of the root makes the whole answer empty.
    if (root && (inactive == Inactive::Included || SceneObject::isActive(root)))
        collect(root, inactive, objects);
    return objects;
}

QObject *find(QObject *root, const QString &path, Inactive inactive)
{
    return root && !path.isEmpty() ? search(root, path.split('/'), inactive) : nullptr;
}

QObjectList withComponents(const QObjectList &objects)
{
    QObjectList found;
    for (QObject *object : objects) {
        // Each object is followed by its own components, which keeps document order for all() and
        // first().
        found.append(object);
        for (QObject *child : object->children()) {
            if (qobject_cast<Component *>(child))
                found.append(child);
        }
    }
    return found;
}

void reparent(QObject *object, QObject *newParent, Keep keep)
{
    if (auto *item = qobject_cast<QQuickItem *>(object)) {
        auto *parentItem = qobject_cast<QQuickItem *>(newParent);
        // Must come before the new parent is set, because the pose is read through the old one.
        if (keep == Keep::WorldPose)
            keepWorldPose(item, parentItem);
        item->setParentItem(parentItem);
    } else if (auto *node = qobject_cast<QQuick3DObject *>(object)) {
        // A node can't hang on an item, so a view given as the new parent stands for its root
        // node.
        auto *parentNode =
            newParent->isQuickItemType() ? rootNodeOf(newParent) : qobject_cast<QQuick3DObject *>(newParent);
        if (keep == Keep::WorldPose)
            keepWorldPose(node, parentNode);
        node->setParentItem(parentNode);
    }
    object->setParent(newParent);
    // Last, when both the visual parent and the owner are the new ones.
    world().refresh(object);
}

void layOut(QQuickItem *item)
{
    // Sizes travel up from the leaves, and a layout may then hand new widths down again.
    const auto children = item->childItems();
    // Laying out one child may create or delete others, so this goes through a copy whose pointers
    // turn null.
    for (const QPointer<QQuickItem> &child : QList<QPointer<QQuickItem>>(children.begin(), children.end())) {
        if (child)
            layOut(child);
    }
    item->ensurePolished();
}

} // namespace SceneTree
