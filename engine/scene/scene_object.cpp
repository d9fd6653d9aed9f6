/*
 * Keeps the two switches of an object in a small child that hangs on it. of() finds that child;
 * the setters create it when needed, while the questions take a missing one to mean that both
 * switches are on. A change goes through apply(), which joins the switches into one `visible`.
 */
#include "engine/scene/scene_object.h"

#include "engine/scene/world.h"

SceneObject *SceneObject::of(const QObject *object, bool create)
{
    if (const auto *component = qobject_cast<const Component *>(object))
        object = component->object();
    for (QObject *child : object->children()) {
        if (auto *switches = child->isQuickItemType() ? nullptr : qobject_cast<SceneObject *>(child))
            return switches;
    }
    return create ? new SceneObject(const_cast<QObject *>(object)) : nullptr;
}

void SceneObject::setActive(QObject *object, bool active)
{
    if (object)
        of(object, true)->writeActive(active);
}

void SceneObject::setShown(QObject *object, bool shown)
{
    if (object)
        of(object, true)->writeShown(shown);
}

bool SceneObject::isActiveSelf(const QObject *object)
{
    const SceneObject *switches = object ? of(object, false) : nullptr;
    return switches ? switches->m_active : object != nullptr;
}

bool SceneObject::isShownSelf(const QObject *object)
{
    const SceneObject *switches = object ? of(object, false) : nullptr;
    return switches ? switches->m_shown : object != nullptr;
}

bool SceneObject::isActive(const QObject *object)
{
    const QObject *parent = SceneTree::parent(object);
    // One inactive ancestor is enough to make the answer false.
    return isActiveSelf(object) && (!parent || isActive(parent));
}

void SceneObject::writeActive(bool active)
{
    if (std::exchange(m_active, active) == active)
        return;
    apply();
    // After apply(), so that `visible` is already right when the world looks at the object.
    world().refresh(parent());
}

void SceneObject::writeShown(bool shown)
{
    if (std::exchange(m_shown, shown) != shown)
        apply();
}

void SceneObject::apply()
{
    // Neither switch overwrites the other: an object with shown off stays invisible when active
    // goes off and on again.
    parent()->setProperty("visible", m_active && m_shown);
    emit changed();
}

#include "moc_scene_object.cpp"
