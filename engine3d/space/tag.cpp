/*
 * Finds an object's tag by climbing from it through its parents.
 */
#include "engine3d/space/tag.h"

#include "engine/scene/scene_tree.h"

QString Tag::of(QObject *object)
{
    for (; object; object = SceneTree::parent(object)) {
        // Looks without creating one. A tag with an empty name also ends the climb.
        if (const auto *tag = static_cast<Tag *>(qmlAttachedPropertiesObject<Tag>(object, false)))
            return tag->m_name;
    }
    return "Untagged";
}

void Tag::set(QObject *object, const QString &name)
{
    qmlAttachedPropertiesObject<Tag>(object)->setProperty("name", name);
}

#include "moc_tag.cpp"
