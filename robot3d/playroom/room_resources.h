#pragma once

#include "engine3d/templates/prefab.h"

#include <QImage>

namespace quor_06_play::RoomResources {

// One of the app's own things for the room, by the path that downloaded files know it by. Any other path gives none.
Prefab thing(const QString &path);
// The same, or the asset of a seasonal package where one is named.
Prefab thing(const QString &name, const QString &assetBundleName);
QImage picture(const QString &name, const QString &assetBundleName = {});

// What stands in the room of this scene, be it home or the play room, stands under this node.
QObject *root();

} // namespace quor_06_play::RoomResources
