/*
 * Turns a template into live objects, either by spawning a named scene or by building a tree from
 * data that were checked when read. Building takes two passes: the first spawns each part with its
 * look and place and records it in m_made, the second adds components and clips, which find the
 * parts they name in that record. The root stays inactive until both are done. Questions about a
 * template are put to a copy under an inactive holder, which is deleted afterwards.
 */
#include "engine3d/templates/prefab.h"

#include "engine/animation/animator.h"
#include "engine/support/log.h"
#include "engine3d/space/picture_data.h"
#include "engine3d/space/renderer.h"
#include "engine3d/space/tag.h"
#include "engine3d/templates/template_part.h"

#include <QMetaProperty>
#include <QQmlListReference>
#include <QSequentialIterable>

namespace {

// Makes the objects first and their components after, so that these can name any part.
class Builder {
public:
    QObject *build(const TemplatePart &root, QObject *parent);

private:
    QObject *makeObjects(const TemplatePart &part, QObject *parent);
    void attach(const TemplatePart::Attachment &attachment, QObject *object) const;
    void animate(const TemplatePart &part, QObject *object) const;
    QObject *find(const QString &name, const QMetaObject *type = &QObject::staticMetaObject) const;

    QList<std::pair<const TemplatePart *, QObject *>> m_made;
};

// Maps a template's property to the object that carries it and its name there: "position" is
// localPosition on a solid part's Transform3D, but on the item itself for a flat part. The object
// is null for an underscored name on a flat part, or on one without a Renderer, so whoever passes
// such names must check it.
std::pair<QObject *, QString> movedBy(const QString &property, QObject *object, bool isFlat)
{
    if (property == "active" || property == "shown")
        return {SceneObject::qmlAttachedProperties(object), property};
    if (property.startsWith('_')) {
        const Renderer *renderer = isFlat ? nullptr : Renderer::of(object);
        return {renderer ? renderer->material().object() : nullptr, property};
    }
    QObject *place = isFlat ? object : Transform3D::of(object);
    if (property == "position")
        return {place, "localPosition"};
    if (property == "rotation")
        return {place, "localEulerAngles"};
    return {object, isFlat && property == "scale" ? "localScale" : property};
}

QObject *Builder::build(const TemplatePart &root, QObject *parent)
{
    QObject *made = makeObjects(root, parent);
    for (const auto &[part, object] : std::as_const(m_made)) {
        for (const TemplatePart::Attachment &attachment : part->components)
            attach(attachment, object);
        if (!part->clips.isEmpty())
            animate(*part, object);
    }
    // The root was made inactive whatever its data say, and takes its own setting only here. Done
    // before the loop, its components would wake with their fields and references still unset.
    SceneObject::setActive(made, root.active);
    return made;
}

QObject *Builder::makeObjects(const TemplatePart &part, QObject *parent)
{
    QObject *object = world().spawn(part.look, parent, part.fields);
    object->setObjectName(part.name);
    // Nothing wakes before the whole stands.
    if (!part.active || m_made.isEmpty())
        SceneObject::setActive(object, false);
    if (!part.shown)
        SceneObject::setShown(object, false);
    if (!part.tag.isEmpty())
        Tag::set(object, part.tag);
    // Added before the children are made, so that m_made is empty for the root alone, which the
    // test above relies on, and parents precede their children. The pointer leads into the
    // template's tree, which must outlive the builder.
    m_made.append({&part, object});

    for (const auto &[property, value] :
         {std::pair{"position", part.position}, {"rotation", part.rotation}, {"scale", part.scale}}) {
        // The clips use the same mapping, so a starting value and a track write to the same
        // property.
        const auto [target, name] = movedBy(property, object, part.isFlat);
        target->setProperty(name.toUtf8(), value);
    }
    if (part.look == "Solid" || part.look == "Slab")
        Renderer::of(object)->material().apply(part.material);
    // A package's picture comes as an image, not a name, so it is put into the PictureData that
    // the spawned look must contain.
    if (!part.particle.isNull())
        object->findChild<PictureData *>()->setImage(part.particle);

    for (const TemplatePart &child : part.children)
        makeObjects(child, object);
    return object;
}

// Sets the plain values, then resolves the names of parts. The property's type decides how: a QML
// list, a single pointer or a sequence of pointers.
void Builder::attach(const TemplatePart::Attachment &attachment, QObject *object) const
{
    Component *component = attachment.kind->add(object);
    for (const auto &[field, value] : attachment.values.asKeyValueRange())
        component->setProperty(field.toUtf8(), value);

    for (const auto &[field, names] : attachment.references.asKeyValueRange()) {
        const QByteArray name = field.toUtf8();
        QVariant value = component->property(name);
        // Built from the address of the pointer, the variant holds the property's exact pointer
        // type rather than a plain QObject *.
        const auto pointer = [this](const QString &part, QMetaType type) {
            const QObject *found = find(part, type.metaObject());
            return QVariant(type, &found);
        };
        // Valid for a QQmlListProperty. Appending reaches the component's own list, so nothing has
        // to be set afterwards.
        if (const QQmlListReference list(component, name); list.isValid()) {
            for (const QString &part : names)
                list.append(find(part, list.listElementType()));
        } else if (value.metaType().flags() & QMetaType::PointerToQObject) {
            // The reader stores exactly one name for a pointer, so first() has something to take.
            component->setProperty(name, pointer(names.first(), value.metaType()));
        } else {
            // The view edits the copy in value, which is why it is written back below. An empty
            // name adds a null and keeps its place: ["Whole", "", "Half"] gives three entries.
            auto sequence = value.view<QSequentialIterable>();
            for (const QString &part : names)
                sequence.addValue(pointer(part, sequence.valueMetaType()));
            component->setProperty(name, value);
        }
    }
}

void Builder::animate(const TemplatePart &part, QObject *object) const
{
    auto *animator = world().add<Animator>(object);
    animator->setProperty("startState", part.startClip);
    for (const TemplatePart::Clip &described : part.clips) {
        auto *clip = new Clip(animator);
        clip->setProperty("name", described.name);
        clip->setProperty("length", described.length);
        clip->setProperty("loop", described.loop);
        for (const auto &[partName, property, keys] : described.tracks) {
            // An empty name means the part that holds the clip. Any other was checked by the
            // reader, so find() has an object to give.
            const auto [target, name] = movedBy(property, partName.isEmpty() ? object : find(partName), part.isFlat);
            // Nothing carries the property, as with "_Color" on a flat part. The other tracks of
            // the clip are still made.
            if (!target)
                continue;
            auto *track = new Track(clip);
            track->setProperty("target", QVariant::fromValue(target));
            track->setProperty("property", name);
            track->setProperty("keys", keys);
            // The append function takes the list's address, so the list needs a variable of its
            // own.
            auto tracks = clip->tracks();
            tracks.append(&tracks, track);
        }
        auto clips = animator->clips();
        clips.append(&clips, clip);
    }
}

// The part itself if it is of that type, or else its component.
QObject *Builder::find(const QString &name, const QMetaObject *type) const
{
    // With duplicate names the part made first wins. An empty name gives null even if there are
    // unnamed parts.
    const auto made = std::ranges::find(m_made, name, [](const auto &each) { return each.first->name; });
    if (name.isEmpty() || made == m_made.end())
        return nullptr;
    for (QObject *candidate : QObjectList{made->second} + made->second->children()) {
        if (!type || candidate->metaObject()->inherits(type))
            return candidate;
    }
    return nullptr;
}

} // namespace

