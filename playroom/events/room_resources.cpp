/*
 * Finds things and pictures for the room, either among the app's own or in loaded seasonal
 * packages, and places copies of them in the scene. A lookup that fails gives an empty Prefab or
 * image, or a null node, instead of an error. Copies made by placeForSeason are registered with
 * RoomChanges, which removes them when the season is taken back.
 */
#include "playroom/events/room_resources.h"

#include "engine/support/resources.h"
#include "playroom/events/room_changes.h"
#include "playroom/events/seasonal_packages.h"
#include "robot3d/camera/background_gesture_handler.h"

#include <QQuick3DObject>

namespace quor_06_play {

// Maps the paths used by downloaded files to the names of built-in templates. The keys must match
// those paths exactly.
Prefab RoomResources::thing(const QString &path)
{
    const QString arrangement = "prefab/1006_play/3D/arrangement/";
    QHash<QString, QString> templates{
        {arrangement + "common/TeaTime", "TeaTime"},
        {arrangement + "summer/Fireworks/Firework", "Firework"},
        {arrangement + "winter/XmasTree", "MelodyTree"},
        {"prefab/1006_play/3D/item/Ball", "PlayBall"},
        {"prefab/1006_play/3D/item/Bone", "PlayBone"},
        {"prefab/1006_play/3D/item/Dice", "PlayDice"},
        {"3D/1006_play/effect/room01/Night/fireflies", "ef_fireflies"},
    };
    // Adds six paths, such as "Fireworks_1st_normal" and "Fireworks_3rd_rare", which share the
    // template of the single firework.
    for (const QString stage : {"1st", "2nd", "3rd"}) {
        for (const QString type : {"normal", "rare"})
            templates.insert(arrangement + "summer/Fireworks/Fireworks_" + stage + '_' + type, "Firework");
    }
    return templates.contains(path) ? Prefab::builtIn(templates[path]) : Prefab();
}

// Doesn't load the package itself: until SeasonalPackages::load has brought it in, the result is
// an empty Prefab, the same as for an asset that isn't in it.
Prefab RoomResources::thing(const QString &name, const QString &assetBundleName)
{
    if (assetBundleName.isEmpty())
        return thing(name);
    const auto package = SeasonalPackages::loaded(assetBundleName);
    return package ? package->LoadAsset<Prefab>(name).value_or(Prefab()) : Prefab();
}

QImage RoomResources::picture(const QString &name, const QString &assetBundleName)
{
    if (assetBundleName.isEmpty())
        return QImage(Resources::find(name, Resources::pictureEndings));
    const auto package = SeasonalPackages::loaded(assetBundleName);
    return package ? package->LoadAsset<QImage>(name).value_or(QImage()) : QImage();
}

QObject *RoomResources::root()
{
    const auto *room = world().findByType<BackgroundGestureHandler>();
    return room ? room->object() : nullptr;
}

// The cast turns a match that is no 3D node into null.
QObject *RoomResources::find(const QString &path)
{
    return qobject_cast<QQuick3DObject *>(world().find(path));
}

QObject *RoomResources::place(const Prefab &thing, QObject *parent)
{
    return thing.isFlat() ? nullptr : thing.instantiate(parent ? parent : root());
}

QObject *RoomResources::placeForSeason(const Prefab &thing)
{
    QObject *copy = place(thing);
    // Holds the copy weakly, since it may be destroyed before the season is taken back.
    shared<LimitedTimeEvent::RoomChanges>().add([copy = QPointer(copy)] {
        SceneObject::setActive(copy, false); // Nothing finds it any more.
        world().destroy(copy);
    });
    return copy;
}

} // namespace quor_06_play