Prefab Prefab::builtIn(const QString &name)
{
    Prefab prefab;
    if (World::hasScene(name))
        prefab.m_name = name;
    return prefab;
}

Prefab Prefab::read(const QString &name, const QJsonObject &data, const TemplateAssets &assets)
{
    Prefab prefab;
    QString problem;
    if (auto root = TemplatePart::read(data, assets, &problem)) {
        prefab.m_name = name;
        // Copies of a prefab share this tree. Comparison goes by the pointer, so two readings of
        // the same data aren't equal.
        prefab.m_root = std::make_shared<TemplatePart>(std::move(*root));
    } else {
        Log::error(QString("The template %1 is damaged: %2").arg(name, problem));
    }
    return prefab;
}

bool Prefab::isFlat() const
{
    return m_root && m_root->isFlat;
}

QObject *Prefab::instantiate(QObject *parent) const
{
    // Asked first, because a prefab made from data has a name too, which needn't be that of a
    // scene.
    if (m_root)
        return Builder().build(*m_root, parent);
    return *this ? world().spawn(m_name, parent) : nullptr;
}

std::unique_ptr<QObject> Prefab::makeSample() const
{
    std::unique_ptr<QObject> holder(world().newObject({}, world().persistentRoot()));
    // Inactive before the copy is made, so that even an active root doesn't wake under it.
    SceneObject::setActive(holder.get(), false);
    if (QObject *copy = instantiate(holder.get()); copy && !qobject_cast<QQuickItem *>(copy)) {
        // An item doesn't list a node among its children.
        QObject *node = world().spawn("EmptyNode", world().persistentRoot());
        SceneObject::setActive(node, false);
        SceneTree::reparent(copy, node);
        // This deletes the first holder, so the copy must have moved to the node by now.
        holder.reset(node);
    }
    return holder;
}
